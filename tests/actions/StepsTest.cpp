/*
 * Walks through the steps by which a lord sends men to a place on the map: the order, the troop,
 * and the last step with "March!". The tests tap texts on the screens and check which texts show
 * next, which marches exist and what the model holds. Several change the model behind an open
 * screen, which follows only once "event_refresh_troops" is posted. Others compute a forecast
 * themselves and compare it with the words on the screen. Tests that open several screens in a row
 * close each one first, so that no text left over from the last can answer for the next.
 */
#include <set>

#include "actions/MarchGoal.h"
#include "actions/SelectBuffLayer.h"
#include "actions/SelectTroopLayer.h"
#include "base/Format.h"
#include "base/NodeId.h"
#include "engine/visuals/ProgressBar.h"
#include "localdb/NodeMgr.h"
#include "model/Records.h"
#include "model/city/City.h"
#include "model/troops/TeamMoves.h"
#include "model/troops/TroopCounts.h"
#include "model/troops/TroopHelper.h"
#include "model/world/ActionStart.h"
#include "model/world/MarchHelper.h"
#include "model/world/Scouted.h"
#include "model/world/WildNode.h"
#include "net/Notices.h"
#include "soldiers/SoldierScreens.h"
#include "tests/Everywhere.h"
#include "tests/actions/ActionTest.h"
#include "tests/city/ScreenThere.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/maps/Leaving.h"
#include "uikit/maps/OddsBar.h"
#include "uikit/panels/Explained.h"

namespace {

class StepsTest : public ActionTest {
protected:
    // Puts a place of the given type on Osric's node id. The name hides the base's open() in this
    // class, so tests that bring their own node have to write ActionTest::open.
    void open(NodeType type) {
        getMapInfo_NodeInfo node;
        node.set_nodeid(kOsric);
        node.set_nodetype(static_cast<int>(type));
        node.set_cityname("There");
        ActionTest::open(node);
    }
    // A toast that outlived its screen could satisfy, or spoil, the next check of what the robot
    // sees, so the wait belongs to closing.
    void close() {
        closeScreen(m_pPopup.get());
        // Toasts go.
        m_oRobot.wait(3);
    }
    // One man is enough to change which kinds of soldiers a troop holds while hardly changing its
    // strength. The id is looked up and used unchecked, so a new troop has to be in the city's
    // array before it gets a team.
    static void addTeam(int64_t troopId, int soldierType) {
        auto team = Team::create();
        team->setSoldierType(soldierType);
        team->setQuantity(1);
        TroopHelper::getTroopById(troopId)->getTeamArray().push_back(team);
    }
    // Only the ungrouped men lose their scouts; those in formed troops such as Swallows stay. The
    // event makes a screen that is already open look at the troops again.
    static void leaveNoScoutsInCamp() {
        std::erase_if(TroopHelper::getTroopUngrouped(getMyCity())->getTeamArray(),
                      [](const Ref<Team>& team) { return SoldierKind{team->getSoldierType()}.isSpy(); });
        post("event_refresh_troops");
    }
    /// A hard fight, which a banner would decide.
    static MarchPlan getWildPlan(int level = 55) {
        // The level is written into the camp in the model, while the plan carries only its node
        // id. Every call finds the same camp, so a later call with another level also changes the
        // fight that an earlier plan stands for.
        WildNode* camp =
            findInCities(&City::getWildNodeArray, [](const WildNode& one) { return one.getWildId() > 20; });
        camp->setLevel(level);
        getMapInfo_NodeInfo node;
        node.set_nodeid(camp->getNodeId());
        node.set_cityname("Old Tomb");
        return {node, ActionType::Trial, {}, true};
    }
    // "Next" leads either to the list of troops or, when one is proposed at once, straight to the
    // last step. Both mean that the order was accepted.
    bool isOnTheWay() const { return isChoosingTroop() || m_oRobot.sees("March!"); }
};

}  // namespace

TEST_F(StepsTest, NobodyAttacksHisFriendsUnasked) {
    getMapInfo_NodeInfo city = getNode(kTilda);
    city.set_rolename("Tilda");
    // Tilda counts as a friend because her city bears the name of the player's own alliance.
    city.set_alliancename(getMyRole()->getAllianceName());
    const std::string question = "Tilda is your friend. Attack all the same?";
    ActionTest::open(city);
    tap("Rob");
    tap("Next");
    EXPECT_TRUE(m_oRobot.sees(question) && !isChoosingTroop()) << m_oRobot.describeScreen();
    // The order behind the box is called "Attack" too, so the tap is confined to the message box.
    tap(Sight("Attack").in(a<BMMessageBox>()));
    EXPECT_TRUE(isChoosingTroop());
    close();
    // No order is tapped this time: what the screen proposes by itself for a friend is help, and
    // that needs no question.
    ActionTest::open(city);
    tap("Next");
    EXPECT_TRUE(!m_oRobot.sees(question) && isChoosingTroop()) << "he sends help";
}

TEST_F(StepsTest, ScoutsTellHowAnAttackWouldEnd) {
    const std::string unknown = "Guards unknown: send scouts";
    ActionTest::open(getNode(kOsric));
    tap("Attack");
    EXPECT_TRUE(m_oRobot.sees(unknown)) << m_oRobot.describeScreen();
    // The first "Next" leaves the orders, the second leaves the list of troops. In the last step
    // the warning itself can be tapped and sends the scouts.
    tap("Next");
    tap("Next");
    tap(unknown);
    // The march time is in milliseconds and the robot waits in seconds: 30000 becomes 30, and 2
    // more leave room for the arrival.
    m_oRobot.wait(static_cast<float>(lord().getLogin().actioninfo(0).needtime()) / 1000 + 2);
    m_oRobot.awaitReply();
    ActionTest::open(getNode(kOsric));
    tap("Scout");
    EXPECT_FALSE(m_oRobot.sees(containing("Swallows"))) << "others are in the camp";
    // Swallows are proposed only when no loose scouts are left in the camp, so the same open
    // screen must now name them.
    leaveNoScoutsInCamp();
    EXPECT_TRUE(m_oRobot.sees(containing("Swallows: back in"))) << m_oRobot.describeScreen();
    close();
    const Ref<Email> seen = findScoutReport(kOsric);
    ASSERT_NE(seen, nullptr);
    // The expected odds are worked out from the scouts' own report, so the text on the screen is
    // held against the same figures the player was given.
    const Forecast forecast =
        Opponent(seen->getArgs().scoutend(), ActionType::Attack).foresee(*TroopHelper::getTroopById(kRiders));
    ActionTest::open(getNode(kOsric));
    tap("Attack");
    EXPECT_TRUE(m_oRobot.sees("Costly win. " +
                              describeMen(OddsBar::getCasualties(*TroopHelper::getTroopById(kRiders), forecast))))
        << m_oRobot.describeScreen();
    close();
    open(NodeType::Village);
    tap("Attack");
    EXPECT_TRUE(m_oRobot.sees(containing(" come home")));
    tap("Rob");
    EXPECT_FALSE(m_oRobot.sees(containing(" come home"))) << "nobody wins where there is nothing to rob";
    close();

    choose(kOsric, "Attack", "First Riders");
    tap("March!");
    m_oRobot.wait(static_cast<float>(lord().getLogin().actioninfo(1).needtime()) / 1000 + 65);
    m_oRobot.awaitReply();
    const TroopInfo* riders = lord().findTroop(kRiders);
    // The real fight may differ from the forecast by 7 percent of the men sent: of 1000 sent, up
    // to 70 more or fewer may come back. A troop that is gone counts as 0 men.
    EXPECT_NEAR(riders != nullptr ? countMen(*riders) : 0, forecast.back, 0.07 * forecast.sent);
    EXPECT_EQ(findScoutReport(kOsric), nullptr) << "nobody knows who is left";
}

TEST_F(StepsTest, EachPlaceTellsWhatCannotBeDoneThere) {
    struct Case {
        NodeType type;
        const char* action;
        /// Null when it can be done.
        const char* refusal;
        // The defaults pass both the level and the alliance check, so a row that leaves them out
        // is refused for its place alone. An alliance of 0 means that he is in none.
        int level = 66;
        int64_t alliance = 9001;
    };
    const char* kNoWonder = "A wonder can't be robbed or attacked. Take it.";
    const char* kFromVillage = "First take a village next to the wonder.";
    const char* kOresAreClosed = "Diamond ores are open from lord level 40.";
    // The rows also fix which refusal comes first. Without an alliance he hears of that before the
    // missing village, and at level 39 robbing an ore is refused for the level, at 40 for the ore
    // itself. 39 and 40 are the two sides of the limit.
    for (const Case& c : {
             Case{NodeType::Village, "Rob", "There is nothing to rob in a village."},
             Case{NodeType::Village, "Attack", nullptr},
             Case{NodeType::RebelCamp, "Rob", "There is nothing to rob in a rebel camp."},
             Case{NodeType::SmallWonder, "Attack", kNoWonder},
             Case{NodeType::MiddleWonder, "Rob", kNoWonder},
             Case{NodeType::MiddleWonder, "Take", "Only members of an alliance can take a wonder.", 66, 0},
             Case{NodeType::MiddleWonder, "Take", kFromVillage},
             Case{NodeType::SmallWonder, "Guard", kFromVillage},
             Case{NodeType::Diamond, "Attack", kOresAreClosed, 39},
             Case{NodeType::Diamond, "Rob", kOresAreClosed, 39},
             Case{NodeType::Diamond, "Rob", "A diamond ore can't be robbed.", 40},
             Case{NodeType::Diamond, "Attack", nullptr, 40},
         }) {
        // Type and level share one number: a type with the value 4 at level 39 is traced as 4039.
        SCOPED_TRACE(static_cast<int>(c.type) * 1000 + c.level);
        getMyRole()->setLevel(c.level);
        getMyRole()->setAllianceId(c.alliance);
        open(c.type);
        tap(c.action);
        tap("Next");
        EXPECT_EQ(isOnTheWay(), c.refusal == nullptr) << m_oRobot.describeScreen();
        EXPECT_TRUE(c.refusal == nullptr || m_oRobot.sees(c.refusal)) << m_oRobot.describeScreen();
        // A refusal that offers a way out has to be dismissed before the screen beneath it is
        // closed, or it would still be there for the next row.
        if (m_oRobot.sees("Go there")) tap("Close");
        close();
    }
}

TEST_F(StepsTest, WhoHasNoScoutsTrainsSomeAndOneTapSendsThem) {
    registerSoldierScreens();
    leaveNoScoutsInCamp();
    // Whoever is with the others would be seen.
    addTeam(kSwallows, 121030);
    ActionTest::open(getNode(kOsric));
    tap("Scout");
    tap("Train scouts");
    tap(containing("Training Drum"));
    tap("Train 5");
    EXPECT_TRUE(m_oRobot.sees("Send scouts") && m_oRobot.sees(containing("still in training")))
        << m_oRobot.describeScreen();
    tap("Attack");
    EXPECT_TRUE(m_oRobot.sees("Guards unknown: send scouts")) << "nobody has to train others";
    tap("Scout");
    // The steps after this need scouts who have finished training, so the test stops here if none
    // turn up within the limit.
    ASSERT_TRUE(m_oRobot.until([] { return TroopHelper::hasScouts(); }, 600));
    m_oRobot.wait(3);
    const size_t before = countMarches();
    tap("Send scouts");
    m_oRobot.awaitReply();
    ASSERT_EQ(countMarches(), before + 1) << m_oRobot.describeScreen();
    // The count was asserted just before, so the array is not empty, and its last entry is the
    // march that was just sent.
    const Troop* scouts =
        TroopHelper::getTroopById(DataModel::sharedInstance()->getMarchingArray().back()->getTroopId());
    ASSERT_NE(scouts, nullptr);
    // Swallows hold one man who is no scout, so they fail the first condition. The scouts must
    // have left as a troop of their own.
    EXPECT_TRUE(TroopHelper::isTroopAllSpy(*scouts) && scouts->getId() != kSwallows);
}

TEST_F(StepsTest, WhoseScoutsCouldNotGoStillSeesHisTroopLeave) {
    choose(kOsric, "Attack", "First Riders");
    // The server turns down every start of a march until it is mended. The failed scouting must
    // leave the last step usable, so that "March!" works afterwards and closes it.
    m_oServer.refuse("actionStart", 19000);
    tap("Guards unknown: send scouts");
    m_oRobot.wait(3);
    ASSERT_EQ(countMarches(), 0U);
    m_oServer.mend("actionStart");
    tap("March!");
    m_oRobot.awaitReply();
    ASSERT_EQ(countMarches(), 1U) << m_oRobot.describeScreen();
    m_oRobot.wait(0.5f);
    EXPECT_FALSE(m_oRobot.sees("March!")) << m_oRobot.describeScreen();
}

TEST_F(StepsTest, NobodyIsAskedAboutHomesWhereNobodyLives) {
    // Only the first entry spells out std::pair, which fixes the type of the list; the braced
    // entry after it is converted to that type.
    for (const auto& [type, hasHomes] : {std::pair(NodeType::Village, true), {NodeType::Diamond, false}}) {
        open(type);
        tap("Take");
        EXPECT_EQ(m_oRobot.sees("Their homes:"), hasHomes) << m_oRobot.describeScreen();
        close();
    }
}

TEST_F(StepsTest, WhoHasNoVillageByAWonderIsOfferedToScoutIt) {
    open(NodeType::MiddleWonder);
    EXPECT_TRUE(m_oRobot.sees("A village first"));
    EXPECT_TRUE(m_oRobot.sees("Send scouts")) << m_oRobot.describeScreen();
}

TEST_F(StepsTest, WhoStandsByAWonderCanTakeIt) {
    // The cells are counted row by row, 240 to a row: cell 245 is row 1, column 5. The search
    // stops at the first cell from which a wonder can be attacked.
    int cell = 0;
    while (!NodeMgr::sharedInstance().canAttackWonder(cell / 240, cell % 240)) ++cell;
    getMapInfo_NodeInfo wonder;
    // The wonder lies one row further in the same column, and the riders stand on the cell that
    // was found. For cell 245 that is row 2, column 5 for the wonder and row 1, column 5 for the
    // riders.
    wonder.set_nodeid(combine(2, cell / 240 + 1, cell % 240));
    wonder.set_nodetype(static_cast<int>(NodeType::MiddleWonder));
    TroopHelper::getTroopById(kRiders)->setNodeId(combine(2, cell / 240, cell % 240));
    for (const char* action : {"Take", "Guard"}) {
        ActionTest::open(wonder);
        tap(action);
        tap("Next");
        EXPECT_TRUE(isChoosingTroop()) << m_oRobot.describeScreen();
        close();
    }
}

TEST_F(StepsTest, AStrongTroopJoinsTheOneByTheWonderFirst) {
    int cell = 0;
    while (!NodeMgr::sharedInstance().canAttackWonder(cell / 240, cell % 240)) ++cell;
    auto few = Troop::create();
    few->setId(1);
    few->setName("Vanguard");
    few->setType(TroopType::Formed);
    few->setStatus(TroopStatus::Standing);
    few->setNodeId(combine(2, cell / 240, cell % 240));
    // The troop has to be in the city before addTeam can find it by its id.
    getMyCity()->getTroopArray().push_back(few);
    addTeam(1, 121140);
    getMapInfo_NodeInfo wonder;
    wonder.set_nodeid(combine(2, cell / 240 + 1, cell % 240));
    wonder.set_nodetype(static_cast<int>(NodeType::MiddleWonder));
    wonder.set_halllevel(5);
    ActionTest::open(wonder);
    tap("Take");
    EXPECT_TRUE(m_oRobot.sees("First Riders must stand in your village first")) << m_oRobot.describeScreen();
    // Going on without moving the riders means fighting with the one man of Vanguard, hence the
    // sure defeat. "Send it there" turns the order into guarding the village.
    tap("Next");
    EXPECT_TRUE(m_oRobot.sees("Sure defeat")) << "those who stand there";
    tap("Send it there");
    EXPECT_TRUE(m_oRobot.sees("Guard: Village")) << m_oRobot.describeScreen();
}

TEST_F(StepsTest, TheWorldBossIsOnlyScoutedAndAttacked) {
    open(NodeType::WorldBoss);
    EXPECT_TRUE(m_oRobot.sees("Scout") && m_oRobot.sees("Attack"));
    for (const char* other : {"Guard", "Rob", "Take"}) EXPECT_FALSE(m_oRobot.sees(other));
    // The boss goes by its own name, not by the "There" that open() gave the node.
    EXPECT_TRUE(m_oRobot.sees("Mammoth (127,136)")) << m_oRobot.describeScreen();
}

TEST_F(StepsTest, TheArmyOfTheWorldBossIsForeseen) {
    for (const auto& [ofEachKind, odds, army] :
         {std::tuple(1, "come home", "its 3 guards"), {5000, "Sure defeat", "its 15000 guards"}}) {
        getMapInfo_NodeInfo boss;
        boss.set_nodeid(kOsric);
        boss.set_nodetype(static_cast<int>(NodeType::WorldBoss));
        // For the boss this field holds the men of each kind, and there are three kinds: 1 makes 3
        // guards, 5000 make 15000.
        boss.set_halllevel(ofEachKind);
        ActionTest::open(boss);
        EXPECT_TRUE(m_oRobot.sees(containing(odds)) && m_oRobot.sees(containing(army))) << m_oRobot.describeScreen();
        close();
    }
}

TEST_F(StepsTest, YoungLordsAreAskedBeforeTheyUseForce) {
    const char* question = "If you burn their homes, the people hate you. Go on?";
    // The question needs both a level of at most 35 and the burning. The second row passes the
    // level by one, the third keeps the level but spares the homes.
    for (const auto& [level, mode, asks] :
         {std::tuple(35, "Burn them", true), {36, "Burn them", false}, {35, "Spare them", false}}) {
        SCOPED_TRACE(level);
        getMyRole()->setLevel(level);
        open(NodeType::City);
        tap("Attack");
        // Comparing with a std::string compares the text and not the pointers. "Spare them" is not
        // tapped, so that row goes on with what the screen has chosen by itself.
        if (mode != std::string("Spare them")) tap(mode);
        tap("Next");
        EXPECT_EQ(m_oRobot.sees(question), asks);
        if (asks) tap("OK");
        EXPECT_TRUE(isChoosingTroop()) << m_oRobot.describeScreen();
        close();
    }
}

TEST_F(StepsTest, OnlyThoseWhoCanDoItAreListed) {
    constexpr int kVillage = 2'126'135;
    auto outpost = Troop::create();
    outpost->setId(1);
    outpost->setName("Outpost");
    outpost->setType(TroopType::Formed);
    outpost->setNodeId(kVillage);
    getMyCity()->getTroopArray().push_back(outpost);
    addTeam(1, 121030);

    // Returns the initials of the troops on the list, in the order F, S, O, so one short string
    // tells who may go. Each call also checks that the message about no troop shows exactly when
    // the string is empty.
    const auto getListed = [&](ActionType action, int nodeId, bool isWild = false) {
        MarchPlan plan{getNode(nodeId), action, {}, isWild};
        Node* screen = openScreen(SelectTroopLayer::createList(plan));
        std::string listed;
        for (const char* name : {"First Riders", "Swallows", "Outpost"}) {
            if (m_oRobot.sees(name)) listed += name[0];
        }
        EXPECT_EQ(m_oRobot.sees("No troop can carry out this order."), listed.empty());
        closeScreen(screen);
        m_oRobot.wait(3);
        return listed;
    };
    EXPECT_EQ(getListed(ActionType::Attack, kOsric), "FSO");
    EXPECT_EQ(getListed(ActionType::Scout, kOsric), "S");
    // Outpost stands in the village and not at home. It can attack from there, but is not listed
    // for robbing or for a trial.
    EXPECT_EQ(getListed(ActionType::Rob, kOsric), "FS");
    EXPECT_EQ(getListed(ActionType::Trial, 5'011'005, true), "FS");
    EXPECT_EQ(getListed(ActionType::Garrison, kVillage), "FS") << "it is there already";
    auto siege = ActionStart::create();
    siege->setIsBattling(true);
    // Nobody asks how it ends.
    siege->setIsAlive(false);
    // The fight is at the player's own city, so the troops at home drop out and only Outpost
    // remains. The siege stays in the model, so once Outpost marches as well the list is empty.
    siege->setEnd(getNodeIdOfMyCity());
    DataModel::sharedInstance()->add(siege);
    EXPECT_EQ(getListed(ActionType::Attack, kOsric), "O");
    outpost->setStatus(TroopStatus::Marching);
    EXPECT_EQ(getListed(ActionType::Attack, kOsric), "");
}

TEST_F(StepsTest, SomeTroopsAreRefusedForWhoIsInThem) {
    choose(kOsric, "Take", "Swallows");
    EXPECT_TRUE(m_oRobot.sees("Scouts can't take a place."));
    close();
    // A single siege engine among the riders is enough to forbid robbing.
    addTeam(kRiders, 121340);
    choose(kOsric, "Rob", "First Riders");
    EXPECT_TRUE(m_oRobot.sees("A troop with siege engines can't rob."));
    close();
    // The protection is measured by the robot's clock in milliseconds and ends 60 seconds from
    // now, well after the check.
    getMyCity()->setMoveProtectTime(m_oRobot.getMillis() + 60'000);
    choose(kOsric, "Attack", "First Riders");
    EXPECT_TRUE(m_oRobot.sees("Your city has just moved. You can't attack while it is protected."));
}

TEST_F(StepsTest, NoOtherTroopGoesInPlaceOfOneThatLeftBeforeTheLastStep) {
    choose(kOsric, "Attack", "First Riders");
    EXPECT_TRUE(m_oRobot.sees("March!")) << m_oRobot.describeScreen();
    // Setting the status creates no march, so a count above 0 at the end could only mean that the
    // screen had sent some other troop.
    TroopHelper::getTroopById(kRiders)->setStatus(TroopStatus::Marching);
    post("event_refresh_troops");
    m_oRobot.wait(0.5f);
    EXPECT_FALSE(m_oRobot.sees("March!")) << m_oRobot.describeScreen();
    EXPECT_EQ(countMarches(), 0U);
}

TEST_F(StepsTest, TheBestTroopIsReadyToMarchUnlessMoreMenWaitAtHome) {
    ActionTest::open(getNode(kOsric));
    tap("Attack");
    tap("Next");
    EXPECT_TRUE(isChoosingTroop() && m_oRobot.sees("New troop")) << m_oRobot.describeScreen();
    close();
    // With every hero marked as grouped, "Next" skips the list and proposes the best troop at
    // once. "Other troop" then opens the list, and is missing once he has picked from it himself.
    for (const Ref<Hero>& hero : DataModel::sharedInstance()->getHeroArray()) hero->setIsGroup(true);
    ActionTest::open(getNode(kOsric));
    tap("Attack");
    tap("Next");
    EXPECT_TRUE(m_oRobot.sees("March!") && !isChoosingTroop()) << m_oRobot.describeScreen();
    tap("Other troop");
    tap("Swallows");
    tap("Next");
    EXPECT_FALSE(m_oRobot.sees("Other troop")) << "he has chosen this one";
    // Back retraces the steps that were really taken: first to the list, then to the orders.
    tap("Back");
    EXPECT_TRUE(isChoosingTroop());
    tap("Back");
    EXPECT_TRUE(m_oRobot.sees("Take")) << "his order to them";
}

TEST_F(StepsTest, NoScoutsGoIntoAFightUnaskedAndWhoComesHomeIsChosen) {
    Troop& riders = *TroopHelper::getTroopById(kRiders);
    const TroopStatus home = riders.getStatus();
    // With the riders away only Swallows are left, and "Next" must not choose scouts for an attack
    // by itself. Once the riders are back and the event is posted, they are chosen without a tap
    // on their name.
    riders.setStatus(TroopStatus::Marching);
    openScreen(SelectTroopLayer::createList({getNode(kOsric), ActionType::Attack, {}, false}));
    tap("Next");
    EXPECT_FALSE(m_oRobot.sees("March!")) << "only scouts are at home";
    riders.setStatus(home);
    post("event_refresh_troops");
    tap("Next");
    EXPECT_TRUE(m_oRobot.sees("March!")) << m_oRobot.describeScreen();
}

TEST_F(StepsTest, WhoGuardsAWonderIsProposedLastAndCanGoOn) {
    constexpr int kOak = 2110109;
    Troop& riders = *TroopHelper::getTroopById(kRiders);
    Troop& swallows = *TroopHelper::getTroopById(kSwallows);
    riders.setNodeId(kOak);
    const MarchPlan plan{getNode(kOsric), ActionType::Attack, {}, false};
    // Others who can fight are at home.
    const Ref<Team> scouts = swallows.getTeamArray().front();
    // For a moment both troops hold the same fighting team. Swallows can then fight without
    // leaving a wonder, so they come first. The reference to the scouts keeps that team until it
    // is put back, after which the riders are best in spite of their post.
    swallows.getTeamArray().front() = riders.getTeamArray().front();
    EXPECT_EQ(SelectTroopLayer::findBest(plan), &swallows);
    swallows.getTeamArray().front() = scouts;
    EXPECT_EQ(SelectTroopLayer::findBest(plan), &riders);
    Node* list = openScreen(SelectTroopLayer::create(plan));
    EXPECT_TRUE(m_oRobot.sees("New troop")) << "3000 are at home";
    closeScreen(list);

    openScreen(SelectBuffLayer::create(Ref<Troop>(&riders), plan));
    tap("Use");
    EXPECT_TRUE(m_oRobot.sees("In effect"));
    tap("March!");
    EXPECT_EQ(riders.getStatus(), TroopStatus::Marching);
    everywhere(m_oRobot, "lose-oak",
               [this] {
                   askToGiveUp(kOak, {});
                   return m_oRobot.find<BMMessageBox>();
               },
               // It only has light behind it.
               {.except = {containing("Golden Oak")}});
}

TEST_F(StepsTest, WhoHasNoTroopFormsOneAndGoesOn) {
    const ScreenThere builder("TroopGroupLayer");
    auto& troops = getMyCity()->getTroopArray();
    // The copy keeps the erased troops alive, so the second round can put them back as if they had
    // just been formed.
    const std::vector<Ref<Troop>> all(troops.begin(), troops.end());
    std::erase_if(troops, [](const Ref<Troop>& troop) { return troop->getType() == TroopType::Formed; });
    // In the first round he leaves the builder without a troop and must not be asked again. In the
    // second the troops are back before the builder closes, so the orders must appear; the check
    // after the loop is about this round.
    for (const bool isFormed : {false, true}) {
        open(NodeType::City);
        EXPECT_TRUE(m_oRobot.sees("You have no troop yet. Build one now?"));
        tap("OK");
        m_oRobot.wait(0.5f);
        ASSERT_NE(m_oRobot.find<OpenedScreen>(), nullptr);
        if (isFormed) troops.assign(all.begin(), all.end());
        closeScreen(m_oRobot.find<OpenedScreen>());
        m_oRobot.wait(0.5f);
        // Whoever has formed none has thought better of it.
        EXPECT_FALSE(m_oRobot.sees("You have no troop yet. Build one now?"));
    }
    EXPECT_TRUE(m_oRobot.sees("Scout")) << m_oRobot.describeScreen();
}

TEST_F(StepsTest, ATroopIsCalledBackOnce) {
    choose(kOsric, "Attack", "First Riders");
    tap("March!");
    // The map comes.
    m_oRobot.wait(1);
    const auto showCap = [] {
        return stage().getRootLayer()->add(makeScreen("TroopCapLayer", kRiders), {.at = {300, 300}});
    };
    // Refused requests count as well, since the list holds what was sent and not what succeeded.
    const auto countCalls = [&] {
        return std::ranges::count_if(m_oServer.getRequests(),
                                     [](const args& sent) { return sent.has_actionwithdraw(); });
    };
    Node* cap = showCap();
    m_oServer.refuse("actionWithdraw", 19003);
    tap("Recall");
    m_oServer.mend("actionWithdraw");
    EXPECT_FALSE(MarchHelper::getMarchingByTroopId(kRiders)->getIsGoingHome());
    // Two taps in a row must make one request. Together with the refused one that is 2 requests
    // for 3 taps.
    m_oRobot.tap("Recall");
    tap("Recall");
    EXPECT_EQ(countCalls(), 2);
    EXPECT_TRUE(MarchHelper::getMarchingByTroopId(kRiders)->getIsGoingHome());
    cap->removeFromParent();
    showCap();
    tap("Recall");
    EXPECT_EQ(countCalls(), 2) << "it is on its way home";
    // Swallows are not on the march, so there is no cap to make for them.
    EXPECT_EQ(makeScreen("TroopCapLayer", kSwallows), nullptr);
}

TEST_F(StepsTest, ABannerMovesTheOddsAgainstRebels) {
    const Ref<Troop> riders(TroopHelper::getTroopById(kRiders));
    const auto getHelp = [&](int level) { return foreseeHelp(*riders, *findOpponent(getWildPlan(level)), 15017); };
    // Looks for a camp where the banner is worth using but does not turn defeat into victory,
    // because the number of men who come home is what the test compares later.
    int level = 30;
    while (level < 120 && (!getHelp(level).isWorthIt || getHelp(level).decides)) ++level;
    const auto open = [&] {
        Node* page = openScreen(SelectBuffLayer::create(riders, getWildPlan(level)));
        // The strength has climbed.
        stage().step(1);
        return page;
    };
    Node* page = open();
    const Forecast alone = findOpponent(getWildPlan(level))->foresee(*riders);
    EXPECT_TRUE(m_oRobot.sees(TranslateUI(OddsBar::judge(alone).word))) << m_oRobot.describeScreen();
    const auto& bar = m_oRobot.see<ProgressBar>();
    // The bar belongs to the open page, so its value is taken before the banner is used. It moves
    // gradually, which is why the rise is waited for and not read at once.
    const float before = bar.getPercent();
    m_oRobot.tap(Sight("Use").in(a<SelectBuffLayer>()));
    m_oRobot.awaitReply();
    EXPECT_TRUE(m_oRobot.sees("In effect")) << m_oRobot.describeScreen();
    EXPECT_TRUE(m_oRobot.until([&] { return bar.getPercent() > before; }));
    const Forecast helped = findOpponent(getWildPlan(level))->foresee(*riders, {15017});
    EXPECT_TRUE(m_oRobot.sees(std::to_string(helped.back))) << m_oRobot.describeScreen();
    closeScreen(page);
    everywhere(m_oRobot, "select-buff-used", open);
}

TEST_F(StepsTest, InTheTrialTowerEachTroopHasItsOddsAndTheBestIsChosen) {
    MarchPlan plan = getWildPlan();
    // The plan keeps its wild order but moves to a place in the tower. The trial set below says
    // who stands there.
    plan.node.set_nodeid(5'015'014);
    plan.node.set_nodetype(static_cast<int>(NodeType::Wild));
    plan.trial = BaseTrial::find(1, 1);
    const auto open = [&plan] { return openScreen(SelectTroopLayer::createList(plan)); };
    Node* page = open();
    EXPECT_TRUE(m_oRobot.sees("Win") && m_oRobot.sees("Sure defeat")) << m_oRobot.describeScreen();
    // Nobody has tapped a troop, so "Next" takes the one proposed. Of the two odds on the list it
    // must be the winning one, hence men who come home.
    tap("Next");
    EXPECT_TRUE(m_oRobot.sees(containing("come home"))) << m_oRobot.describeScreen();
    closeScreen(page);
    everywhere(m_oRobot, "select-troop-trial", open);
}

TEST_F(StepsTest, WhatStrengthensIsOfferedWhereMoreComeHomeOrTheFightIsWonWithIt) {
    const Ref<Troop> riders(TroopHelper::getTroopById(kRiders));
    int wins = 0;
    int saves = 0;
    int idle = 0;
    // Each level must fall into one of three cases: the banner wins the fight, it saves men in a
    // fight won anyway, or it is not offered. The counters prove at the end that the range reached
    // all three.
    for (int level = 20; level < 75; ++level) {
        SCOPED_TRACE(level);
        const MarchPlan plan = getWildPlan(level);
        const Opponent camp = *findOpponent(plan);
        const Forecast alone = camp.foresee(*riders);
        const Forecast helped = camp.foresee(*riders, {15018});
        const PropHelp help = foreseeHelp(*riders, camp, 15018);
        // More men home with the banner than without: 900 against 850 gives 50, shown as "+50
        // men".
        const int saved = helped.back - alone.back;
        if (!alone.isWon() && helped.isWon()) {
            EXPECT_EQ(help.text, "Then you win!");
            ++wins;
        } else if (help.isWorthIt) {
            EXPECT_TRUE(alone.isWon());
            EXPECT_EQ(help.text, formatStr("+%d men", saved));
            ++saves;
        } else {
            const int fewerFall = alone.getFallen() - helped.getFallen();
            // Without an offer, the fight is either lost when fought alone, or the banner would
            // spare fewer than 13 men. With 100 fallen against 88 the difference is 12 and passes;
            // 13 would fail.
            EXPECT_TRUE(!alone.isWon() || fewerFall < 13) << fewerFall;
            const Ref<Node> page(openScreen(SelectBuffLayer::create(riders, plan)));
            EXPECT_FALSE(m_oRobot.sees("Battle Banner"));
            closeScreen(page.get());
            ++idle;
        }
    }
    EXPECT_TRUE(wins > 0 && saves > 0 && idle > 0) << wins << ", " << saves << ", " << idle;
}

TEST_F(StepsTest, TheInjuredGetUpBeforeTheMarch) {
    const Ref<Troop> riders(TroopHelper::getTroopById(kRiders));
    openScreen(SelectBuffLayer::create(riders, getWildPlan()));
    // The number is part of the button's text, so 40 injured are healed by tapping "Heal 40". It
    // has to be read before the healing brings it to 0.
    const int injured = countSoldiers(*DataModel::sharedInstance()->getTroopInjured());
    ASSERT_GT(injured, 0);
    m_oRobot.tap(formatStr("Heal %d", injured));
    m_oRobot.awaitReply();
    EXPECT_EQ(countSoldiers(*DataModel::sharedInstance()->getTroopInjured()), 0);
    EXPECT_FALSE(m_oRobot.sees(containing("Heal")));
    EXPECT_TRUE(m_oRobot.sees("March!"));
}

TEST_F(StepsTest, WhoeverTouchesMenOnTheirWayReadsWhoTheyAre) {
    Troop& riders = *TroopHelper::getTroopById(kRiders);
    // Of the 950 archers, 700 are among those added here and 250 were in the troop already. Men of
    // one class share a single figure, and only a tap tells the kinds apart.
    for (const int other : {121'050, 121'140, 121'150}) addSoldiers(riders, other, 700, other);
    openScreen(SelectBuffLayer::create(Ref<Troop>(&riders), getWildPlan()));
    EXPECT_TRUE(m_oRobot.sees("950")) << "archers of two kinds stand together: " << m_oRobot.describeScreen();
    const auto readAll = [this] {
        // Which figure stands for the archers is not known beforehand, so each one that can
        // explain itself is tapped until the right text shows.
        for (Node* men : m_oRobot.all(a<Explained>())) {
            m_oRobot.tap(*men);
            if (m_oRobot.sees("250 Huntsman\n700 Tower Archer")) return true;
        }
        return false;
    };
    EXPECT_TRUE(readAll()) << m_oRobot.describeScreen();
}

TEST_F(StepsTest, AllTextsHaveTheirPlace) {
    const MarchPlan plan{getNode(kOsric), ActionType::Attack, {}, false};
    // Each screen is handed over as a function that opens it and returns its node, so it can be
    // built whenever the check needs it.
    everywhere(m_oRobot, "select-buff-wild", [&] {
        return openScreen(SelectBuffLayer::create(Ref<Troop>(TroopHelper::getTroopById(kRiders)), getWildPlan()));
    });
    everywhere(m_oRobot, "military", [&] { return openScreen("MilitaryInfoLayer", plan.node); });
    everywhere(m_oRobot, "select-troop", [&] { return openScreen(SelectTroopLayer::createList(plan)); });
    everywhere(m_oRobot, "select-troop-wild", [&] { return openScreen(SelectTroopLayer::createList(getWildPlan())); });
    everywhere(m_oRobot, "select-buff", [&] {
        return openScreen(SelectBuffLayer::create(Ref<Troop>(TroopHelper::getTroopById(kRiders)), plan));
    });
}
