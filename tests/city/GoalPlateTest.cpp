/*
 * Checks the plate that leads the player to his next wonder, and the functions that choose the
 * goal and find the march towards it. Some tests hand findWonderGoal a made-up state of the world
 * and look at its steps, others move troops or marches in the model and read the plate after a
 * wait. Each wait of 1.1 seconds lets the plate take in what has changed.
 */
#include "city/GoalPlate.h"

#include "base/BMClock.h"
#include "base/NodeId.h"
#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/role/Role.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopHelper.h"
#include "model/world/Marching.h"
#include "model/world/Scouted.h"
#include "model/world/Wonders.h"
#include "net/Notices.h"
#include "tests/city/CityTest.h"
#include "uikit/Openings.h"
#include "uikit/Things.h"

namespace {

constexpr int kOak = 2'110'109;
constexpr int kVillage = 2'110'111;
constexpr int kBridge = 2'130'209;
constexpr int64_t kRiders = 4002;

class GoalPlateTest : public CityTest {
protected:
    GoalPlateTest() : CityTest("InnerCityLayer") {}

    void SetUp() override {
        CityTest::SetUp();
        m_oRobot.wait(1);
    }
    // Empties the teams of the injured troop. The plate offers "Heal all" first, so the steps
    // towards the wonder show only after this.
    static void healAllMen() { DataModel::sharedInstance()->getTroopInjured()->getTeamArray().clear(); }
    // Gives each wonder to the player's own alliance except the one with the given id. That one
    // goes to Varn's riders if it is the Dawn Tower and to the Iron Oath otherwise, so a single
    // wonder is left as a goal.
    static getWorldMapInfo describeWorld(int free) {
        getWorldMapInfo world;
        for (const Ref<BaseWonderLoc>& wonder : getBaseWonderLocArray()) {
            auto& info = *world.add_wonderinfo();
            info.set_nodeid(getNodeId(*wonder));
            const char* holder = free == kDawnTower ? kVarnsRiders : "Iron Oath";
            info.set_alliancename(wonder->getWonderId() == free ? holder : getMyRole()->getAllianceName());
        }
        return world;
    }
};

TEST_F(GoalPlateTest, EachStepToTheNextWonderIsOneTapAway) {
    const ScreenThere wonder("WonderInfoLayer");
    EXPECT_TRUE(m_oRobot.sees("Next: The Golden Oak"));
    EXPECT_TRUE(m_oRobot.sees("Heal all")) << "whoever can be up again at once comes along";
    healAllMen();
    m_oRobot.wait(1.1f);
    m_oRobot.tap("Take its village");
    m_oRobot.wait(1);
    EXPECT_NE(m_oRobot.find<OpenedScreen>(), nullptr) << "the wonder's page leads there";
    closeScreen(m_oRobot.find<OpenedScreen>());

    enter();
    Troop& riders = *TroopHelper::getTroopById(kRiders);
    // Standing at the village isn't enough on its own: the same place counts only once the status
    // changes from Battling to Standing.
    riders.setNodeId(kVillage);
    riders.setStatus(TroopStatus::Battling);
    m_oRobot.wait(1.1f);
    EXPECT_FALSE(m_oRobot.sees(picture("state/there.png"))) << "they still fight for it";
    riders.setStatus(TroopStatus::Standing);
    m_oRobot.wait(1.1f);
    EXPECT_TRUE(m_oRobot.sees(picture("state/there.png"))) << "the village is ticked off";
    m_oRobot.tap("Take the wonder");
    m_oRobot.wait(1);
    EXPECT_NE(m_oRobot.find<OpenedScreen>(), nullptr);
}

// Five marches are tried one at a time. An occupation of the village or of the oak counts, while
// an attack, a scout and an occupation elsewhere don't.
TEST_F(GoalPlateTest, OnlyATroopThatStaysThereTakesAStep) {
    healAllMen();
    struct Case {
        int target;
        ActionType action;
        bool counts;
    };
    constexpr int kFarAway = 2'130'130;
    for (const Case& one : {Case{kVillage, ActionType::Occupy, true}, Case{kVillage, ActionType::Attack, false},
                            Case{kOak, ActionType::Scout, false}, Case{kOak, ActionType::Occupy, true},
                            Case{kFarAway, ActionType::Occupy, false}}) {
        SCOPED_TRACE(one.target + static_cast<int>(one.action));
        const Ref<Marching> march = Marching::create();
        march->setTroopId(kRiders);
        // A minute ahead, so the march is still under way when the plate is read 1.1 seconds
        // later.
        march->setMillisEnd(getMillisServer() + 60'000);
        march->setActionType(one.action);
        march->setLandId(getLandId(one.target));
        // The path holds the node without its millions, 110'111 for the village 2'110'111, while
        // the land is set on its own above.
        march->setActionPath(std::to_string(one.target % 1'000'000));
        auto& marches = DataModel::sharedInstance()->getMarchingArray();
        // Replaces all other marches, so whatever is found can only be this one.
        marches.assign(1, march);
        const WonderGoal goal = findWonderGoal(describeWorld(7));
        EXPECT_EQ(findMarchFor(goal), one.counts ? march.get() : nullptr);
        // A march to the oak makes the village step done, since he takes the wonder itself. A
        // march to the village is found but hasn't finished that step yet.
        EXPECT_EQ(goal.steps.front().isDone, one.counts && one.target == kOak);
        m_oRobot.wait(1.1f);
        EXPECT_EQ(m_oRobot.sees(containing("On the way")), one.counts) << m_oRobot.describeScreen();
        marches.clear();
    }
    // With the city standing on the village's node the first step falls away, and only the wonder
    // itself remains.
    getMyCity()->setNodeId(kVillage);
    EXPECT_EQ(findWonderGoal(describeWorld(7)).steps.size(), 1U) << "from there nobody needs a village";
}

TEST_F(GoalPlateTest, AWondersPageThatComesLateOpensOverNoOther) {
    const ScreenThere wonder("WonderInfoLayer");
    openPlace(kOak);
    const Ref<Node> page = stage().getRootLayer()->add(Node::create());
    // A page with a way back lies over the city before the wonder's page can arrive, so the late
    // one has to stay away. Once this page is gone the same request opens it.
    nameThing(*page, Thing::Back);
    m_oRobot.wait(1);
    EXPECT_EQ(m_oRobot.find<OpenedScreen>(), nullptr);
    page->removeFromParent();
    openPlace(kOak);
    m_oRobot.wait(1);
    EXPECT_NE(m_oRobot.find<OpenedScreen>(), nullptr);
}

TEST_F(GoalPlateTest, LordVarnsWonderComesAfterTheNextOne) {
    const auto countSteps = [](int free) { return findWonderGoal(describeWorld(free)).steps.size(); };
    EXPECT_EQ(findWonderGoal(describeWorld(7)).wonder, kOak);
    EXPECT_EQ(countSteps(7), 2U);
    EXPECT_EQ(countSteps(kDawnTower), 2U) << "her city moves to its foot";
    getWorldMapInfo both = describeWorld(kDawnTower);
    // Two wonders are now in other hands, the bridge and the Dawn Tower. The goal has to be the
    // tower, with Varn in it.
    for (auto& wonder : *both.mutable_wonderinfo()) {
        if (wonder.nodeid() == kBridge) wonder.set_alliancename("Iron Oath");
    }
    EXPECT_EQ(getBaseWonderLocByNodeId(findWonderGoal(both).wonder)->getWonderId(), kDawnTower);
    EXPECT_TRUE(findWonderGoal(both).isVarnThere);
    EXPECT_FALSE(findWonderGoal(describeWorld(7)).isVarnThere) << "Osric holds it";
    EXPECT_EQ(findWonderGoal(describeWorld(13)).wonder, 0) << "what lies in another land";
    // A goal with wonder 0 is no goal at all, and the search for a march has to cope with it.
    EXPECT_EQ(findMarchFor(findWonderGoal(describeWorld(13))), nullptr);
    getMyRole()->setAllianceId(0);
    EXPECT_EQ(countSteps(7), 3U) << "only alliances hold wonders";
}

}  // namespace
