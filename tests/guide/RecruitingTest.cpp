/*
 * Checks how the guards at home come to join the troops of heroes, both when a troop calls for
 * recruits and when newcomers are welcomed and find a leader unasked. The tests count the men in
 * the model before and after, since a join takes them from the guards and adds them to a troop.
 * Between the two counts the robot lets time pass for the demo server's answer. Tests that need
 * one particular leader mark other heroes as grouped, so that nobody else is free.
 */
#include "localdb/rows/BaseHero.h"
#include "localdb/rows/BaseHeroEx.h"
#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/city/Supply.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "model/heroes/Hero.h"
#include "model/heroes/HeroCommand.h"
#include "model/heroes/HeroHelper.h"
#include "model/troops/Recruits.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopHelper.h"
#include "model/troops/TroopPlan.h"
#include "model/world/RebelFight.h"
#include "tests/DemoPlayer.h"
#include "troops/TroopScreens.h"
#include "uikit/Screens.h"
#include "uikit/people/Guards.h"
#include "uikit/people/NewSoldiers.h"

class RecruitingTest : public DemoPlayer {
protected:
    static constexpr int kKnowsHorses = 103;
    static constexpr int64_t kAtHome = 6003;

    void SetUp() override {
        DemoPlayer::SetUp();
        disbandOldGuard();
        m_pCaptain = Ref<Hero>(HeroHelper::getHeroById(kAtHome));
        m_pCaptain->setSkillId1(kKnowsHorses);
        m_pCaptain->setLevel(90);
    }
    /// As his card calls him.
    static std::string nameOf(const Hero& hero) { return findHeroKind(hero.getNewId())->getName(); }

    // Filled by the tests that call recruits to a given troop; the others look theirs up by its
    // hero and leave this empty.
    Ref<Troop> m_pTroop;
    Ref<Hero> m_pCaptain;
};

TEST_F(RecruitingTest, WhoeverIsAtHomeTakesNobodysTroop) {
    m_pTroop = findTroopToFill();
    // Nobody else could lead them.
    for (const Ref<Hero>& hero : DataModel::sharedInstance()->getHeroArray()) hero->setIsGroup(true);
    const int before = countSoldiers(*m_pTroop);
    // withRecruits shows the troop as it would be and leaves the given one as it is. If that makes
    // 420 of 300, then 120 are announced, and the call below must bring exactly these.
    const int recruits = countSoldiers(*withRecruits(*m_pTroop)) - before;
    const Ref<Hero> leader(HeroHelper::getHeroById(m_pTroop->getHeroId()));
    int answer = 0;
    callRecruits(*m_pTroop, false, {leader.get(), [&answer](int status) { answer = status; }});
    m_oRobot.wait(0.2f);
    EXPECT_EQ(answer, iSUCCESS);
    EXPECT_EQ(m_pTroop->getHeroId(), leader->getId());
    EXPECT_GT(recruits, 0);
    EXPECT_EQ(countSoldiers(*m_pTroop), before + recruits) << "as many as were announced";
}

TEST_F(RecruitingTest, NobodyJoinsWhoWouldKeepATroopFromItsTask) {
    constexpr int kCatapult = 121340;
    constexpr int kScout = 121230;
    const int guard = countGuards().begin()->first;
    // Turns one kind of guard into catapults on the server's side. Logging in again brings them
    // into the model, and so the troop is looked up after that.
    for (TeamInfo& team : *lord().getGarrison().mutable_teaminfo())
        if (team.soldiertype() == guard) team.set_soldiertype(kCatapult);
    logIn("demo");
    ASSERT_TRUE(countGuards().contains(kCatapult));
    m_pTroop = findTroopToFill();
    for (const Ref<Hero>& hero : DataModel::sharedInstance()->getHeroArray()) hero->setIsGroup(true);
    const int before = countSoldiers(*m_pTroop);
    callRecruits(*m_pTroop, true, {m_pTroop.get(), [](int) {}});
    m_oRobot.awaitReply();
    // Others do join, so the absence of siege engines below isn't due to an empty call.
    EXPECT_GT(countSoldiers(*m_pTroop), before);
    EXPECT_FALSE(TroopHelper::isTroopContainsSiege(*m_pTroop)) << "siege engines can't rob";

    // Leaves a single scout. Getting the very same troop back means that nobody fits.
    m_pTroop->getTeamArray().resize(1);
    m_pTroop->getTeamArray().front()->setSoldierType(kScout);
    m_pTroop->getTeamArray().front()->setQuantity(1);
    EXPECT_EQ(withRecruits(*m_pTroop), m_pTroop) << "only scouts can scout";
}

TEST_F(RecruitingTest, WhoeverHasComeJoinsTheBestHeroWithRoomAsSoonAsNoPageIsOpen) {
    const auto [type, count] = *countGuards().begin();
    constexpr int kComers = 12;
    ASSERT_GT(count, kComers);
    // The best leader comes first. More than one is needed, or the choice would prove nothing.
    const std::vector<Ref<Hero>> leaders = findLeaders({{type, kComers}});
    ASSERT_GT(leaders.size(), 1U);
    // A hero without a troop counts as leading nobody.
    const auto countLed = [&] {
        const Ref<Troop> troop = getTroopOf(*leaders.front());
        return troop != nullptr ? countSoldiers(*troop) : 0;
    };
    const int before = countLed();
    const Ref<Node> page(openScreen("TroopMainLayer", {.covers = true}));
    // The two halves add up to twelve while the page is open, and both must join once it is
    // closed.
    welcomeSoldiers(type, kComers / 2);
    welcomeSoldiers(type, kComers / 2);
    m_oRobot.wait(1);
    EXPECT_EQ(countLed(), before) << "he reads a page";
    closeScreen(page.get());
    EXPECT_TRUE(m_oRobot.until([&] { return countLed() == before + kComers; }));
    m_oRobot.wait(3);
    // welcomeSoldiers announces men who are among the guards already: of 100 guards, 88 are left
    // after twelve have joined.
    EXPECT_EQ(countGuards()[type], count - kComers) << "a grown lord's others stay at home";
}

TEST_F(RecruitingTest, AGrownLordsSoldiersWaitForHisStrongestHero) {
    const auto [type, count] = *countGuards().begin();
    constexpr int kComers = 12;
    const Ref<Troop> troop = getTroopOf(*findLeaders({{type, kComers}}).front());
    ASSERT_NE(troop, nullptr);
    const int before = countSoldiers(*troop);
    // A troop on the march can't take anybody in. The men wait for it and don't go to the next
    // best hero.
    troop->setStatus(TroopStatus::Marching);
    welcomeSoldiers(type, kComers);
    m_oRobot.wait(2);
    EXPECT_EQ(countGuards()[type], count) << "nobody weaker gets them";
    troop->setStatus(TroopStatus::Standing);
    EXPECT_TRUE(m_oRobot.until([&] { return countSoldiers(*troop) == before + kComers; }));
}

TEST_F(RecruitingTest, WhoeverComesWhileTheConnectionIsLostJoinsAHeroLater) {
    const auto [type, count] = *countGuards().begin();
    constexpr int kComers = 6;
    setAway(true);
    welcomeSoldiers(type, kComers);
    m_oRobot.wait(2);
    EXPECT_EQ(countGuards()[type], count);
    setAway(false);
    EXPECT_TRUE(m_oRobot.until([&] { return countGuards()[type] == count - kComers; })) << countGuards()[type];
    // A second group shows that the first is settled: 50 guards become 44 and then 38.
    welcomeSoldiers(type, kComers);
    EXPECT_TRUE(m_oRobot.until([&] { return countGuards()[type] == count - 2 * kComers; })) << countGuards()[type];
}

TEST_F(RecruitingTest, NobodyGoesInPlaceOfThoseWhoseAnswerWasLost) {
    const auto [type, count] = *countGuards().begin();
    constexpr int kComers = 6;
    // The server hangs up on either message, so it doesn't matter which of the two carries the
    // men.
    for (const char* message : {"groupTroop", "regroupTroop"}) m_oServer.hangUpAfter(message);
    welcomeSoldiers(type, kComers);
    // The loss has to be noticed before the server is mended, or the test might go by without one.
    ASSERT_TRUE(m_oRobot.until([] { return !SessionState::sharedInstance().isReady(); }));
    for (const char* message : {"groupTroop", "regroupTroop"}) m_oServer.mend(message);
    ASSERT_TRUE(m_oRobot.until([] { return SessionState::sharedInstance().isReady(); }));
    m_oRobot.wait(3);
    // If the request were simply repeated with other guards, twelve would be missing and not six.
    EXPECT_EQ(countGuards()[type], count - kComers);
}

TEST_F(RecruitingTest, AYoungLordsSoldiersFollowAHeroAsFarAsHeCanLeadThem) {
    getMyRole()->setLevel(5);
    const int guards = countSoldiers(countGuards());
    const Ref<Hero> leader = findLeaders(countGuards()).front();
    const Ref<Troop> troop = getTroopOf(*leader);
    ASSERT_NE(troop, nullptr);
    for (const Ref<Hero>& other : DataModel::sharedInstance()->getHeroArray()) other->setIsGroup(true);
    // The loop below lowers the hero's level until he has less room than there are guards. With 40
    // guards and room for 38, 38 follow him and two stay. This takes each guard as one of the
    // population.
    const auto getRoom = [&] { return getPopulationLed(*leader) - getPopulationOfTroop(*troop); };
    while (getRoom() >= guards) leader->setLevel(leader->getLevel() - 1);
    const int64_t room = getRoom();
    // With no room from the start, the wait for a full troop would succeed without anybody
    // joining.
    ASSERT_GT(room, 0);
    gatherSoldiers();
    EXPECT_TRUE(m_oRobot.until([&] { return getRoom() == 0; })) << getRoom();
    EXPECT_EQ(countSoldiers(countGuards()), guards - room);
}

TEST_F(RecruitingTest, WhoeverLooksAtHisMenAndGoesBackHasFormedNoTroop) {
    getMyRole()->setLevel(5);
    const int guards = countSoldiers(countGuards());
    registerTroopScreens();
    // The empty troop opens the page for forming a new one; going back must leave the guards
    // alone, even when they are gathered afterwards.
    openScreen("TroopGroupLayer", Ref<Troop>(), {.covers = true});
    tap("Back");
    gatherSoldiers();
    m_oRobot.wait(3);
    EXPECT_EQ(countSoldiers(countGuards()), guards);
    // One newcomer is enough to set the guards moving again.
    welcomeSoldiers(countGuards().begin()->first, 1);
    EXPECT_TRUE(m_oRobot.until([&] { return countSoldiers(countGuards()) < guards; })) << "others have come";
}

TEST_F(RecruitingTest, ATroopThatLacksItsHeroGetsWhoeverIsFreeAndNoSecondOneIsMade) {
    const Ref<Troop> troop = findTroopToFill();
    const Ref<Hero> hero(HeroHelper::getHeroById(troop->getHeroId()));
    for (const Ref<Hero>& other : DataModel::sharedInstance()->getHeroArray()) other->setIsGroup(true);
    const size_t troops = getMyCity()->getTroopArray().size();
    const int soldiers = countSoldiers(*troop);
    // Takes the hero from his troop by giving 0 as the leader, with name and men unchanged.
    // ASSERT_EQ needs a function that returns nothing, and a failure leaves this lambda but not
    // the test.
    const auto dismiss = [&] {
        reformTroop(Ref<City>(getMyCity()), troop, {troop->getName(), 0, countByKind(*troop)},
                    {hero.get(), [](int) {}});
        m_oRobot.awaitReply();
        ASSERT_EQ(troop->getHeroId(), 0);
    };
    dismiss();
    // Asks for the number of the hero's kind, whereas a troop keeps the hero's own id.
    giveWaitingTroop(hero->getNewId());
    m_oRobot.awaitReply();
    EXPECT_EQ(troop->getHeroId(), hero->getId()) << "he has just come";

    dismiss();
    constexpr int kComers = 12;
    // The leaderless troop gets its hero back together with the newcomers: 300 men become 312, and
    // the number of troops stays the same.
    follow(hero, {{countGuards().begin()->first, kComers}});
    m_oRobot.awaitReply();
    EXPECT_EQ(troop->getHeroId(), hero->getId());
    EXPECT_EQ(countSoldiers(*troop), soldiers + kComers);
    EXPECT_EQ(getMyCity()->getTroopArray().size(), troops);
}

TEST_F(RecruitingTest, WhoeverBringsSoldiersLeadsThemUnasked) {
    const int type = countGuards().begin()->first;
    constexpr int kComers = 12;
    const std::vector<Ref<Hero>> leaders = findLeaders({{type, kComers}});
    ASSERT_GT(leaders.size(), 1U);
    // The last in the list, whom the usual choice would pass over; that he gets the men is due to
    // his bringing them.
    const Ref<Hero> bringer = leaders.back();
    const Ref<Troop> before = getTroopOf(*bringer);
    const int led = before != nullptr ? countSoldiers(*before) : 0;
    welcomeSoldiers(type, kComers, bringer->getNewId());
    m_oRobot.wait(2);
    const Ref<Troop> troop = getTroopOf(*bringer);
    ASSERT_NE(troop, nullptr);
    EXPECT_EQ(countSoldiers(*troop), led + kComers);
}

TEST_F(RecruitingTest, WhoIsTrainedAgainstTheRidersHoldsTheGateUntilTheyAreBeaten) {
    const SoldierCounts guards = countGuards();
    constexpr int kComers = 5;
    Mission::setMissionPrimary({.id = kStopRiders});
    welcomeSoldiers(guards.begin()->first, kComers);
    m_oRobot.wait(2);
    EXPECT_EQ(countGuards(), guards);
    // Any mission after the riders will do to end the waiting.
    Mission::setMissionPrimary({.id = kStopRiders + 1});
    constexpr int kCaught = 2;
    welcomeSoldiers(guards.begin()->first, kCaught);
    // The five held back go along with the two new ones: 50 guards become 43.
    EXPECT_TRUE(
        m_oRobot.until([&] { return countSoldiers(countGuards()) == countSoldiers(guards) - kComers - kCaught; }));
    m_oRobot.wait(1);
    EXPECT_FALSE(m_oRobot.sees(containing("soldiers join"))) << "he has seen them fight";
}
