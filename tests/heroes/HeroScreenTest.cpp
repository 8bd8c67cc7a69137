/*
 * Runs the screen with all heroes: who is listed and in which order, whom the card shows, what
 * missions point at, and what a dismissal takes and leaves. A test prepares the data model, opens
 * the screen by name, chooses a cell and taps what the card offers. Opening sorts the shared hero
 * array itself, so an index into heroes() is also the place of the cell, but only after open. The
 * world keeps heroes and souls of its own, so a changed kind or troop is set in both before a
 * dismissal, and several tests then compare the two sides.
 */
#include "engine/views/TableCell.h"
#include "engine/views/TableView.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseHero.h"
#include "localdb/rows/BaseHeroEx.h"
#include "model/activities/CopyRun.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "model/heroes/Dismissal.h"
#include "model/heroes/EquipmentRules.h"
#include "model/heroes/HeroCommand.h"
#include "model/heroes/HeroHelper.h"
#include "model/shop/Backpack.h"
#include "model/troops/Recruits.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopCounts.h"
#include "net/Notices.h"
#include "soldiers/MilitaryCampLayer.h"
#include "soldiers/SoldierScreens.h"
#include "tests/Guided.h"
#include "tests/heroes/HeroTest.h"
#include "uikit/Detour.h"
#include "uikit/Earning.h"
#include "uikit/Roots.h"
#include "uikit/Things.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/people/Guards.h"
#include "uikit/people/HeroCard.h"
#include "uikit/people/HeroListLayer.h"
#include "uikit/people/HeroPage.h"
#include "uikit/people/NewSoldiers.h"

namespace {

constexpr const char* kDismissal = "dismissalHero";

/// The screen with all heroes. Those that leave it must have left the world too.
class HeroScreenTest : public HeroTest {
protected:
    static constexpr int64_t kLeader = 6002;

    static Node* open() { return openScreen("HeroMainLayer"); }
    static std::vector<Ref<Hero>>& heroes() { return DataModel::sharedInstance()->getHeroArray(); }

    /// Another hero, who is as good as the best one.
    static Ref<Hero> addHero(int64_t id, int newId = 1100432, int level = 42) {
        // He is added to the data model alone. The world doesn't know him, so a test that compares
        // the two sides can't use him.
        const auto hero = Hero::create();
        hero->setId(id);
        hero->setNewId(newId);
        hero->setLevel(level);
        hero->setInitialGrowth(1.05f);
        for (int slot = 1; slot <= kSkillSlots; ++slot) setSkill(*hero, slot, {100 * slot + 7 + slot, 5});
        DataModel::sharedInstance()->add(hero);
        return hero;
    }
    std::vector<int64_t> getOrder() {
        std::vector<int64_t> ids;
        for (const Ref<Hero>& hero : heroes()) ids.push_back(hero->getId());
        return ids;
    }
    // Cells exist only for heroes in sight, so the index must belong to one who is on the screen.
    Node& cell(int index) { return *m_oRobot.see<TableView>().getCell(index); }
    void choose(int index) { m_oRobot.tap(cell(index)); }
    /// Whom the card shows.
    std::string getName() {
        const HeroCard& card = m_oRobot.see<HeroCard>();
        // The heroes are tried in their order and the first name found on the card counts, so two
        // heroes of one name can't be told apart. A visible card without a known name gives a
        // question mark, a hidden one an empty string.
        for (const Ref<Hero>& hero : heroes()) {
            const std::string name = hero->getBaseHeroEx()->getBaseHero()->getName();
            if (m_oRobot.sees(Sight(name).in(a<HeroCard>()))) return name;
        }
        return card.isVisible() ? "?" : "";
    }
    void dismiss() {
        tap("Dismiss");
        // A hero who has to stay brings a message instead of the question, so OK is tapped only if
        // the box is there.
        if (m_oRobot.find<BMMessageBox>() != nullptr) tap("OK");
    }
    void expectSameSouls() { EXPECT_EQ(getMyRole()->getSoulCount(), lord().getRole().soulcount()); }
};

}  // namespace

TEST_F(HeroScreenTest, OnlyThoseCountAsHisWhoMarchWithHim) {
    const Ref<Hero> leader(HeroHelper::getHeroById(kLeader));
    const Ref<Troop> troop = getTroopOf(*leader);
    for (const Ref<Team>& team : troop->getTeamArray()) team->setQuantity(10);
    // The free hero takes up the soldiers at home. Without him withRecruits could add them to the
    // leader's troop, and the two populations asserted below would differ.
    addHero(1);
    const int64_t marching = getPopulationOfTroop(*withRecruits(*troop));
    ASSERT_EQ(marching, getPopulationOfTroop(*troop)) << "all at home wait for the hero who is free";
    open();
    // The place is looked up after open, since opening has just sorted the array.
    choose(static_cast<int>(std::ranges::find(heroes(), leader) - heroes().begin()));
    EXPECT_TRUE(m_oRobot.sees(formatStr("%lld/%lld", marching, getPopulationLed(*leader))))
        << m_oRobot.describeScreen();
}

TEST_F(HeroScreenTest, SoldiersWhoAreTrainedForAHeroJoinHimInTheCamp) {
    registerSoldierScreens();
    const Ref<Hero> novice = hero(kNovice);
    open();
    choose(static_cast<int>(std::ranges::find(heroes(), novice) - heroes().begin()));
    EXPECT_TRUE(m_oRobot.sees(formatStr("0/%lld", getPopulationLed(*novice)))) << m_oRobot.describeScreen();
    tap("Train soldiers");
    ASSERT_TRUE(m_oRobot.sees(a<MilitaryCampLayer>())) << m_oRobot.describeScreen();
    // Leaving the camp without training ends the errand for the novice. The 12 who come later go
    // to the strongest troop.
    closeScreen(m_oRobot.find<MilitaryCampLayer>());
    m_oRobot.wait(1);
    constexpr int kComers = 12;
    const Ref<Troop> strongest = getTroopOf(*hero(kLeader));
    const int before = countSoldiers(*strongest);
    const int type = countGuards().begin()->first;
    welcomeSoldiers(type, kComers);
    uncoverRoot();
    ASSERT_TRUE(m_oRobot.until([&] { return countSoldiers(*strongest) == before + kComers; })) << "he trained nobody";

    open();
    choose(static_cast<int>(std::ranges::find(heroes(), novice) - heroes().begin()));
    tap("Train soldiers");
    // This time the camp stays open, so the same number of soldiers go to the novice and give him
    // a troop.
    welcomeSoldiers(type, kComers);
    ASSERT_TRUE(m_oRobot.until([&] { return novice->getIsGroup(); })) << "the camp's page is still open";
    EXPECT_EQ(countSoldiers(*getTroopOf(*novice)), kComers);
}

// The order is by kind, then level, growth and the later recruit time. Hero 1 has level 66 but a
// lesser kind and falls behind the veteran. Hero 2 leads by level, hero 3 by 0.001 of growth, and
// the twin, equal in all of these, stands before the veteran through his recruit time. With the
// three heroes of the demo that makes 7.
TEST_F(HeroScreenTest, TheStrongestStandsFirstAndIsMarked) {
    addHero(1, 1100421, 66);
    addHero(2, 1100432, 66);
    const Hero& veteran = *HeroHelper::getHeroById(kVeteran);
    addHero(3, 1100432, veteran.getLevel())->setInitialGrowth(veteran.getInitialGrowth() + 0.001f);
    const auto twin = addHero(4, 1100432, veteran.getLevel());
    twin->setInitialGrowth(veteran.getInitialGrowth());
    twin->setMillisRecruit(9'000'000'000'000);
    open();
    EXPECT_EQ(getOrder(), (std::vector<int64_t>{2, 3, 4, kVeteran, 1, kLeader, kNovice}));
    EXPECT_TRUE(m_oRobot.sees(containing("Heroes: 7 / ")));
    EXPECT_EQ(m_oRobot.all(picture("emblem/crown.png").in(a<TableCell>())).size(), 1U);
    // Where nothing is said of soldiers there is room for words.
    for (const Ref<Hero>& one : heroes()) one->setIsGroup(false);
    getMyRole()->setLevel(5);
    open();
    EXPECT_TRUE(m_oRobot.sees("Your strongest hero"));
    choose(1);
    EXPECT_FALSE(m_oRobot.sees("Your strongest hero"));
}

TEST_F(HeroScreenTest, WhoIsAsGoodAsHisLordShowsTheWayOn) {
    own({.exploit = 10'000});
    open();
    const Sight call =
        Sight("1").in({"the training", [](const Node& node) { return &node == findThing(Thing::HeroTraining); }});
    EXPECT_TRUE(m_oRobot.sees(call)) << "medals are worth a level: " << m_oRobot.describeScreen();
    // At the lord's own level the hero can't rise further, so the text asks for lord level 61 and
    // the way to it takes the place of the training.
    getMyRole()->setLevel(hero(kVeteran)->getLevel());
    post("event_refresh_heroes");
    m_oRobot.wait(0.1f);
    EXPECT_TRUE(m_oRobot.sees("Needs lord level 61")) << m_oRobot.describeScreen();
    EXPECT_FALSE(m_oRobot.sees("Train hero"));
    // The lambda captures nothing, so it needs a static to write to. The runner is taken away at
    // the end, or it would stay for the tests that follow.
    static Errand errand = Errand::None;
    setRunner([](const Detour& detour) { errand = detour.errand; });
    tap("Go there");
    EXPECT_EQ(errand, gainExperience().errand) << "it leads on at once";
    setRunner(nullptr);
}

TEST_F(HeroScreenTest, AHeroOfUnknownQualityStandsInNobodysWay) {
    addHero(1, 1100472);
    open();
    for (int place = 0; place < static_cast<int>(heroes().size()); ++place) choose(place);
    choose(0);
    EXPECT_EQ(getName(), "Dagmar");
}

TEST_F(HeroScreenTest, ATapChoosesAHeroForAllTabs) {
    open();
    EXPECT_EQ(getName(), "Dagmar");
    choose(1);
    EXPECT_EQ(getName(), "Aldric");
    // A drag that ends on another one doesn't.
    const Point place = cell(2).toWorld(cell(2).at(0.5f, 0.5f));
    m_oRobot.drag(place - Point{30, 0}, place);
    EXPECT_EQ(getName(), "Aldric");
    hero(kLeader)->setLevel(50);
    post("event_refresh_heroes");
    EXPECT_TRUE(m_oRobot.sees("50"));
    EXPECT_EQ(getName(), "Aldric");
}

TEST_F(HeroScreenTest, OnlyHeroesInSightAreMade) {
    for (int i = 1; i <= 200; ++i) addHero(i);
    open();
    EXPECT_LT(m_oRobot.all(a<TableCell>()).size(), 10U);
    choose(3);
    auto& list = m_oRobot.see<TableView>();
    // The chosen hero is now far out of sight, and the refresh below must not scroll back to him.
    list.setOffset({-list.getContainer()->getWidth() / 2, 0});
    const Point middle = list.getOffset();
    // The list stays where it is when one of them has changed.
    post("event_refresh_heroes");
    EXPECT_EQ(list.getOffset(), middle);
}

TEST_F(HeroScreenTest, AFreePlaceLeadsToTheTavern) {
    openScreen("HeroMainLayer");
    tap("Recruit");
    EXPECT_TRUE(m_oRobot.sees("Tavern")) << m_oRobot.describeScreen();
}

TEST_F(HeroScreenTest, ADismissedHeroLeavesSoulsAndHisEquipment) {
    struct Case {
        int newId;
        Reward remains;
    };
    // The price of each grade, and that of the best one in souls of his own.
    const Case cases[] = {{1100432, {RsType::Soul, 170}}, {1100442, {RsType::Soul, 325}}, {1100452, {15035, 20}}};
    for (const Case& c : cases) EXPECT_EQ(getRemains(c.newId), c.remains) << c.newId;
    EXPECT_FALSE(isThere(getRemains(1100462)));
    const int souls = getMyRole()->getSoulCount();
    open();
    EXPECT_FALSE(getWorn(kVeteran).empty());
    tap("Dismiss");
    EXPECT_TRUE(m_oRobot.sees("Dismiss this hero for ever?"));
    EXPECT_TRUE(m_oRobot.sees(" 170")) << m_oRobot.describeScreen();
    EXPECT_EQ(m_oRobot.findFaults(), "");
    tap("OK");
    EXPECT_TRUE(m_oRobot.sees("The hero has left you."));
    EXPECT_EQ(getMyRole()->getSoulCount(), souls + 170);
    EXPECT_TRUE(getWorn(kVeteran).empty());
    EXPECT_EQ(getName(), "Aldric");
    expectSameSouls();
    expectSameAsWorld();
}

TEST_F(HeroScreenTest, ALegendaryHeroLeavesHisOwnSoul) {
    // His kind decides what remains of him, so it is changed on both sides, or their counts would
    // part.
    heroInWorld(kVeteran).set_newid(1100452);
    hero(kVeteran)->setNewId(1100452);
    open();
    dismiss();
    EXPECT_EQ(Backpack::sharedInstance()->getPropertyCount(15035), 20);
    EXPECT_EQ(lord().countProps(15035), 20);
    expectSameAsWorld();
}

TEST_F(HeroScreenTest, TheLastHeroTakesTheScreenWithHim) {
    open();
    // The card moves to whoever takes the place of the one dismissed, or to the last one if nobody
    // follows. The novice goes from place 2, where nobody follows, so Aldric at place 1 is shown.
    choose(2);
    dismiss();
    EXPECT_EQ(getName(), "Aldric");
    hero(kLeader)->setIsGroup(false);
    heroInWorld(kLeader).set_isgroup(false);
    dismiss();
    EXPECT_EQ(getName(), "Dagmar");
    dismiss();
    EXPECT_TRUE(heroes().empty());
    EXPECT_EQ(m_oRobot.find<HeroListLayer>(), nullptr);
}

TEST_F(HeroScreenTest, SomeHeroesHaveToStay) {
    open();
    choose(1);
    dismiss();
    EXPECT_TRUE(m_oRobot.sees("This hero leads a troop. Dissolve the troop first."));
    choose(0);
    CopyRun::sharedInstance()->setProfileData({.id = 3, .heroid = kVeteran});
    dismiss();
    EXPECT_TRUE(m_oRobot.sees("This hero is in a stage right now."));
    // The stage is cleared so that the third try gets past the checks of the screen and it is the
    // server that refuses.
    CopyRun::sharedInstance()->setProfileData({});
    m_oServer.refuse(kDismissal, 29001);
    dismiss();
    EXPECT_EQ(heroes().size(), 3U);
    EXPECT_EQ(getName(), "Dagmar");
    expectSameAsWorld();
}

TEST_F(HeroScreenTest, ADismissalCountsHoweverItsAnswerComes) {
    m_oServer.delay(kDismissal, 3000);
    Node* screen = open();
    m_oRobot.tap("Dismiss");
    m_oRobot.tap("OK");
    // The screen is closed while the answer is still up to three seconds away. The hero must go
    // all the same when it comes.
    closeScreen(screen);
    m_oRobot.awaitReply();
    EXPECT_EQ(heroes().size(), 2U);
    expectSameSouls();

    m_oServer.mend(kDismissal);
    // Here the connection ends after the request, so the test waits for the loss to show in the
    // data model instead of for a reply.
    m_oServer.hangUpAfter(kDismissal);
    open();
    choose(1);
    m_oRobot.tap("Dismiss");
    m_oRobot.tap("OK");
    ASSERT_TRUE(m_oRobot.until([] { return heroes().size() == 1; }));
    m_oRobot.wait(1);
    // The open screen shows who is there now.
    EXPECT_EQ(getName(), "Aldric");
    expectSameSouls();
    expectSameAsWorld();
}

TEST_F(HeroScreenTest, SkillsThatAHeroLacksAreLocked) {
    open();
    choose(1);
    tap(containing("Rare"));
    EXPECT_TRUE(m_oRobot.sees("Opens at quality Rare: win all five stars!"));
    tap(containing("Legendary"));
    EXPECT_TRUE(m_oRobot.sees("Opens at quality Legendary: win all five stars!"));
    m_oRobot.tap(*findOnStage(Thing::FirstSkill));
    EXPECT_NE(m_oRobot.all(TranslateUI(Text::Skill)).size(), 0U) << m_oRobot.describeScreen();
}

TEST_F(HeroScreenTest, MissionsPointAtWhatTheyAskFor) {
    becomeYoung(kLastPointedLevel);
    for (const Ref<Hero>& pupil : DataModel::sharedInstance()->getHeroArray()) pupil->setLevel(1);
    callGuide();
    const auto pointsAt = [this](const char* button) {
        return isPointedAt(m_oRobot, *m_oRobot.see(button).getParent());
    };
    const std::pair<int, const char*> lessons[] = {
        {kTrainFirstHero, "Train hero"}, {kFirstQuickTraining, "Train hero"}, {kRaiseNextStar, "Stars"}};
    for (const auto& [mission, button] : lessons) {
        Mission::setMissionPrimary({.id = mission});
        Node* screen = open();
        EXPECT_TRUE(pointsAt(button)) << mission;
        if (mission == kRaiseNextStar) {
            m_oRobot.tap("Stars");
            EXPECT_FALSE(pointsAt("Stars")) << "but at what it shows";
            m_oRobot.tap("Hero");
        }
        // The open screen learns of the finished mission by the event. The trainings then point
        // him to the way back, while the star does not.
        Mission::setMissionPrimary({.id = mission, .isFinished = true});
        post("event_local_mission_is_change");
        EXPECT_EQ(pointsAt("Back"), mission != kRaiseNextStar) << mission;
        closeScreen(screen);
    }
}

TEST_F(HeroScreenTest, AStarIsOfferedToTheStrongestWhoCanHaveIt) {
    Mission::setMissionPrimary({.id = kRaiseNextStar});
    // A million souls pay for the strongest hero's star. 700 are too few for him but enough for
    // the next one, so the choice passes to Aldric.
    for (const auto& [souls, name] : {std::pair(1'000'000, "Dagmar"), std::pair(700, "Aldric")}) {
        getMyRole()->setSoulCount(souls);
        Node* screen = open();
        EXPECT_EQ(getName(), name) << souls;
        closeScreen(screen);
    }
}

TEST_F(HeroScreenTest, AllTextsHaveTheirPlace) {
    everywhere(m_oRobot, "heroes", [] { return open(); });
    // The remainder of 5 spreads the heroes over five kinds, 1100155 to 1100555, and the levels
    // fall from 119 to 100.
    for (int i = 1; i <= 20; ++i) addHero(i, 1100155 + 100 * (i % 5), 120 - i);
    hero(kLeader)->setIsGroup(false);
    everywhere(m_oRobot, "heroes-many", [] { return open(); });
    // Nobody is there to be chosen.
    DataModel::sharedInstance()->getHeroArray().resize(1);
    getMyRole()->setLevel(1);
    getMyRole()->setVipLevel(0);
    everywhere(m_oRobot, "hero-alone", [] { return open(); });
    EXPECT_FALSE(heroPage::hasStrip());
}
