/*
 * Logs in with prepared replies and checks what the player sees, what the client sends and what
 * the model holds afterwards. A refused login has to lead back to where another try is possible.
 * An accepted one fills the model and makes the session ready, unless the player is still in the
 * prolusion and has to log in a second time. The last tests change single actions of the reply to
 * see how marches and battles work on troops and on each other.
 */
#include <gmock/gmock.h>

#include "base/Host.h"
#include "model/AccountValues.h"
#include "model/troops/TroopHelper.h"
#include "tests/ModelText.h"
#include "tests/session/SessionTest.h"
#include "uikit/maps/ShownLand.h"

using testing::Contains;
using testing::HasSubstr;

TEST_F(SessionTest, ARefusedLoginTellsWhyAndLeadsBack) {
    struct Case {
        const char* reply;
        const char* seen;
        /// Whether another server takes the same account.
        bool keepsAccount = true;
    };
    // Status 1 alone isn't enough: without a player in the reply it ends like the unknown status 3
    // and the empty reply. Only 27000 and 27200 make the account's token useless; after the
    // others, such as a full server, the player can go elsewhere with it.
    const Case cases[] = {
        {"operateStatus: 7", "The server is starting. Please try again in a moment."},
        {"operateStatus: 27000", "Your login has expired. Please log in again.", false},
        {"operateStatus: 10005", "The servers are under maintenance. Please come back a little later."},
        {"operateStatus: 1", "The server could not do this"},
        {"operateStatus: 3", "The server could not do this"},
        {"", "The server could not do this"},
        {"operateStatus: 27200 loginCountPerDevice: 3",
         "Already 3 lords have logged in from this device. Please use another one.", false},
        {"operateStatus: 10006", "This server is full. Please choose another one."},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.reply);
        logIn(read(c.reply));
        EXPECT_TRUE(m_oRobot.sees(c.seen)) << m_oRobot.describeScreen();
        EXPECT_FALSE(SessionState::sharedInstance().isReady());
        // The box has to be closed before the next case, and closing it must also leave no waiting
        // layer behind.
        m_oRobot.tap("OK");
        m_oRobot.wait(0.1f);
        EXPECT_EQ(m_oRobot.find<CtrlSyncLayer>(), nullptr);
        EXPECT_EQ(AccountValues::sm_oStrTokenKey, c.keepsAccount ? "token" : "");
    }
}

TEST_F(SessionTest, TheLoginFillsTheModelAndEntersTheGame) {
    // With the flag set, the request has to carry this new key; elsewhere in these tests it
    // carries \"token\".
    AccountValues::sm_oStrNewTokenKey = "changed";
    AccountValues::sm_bFixTokenKey = true;
    logIn(read(kPlayer));
    const std::string device = jntGetUuid();
    EXPECT_THAT(takeRequests(), Contains("loginToCp changed 1 " + device + "  " + device + "  adr 7 PK"));
    EXPECT_TRUE(SessionState::sharedInstance().isReady());
    EXPECT_EQ(m_oRobot.find<CtrlSyncLayer>(), nullptr) << "the first scene has come";

    // Compared with nothing, the whole model shows up as added lines. The lines below are looked
    // for as parts of that text, and the line break at their end keeps \"vip = 1\" from matching
    // \"vip = 10\".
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
    // Action 21 is a foreign one, as listed above, and must not appear among the player's marches
    // too.
    for (const char* line : {"technology 15000", "technology 14001", "march 21"}) {
        EXPECT_THAT(model, Not(HasSubstr(line)));
    }
}

TEST_F(SessionTest, ANewPlayerLogsInAgainAfterTheProlusion) {
    loginToCp login = read(kPlayer);
    // A player at guide step 2 comes out at step 3, but his session isn't ready and there is no
    // AutoRequester until he has logged in again.
    login.mutable_roleinfo(0)->set_guidestep(2);
    login.mutable_cityinfo(0)->set_nodeid(1121136);
    logIn(login);
    EXPECT_EQ(DataModel::sharedInstance()->getGuideStep(), 3);
    EXPECT_FALSE(SessionState::sharedInstance().isReady());
    EXPECT_EQ(AutoRequester::sharedInstance(), nullptr);

    // The second login fills a model that still holds the first one's data, so it has to replace
    // the buildings rather than add to them. The city now stands at 2121136 instead of 1121136,
    // and the shown land has to follow.
    logIn(read(kPlayer));
    EXPECT_EQ(getMyCity()->getBuildingArray().size(), 3) << "nothing is there twice";
    EXPECT_EQ(ShownLand::sm_eLandType, 2) << "each house has a land of its own";
    const std::string device = jntGetUuid();
    // Unlike the request of an ordinary first login, this one has a 2 and the word guid.
    EXPECT_THAT(takeRequests(), Contains("loginToCp token 2 " + device + "  " + device + " guid adr 7 PK"));
}

TEST_F(SessionTest, WhoIsOnHisWayDoesNotFightAtHome) {
    loginToCp login = read(kPlayer);
    // The player's own action is put back on the road, with time left and no battle, while the
    // foreign one has reached his city and fights in battle 30. So troop 10 at home has to be
    // battling, and troop 11 must go on marching although a battle is fought at its home.
    login.mutable_troopinfo(1)->set_status(2);
    login.mutable_actioninfo(0)->set_processstatus(0);
    login.mutable_actioninfo(0)->set_needtime(90'000);
    login.mutable_actioninfo(0)->clear_battleid();
    login.mutable_actioninfo(1)->set_processstatus(3);
    login.mutable_actioninfo(1)->set_battleid(30);
    logIn(login);
    EXPECT_EQ(TroopHelper::getTroopById(10)->getStatus(), TroopStatus::Battling);
    EXPECT_EQ(TroopHelper::getTroopById(11)->getStatus(), TroopStatus::Marching);
}

TEST_F(SessionTest, FriendAndFoeWaitForTheSameEndOfABattle) {
    loginToCp login = read(kPlayer);
    // The foreign action joins the battle that the player's march is in. Both then have to end
    // with the battle, 60'000 milliseconds after kNow, and not at times of their own.
    login.mutable_actioninfo(1)->set_processstatus(3);
    login.mutable_actioninfo(1)->set_battleid(30);
    logIn(login);
    const DataModel& model = *DataModel::sharedInstance();
    EXPECT_EQ(model.getMarchingArray().front()->getMillisEnd(), kNow + 60'000);
    EXPECT_EQ(model.getActionStartArray().front()->getMillisEnd(), kNow + 60'000);
}
