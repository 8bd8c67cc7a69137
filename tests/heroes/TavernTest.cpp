/*
 * Seats known guests in the tavern, lets the robot recruit or refresh through the screen, and
 * checks heroes, coins, diamonds and free refreshes afterwards. offer() seats a guest for the
 * model and the world alike, while a bare setOffer() changes the player's side alone. A recruited
 * hero is greeted in a moment of his own, which sawNewHero() awaits and taps away. Other tests
 * speak to the world directly, or delay, refuse or cut off its answers, to show that no hero or
 * payment is lost or counted twice.
 */
#include <set>

#include "heroes/GuestLayer.h"
#include "heroes/HeroMoment.h"
#include "heroes/RecruitItemLayer.h"
#include "heroes/TavernMainLayer.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseHeroEx.h"
#include "model/city/Building.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "model/city/TavernOffer.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionManager.h"
#include "model/heroes/HeroCommand.h"
#include "model/heroes/Skill.h"
#include "model/shop/Backpack.h"
#include "model/troops/SoldierKinds.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopCounts.h"
#include "model/troops/TroopHelper.h"
#include "model/troops/TroopPlan.h"
#include "robot/NodeText.h"
#include "tests/Guided.h"
#include "tests/heroes/HeroTest.h"
#include "uikit/Roots.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/boxes/RewardFlight.h"
#include "uikit/moments/Announcement.h"
#include "uikit/people/Guards.h"
#include "uikit/people/HeroLook.h"
#include "uikit/people/Livery.h"
#include "uikit/people/NewSoldiers.h"
#include "uikit/people/SkillIcon.h"
#include "uikit/prizes/ResTagLayer.h"

namespace {

// As the price table below expects, he costs 2000 coins, or a single diamond when one coin is
// missing. The epic one costs 300 diamonds.
constexpr int kCommon = 1100311;
constexpr int kEpic = 1100341;
constexpr const char* kRecruit = "conscribeHero";
constexpr const char* kRefresh = "drunkery";

/// The demo player in the tavern. No hero and no coin may get lost or be there twice, in the model or in the world.
class TavernTest : public HeroTest {
protected:
    static Node* open() { return openScreen("TavernMainLayer"); }
    /// A hero sits in this place, for the player and for the world.
    void offer(int heroId, int place = 0) {
        auto& guest = *lord().getLogin().mutable_drunkeryinfo(place);
        guest.set_baseheroid(heroId);
        // 0 means that he can still be recruited; any other status counts as taken in the
        // comparison below.
        guest.set_status(0);
        // Growth is read from the row ending in 11 of the same hero: 1100341 / 100 * 100 + 11
        // gives 1100311. That row has to exist, since the result is used unchecked. The model gets
        // the same growth in the next step, or the two sides would differ from the start.
        guest.set_initgrowth(rowsOf<BaseHeroEx>().find(heroId / 100 * 100 + 11)->getGrowth());
        setOffer(*getTavern(), place, {heroId, guest.initgrowth()});
    }
    /// He comes by himself, and waits to be greeted.
    bool sawNewHero() {
        // The result is true only if the greeting has appeared and, after the tap, gone again. If
        // he never comes, nothing is tapped and the caller gets false.
        const auto isSeen = [this] { return m_oRobot.sees("The hero is yours!"); };
        if (!m_oRobot.until(isSeen)) return false;
        m_oRobot.tap(m_oRobot.await("Tap to go on"));
        return m_oRobot.until([&] { return !isSeen(); });
    }
    static Tavern* getTavern() { return getMyCity()->getTavern().get(); }
    static size_t countHeroes() { return DataModel::sharedInstance()->getHeroArray().size(); }
    static int countFree() { return CoolingManager::sharedInstance()->getTaverCoolingConfig().count; }

    // Compares each place by hero, growth and whether he is taken. The free refreshes are read
    // before and after the inherited comparison, which has to leave their number alone.
    void expectSameAsWorld() {
        for (int i = 0; i < kTavernOffers; ++i) {
            const auto& hero = lord().getLogin().drunkeryinfo(i);
            EXPECT_EQ(getOffer(*getTavern(), i),
                      (TavernOffer{hero.baseheroid(), hero.initgrowth(), hero.status() != 0}));
        }
        const int free = countFree();
        HeroTest::expectSameAsWorld();
        EXPECT_EQ(countFree(), free);
    }
};

}  // namespace

TEST_F(TavernTest, AHeroWhoComesAsAGiftEntersAfterTheOtherThings) {
    showFlight({{HeroReward{kEpic, 60}}, {RsType::Coin, 500}}, {.present = kParcel});
    // Right after the call the things are flying and the hero isn't there yet. Once he has been
    // greeted, the flight has to be over.
    EXPECT_TRUE(isInFlight());
    EXPECT_FALSE(m_oRobot.sees("The hero is yours!"));
    EXPECT_TRUE(sawNewHero()) << m_oRobot.describeScreen();
    EXPECT_FALSE(isInFlight());
}

TEST_F(TavernTest, ARecruitedHeroIsThereAtOnceAndStays) {
    open();
    tap("Recruit");
    EXPECT_TRUE(isMomentShown()) << "nobody sees an empty stool first";
    EXPECT_TRUE(sawNewHero());
    EXPECT_FALSE(m_oRobot.sees(picture("tavern/guest_11003_left.png"))) << "he has left it";
    // Three guests could be recruited before, so two buttons are left, and a stamp marks the place
    // of the third.
    EXPECT_EQ(m_oRobot.all("Recruit").size(), 2);
    EXPECT_TRUE(m_oRobot.sees(picture("SpecialUI/yinzhangyizhaomu.png")));
    EXPECT_EQ(countHeroes(), 4);
    EXPECT_EQ(getMyRole()->getCoin(), 2'398'000);
    expectSameAsWorld();
}

TEST_F(TavernTest, WhoWasRecruitedEntersAlsoWhenSomebodyElseSitsThereByThen) {
    constexpr int kOther = 1100211;
    m_oServer.delay(kRecruit, 500);
    open();
    m_oRobot.tap("Recruit");
    m_oRobot.wait(0.1f);
    // Falls between the request and its delayed answer, and changes the player's side alone. The
    // poster below still has to show the hero who was asked for, not the one who sits there now.
    setOffer(*getTavern(), 0, {kOther, 1, false});
    ASSERT_TRUE(m_oRobot.until([this] { return m_oRobot.sees("The hero is yours!"); }));
    EXPECT_TRUE(m_oRobot.sees(picture(HeroLook(kCommon, getOwnLivery()).getPoster()))) << m_oRobot.describeScreen();
}

TEST_F(TavernTest, WhoeverWaitsInAYoungLordsBagJoinsHisStrongestHeroWithTheNextOne) {
    constexpr int kHiredAxeman = 15023;
    constexpr int kHired = 9;
    constexpr int64_t kLeader = 6002;
    becomeYoung(kLastPointedLevel);
    // Soldiers without a leader are taken away first, so that none of them can be mistaken for the
    // nine from the bag.
    TroopHelper::getTroopUngrouped(getMyCity())->getTeamArray().clear();
    const int before = countSoldiers(*getTroopOf(*hero(kLeader)));
    // The bag is filled in the world and, in the next line, in the model. Both have to know the
    // men before the hero is recruited.
    lord().addProps(kHiredAxeman, kHired);
    Backpack::sharedInstance()->saveProperty(kHiredAxeman, kHired);
    open();
    tap("Recruit");
    EXPECT_TRUE(sawNewHero());
    uncoverRoot();
    const Ref<Troop> troop = getTroopOf(*hero(kLeader));
    // The nine have to arrive on top of the soldiers he already leads, and the bag has to be empty
    // afterwards.
    EXPECT_TRUE(m_oRobot.until([&] { return countSoldiers(*troop) == before + kHired; })) << m_oRobot.describeScreen();
    EXPECT_EQ(Backpack::sharedInstance()->getPropertyCount(kHiredAxeman), 0);
}

TEST_F(TavernTest, AGuestWhoIsTouchedTellsWhatHeCanDoNowAndLater) {
    open();
    const Ref<BaseHeroEx> guest = rowsOf<BaseHeroEx>().find(getOffer(*getTavern(), 0).heroId);
    const Ref<Skill> skill = Skill::createById(guest->getInitSkill1());
    // The expected text is made from the guest's own row, so it follows the data when his skill
    // changes.
    const std::string effect = describeEffect(*skill, skill->getLevel());
    EXPECT_TRUE(m_oRobot.sees(effect)) << m_oRobot.describeScreen();
    m_oRobot.tap(picture("tavern/guest_11003_left.png"));
    for (const char* later : {"Rare: ", "Legendary: "})
        EXPECT_TRUE(m_oRobot.sees(containing(later))) << m_oRobot.describeScreen();
    EXPECT_EQ(countHeroes(), 3) << "nobody was recruited";
    tap("Recruit");
    EXPECT_TRUE(sawNewHero()) << m_oRobot.describeScreen();
    EXPECT_EQ(countHeroes(), 4);
    EXPECT_EQ(m_oRobot.all("Recruit").size(), 2) << "he is back in the tavern";
    // The stamp marks the place he has left. Touching it must not open a page with another button,
    // so the number stays at two.
    m_oRobot.tap(picture("SpecialUI/yinzhangyizhaomu.png"));
    EXPECT_EQ(m_oRobot.all("Recruit").size(), 2) << "nobody sits there";
    expectSameAsWorld();
}

TEST_F(TavernTest, OthersAreReallyOthers) {
    const auto getGuests = [this] {
        std::set<int> guests;
        // Dividing by 100 drops the quality and the star, 1100311 becoming 11003. The same hero in
        // another quality thus counts as the same guest.
        for (const auto& one : lord().getLogin().drunkeryinfo()) guests.insert(one.baseheroid() / 100);
        return guests;
    };
    // Forty rounds need more than the free refreshes; the diamonds pay for the others.
    setPurse(0, 1000);
    for (int round = 0; round < 40; ++round) {
        const std::set<int> before = getGuests();
        ask(kRefresh, {getMyRoleId(), true});
        const std::set<int> now = getGuests();
        EXPECT_EQ(now.size(), kTavernOffers) << "each is there once";
        // Begins with the talents of the player's own heroes. insert() reports false for one that
        // is already there, so a guest is caught whether he repeats an own hero or another guest.
        std::set<int> talents;
        for (const Ref<Hero>& hero : DataModel::sharedInstance()->getHeroArray())
            talents.insert(hero->getSkillId1() % 100);
        for (const auto& one : lord().getLogin().drunkeryinfo())
            EXPECT_TRUE(talents.insert(rowsOf<BaseHeroEx>().find(one.baseheroid())->getInitSkill1() % 100).second)
                << one.baseheroid() << " can do what another one does";
        for (const int guest : now) {
            EXPECT_FALSE(before.contains(guest)) << guest << " was sent away";
            for (const Ref<Hero>& hero : DataModel::sharedInstance()->getHeroArray())
                EXPECT_NE(hero->getNewId() / 100, guest) << "he serves already";
        }
    }
}

TEST_F(TavernTest, WhoLeadsSoldiersThatThePlayerLacksSaysFromWhenOnHeHelps) {
    constexpr int kCavalry = 3;
    const auto& heroes = rowsOf<BaseHeroEx>().getRows();
    // Looks for the first hero whose initial skill concerns cavalry: an effect type such as 301
    // gives 301 / 100 = 3. Heroes without a skill are passed over.
    const auto captain = std::ranges::find_if(heroes, [](const Ref<BaseHeroEx>& hero) {
        const Ref<Skill> skill = Skill::createById(hero->getInitSkill1());
        return skill != nullptr && skill->getEffectType() / 100 == kCavalry;
    });
    ASSERT_NE(captain, heroes.end());
    offer((*captain)->getNewId());
    const Soldier* rider = findFirstOfClass(kCavalry);
    ASSERT_NE(rider, nullptr);
    Building* camp = CityHelper::getBuildingByType(rider->getPreBuildingID());
    const std::string hint = formatStr("Needs Camp %d", rider->getPreBuildingLevel());
    // First the camp is one level too low and the hint has to be there, then it has just the level
    // needed and the hint has to be gone. If riders need level 5, these are 4 and 5.
    for (const int missing : {1, 0}) {
        camp->setLevel(rider->getPreBuildingLevel() - missing);
        Node* tavern = open();
        EXPECT_EQ(m_oRobot.sees(containing(hint)), missing > 0) << m_oRobot.describeScreen();
        closeScreen(tavern);
        m_oRobot.wait(1);
    }
}

TEST_F(TavernTest, EachHeroHasHisPrice) {
    struct Case {
        const char* name;
        const char* button;
        int heroId;
        int coins;
        int diamonds;
        bool isAsked;
        int coinsLeft;
        int diamondsLeft;
    };
    // With 1999 coins one is missing, and a diamond takes the place of the whole price, so all
    // 1999 stay. With 300 diamonds the epic hero takes the last one, with 299 nothing is taken.
    const Case cases[] = {
        {"coins, to the last one", "Recruit", kCommon, 2000, 0, false, 0, 0},
        {"a diamond in place of coins", "Recruit", kCommon, 1999, 1, true, 1999, 0},
        {"neither coins nor a diamond", "Too costly", kCommon, 1999, 0, true, 1999, 0},
        {"diamonds are taken without a question", "Recruit", kEpic, 5000, 300, false, 5000, 0},
        {"too few diamonds", "Too costly", kEpic, 5000, 299, false, 5000, 299},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.name);
        // Counted anew in each round, because the heroes of earlier rows stay with the player.
        const size_t heroes = countHeroes();
        // A purse that ends as it began means that nobody was recruited: 2000 coins becoming 0 is
        // a purchase, 1999 staying 1999 with no diamond isn't.
        const bool isPaid = c.coinsLeft != c.coins || c.diamondsLeft != c.diamonds;
        offer(c.heroId);
        setPurse(c.coins, c.diamonds);
        open();
        tap(c.button);
        EXPECT_EQ(m_oRobot.sees(containing("You don't have enough coins.")), c.isAsked) << m_oRobot.describeScreen();
        // Whoever has no diamond is offered some to buy instead of a plain confirmation.
        if (c.isAsked) tap(c.diamonds == 0 ? "Buy diamonds" : "OK");
        EXPECT_EQ(m_oRobot.sees(kRecharge), !isPaid) << m_oRobot.describeScreen();
        EXPECT_EQ(countHeroes(), heroes + (isPaid ? 1 : 0));
        EXPECT_EQ(getMyRole()->getCoin(), c.coinsLeft);
        EXPECT_EQ(getMyRole()->getMoney(), c.diamondsLeft);
        expectSameAsWorld();
    }
}

TEST_F(TavernTest, OthersComeForFreeAndThenForDiamonds) {
    setPurse(1'000'000, 9);
    open();
    const auto refresh = [this] {
        // A common guest and two empty places keep the question about epic heroes away, which
        // would otherwise stand before the refresh. The two places are emptied for the player
        // alone; the answer fills them again, as the three cards below show.
        offer(kCommon);
        setOffer(*getTavern(), 1, {});
        setOffer(*getTavern(), 2, {});
        tap("Refresh");
    };
    EXPECT_TRUE(m_oRobot.sees("3/6"));
    for (const char* left : {"2/6", "1/6", "0/6"}) {
        // The price is shown only when no free refresh is left, so it has to be missing before
        // each of these three.
        EXPECT_FALSE(m_oRobot.sees(a<ResTagLayer>()));
        refresh();
        EXPECT_TRUE(m_oRobot.sees(left)) << m_oRobot.describeScreen();
        EXPECT_EQ(m_oRobot.all(a<RecruitItemLayer>()).size(), 3);
    }
    EXPECT_TRUE(m_oRobot.sees(a<ResTagLayer>()));
    refresh();
    // The first refresh that costs something asks beforehand, so all 9 diamonds are still there.
    // "OK" then takes 5 and leaves 4, too few for another one.
    EXPECT_EQ(getMyRole()->getMoney(), 9) << "it was free a moment ago";
    tap("OK");
    EXPECT_EQ(getMyRole()->getMoney(), 4);
    refresh();
    EXPECT_TRUE(m_oRobot.sees(kRecharge));
    m_oRobot.find<BMMessageBox>()->callClose();
    // The next free one was ten minutes old when the player came.
    m_oRobot.wait(3000);
    // The ten minutes and the 3000 seconds of waiting make 600 + 3000 = 3600, enough for one free
    // refresh to come back and not for two.
    EXPECT_TRUE(m_oRobot.sees("1/6")) << m_oRobot.describeScreen();
    refresh();
    EXPECT_EQ(getMyRole()->getMoney(), 4);
    expectSameAsWorld();
}

TEST_F(TavernTest, AnEpicHeroIsNotSentAwayByAccident) {
    offer(kEpic);
    open();
    tap("Refresh");
    EXPECT_TRUE(m_oRobot.sees(containing("There is an epic or legendary hero here.")));
    // The question comes before anything is spent, so all three free refreshes are still there.
    // Only "OK" uses one.
    EXPECT_EQ(countFree(), 3);
    tap("OK");
    EXPECT_EQ(countFree(), 2);
    expectSameAsWorld();
    // This epic hero is already taken, so nobody would be lost. A single tap has to bring the
    // count from 2 to 1 without a question.
    setOffer(*getTavern(), 0, {kEpic, 1, true});
    setOffer(*getTavern(), 1, {});
    setOffer(*getTavern(), 2, {});
    open();
    tap("Refresh");
    EXPECT_EQ(countFree(), 1);
}

TEST_F(TavernTest, ARefusalChangesNothing) {
    open();
    m_oServer.refuse(kRecruit, 16013);
    tap("Recruit");
    EXPECT_TRUE(m_oRobot.sees("You can't lead more heroes. Raise your lord or VIP level, or dismiss one."));
    m_oRobot.find<BMMessageBox>()->callClose();
    m_oServer.refuse(kRefresh, 29001);
    tap("Refresh");
    EXPECT_EQ(m_oRobot.all("Recruit").size(), 3);
    EXPECT_EQ(countHeroes(), 3);
    // Recruiting has to work again after a refusal, so neither the button nor the guest may have
    // been used up by it.
    m_oServer.mend(kRecruit);
    tap("Recruit");
    EXPECT_EQ(countHeroes(), 4);
    expectSameAsWorld();
}

TEST_F(TavernTest, TheWorldHasRoomForSoManyHeroes) {
    // Copies of the first hero fill the world's list to 100. The request goes to the world
    // directly, because its own limit is tested here and not what the screen allows.
    auto* heroes = lord().state.mutable_getheroesinfo()->mutable_heroinfo();
    while (heroes->size() < 100) *heroes->Add() = heroes->at(0);
    EXPECT_EQ(ask(kRecruit, {getMyRoleId(), kCommon, false}).conscribehero().operatestatus(), 16013);
}

TEST_F(TavernTest, AnswersCountHoweverTheyCome) {
    m_oServer.delay(kRecruit, 3000);
    m_oServer.delay(kRefresh, 3000);
    // Each screen is closed before its delayed answer comes. One more hero and one free refresh
    // less, from 3 to 2, show that both answers were still counted, and once only.
    for (const char* button : {"Recruit", "Refresh"}) {
        Node* screen = open();
        m_oRobot.tap(button);
        closeScreen(screen);
        m_oRobot.awaitReply();
    }
    EXPECT_EQ(countHeroes(), 4);
    EXPECT_EQ(countFree(), 2);
    expectSameAsWorld();

    m_oServer.mend(kRefresh);
    m_oServer.hangUpAfter(kRefresh);
    // Nobody whom he would be asked about.
    for (int i = 0; i < kTavernOffers; ++i) offer(kCommon, i);
    open();
    m_oRobot.tap("Refresh");
    // Waits for the count itself rather than for a reply, since the connection is disturbed after
    // this request.
    ASSERT_TRUE(m_oRobot.until([] { return countFree() == 1; }));
    // The open screen shows who is there now.
    m_oServer.mend(kRecruit);
    m_oRobot.wait(1);
    // Recruits from the screen that was open during the disturbance. If it still showed the former
    // guests, this would ask for somebody who is gone.
    tap("Recruit");
    expectSameAsWorld();
}

TEST_F(TavernTest, ACardTellsHowWellAHeroWillGrow) {
    struct Case {
        int heroId;
        float growth;
        int shown;
        bool isBest;
    };
    // Whether a growth is the best depends on the hero: 1.1 is the best for 1100111, while 1.6
    // isn't for 1102211, who can reach 1.7.
    const Case cases[] = {
        {1102211, 1.7f, 63, true},
        {1102211, 1.6f, 60, false},
        {1102251, 1.5f, 56, false},
        {1100111, 1.1f, 41, true},
    };
    // One card serves all rows, so the mark of the best has to vanish again between the first row
    // and the second.
    const auto card = RecruitItemLayer::create({240, 700});
    stage().getRootLayer()->add(card);
    for (const Case& c : cases) {
        SCOPED_TRACE(c.growth);
        card->setHero(rowsOf<BaseHeroEx>().find(c.heroId), c.growth);
        EXPECT_TRUE(m_oRobot.sees(containing(std::to_string(c.shown)))) << m_oRobot.describeScreen();
        EXPECT_EQ(m_oRobot.find(tagged({199})) != nullptr, c.isBest);
    }
}

TEST_F(TavernTest, TheFirstMissionLeadsToAHeroAndBack) {
    // The first mission is about a lord without heroes, so those of the demo player go first.
    DataModel::sharedInstance()->getHeroArray().clear();
    Mission::setMissionPrimary({.id = 17002});
    MissionManager::sharedInstance()->changeMission(17002);
    becomeYoung(kLastPointedLevel);
    callGuide();
    open();
    const auto pointsAt = [this](const char* button) {
        return isPointedAt(m_oRobot, *m_oRobot.see(button).getParent());
    };
    EXPECT_FALSE(pointsAt("Recruit")) << "the choice is his";
    tap("Recruit");
    // The guide has to hold back while the new hero is greeted, and points at the way out only
    // after the greeting was tapped away.
    EXPECT_FALSE(pointsAt("Back")) << "he looks at his hero";
    EXPECT_TRUE(sawNewHero());
    EXPECT_TRUE(m_oRobot.until([&] { return pointsAt("Back"); })) << m_oRobot.describeScreen();
}

TEST_F(TavernTest, AllTextsHaveTheirPlace) {
    offer(1102251);
    everywhere(m_oRobot, "tavern", [] { return open(); });
    everywhere(m_oRobot, "tavern-guest", [] {
        const auto guest = GuestLayer::create({.variant = rowsOf<BaseHeroEx>().find(1102221),
                                               .growth = 1.5f,
                                               .merit = TranslateUI(Text::AttacksAndDefends),
                                               .words = TranslateUI(Text::HelperSaysToo)},
                                              {});
        return openScreen(guest);
    });
    // A guest who is already taken, no free refresh and an empty purse bring the texts that a
    // player with money doesn't see.
    setOffer(*getTavern(), 1, {1106931, 1.1f, true});
    while (countFree() > 0) CoolingManager::sharedInstance()->reduceTavernRefreshOnce();
    setPurse(0, 0);
    everywhere(m_oRobot, "tavern-poor", [] { return open(); });
    Mission::setMissionPrimary({.id = 17002});
    // Fills the places with three different heroes, 1100111, 1100211 and 1100311, all with the
    // same growth.
    for (int i = 0; i < 3; ++i) setOffer(*getTavern(), i, {1100111 + 100 * i, 1.1f, false});
    everywhere(m_oRobot, "tavern-first", [] { return open(); });
    Mission::setMissionPrimary({kFirstHero + 1});
    everywhere(m_oRobot, "tavern-young", [] { return open(); });
    everywhere(m_oRobot, "hero-joins", [this] {
        showNewHero(1100111);
        m_oRobot.wait(0.6f);
        return &m_oRobot.see({"a moment", [](const Node& node) { return classOf(node).ends_with("MomentLayer"); }});
    });
}
