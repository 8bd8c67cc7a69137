#include <gmock/gmock.h>

#include "base/Host.h"
#include "tests/ModelText.h"
#include "tests/session/SessionTest.h"
#include "uikit/boxes/BMMessageBox.h"

using testing::AllOf;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

const char* const kPlayer = R"(
    operateStatus: 1 guid: "guid" loginCountPerDevice: 1
    roleInfo { id: 7 name: "Ann" level: 20 vipLevel: 3 rechargedMoney: 70 coin: 500 guideStep: 14 titles: 4 }
    cityInfo { id: 70 name: "Home" nodeId: 2121136 totalGrain: 1000 totalIron: 900 }
    buildingInfo { id: 1 type: 10000 cityId: 70 level: 5 }
    buildingInfo { id: 2 type: 10012 cityId: 70 level: 8 }
    trainingInfo { id: 5 buildingId: 1 soldierType: 120030 quantity: 10 millisEnd: 1700000060000 cityId: 70 }
    troopInfo { id: 10 cityId: 70 type: 0 status: 1 nodeId: 2121136 teamInfo { id: 1 soldierType: 120050 quantity: 30 } }
    troopInfo {
        id: 11 cityId: 70 name: "Riders" type: 1 status: 7 nodeId: 2121136 nodeName: "Old"
        teamInfo { id: 2 soldierType: 120030 quantity: 40 }
    }
    troopInfo { id: 12 type: 2 teamInfo { id: 3 soldierType: 120030 quantity: 5 } }
    actionInfo {
        id: 20 troopId: 11 actionType: 3 actionPath: 2121136 actionPath: 2122137 startTime: 1699999990000
        needTime: 5000 processStatus: 3 battleId: 30 fromNodeName: "Home" destNodeName: "Fort"
    }
    actionInfo {
        id: 21 troopId: 99 actionType: 2 actionPath: 2130140 actionPath: 2121136 startTime: 1699999990000
        needTime: 60000 processStatus: 0
    }
    battleInfo { id: 30 startTime: 1699999995000 fightTime: 65000 }
    techInfo { techId: 14000 techLevel: 2 }
    techInfo { techId: 15000 techLevel: 2 }
    techInfo { techId: 14001 techLevel: 121 }
    wildInfo { id: 40 nodeId: 2121140 baseWildId: 5011003 millisBorn: 1699999000000 isOccupied: true }
    hostilityInfo { roleId: 9 roleName: "Bo" millisBegin: 1600000000000 }
    upgradeQueueInfo { index: 2 type: 0 lastTime: 1700000000000 usedTime: 90000 canRequestHelp: false }
    upgradeQueueInfo { index: 1 type: 0 lastTime: 1600000000000 usedTime: 90000 }
    welfareQueueInfo { type: 2 remainCount: 1 lastTime: 1699991000000 }
    welfareQueueInfo { type: 15 remainCount: 1 }
    knapsackInfo { propId: 15001 count: 3 }
    mainTaskInfo { taskId: 17005 taskStatus: 0 doTimes: 2 }
    drunkeryInfo { baseHeroId: 101 status: 1 initGrowth: 1.5 }
    battleBuffInfo: "15021::15022"
)";

}  // namespace

TEST_F(SessionTest, ARefusedLoginTellsWhyAndLeavesTheScene) {
    struct Case {
        const char* reply;
        const char* seen;
    };
    const Case cases[] = {
        {"operateStatus: 7", "The server is starting. Please try again in a moment."},
        {"operateStatus: 27000", "Your login has expired. Please log in again."},
        {"operateStatus: 10005", "The servers are under maintenance. Please come back a little later."},
        {"operateStatus: 1", "The server could not do this"},
        {"operateStatus: 27200 loginCountPerDevice: 3",
         "Already 3 lords have logged in from this device. Please use another one."},
        {"operateStatus: 10006", "This server is full. Please choose another one."},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.reply);
        setReply(read(c.reply));
        logIn();
        EXPECT_TRUE(m_oRobot.sees(c.seen)) << m_oRobot.describeScreen();
        EXPECT_NE(m_oRobot.find<CtrlSyncLayer>(), nullptr);
        EXPECT_FALSE(SessionState::sharedInstance().isReady());
    }
    m_oRobot.tap("OK");
    EXPECT_EQ(DataModel::sm_oStrTokenKey, "token") << "another server takes the same account";
    m_oRobot.wait(0.1f);
    EXPECT_EQ(m_oRobot.find<CtrlSyncLayer>(), nullptr);
}

TEST_F(SessionTest, TheLoginFillsTheModelAndEntersTheGame) {
    setReply(read(kPlayer));
    DataModel::sm_oStrNewTokenKey = "changed";
    DataModel::sm_bFixTokenKey = true;
    logIn();
    const std::string device = jntGetUuid();
    EXPECT_THAT(getOperands(), ElementsAre("changed", "1", device, "", device, "", "adr", "7", "PK"));
    EXPECT_TRUE(SessionState::sharedInstance().isReady());
    EXPECT_EQ(m_oRobot.find<CtrlSyncLayer>(), nullptr) << "the first scene has come";

    const std::string model = compare({}, ModelText::describe());
    for (const char* line : {
             "role 7, vip = 1\n",
             "role 7, trial vip = 3\n",
             "role 7, title = 4\n",
             "city 70, building -1, type = 10006\n",
             "city 70, troop 11, status = 3\n",
             "city 70, troop 11, node name = Home\n",
             "city 70, troop 11, team 2, quantity = 40\n",
             "+ troop 12, team 3, quantity = 5\n",
             "march 20, path = 121136,122137\n",
             "march 20, end = 1700000060000\n",
             "battle at 2122137, end = 1700000060000\n",
             "foreign action 21, to = 2121136\n",
             "wildId=11, level=3",
             "enemy 9, in force = 1\n",
             "technology 14000, level = 2\n",
             "queue 2, build help = 0\n",
             "+ tavern = 3\n",
             "+ trials = 2\n",
             "prop 15001, count = 3\n",
             "+ mission = 17005\n",
             "+ first hired = 1\n",
         }) {
        EXPECT_THAT(model, HasSubstr(line));
    }
    for (const char* line : {"technology 15000", "technology 14001", "march 21"}) {
        EXPECT_THAT(model, Not(HasSubstr(line)));
    }
}
