/*
 * Follows the main line of missions: the banner in the city, its hint and link, the claiming, the
 * flight of the rewards and the list of further steps. reach() puts one mission into the model and
 * into the world's lord and announces it, and a test then taps the banner and compares both sides.
 * Where the missions' manager has to count or check something, a test also calls its
 * changeMission(), since reach() does not. Rewards are booked at once but fly for a while, so
 * isInFlight() separates what may be seen during the flight from what must wait for its end.
 */
#include "city/CityScreens.h"
#include "localdb/RowTable.h"
#include "localdb/rows/MissionPrimaryCfg.h"
#include "missions/MissionHintLayer.h"
#include "missions/MissionLinks.h"
#include "missions/MissionMainLayer.h"
#include "missions/MissionScreens.h"
#include "missions/RoadLayer.h"
#include "model/DataModel.h"
#include "model/city/Building.h"
#include "model/city/BuildingSites.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "model/guide/MissionManager.h"
#include "model/heroes/Hero.h"
#include "model/heroes/HeroCommand.h"
#include "model/heroes/HeroHelper.h"
#include "model/role/Role.h"
#include "model/shop/Backpack.h"
#include "model/troops/Recruits.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopHelper.h"
#include "model/world/RebelFight.h"
#include "tests/DemoPlayer.h"
#include "tests/Everywhere.h"
#include "tests/Flying.h"
#include "tests/city/ScreenThere.h"
#include "uikit/FirstHero.h"
#include "uikit/MissionDetour.h"
#include "uikit/Things.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/boxes/Counters.h"
#include "uikit/boxes/RewardFlight.h"
#include "uikit/boxes/Toast.h"
#include "uikit/maps/MapView.h"
#include "uikit/moments/Announcement.h"
#include "uikit/moments/News.h"
#include "uikit/moments/RoadToTower.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/TitleRoom.h"
#include "uikit/prizes/HeldBehindTitle.h"
#include "uikit/prizes/Purse.h"
#include "uikit/prizes/RewardIcon.h"

namespace {

constexpr const char* kClaimReward = "getMainTaskAward";
/// The next one is still to be done.
constexpr int kMission = kLearnWar;
const Sight kBanner = picture("SecondUIBG/missionbg.png");
const Sight kTick = picture("SecondUIBG/InputCorrectMark.png");

// A plain page with a board and one button at its foot, the place where a waiting reward's banner
// could get in the way.
class AnyPage final : public Layer {
public:
    static Ref<AnyPage> create() { return make<AnyPage>(); }
    bool init() override {
        if (!Layer::init()) return false;
        uiAddButton(uiAddPage(this, {.title = "Page"}).board, "At its foot", 0.5f, 0.05f, {});
        return true;
    }
};

// The same as a window instead of a page. The banner for a waiting reward appears on the one but
// stays away from the other.
class AnyWindow final : public Layer {
public:
    static Ref<AnyWindow> create() { return make<AnyWindow>(); }
    bool init() override {
        if (!Layer::init()) return false;
        uiAddButton(uiAddWindow(this, {.title = "Window"}).panel, "At its foot", 0.5f, 0.05f, {});
        return true;
    }
};

/// A young lord in his city, whose main line asks for something.
class MissionTest : public DemoPlayer {
protected:
    void SetUp() override {
        DemoPlayer::SetUp();
        registerCityScreens();
        registerMissionScreens();
        registerScreen<AnyPage>("MissionTestPage");
        becomeYoung(20);
        // The level and the mission are settled before the city is shown, so that the scene is
        // built for them and shows no change of its own.
        reach(kMission, false);
        ASSERT_TRUE(showRoot("InnerCityLayer"));
        m_oRobot.wait(1);
    }
    // Sets the same mission on both sides, because the banner reads the model while a claim is
    // decided by the world's record. The lord must have a first entry in his list of main tasks.
    // The short wait lets the screens take up the event before a test looks at them.
    void reach(int id, bool isDone) {
        Mission::setMissionPrimary({.id = id, .isFinished = isDone});
        auto& known = *lord().getLogin().mutable_maintaskinfo(0);
        known.set_taskid(id);
        known.set_taskstatus(isDone ? 1 : 0);
        post("event_local_mission_is_change");
        m_oRobot.wait(0.1f);
    }
    static int getMission() { return Mission::getMissionPrimary()->getId(); }
    void tapReward() {
        // The banner comes onto a page with some delay, so it is awaited. A failed assertion
        // leaves just this helper; the test that called it goes on.
        ASSERT_TRUE(m_oRobot.until([] { return findThing(Thing::BannerOnPage) != nullptr; }));
        m_oRobot.tap(*findThing(Thing::BannerOnPage));
        m_oRobot.awaitReply();
    }
};

}  // namespace

TEST_F(MissionTest, ANewMissionDrawsItsBuildingIntoTheMiddle) {
    auto& view = m_oRobot.see<MapView>();
    const Node* tavern = view.getMap()->getChildByTag(iTYPE_TOWN_TAVERN);
    const float middle = stage().size().width / 2;
    const Point rightEdge{view.getMap()->getWidth(), 0};
    constexpr float kLookSeconds = 4;
    // Seen from the right edge the tavern lies well left of the middle, so it is plain whether the
    // map has moved.
    view.showPoint(rightEdge);
    reach(kFirstHero, false);
    m_oRobot.wait(1);
    EXPECT_LT(middleOf(*tavern).x, middle - 100) << "a grown lord's city stays where it is";
    getMyRole()->setLevel(kLastPointedLevel);
    // Going to another mission and back makes the tavern's mission a new one again; the map turns
    // to a building when the mission changes.
    reach(kMission, false);
    reach(kFirstHero, false);
    m_oRobot.wait(1);
    // A tap into the city shows that he is busy there, and the map must then not be pulled away
    // from under his finger.
    m_oRobot.tap(Point{middle, stage().size().height / 2});
    m_oRobot.wait(kLookSeconds);
    EXPECT_LT(middleOf(*tavern).x, middle - 100) << "he is looking at something else";
    reach(kMission, false);
    reach(kFirstHero, false);
    m_oRobot.wait(kLookSeconds);
    EXPECT_NEAR(middleOf(*tavern).x, middle, 100) << "as far as the edge lets it";

    view.showPoint(rightEdge);
    // A finished mission needs no building, so the map stays where he has put it.
    reach(kFirstHero, true);
    EXPECT_LT(middleOf(*tavern).x, middle - 100) << "afterwards he looks where he likes";
}

TEST_F(MissionTest, TheBannerTellsAndClaimsOnceHoweverTheAnswerComes) {
    const Ref<MissionPrimaryCfg> row = rowsOf<MissionPrimaryCfg>().find(kMission);
    EXPECT_TRUE(m_oRobot.sees(row->getHint())) << m_oRobot.describeScreen();
    EXPECT_FALSE(m_oRobot.sees(kTick));
    reach(kMission, true);
    EXPECT_TRUE(m_oRobot.sees(kTick));
    const int64_t coins = getMyRole()->getCoin();

    // The refused claim leaves the mission where it is. The next answer comes three seconds late
    // and must pay the row's coins exactly once, in the model and in the world.
    m_oServer.refuse(kClaimReward, 0);
    tap(kBanner);
    EXPECT_EQ(getMission(), kMission);
    m_oServer.mend(kClaimReward);
    m_oServer.delay(kClaimReward, 3000);
    m_oRobot.wait(3);
    tap(kBanner);
    m_oServer.mend(kClaimReward);
    EXPECT_EQ(getMission(), kMission + 1);
    EXPECT_EQ(getMyRole()->getCoin(), coins + row->getCoin());
    EXPECT_EQ(lord().getRole().coin(), getMyRole()->getCoin());
    EXPECT_FALSE(m_oRobot.sees(row->getHint())) << "it tells of the next one";
}

TEST_F(MissionTest, WhatTheServerDoesNotKnowAsFulfilledIsStillToBeDone) {
    constexpr int kTrainRiders = 17042;
    reach(kTrainRiders, true);
    // Here the two sides disagree: the model has the mission as done, the world has not. After the
    // tap the world's word counts, the tick goes and the mission is open again.
    lord().getLogin().mutable_maintaskinfo(0)->set_taskstatus(0);
    lord().getRole().set_level(20);
    tap(kBanner);
    EXPECT_FALSE(m_oRobot.sees(kTick));
    EXPECT_TRUE(isMissionOpen(kTrainRiders));
}

TEST_F(MissionTest, WhatIsFulfilledOnAPageIsPaidThereAndLeadsOn) {
    openScreen("MissionTestPage", {.covers = true});
    m_oRobot.wait(1);
    EXPECT_EQ(findThing(Thing::BannerOnPage), nullptr) << "there is nothing to claim";
    // Finished while the page is open, so the banner has to come onto this page without his
    // leaving it.
    reach(kTrainFirstSoldiers, true);
    m_oRobot.wait(1);
    tapReward();
    EXPECT_EQ(getMission(), kTrainFirstSoldiers + 1);
    EXPECT_TRUE(m_oRobot.sees("Back")) << "he may stay";
    m_oRobot.wait(11);
    EXPECT_NE(findThing(Thing::BannerOnPage), nullptr) << "it leads on as long as he stays";

    reach(kRaiseCamp, true);
    m_oRobot.wait(1);
    tapReward();
    // The second tap falls into the flight of the first reward and must not lead him away from the
    // page. Once the flight has ended, the same tap follows the mission and closes the page.
    tapReward();
    EXPECT_TRUE(m_oRobot.sees("Back")) << "he has only tapped twice";
    m_oRobot.until([] { return !isInFlight(); });
    m_oRobot.wait(0.5f);
    tapReward();
    EXPECT_FALSE(m_oRobot.sees("Back")) << "he is on his way";
}

TEST_F(MissionTest, TheRoadToTheTowerTellsItsSmallSteps) {
    const auto open = [this] {
        Node* road = openScreen("RoadLayer");
        m_oRobot.wait(0.5f);
        return road;
    };
    reach(kMakeFriend, false);
    everywhere(m_oRobot, "road-long", open);
    open();
    EXPECT_TRUE(m_oRobot.sees("Upgrade City Wall to 4")) << m_oRobot.describeScreen();
    EXPECT_EQ(m_oRobot.all(picture("state/there.png")).size(), 2U) << "the last one, and his wall";
    closeScreen(m_oRobot.find<RoadLayer>());

    reach(kRaiseCamp, false);
    everywhere(m_oRobot, "road", open);
    open();
    for (const char* step : {"Beat the rebels", "Upgrade camp or house", "Stop the riders", "Catch Captain Kell"})
        m_oRobot.see(step);
    // Has to live as long as the tap below is handled, so that the opening of that screen is
    // caught as an OpenedScreen.
    const ScreenThere builders("BuildersChoice");
    m_oRobot.tap(*findThing(Thing::MissionLink));
    EXPECT_TRUE(m_oRobot.sees(a<OpenedScreen>())) << m_oRobot.describeScreen();
    // Following the link must also close the road, or it would lie over the place he was led to.
    EXPECT_EQ(m_oRobot.find<RoadLayer>(), nullptr);
}

TEST_F(MissionTest, WhatHeHasLongDoneIsPaidWithOneTap) {
    constexpr int kStorage = 17040;
    const int64_t coins = getMyRole()->getCoin();
    // This mission and the one after it are both fulfilled, so one tap claims two rewards and
    // stops at the next that is still open. The sum of both rows is what has to arrive.
    reach(kStorage, true);
    EXPECT_TRUE(m_oRobot.sees("Upgrade Storage to 3")) << m_oRobot.describeScreen();
    tap("Take it!");
    m_oRobot.wait(0.3f);
    EXPECT_TRUE(m_oRobot.sees("2 missions done") && m_oRobot.sees(containing("Upgrade Storage to 3")));
    // Pictures are saved when the environment variable PICTURES names a folder; without it the
    // test runs the same.
    if (const char* folder = std::getenv("PICTURES")) m_oRobot.save(std::string(folder) + "/several.png");
    EXPECT_TRUE(isMissionOpen(kTrainFirstRiders)) << getMission();
    int64_t paid = 0;
    for (const int id : {kStorage, kStorage + 1}) paid += rowsOf<MissionPrimaryCfg>().find(id)->getCoin();
    EXPECT_EQ(getMyRole()->getCoin(), coins + paid);
    EXPECT_EQ(lord().getRole().coin(), getMyRole()->getCoin());
}

TEST_F(MissionTest, WhatSeveralMissionsPayIsReadEverywhere) {
    constexpr int kDrum = 15026;
    const Rewards paid{
        {RsType::Coin, 2000}, {RsType::Grain, 4900}, {RsType::Iron, 5500}, {RsType::Experience, 154'440}, {kDrum, 2}};
    const auto look = [&]() -> Node* {
        showRoot("InnerCityLayer");
        m_oRobot.wait(0.1f);
        // The flight is told to stay, because the names have to be measured while they stand on
        // the cloth.
        showFlight(paid, {.heading = formatStr(TranslateUI(Text::MissionsDone), 2), .stays = true});
        m_oRobot.wait(1);
        for (const Reward& reward : paid) {
            const auto& name = dynamic_cast<const Label&>(m_oRobot.see(getRewardName(reward)));
            // A name may take two lines at most. The lines are counted in each run of
            // everywhere(), since a longer wording can break into more.
            EXPECT_LE(name.getLines().size(), 2) << "it would hang out of the cloth";
        }
        return nullptr;
    };
    // All else lies in the dark.
    everywhere(m_oRobot, "several-paid", look, {.except = {a<Layer>()}});
}

TEST_F(MissionTest, WhatSeveralMissionsPayIsCountedOnce) {
    const Ref<Node> counter = Node::create();
    // Makes the bare node the counter for coins, so that the coins have a place to fly to. It also
    // carries the observer below and must outlive the flight.
    nameCounter(*counter, RsType::Coin, {});
    reach(17040, true);
    // What a counter shows: the coins he owns less those still in the air. With 1000 before and a
    // reward of 200, the model has 1200 at once, 200 are in flight, and the counter stays at 1000
    // until they land.
    const auto count = [] { return getMyRole()->getCoin() - getInFlight(RsType::Coin); };
    const int64_t before = count();
    int replies = 0;
    observe(counter.get(), "event_get_primary_mssion_award", [&] {
        ++replies;
        EXPECT_EQ(count(), before) << "it hasn't flown home";
    });
    m_oRobot.tap(kBanner);
    m_oRobot.until([] { return isInFlight(); });
    m_oRobot.until([] { return !isInFlight(); });
    // One tap brings two replies, one for each mission, and neither may let the counter jump ahead
    // of the flight.
    EXPECT_EQ(replies, 2);
    EXPECT_GT(getMyRole()->getCoin(), before);
    EXPECT_EQ(count(), getMyRole()->getCoin());
}

TEST_F(MissionTest, NoLetterComesBetweenRewardsThatAreTakenTogether) {
    const Ref<Node> writer = Node::create();
    bool hasCome = false;
    observe(writer.get(), "event_open_novice_mission", [&] {
        // Announced as soon as a mission opens, which happens between two rewards of the same tap.
        // The letter has to be held back until the rewards have flown, and hasCome turns true when
        // it is really shown.
        announce(Rank::Letter, [&](Node& popup) -> Node* {
            hasCome = true;
            return popup.add(Node::create());
        });
    });
    reach(17040, true);
    m_oRobot.tap(kBanner);
    ASSERT_TRUE(m_oRobot.until([] { return isInFlight(); }));
    EXPECT_FALSE(hasCome);
    EXPECT_TRUE(m_oRobot.until([&] { return hasCome; }));
}

TEST_F(MissionTest, WhatAGrownLordHasDoneIsTickedOffWhenHeComes) {
    constexpr int kRiders = 30;
    const auto comeAt = [this](int mission) {
        reach(mission, false);
        // Logging in again makes the client go over the missions that his city already fulfils.
        logIn("demo");
    };
    comeAt(kRaiseNextStar);
    EXPECT_EQ(MissionManager::sharedInstance()->findFulfilled().size(), 12U) << "the others are long forgotten";
    EXPECT_EQ(getNextOnRoad(), 0) << "his wall is higher";
    // This one is finished but not yet claimed. Skipping it at the login would cost him its
    // reward.
    reach(kRaiseNextStar, true);
    logIn("demo");
    EXPECT_EQ(getMission(), kRaiseNextStar) << "that reward is still his";

    for (auto& troop : *lord().getLogin().mutable_troopinfo()) {
        for (auto& team : *troop.mutable_teaminfo()) {
            // The last two digits of a soldier type tell the kind: 120030 % 100 is 30, so that
            // team is emptied, while 121150 gives 50 and stays.
            if (team.soldiertype() % 100 == kRiders) team.set_quantity(0);
        }
    }
    comeAt(kTrainFirstRiders);
    EXPECT_TRUE(isMissionOpen(kTrainFirstRiders)) << "he has none";
    EXPECT_EQ(getNextOnRoad(), kRaiseWall);
}

TEST_F(MissionTest, WhatHeHasTakenIsSeenAlsoWhenTheNextRewardIsRefusedOrNeverAnswered) {
    constexpr int kStorage = 17040;
    for (const bool isAnswered : {true, false}) {
        SCOPED_TRACE(isAnswered);
        reach(kStorage, true);
        m_oServer.replace(kClaimReward, [isAnswered](args reply) {
            auto& award = *reply.mutable_getmaintaskaward();
            // The second value of the request is the mission's number. The first claim succeeds;
            // the second is refused with status 0, or its part is taken out of the reply so that
            // no answer to it comes.
            const bool isFirst = award.inputmeta(1) == std::to_string(kStorage);
            award.set_operatestatus(isFirst ? iSUCCESS : 0);
            if (!isFirst && !isAnswered) reply.clear_getmaintaskaward();
            return reply;
        });
        tap(kBanner);
        EXPECT_TRUE(m_oRobot.until([] { return isInFlight(); }));
        // The reward of the first claim must fly and the mission move on by one, although the
        // claim after it has failed.
        EXPECT_EQ(getMission(), kStorage + 1);
        m_oRobot.until([] { return !isInFlight(); });
    }
}

TEST_F(MissionTest, TrophiesWaitUntilTheRewardIsTaken) {
    reach(kMission, true);
    // The trophy is announced while a reward still waits on the banner. It has to stand back
    // through the claim and the flight, and is shown about half a second after the last coin has
    // landed.
    showNews({"Builder"});
    m_oRobot.wait(2);
    EXPECT_FALSE(m_oRobot.sees("Builder"));
    tap(kBanner, 1);
    EXPECT_FALSE(m_oRobot.sees("Builder")) << "it would lie on what he gains";
    m_oRobot.until([] { return !isInFlight(); });
    m_oRobot.wait(0.5f);
    EXPECT_TRUE(m_oRobot.sees("Builder"));
}

TEST_F(MissionTest, HeReadsThatOnlyTheHeroIsMissing) {
    // The troops keep their soldiers and lose just their heroes, so the hint must name the hero
    // and not ask for a whole new troop.
    for (const Ref<Troop>& troop : getMyCity()->getTroopArray()) troop->setHeroId(0);
    reach(kFoundFirstTroop, false);
    EXPECT_TRUE(m_oRobot.sees("Your troop lacks its hero"));
}

TEST_F(MissionTest, TheRewardHidesNothing) {
    const auto open = [this] {
        showRoot("InnerCityLayer");
        // The reward is ready before the page opens, so the page is looked at with the banner on
        // it. Its scale must stay 1: the page may not be shrunk to make room.
        reach(kTrainFirstSoldiers, true);
        Node* page = openScreen("MissionTestPage", {.covers = true});
        m_oRobot.wait(1);
        EXPECT_NE(findThing(Thing::BannerOnPage), nullptr);
        EXPECT_EQ(page->getScale(), 1);
        return page;
    };
    everywhere(m_oRobot, "MissionTestPage", open);
}

TEST_F(MissionTest, TheRewardDisturbsNobodyInAWindow) {
    registerScreen<AnyWindow>("MissionTestWindow");
    openScreen("MissionTestPage", {.covers = true});
    Node* window = openScreen("MissionTestWindow", {.covers = true});
    // The page lies below the window when the mission is finished. The banner waits until the
    // window is closed and the page is in front again.
    reach(kTrainFirstSoldiers, true);
    m_oRobot.wait(1);
    EXPECT_EQ(findThing(Thing::BannerOnPage), nullptr);
    closeScreen(window);
    m_oRobot.wait(1);
    EXPECT_NE(findThing(Thing::BannerOnPage), nullptr) << "it has waited";
    Node* letter = openScreen("MissionTestPage", {.covers = true});
    // The same kind of page as before, but named a letter, and that alone keeps the banner away.
    nameThing(*letter, Thing::Letter);
    m_oRobot.wait(1);
    EXPECT_EQ(findThing(Thing::BannerOnPage), nullptr) << "he reads in peace";
}

TEST_F(MissionTest, ThePageKeepsItsTitleWhileARewardFlies) {
    const auto take = [this] {
        showRoot("InnerCityLayer");
        reach(kMission, true);
        Node* page = openScreen("MissionTestPage", {.covers = true});
        m_oRobot.wait(1);
        tapReward();
        m_oRobot.wait(0.5f);
        // value() throws when no title is found, so a page that lost its title during the flight
        // ends the test here.
        const TitleRoom room = findTitleRoom().value();
        EXPECT_TRUE(room.title->isVisibleWithAncestors());
        const auto& purse = m_oRobot.see<::Purse>();
        // y grows upwards, so the upper edge of the purse has to lie below the place of the title,
        // or it would cover it.
        EXPECT_LT(purse.toWorld(purse.at(0, 1)).y, room.place.y);
        return page;
    };
    everywhere(m_oRobot, "claimed-on-page", take);
}

TEST_F(MissionTest, WhatTheTitleCountsFliesThereAndAllElseIntoThePurse) {
    Node* page = openScreen("MissionTestPage", {.covers = true});
    // The title now counts coins but no iron, so the two rewards part ways: the coins go to the
    // title's counter and the iron to the purse.
    showHeldBehindTitle(*page, RsType::Coin);
    m_oRobot.wait(1);
    showFlight({{RsType::Coin, 12}, {RsType::Iron, 34}});
    const Node* title = findTitleRoom().value().title;
    for (const char* amount : {"+12", "+34"}) {
        SCOPED_TRACE(amount);
        ASSERT_TRUE(m_oRobot.until([&] { return m_oRobot.sees(amount); }, 2));
    }
    // The second point is where the flight ended. Up to 80 from the counter is accepted.
    const Point coins = followFlying(m_oRobot, "+12").second;
    const Node& counter = *findHeldBehindTitle(*title, RsType::Coin);
    EXPECT_LT((coins - counter.toWorld({})).length(), 80);
}

TEST_F(MissionTest, ABoxOnAPageWithItsRewardLeavesNothingBehind) {
    openScreen("MissionTestPage", {.covers = true});
    reach(kMission, true);
    m_oRobot.wait(1);
    // A box comes over the page while the banner is on it. When both are closed, no cloth may be
    // left on the screen, and the banner has to be back in the city.
    BMMessageBox::show({.text = "Your lord level is too low."});
    m_oRobot.wait(1);
    m_oRobot.tap("OK");
    m_oRobot.tap("Back");
    m_oRobot.wait(1);
    EXPECT_FALSE(m_oRobot.sees(picture("page/cloth.png")));
    EXPECT_TRUE(m_oRobot.sees(kBanner));
}

TEST_F(MissionTest, ALinkGoesOnInTheNextScene) {
    registerScreen<AnyPage>("FarmInfoLayer");
    constexpr int kToFarm = 29;
    // The farm lies in the outer city and the test starts in the inner one, so the link has to
    // change the scene first and open its screen after that.
    followMissionLink(kToFarm);
    m_oRobot.wait(1);
    EXPECT_EQ(stage().getRootLayer()->getTag(), iTAG_LAYER_OUTER_CITY);
    EXPECT_TRUE(m_oRobot.sees(a<AnyPage>()));
    // Screens are registered for the whole program; the entry is taken back so that a later test
    // does not open this page in place of the farm.
    registerScreen("FarmInfoLayer", nullptr);
}

TEST_F(MissionTest, WhatItBringsFliesToItsCounters) {
    const Ref<MissionPrimaryCfg> row = rowsOf<MissionPrimaryCfg>().find(kMission);
    const Sight grain = "+" + std::to_string(row->getGrain());
    // Once in the city and once on a page, since the rewards start from different banners but must
    // both rise to the counters at the window's head.
    for (const bool isOnPage : {false, true}) {
        SCOPED_TRACE(isOnPage);
        if (isOnPage) openScreen("MissionTestPage", {.covers = true});
        reach(kMission, true);
        m_oRobot.wait(1);
        isOnPage ? tapReward() : tap(kBanner);
        m_oRobot.wait(0.4f);
        if (const char* folder = std::getenv("PICTURES"))
            m_oRobot.save(std::string(folder) + (isOnPage ? "/claimed-on-page.png" : "/claimed.png"));
        const auto [start, end] = followFlying(m_oRobot, grain);
        EXPECT_GT(end.y - start.y, 200) << "at the window's head";
        m_oRobot.until([] { return !isInFlight(); });
    }
    EXPECT_TRUE(Toast::getShown().empty());
}

TEST_F(MissionTest, HeSeesHowFarHeIs) {
    constexpr int kTrainThirty = 17030;
    reach(kTrainThirty, false);
    EXPECT_TRUE(m_oRobot.sees("Train 30 infantry"));
    MissionManager* missions = MissionManager::sharedInstance();
    // The manager counts for the mission it was told of, so it has to be named here before the
    // soldiers are reported.
    missions->changeMission(kTrainThirty);
    // Two lots of 20 soldiers: after the first the hint shows 20/30, after the second 40 are more
    // than enough. The count then gives way to the tick.
    missions->testFinish("produceEnd", {.value = 20, .kind = 121150});
    EXPECT_TRUE(m_oRobot.sees("Train 30 infantry (20/30)")) << m_oRobot.describeScreen();
    missions->testFinish("produceEnd", {.value = 20, .kind = 121150});
    EXPECT_TRUE(m_oRobot.sees("Train 30 infantry"));
    EXPECT_TRUE(m_oRobot.sees(kTick));
}

TEST_F(MissionTest, WhatHeHasDoneBeforeIsReadyWhenItComesUp) {
    reach(kTrainFirstSoldiers, true);
    informClientTaskFinish news;
    news.set_operatestatus(iSUCCESS);
    // The world reports a later mission as fulfilled while an earlier one is current. The current
    // one does not change, but the news is kept: together they are the two that one tap will pay.
    news.set_taskid(kWinNextBattle);
    m_oWorld.tell(lord(), news);
    m_oRobot.wait(0.5f);
    EXPECT_EQ(getMission(), kTrainFirstSoldiers);
    EXPECT_EQ(MissionManager::sharedInstance()->findFulfilled().size(), 2U) << "all are paid with one tap";
    reach(kWinNextBattle, false);
    // The mission comes up as open, and checking it against the kept news ticks it off at once.
    MissionManager::sharedInstance()->changeMission(kWinNextBattle);
    m_oRobot.wait(0.1f);
    EXPECT_TRUE(m_oRobot.sees(kTick));
}

TEST_F(MissionTest, WhoeverIsAheadOnHisRoadHearsOfItAtOnce) {
    // His soldiers have joined a hero.
    m_oRobot.wait(5);
    // Reports one mission as done while another is current and tells whether a message appears.
    // That happens for the next step on his road, not for one further off and not for one already
    // behind him.
    const auto hears = [this](int current, int done) {
        reach(current, false);
        informClientTaskFinish news;
        news.set_operatestatus(iSUCCESS);
        news.set_taskid(done);
        m_oWorld.tell(lord(), news);
        m_oRobot.wait(1);
        return m_oRobot.sees(containing("Done: "));
    };
    EXPECT_FALSE(hears(kTrainFirstSoldiers, kRaiseCamp)) << "it isn't next";
    EXPECT_FALSE(hears(kTrainFirstSoldiers, kWinNextBattle)) << "he was paid for beating rebels before";
    EXPECT_TRUE(hears(kRaiseWall - 1, kRaiseWall)) << m_oRobot.describeScreen();
}

TEST_F(MissionTest, AHintThatDoesNotFitIsCut) {
    reach(17041, false);
    EXPECT_TRUE(m_oRobot.sees("Upgrade Military Camp to 4")) << "the buildings' names have room";
    reach(17161, false);
    // Progress of 3 is set in the model and announced again. The words are shortened to make room,
    // but the count at their end must stay readable.
    Mission::setMissionPrimary({.id = 17161, .lastTime = 3});
    post("event_local_mission_is_change");
    EXPECT_TRUE(m_oRobot.sees(containing("... (3/20)"))) << m_oRobot.describeScreen();
}

TEST_F(MissionTest, TheWindowClaimsToo) {
    reach(kMission, true);
    openScreen("MissionMainLayer");
    tap("Claim");
    EXPECT_EQ(getMission(), kMission + 1);
    // Claiming in the window also closes it, which lets the reward be seen in the city.
    EXPECT_EQ(m_oRobot.find<MissionMainLayer>(), nullptr);
}

TEST_F(MissionTest, EachLinkLeadsToItsPlace) {
    struct Opened {
        int link;
        const char* root;
        const char* screen;
    };
    const Opened cases[] = {{1, "InnerCityLayer", "MilitaryCampLayer"},  {7, "InnerCityLayer", "TroopMainLayer"},
                            {8, "InnerCityLayer", "FriendLayer"},        {11, "InnerCityLayer", "MarketMainLayer"},
                            {13, "InnerCityLayer", "SeminaryMainLayer"}, {21, "InnerCityLayer", "HallMainLayer"},
                            {27, "OuterCityLayer", "AllianceMainLayer"}, {31, "OuterCityLayer", "EmailMainLayer"},
                            {32, "InnerCityLayer", "GridFiveLayer"},     {35, "InnerCityLayer", "RewardLayer"}};
    // The callback below captures nothing, so what it reads and writes has to be static. The name
    // is assigned in a line of its own, because a static's initial value is set on the first pass
    // alone.
    static std::string opened;
    for (const Opened& one : cases) {
        SCOPED_TRACE(one.link);
        ASSERT_TRUE(showRoot(one.root));
        m_oRobot.wait(0.5f);
        static const char* name;
        name = one.screen;
        registerScreen(one.screen, [](const Ref<Object>&) {
            opened = name;
            return Ref<Layer>(Layer::create());
        });
        opened.clear();
        followMissionLink(one.link);
        EXPECT_EQ(opened, one.screen);
        // Taken back in each pass, so that the empty layer does not stay behind under the real
        // screen's name.
        registerScreen(one.screen, nullptr);
    }
    // From another scene he is led to the right one first.
    ASSERT_TRUE(showRoot("InnerCityLayer"));
    followMissionLink(17);
    m_oRobot.wait(0.5f);
    EXPECT_EQ(stage().getRootLayer()->getTag(), iTAG_LAYER_OUTER_CITY);
    followMissionLink(21);
    m_oRobot.wait(0.5f);
    EXPECT_EQ(stage().getRootLayer()->getTag(), iTAG_LAYER_INNER_CITY);
    // Two numbers that none of the cases above uses. Nothing is expected of them except that the
    // calls return.
    followMissionLink(0);
    followMissionLink(99);
}

TEST_F(MissionTest, TheCaptainsRidersComeInWithOneTap) {
    constexpr int kRiders = 15025;
    lord().addProps(kRiders, 10);
    // The bag is filled by hand on both sides, since the world decides whether the riders may be
    // used and the banner looks at the model.
    Backpack::sharedInstance()->saveProperty(kRiders, 10);
    reach(kHireRiders, false);
    m_oRobot.wait(1);
    m_oRobot.tap(*findThing(Thing::Banner));
    m_oRobot.awaitReply();
    m_oRobot.wait(1);
    EXPECT_TRUE(m_oRobot.sees("10 riders join you!")) << m_oRobot.describeScreen();
    // One tap has to use up the whole stack of ten, not a single item.
    EXPECT_EQ(Backpack::sharedInstance()->getPropertyCount(kRiders), 0);
}

TEST_F(MissionTest, OfTwoBuildingsTheLinkLeadsToTheOneThatIsMissing) {
    constexpr int kFarmsAndSmelters = 17066;
    constexpr int kToHall = 21;
    constexpr int kToFarms = 29;
    constexpr int kToSmelters = 30;
    const Ref<MissionPrimaryCfg> row = rowsOf<MissionPrimaryCfg>().find(kFarmsAndSmelters);
    EXPECT_EQ(getMissionLink(*row), kToSmelters) << "there are such farms";
    // With all buildings at level 2, the Town Hall included, the farms cannot go higher until the
    // hall has 3. The link therefore goes to the hall first, and to the farms once the hall is
    // raised.
    for (const Ref<Building>& building : getMyCity()->getBuildingArray()) building->setLevel(2);
    EXPECT_EQ(getMissionLink(*row), kToHall) << "no farm is higher";
    reach(kFarmsAndSmelters, false);
    EXPECT_TRUE(m_oRobot.sees("First: Town Hall 3")) << m_oRobot.describeScreen();
    CityHelper::getBuildingByType(iTYPE_TOWN_HALL)->setLevel(3);
    EXPECT_EQ(getMissionLink(*row), kToFarms);
    // The levels were set directly in the model, so the banner has to be told before it can change
    // its words.
    post("event_refresh_building_level");
    EXPECT_TRUE(m_oRobot.sees(containing("Raise farms"))) << m_oRobot.describeScreen();
}

TEST_F(MissionTest, TheBannerAsksForWhatComesFirst) {
    reach(kWinNextBattle, false);
    const std::string own = rowsOf<MissionPrimaryCfg>().find(kWinNextBattle)->getHint();
    EXPECT_TRUE(m_oRobot.sees(own)) << m_oRobot.describeScreen();
    // A copy of the whole list, because the troops are put back afterwards to see the banner
    // return to the mission's own hint.
    const std::vector<Ref<Troop>> troops = getMyCity()->getTroopArray();
    std::erase_if(getMyCity()->getTroopArray(),
                  [](const Ref<Troop>& troop) { return troop->getType() != TroopType::Injured; });
    // No event is posted about the missing troops. The banner has to notice by itself, and a
    // little over a second is allowed for it.
    m_oRobot.wait(1.1f);
    EXPECT_TRUE(m_oRobot.sees("First: Heal soldiers")) << m_oRobot.describeScreen();
    getMyCity()->getTroopArray() = troops;
    m_oRobot.wait(1.1f);
    EXPECT_TRUE(m_oRobot.sees(own)) << m_oRobot.describeScreen();
}

TEST_F(MissionTest, HisRewardComesBeforeWhatIsBuilt) {
    const Building* market = CityHelper::getBuildingByType(iTYPE_TOWN_MARKET);
    // The market counts as being built from here on. While a reward waits the banner must not
    // speak of it; as soon as the mission is open, the building comes before the mission's own
    // hint.
    addSite(*market);
    reach(kWinNextBattle, true);
    EXPECT_FALSE(m_oRobot.sees("Build Market")) << m_oRobot.describeScreen();
    reach(kWinNextBattle, false);
    EXPECT_TRUE(m_oRobot.sees("Build Market")) << m_oRobot.describeScreen();
    removeSite(*market);
    m_oRobot.wait(1.1f);
    EXPECT_FALSE(m_oRobot.sees("Build Market")) << m_oRobot.describeScreen();
}

TEST_F(MissionTest, WhoeverIsNewTrainsFirst) {
    reach(kTrainFirstHero, false);
    const Ref<Hero> first = getFirstHero();
    for (const Ref<Hero>& hero : DataModel::sharedInstance()->getHeroArray())
        EXPECT_LE(first->getLevel(), hero->getLevel());
}

TEST_F(MissionTest, WhoeverFightsLearnsTheSkillThatIsAskedFor) {
    reach(kRaiseFirstSkill, false);
    const Ref<Troop> troop = getStrongestTroop();
    // The hero who leads the strongest troop gets level 1 and the others 60, so a choice by the
    // highest level would miss him.
    for (const Ref<Hero>& hero : DataModel::sharedInstance()->getHeroArray())
        hero->setLevel(hero->getId() == troop->getHeroId() ? 1 : 60);
    EXPECT_EQ(getFirstHero()->getId(), troop->getHeroId()) << "however strong the others are at home";
}

TEST_F(MissionTest, AFirstTroopCountsWheneverItGotItsHero) {
    const Ref<MissionPrimaryCfg> row = rowsOf<MissionPrimaryCfg>().find(kFoundFirstTroop);
    const auto& heroes = DataModel::sharedInstance()->getHeroArray();
    const auto setBusy = [&heroes](bool isBusy) {
        for (const Ref<Hero>& hero : heroes) hero->setIsGroup(isBusy);
    };
    // With every hero marked as busy there is nobody to lead a new troop, and the link goes to the
    // tavern. When they are free again, the row's own link holds.
    setBusy(true);
    EXPECT_EQ(getMissionLink(*row), 19) << "the tavern has others";
    setBusy(false);
    EXPECT_EQ(getMissionLink(*row), row->getLinkId());
    reach(kFoundFirstTroop, false);
    // He founded a troop before this mission came up. Checking at the change has to count it, or
    // he would be asked to do it a second time.
    MissionManager::sharedInstance()->changeMission(kFoundFirstTroop);
    EXPECT_TRUE(m_oRobot.sees(kTick));
    tap(kBanner);
    EXPECT_EQ(getMission(), kFoundFirstTroop + 1);
}

TEST_F(MissionTest, ATroopWithoutAHeroIsLedToOne) {
    const auto& troops = getMyCity()->getTroopArray();
    for (const Ref<Troop>& troop : troops) troop->setHeroId(0);
    for (const Ref<Hero>& hero : DataModel::sharedInstance()->getHeroArray()) hero->setIsGroup(false);
    // The soldiers outside the troops are removed, so the ones left stand in troops that lack just
    // a hero. No detour to train more may then be offered, and both missions lead to the same
    // place.
    TroopHelper::getTroopUngrouped(getMyCity())->getTeamArray().clear();
    for (const int id : {kFoundFirstTroop, kWinFirstBattle}) {
        const Ref<MissionPrimaryCfg> row = rowsOf<MissionPrimaryCfg>().find(id);
        EXPECT_EQ(findDetour(*row).errand, Errand::None) << "his soldiers stand in it";
        EXPECT_EQ(getMissionLink(*row), 33);
    }
    const Ref<Troop> troop = findTroopWithoutHero();
    ASSERT_NE(troop, nullptr);
    // As soon as the troop has its hero, the search must go past it.
    troop->setHeroId(DataModel::sharedInstance()->getHeroArray().front()->getId());
    EXPECT_FALSE(findTroopWithoutHero() == troop);
}

TEST_F(MissionTest, AGrownLordIsPaidAtOnceAndSentNowhere) {
    getMyRole()->setLevel(66);
    reach(kRaiseHallForHealers - 1, false);
    showRoot("InnerCityLayer");
    m_oRobot.wait(1);
    EXPECT_FALSE(m_oRobot.sees(kBanner));
    reach(kRaiseHallForHealers - 1, true);
    m_oRobot.wait(1);
    auto& view = m_oRobot.see<MapView>();
    // The map is put into a corner, so that any move towards a building would change its position.
    view.showPoint({0, 0});
    const Point before = view.getMap()->getPosition();
    tap(kBanner);
    m_oRobot.wait(2);
    // One tap pays two missions, the current one and the next, which his hall already fulfils. The
    // map must not move towards what comes after them.
    EXPECT_EQ(getMission(), kRaiseHallForHealers + 1) << "his is higher";
    EXPECT_FALSE(m_oRobot.sees(kTick));
    EXPECT_EQ(view.getMap()->getPosition(), before);
}

TEST_F(MissionTest, AGrownLordSeesTheBannerOnlyWhileARewardWaits) {
    const Sight missions = picture("SecondUIBG/portrait_selected.png");
    // One level above the guided ones the banner is not a standing guide any more: the button for
    // missions is there instead, and gives way just while a reward waits.
    getMyRole()->setLevel(kLastGuidedLevel + 1);
    ASSERT_TRUE(showRoot("InnerCityLayer"));
    m_oRobot.wait(1);
    EXPECT_TRUE(m_oRobot.sees(missions));
    reach(kMission, true);
    m_oRobot.wait(2);
    EXPECT_TRUE(m_oRobot.sees(kTick));
    EXPECT_FALSE(m_oRobot.sees(missions)) << "nothing else lies where he takes it";
    tap(kBanner, 2);
    EXPECT_TRUE(m_oRobot.sees(missions));
}

TEST_F(MissionTest, NoEndOfAGrownLordsBannerStaysInTheWindow) {
    constexpr int kManyWords = 17161;
    getMyRole()->setLevel(kLastGuidedLevel + 1);
    // A hint with many words makes the banner wide. Hidden, it has to be out of the window
    // completely, both before the reward has shown it and after.
    reach(kManyWords, false);
    ASSERT_TRUE(showRoot("InnerCityLayer"));
    m_oRobot.wait(1);
    EXPECT_FALSE(m_oRobot.sees(kBanner)) << "before the first reward";
    reach(kManyWords, true);
    m_oRobot.wait(1);
    EXPECT_TRUE(m_oRobot.sees(kBanner));
    reach(kManyWords, false);
    m_oRobot.wait(1);
    EXPECT_FALSE(m_oRobot.sees(kBanner)) << "after it";
}

TEST_F(MissionTest, TheBannersArrowLeadsWhereItsWordsLead) {
    // Kept to the banner, since the same picture may be on the screen elsewhere.
    const Sight arrow = picture("uiEffects/menuDown.png").in(a<MissionHintLayer>());
    // Catches the opening of the tavern's screen, where the words of this mission send him; the
    // arrow has to lead to the same place.
    const ScreenThere tavern("TavernMainLayer");
    reach(kFirstHero, false);
    m_oRobot.tap(arrow);
    m_oRobot.wait(1);
    EXPECT_TRUE(m_oRobot.sees(a<OpenedScreen>())) << m_oRobot.describeScreen();
}

TEST_F(MissionTest, NoTroopIsFilledThatIsFull) {
    constexpr int kAxemen = 120050;
    constexpr int kLancers = 120030;
    // Empties a troop and fills its first team with one type alone. The troop needs at least one
    // team; when the assertion fails, it leaves just this lambda.
    const auto keepOnly = [](Troop& troop, int type, int64_t count) {
        ASSERT_FALSE(troop.getTeamArray().empty());
        for (const Ref<Team>& team : troop.getTeamArray()) team->setQuantity(0);
        troop.getTeamArray().front()->setSoldierType(type);
        troop.getTeamArray().front()->setQuantity(static_cast<int>(count));
    };
    const auto leaveRoom = [&](int room) {
        for (const Ref<Troop>& troop : getMyCity()->getTroopArray()) {
            const Hero* hero = HeroHelper::getHeroById(troop->getHeroId());
            // The troop gets as many axemen as its hero may lead, less the room: a hero who leads
            // 100 has 99 with a room of 1. Troops without a hero are left as they are.
            if (hero != nullptr) keepOnly(*troop, kAxemen, getPopulationLed(*hero) - room);
        }
        return findTroopToFill() != nullptr;
    };
    // Five soldiers of another type wait outside the troops, so that there is somebody to fill up
    // with. Whether a troop is found then depends on its room.
    keepOnly(*TroopHelper::getTroopUngrouped(getMyCity()), kLancers, 5);
    EXPECT_TRUE(leaveRoom(1));
    EXPECT_FALSE(leaveRoom(0)) << "he leads as many as he can";
}

TEST_F(MissionTest, AllTextsHaveTheirPlace) {
    everywhere(m_oRobot, "mission", [this] {
        Node* shown = openScreen("MissionMainLayer");
        m_oRobot.wait(0.5f);
        return shown;
    });
}
