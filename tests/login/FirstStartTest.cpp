/*
 * Plays the first start of a guest from the server list into the game, and then a second one that
 * must find the same lord. SetUp() removes the stored accounts and logs out; enter() handles both
 * starts.
 */
#include "localdb/Settings.h"
#include "login/CreateFamilyLayer.h"
#include "login/CreateRoleLayer.h"
#include "login/TestLayer.h"
#include "model/AccountValues.h"
#include "tests/DemoPlayer.h"
#include "tests/login/FrontDoor.h"

namespace {

const Sight kEnterGame = picture("Loading/kuaisudenglun.pvr.ccz");

/// All that lies between the server list and the game, on a device where nobody has played yet.
class FirstStartTest : public DemoPlayer {
protected:
    void SetUp() override {
        DemoPlayer::SetUp();
        setUpToolkit();
        registerLoginScreens();
        FrontDoor::ask(m_oAccounts.getAddress());
        m_oRobot.leaveThreadsTime();
        database().execute("DELETE FROM account;");
        Settings::sharedInstance().setValueForKey("1", "isAppFresh");
        m_oWorld.letPlayersCreateLords();
        logout(false);
    }
    void TearDown() override {
        GameConfigs::shareConfigs().load("ipad");
        DemoPlayer::TearDown();
    }
    void enter() {
        m_oRobot.await("Confirm");
        m_oRobot.tap("Confirm");
        // Without a token nobody is known here yet, so the guest button comes first. On the second
        // start it is skipped if the token was kept.
        if (AccountValues::sm_oStrTokenKey.empty()) {
            m_oRobot.tap("Play as guest");
            // A failed ASSERT leaves enter() but not the test that called it.
            ASSERT_TRUE(m_oRobot.until([this] { return !m_oRobot.sees(a<TestLayer>()); }));
        }
        m_oRobot.tap(kEnterGame);
    }
    static bool isInGame() { return SessionState::sharedInstance().isReady(); }

    // m_oServer belongs to the base class and so exists already when its port is asked for here.
    AccountServer m_oAccounts{makeDemoBulletin(m_oServer.getPort())};
};

}  // namespace

TEST_F(FirstStartTest, AGuestBeginsAndFindsHisLordAgain) {
    enter();
    m_oRobot.await(a<CreateRoleLayer>());
    m_oRobot.tap("Create");
    m_oRobot.await(a<CreateFamilyLayer>());
    m_oRobot.tap("Join this house");
    ASSERT_TRUE(m_oRobot.until(isInGame)) << m_oRobot.describeScreen();
    const int64_t id = getMyRoleId();

    logout(false);
    enter();
    ASSERT_TRUE(m_oRobot.until(isInGame)) << m_oRobot.describeScreen();
    // The same id shows that no second lord was made.
    EXPECT_EQ(getMyRoleId(), id);
}
