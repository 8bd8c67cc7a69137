/*
 * Plays whole marches through the user interface with a robot and compares what the player sees
 * with the simulated world behind it. A test usually alters the world through lord(), calls
 * comeBack() so that the game starts from those values, taps a target, sets out and lets
 * awaitEnd() run the march. The checks then cover the land, the mails, the missions and the
 * screens that open. Much of it is about timing: when a battle opens by itself, when it only calls
 * for the player, and what stays hidden until he has seen it.
 */
#include "tests/journeys/WildJourney.h"

#include "engine/controls/MenuItem.h"
#include "localdb/Settings.h"
#include "map/WildInfoLayer.h"
#include "model/city/CityHelper.h"
#include "model/city/CoolingManager.h"
#include "model/guide/MissionIds.h"
#include "model/shop/Backpack.h"
#include "model/shop/Bounty.h"
#include "model/world/RebelFight.h"
#include "replay/BattleRepLayer.h"
#include "replay/OrderCall.h"
#include "reports/ReportMainLayer.h"
#include "session/results/BattleNews.h"
#include "soldiers/MilitaryCampLayer.h"
#include "trials/TempleInfoLayer.h"
#include "uikit/Earning.h"
#include "uikit/MissionDetour.h"
#include "uikit/Roots.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/boxes/RewardFlight.h"
#include "uikit/boxes/Turns.h"
#include "uikit/maps/WildLook.h"

TEST_F(WildJourney, LandIsTakenHeldAndGivenUp) {
    tapFarm();
    setOut("Attack");
    awaitEnd();
    ASSERT_NE(findFarm(), nullptr) << "the battle was lost";
    EXPECT_TRUE(findFarm()->getIsOccupied());
    ASSERT_EQ(getBattleEmailArr().size(), 1U);
    EXPECT_NE(getBattleEmailArr()[0]->getEmailName().find("Wild Farm"), std::string::npos);
    EXPECT_EQ(TroopHelper::getTroopById(kRiders)->getNodeId(), kHome);
    expectSameAsWorld();

    enter("OuterCityLayer");
    ASSERT_TRUE(findFarm()->getIsOccupied());
    tapFarm();
    tap("Give up");
    // The farm leaves the city's own array when it is given up, so the search comes back with null
    // rather than with a free land.
    EXPECT_EQ(findFarm(), nullptr);
    expectSameAsWorld();
}

TEST_F(WildJourney, WhoeverHasNoGrainIsLedToTheFarmAndFindsItsHarvest) {
    constexpr int kSack = 15000;
    // Grain and knapsack are both emptied: with sacks in the backpack the errand would be
    // UseSupplies, as the last check of this test shows, and not TakeFarm.
    lord().getCity().set_totalgrain(0);
    lord().getLogin().clear_knapsackinfo();
    constexpr int kFreeWishes = 16;
    lord().getCounter(kFreeWishes).set_remaincount(0);
    // The last use is dated now, together with the count of 0, and the assertion after comeBack()
    // makes sure that no free wish has come in its place.
    lord().getCounter(kFreeWishes).set_lasttime(m_oRobot.getMillis());
    comeBack("OuterCityLayer");
    ASSERT_EQ(CoolingManager::sharedInstance()->getFreeWishCount(), 0);
    const Detour way = earnSupplies(true);
    ASSERT_EQ(way.errand, Errand::TakeFarm);
    getWay(way)();
    m_oRobot.wait(0.3f);
    EXPECT_TRUE(m_oRobot.sees("Sack of Grain")) << m_oRobot.describeScreen();
    setOut("Attack");
    awaitEnd();
    EXPECT_TRUE(findFarm()->getIsOccupied());
    // The expected harvest is asked from getBounty() for the present hall level, so the test holds
    // no fixed number of sacks.
    EXPECT_EQ(Backpack::sharedInstance()->getPropertyCount(kSack), getBounty(kSack, 1, CityHelper::getHallLevel()));
    expectSameAsWorld();
    EXPECT_EQ(earnSupplies(true).errand, Errand::UseSupplies);
}

TEST_F(WildJourney, ANearFightThatIsSureTakesOneTap) {
    tapFarm();
    setOut("Attack");
    // The layer about the land must be gone after this single tap, with no question in between.
    EXPECT_FALSE(m_oRobot.sees(a<WildInfoLayer>()));
    awaitEnd();
    EXPECT_TRUE(findFarm()->getIsOccupied());
}

TEST_F(WildJourney, OnlyWhoWouldLoseIsAskedBeforeHeMarches) {
    // Lands he already holds are left out, and the rest are judged by the same forecast for the
    // strongest troop, so the choice doesn't depend on a certain land being on the map.
    const auto isLost = [](const WildNode& wild) {
        return !wild.getIsOccupied() && !foresee(*getStrongestTroop(), wild).isWon();
    };
    // With one soldier left in each team, the strongest troop has some land to lose against. This
    // must come before the search, since isLost reads these teams.
    for (const Ref<Team>& team : getStrongestTroop()->getTeamArray()) team->setQuantity(1);
    tapWild(findFirst(getMyCity()->getWildNodeArray(), isLost));
    tap("Attack anyway");
    // The first tap may only raise the question. No march exists until it is answered.
    EXPECT_TRUE(marches().empty() && m_oRobot.sees("Sure defeat")) << m_oRobot.describeScreen();
    // The button below the box bears the same words, so the sight is narrowed to the box.
    // Otherwise the tap could hit the button that asked.
    tap(Sight("Attack anyway").in(a<BMMessageBox>()));
    EXPECT_EQ(marches().size(), 1U) << m_oRobot.describeScreen();
}

namespace {

class FirstBattle : public WildJourney {
protected:
    /// While the main line asks for this, and he looks at something or not. Tells whether the battle opens by itself.
    bool opensDuring(int missionId, const char* screen = nullptr) {
        // The first main mission is rewritten in the world, with status 0 for one that is still
        // open, before comeBack() brings the game up to date.
        auto& mission = *lord().getLogin().mutable_maintaskinfo(0);
        mission.set_taskid(missionId);
        mission.set_taskstatus(0);
        lord().getRole().set_level(kLastGuidedLevel);
        comeBack("OuterCityLayer");
        tapFarm();
        setOut("Attack");
        // The screen is opened after the troops have left, so it covers the map while they march
        // and when the battle ends.
        if (screen != nullptr) openScreen(screen);
        awaitEnd();
        return m_oRobot.sees(a<BattleRepLayer>());
    }
};

}  // namespace

TEST_F(FirstBattle, OpensByItselfAndEndsWithTheVictory) {
    ASSERT_TRUE(opensDuring(kWinFirstBattle)) << m_oRobot.describeScreen();
    tap("Skip");
    EXPECT_TRUE(m_oRobot.sees("Victory!"));
    // The victory is left on show for a moment before the tap in the middle of the stage sends him
    // on.
    m_oRobot.wait(2);
    m_oRobot.tap(Point{stage().size().width, stage().size().height} * 0.5f);
    // He is welcomed at home, then he is where he was, and has read it.
    EXPECT_TRUE(m_oRobot.until([this] { return !m_oRobot.sees("Victory!"); })) << m_oRobot.describeScreen();
    EXPECT_TRUE(getBattleEmailArr().back()->getRead());
    EXPECT_FALSE(m_oRobot.sees(a<ReportMainLayer>()));
}

TEST_F(WildJourney, LootIsShownWhenItsBattleHasBeenSeenOrNobodyWantsTo) {
    // The first round leaves him on the map, where the battle opens. The second covers the map
    // with the chat, so the battle must stay closed. In both rounds no loot may fly yet.
    for (const int mission : {kWinFirstBattle, kRaiseHallForAlliance}) {
        SCOPED_TRACE(mission);
        lord().getLogin().mutable_maintaskinfo(0)->set_taskid(mission);
        lord().getLogin().mutable_maintaskinfo(0)->set_taskstatus(0);
        lord().getRole().set_level(kLastGuidedLevel);
        comeBack("OuterCityLayer");
        // A band that was beaten in the first round counts as occupied, so the second round passes
        // over it and finds another one.
        const auto isBand = [](const WildNode& wild) { return isWildBand(wild.getWildId()) && !wild.getIsOccupied(); };
        tapWild(findFirst(getMyCity()->getWildNodeArray(), isBand));
        setOut("Attack");
        const bool isBusy = mission != kWinFirstBattle;
        if (isBusy) openScreen("ChatRoomLayer");
        awaitEnd();
        // The wait gives loot that starts too early the time to show itself before the check.
        m_oRobot.wait(4);
        EXPECT_FALSE(isInFlight());
        EXPECT_EQ(m_oRobot.sees(a<BattleRepLayer>()), !isBusy);
    }
    uncoverRoot();
    // It passes by while nobody is there: only the first order of all is waited for.
    Settings::sharedInstance().setValueForKey("1", OrderCall::kHasOrdered);
    ASSERT_TRUE(m_oRobot.until([this] { return m_oRobot.sees("Your battle waits!"); }, 200))
        << m_oRobot.describeScreen();
    // Closing the call instead of answering it is the refusal that lets the loot fly.
    tap(picture("SecondUIBtn/guanbin.png"));
    m_oRobot.wait(1);
    EXPECT_TRUE(isInFlight()) << "he doesn't want to see the battle";
}

TEST_F(WildJourney, WhoeverLosesToRebelsHasStillToBeatThem) {
    lord().getLogin().mutable_maintaskinfo(0)->set_taskid(kWinNextBattle);
    lord().getLogin().mutable_maintaskinfo(0)->set_taskstatus(0);
    lord().getRole().set_level(kLastGuidedLevel);
    // One soldier in each team makes the defeat certain. It is set in the world here, because the
    // outcome must be a real loss and not only a forecast.
    for (TeamInfo& team : *lord().findTroop(kRiders)->mutable_teaminfo()) team.set_quantity(1);
    // Nobody else could join them, or get up again.
    lord().getGarrison().clear_teaminfo();
    lord().getInfirmary().clear_teaminfo();
    comeBack("OuterCityLayer");
    const auto isBand = [](const WildNode& wild) { return isWildBand(wild.getWildId()) && !wild.getIsOccupied(); };
    tapWild(findFirst(getMyCity()->getWildNodeArray(), isBand));
    tap("Attack anyway");
    tap(Sight("Attack anyway").in(a<BMMessageBox>()));
    awaitEnd();
    // The lost battle must leave the mission open in the game and also at status 0 in the world.
    EXPECT_TRUE(isMissionOpen(kWinNextBattle));
    EXPECT_EQ(lord().getLogin().maintaskinfo(0).taskstatus(), 0);
    tap("Skip");
    m_oRobot.wait(3);
    tap("Train more soldiers");
    EXPECT_TRUE(m_oRobot.sees(a<MilitaryCampLayer>())) << m_oRobot.describeScreen();
    // Once he is in the camp, the detour has to agree with the place he was led to.
    EXPECT_EQ(findDetour().errand, Errand::TrainSoldiers) << "he isn't called away from there";
}

TEST_F(FirstBattle, TheReportOpensForWhoeverAsks) {
    ASSERT_TRUE(opensDuring(kWinFirstBattle)) << m_oRobot.describeScreen();
    tap("Skip");
    // He sees first what he has won.
    m_oRobot.wait(2);
    EXPECT_TRUE(m_oRobot.sees("Go on"));
    tap("Report");
    m_oRobot.wait(0.5f);
    EXPECT_TRUE(m_oRobot.sees(a<ReportMainLayer>()));
    EXPECT_TRUE(m_oRobot.sees("Replay"));
}

TEST_F(FirstBattle, LaterOnesOpenToo) {
    EXPECT_TRUE(opensDuring(kRaiseHallForAlliance));
}

TEST_F(FirstBattle, WhoeverWaitsAtTheListOfHisTroopsSeesItThere) {
    EXPECT_TRUE(opensDuring(kRaiseHallForAlliance, "TroopMainLayer"));
}

TEST_F(FirstBattle, OpensWhenWhoeverWasBusyIsBackAndCallsHimUntilHeAnswers) {
    // The chat covers the map, so the battle is over without having opened, and the farm must
    // still look untaken.
    EXPECT_FALSE(opensDuring(kWinFirstBattle, "ChatRoomLayer"));
    m_oRobot.wait(5);
    EXPECT_FALSE(m_oRobot.sees("Your battle waits!")) << "it would lie on the page";
    EXPECT_FALSE(findFarm()->getIsOccupied()) << "nothing tells there how it went";
    uncoverRoot();
    // Uncovering the map is enough to open the battle. The call follows later, within the longer
    // limit of 200.
    ASSERT_TRUE(m_oRobot.until([this] { return m_oRobot.sees(a<BattleRepLayer>()); })) << m_oRobot.describeScreen();
    EXPECT_TRUE(m_oRobot.until([this] { return m_oRobot.sees("Your battle waits!"); }, 200))
        << m_oRobot.describeScreen();
    // The long wait shows that the call doesn't fade: the tap on "Watch" needs it to be there
    // still.
    m_oRobot.wait(60);
    tap("Watch");
    EXPECT_TRUE(m_oRobot.sees(a<BattleRepLayer>()));
}

TEST_F(FirstBattle, NothingTellsHowItWentBeforeItIsSeen) {
    auto& mission = *lord().getLogin().mutable_maintaskinfo(0);
    mission.set_taskid(kBeatGuards);
    mission.set_taskstatus(0);
    // The third one counts.
    mission.set_dotimes(2);
    lord().getRole().set_level(kLastGuidedLevel);
    comeBack("OuterCityLayer");
    tapFarm();
    setOut("Attack");
    // The adviser has just begun to speak.
    const Ref<Node> story = stage().getRootLayer()->add(Node::create());
    // The hold lasts as long as this node is on the stage. Meanwhile the report arrives, but land,
    // march and mission keep the look they had before the battle, and removing the node lets all
    // three change.
    holdMoments(story.get());
    // The arrival of the report is the sign that the battle is decided, so the checks below don't
    // pass merely because the troops are still on their way.
    ASSERT_TRUE(m_oRobot.until([] { return !getBattleEmailArr().empty(); }, 120));
    m_oRobot.wait(5);
    EXPECT_FALSE(findFarm()->getIsOccupied()) << "no flag";
    EXPECT_TRUE(marches().size() == 1 && !marches()[0]->getIsGoingHome()) << "nobody rides home";
    EXPECT_EQ(Mission::getMissionPrimary()->getStatus(), MissionStatus::Open) << "no tick";
    story->removeFromParent();
    ASSERT_TRUE(m_oRobot.until([this] { return m_oRobot.sees(a<BattleRepLayer>()); }, 3)) << m_oRobot.describeScreen();
    EXPECT_TRUE(findFarm()->getIsOccupied());
    // Two wins were counted beforehand, so this one makes three and finishes the mission, but only
    // now that the battle is on the screen.
    EXPECT_EQ(Mission::getMissionPrimary()->getStatus(), MissionStatus::Finished);
    awaitEnd();
    expectSameAsWorld();
}

TEST_F(WildJourney, NobodyIsCalledToAReportThatIsGoneOrRead) {
    // Makes a stored scouting report whose place name can be recognised in the call on the screen.
    const auto report = [](const char* place) {
        args scouting;
        scouting.mutable_scoutend()->set_dstcityname(place);
        const Ref<Email> mail = Email::create();
        mail->setType(EmailType::Report);
        mail->setDate(getMillisServer());
        mail->setArgs(scouting);
        mail->persist();
        return mail;
    };
    const Ref<Email> older = report("Oldham");
    const Ref<Email> newer = report("Newham");
    // The later report is the one called out. Erasing "Newham" brings "Oldham" back, and marking
    // the mails as read leaves no call at all.
    tellOfBattle(older);
    tellOfBattle(newer);
    m_oRobot.wait(1);
    EXPECT_TRUE(m_oRobot.sees(containing("Newham"))) << m_oRobot.describeScreen();
    newer->erase();
    m_oRobot.wait(1);
    EXPECT_FALSE(m_oRobot.sees(containing("Newham")));
    EXPECT_TRUE(m_oRobot.sees(containing("Oldham"))) << m_oRobot.describeScreen();
    markMailsRead(getBattleEmailArr());
    m_oRobot.wait(1);
    EXPECT_FALSE(m_oRobot.sees(containing("Oldham"))) << "he has read it in his mailbox";
}

TEST_F(WildJourney, TrialsAreWonAndLost) {
    // One march into the temple and what it should leave behind. The attempts are those left
    // afterwards: 2, 1, 1 and 0 in this order. So the fight from which nobody comes back costs
    // none, while the one from which some run away does.
    struct Trial {
        const char* name;
        int floor;
        TrialMode mode;
        const char* troop;
        int attempts;
        bool isWon;
    };
    for (TeamInfo& team : *lord().findTroop(kRiders)->mutable_teaminfo()) team.set_quantity(1000);
    comeBack("OuterCityLayer");
    // Souls and coins are summed, so a prize paid in either of them shows as a rise.
    const auto countSouls = [this] { return lord().getRole().soulcount() + lord().getRole().coin(); };
    for (const Trial& c : {Trial{"an easy assault", 1, TrialMode::Attack, "First Riders", 2, true},
                           {"an easy defence", 1, TrialMode::Defend, "First Riders", 1, true},
                           {"nobody comes back", 39, TrialMode::Attack, "Swallows", 1, false},
                           {"some run away", 39, TrialMode::Attack, "First Riders", 0, false}}) {
        SCOPED_TRACE(c.name);
        const int64_t before = countSouls();
        // The layer takes its floor from this static value, so it has to be set before the screen
        // is opened. It outlasts the screen and is put back to 1 after the loop.
        TempleInfoLayer::sm_iStairPrev = c.floor;
        openScreen("TempleInfoLayer");
        m_oRobot.tap(c.mode == TrialMode::Attack ? "Attack" : "Defend");
        m_oRobot.awaitReply();
        // The strongest troop goes, unless he chooses another one.
        if (m_oRobot.sees("Other troop")) tap("Other troop");
        chooseTroop(c.troop);
        setOut();
        awaitEnd();
        EXPECT_TRUE(m_oRobot.sees(a<BattleRepLayer>())) << m_oRobot.describeScreen();
        EXPECT_EQ(CoolingManager::sharedInstance()->getTryBattleCount(), c.attempts);
        EXPECT_EQ(countSouls() > before, c.isWon) << "the prize";
        expectSameAsWorld();
        enter("OuterCityLayer");
    }
    // Lost trials are reported as well: four rounds, four mails.
    EXPECT_EQ(getBattleEmailArr().size(), 4U);

    TempleInfoLayer::sm_iStairPrev = 1;
    openScreen("TempleInfoLayer");
    tap("Attack");
    EXPECT_TRUE(m_oRobot.sees("No attempts left today."));
    tap("Ranking");
    EXPECT_TRUE(m_oRobot.sees("Maren"));
    // Counted anew, because the prizes of the trials above are already in the sum and only the
    // chest should make the difference.
    const int64_t before = countSouls();
    tap(picture("SecondUIIcon/box_silver.png"));
    EXPECT_GT(countSouls(), before) << "the second best gets the silver chest";
}
