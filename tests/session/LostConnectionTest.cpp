/*
 * Takes the connection away at different moments and checks that the client waits instead of
 * giving up. Somebody who needs an answer sees a covered screen, never the message of a lost
 * connection, and plays on once the connection is back. The last test keeps the connection but
 * lets the server fall silent, which has to lead to a new login.
 */
#include <algorithm>

#include "tests/session/SessionTest.h"
#include "uikit/boxes/BMModalLayer.h"

namespace {

const Sight kLost = containing("connection to the server is lost");

/// A player whose connection is away for as long as it takes.
class LostConnectionTest : public SessionTest {
protected:
    void SetUp() override {
        SessionTest::SetUp();
        // Logs in through the demo server rather than with a prepared reply, so that later logins
        // are answered as well.
        DemoPlayer::logIn("demo");
        m_oRobot.wait(1);
    }
    bool isCovered() const { return m_oRobot.find<BMModalLayer>() != nullptr; }
    bool isPlaying() const {
        return AutoRequester::sharedInstance() != nullptr && SessionState::sharedInstance().isReady();
    }
    /// Longer than anybody waits for an answer.
    void expectPatience() {
        // The cover has to outlast this wait without the message; only then does the connection
        // come back.
        m_oRobot.wait(40);
        EXPECT_TRUE(isCovered());
        EXPECT_FALSE(m_oRobot.sees(kLost));
        setAway(false);
        m_oRobot.wait(0.5f);
        EXPECT_TRUE(isPlaying());
        EXPECT_FALSE(isCovered());
    }
    // Taking the requests empties their list, so each call counts the logins since the one before.
    size_t countLogins() {
        const auto isLogin = [](const std::string& request) { return request.starts_with("loginToCp"); };
        return static_cast<size_t>(std::ranges::count_if(takeRequests(), isLogin));
    }

    Object m_oScreen;
};

}  // namespace

TEST_F(LostConnectionTest, WhoWaitedForAnAnswerWaitsForTheLogin) {
    // The answer to this request never comes, so the screen is still covered when the connection
    // goes too.
    m_oServer.lose("levy");
    request(&m_oScreen, "levy", {getMyRoleId()});
    m_oRobot.wait(20);
    EXPECT_TRUE(isCovered());
    setAway(true);
    expectPatience();
}

TEST_F(LostConnectionTest, WhoAsksMeanwhileSeesThatHeHasToWait) {
    setAway(true);
    m_oRobot.wait(1);
    EXPECT_FALSE(isCovered()) << "he may look around";
    // The request isn't sent, which is why it returns false, but it has to cover the screen all
    // the same.
    EXPECT_FALSE(request(&m_oScreen, "levy", {getMyRoleId()}));
    expectPatience();
}

TEST_F(LostConnectionTest, TheFirstLoginWaitsForTheConnectionToo) {
    logout(false);
    setAway(true);
    DemoPlayer::logIn("demo");
    EXPECT_FALSE(isPlaying());
    expectPatience();
}

TEST_F(LostConnectionTest, AServerThatFellSilentIsLoggedInToAnew) {
    logout(false);
    loginToCp idle = read(kPlayer);
    idle.set_operatestatus(27100);
    // Without marches and battles, none can end during the long wait below.
    idle.clear_actioninfo();
    idle.clear_battleinfo();
    // Despite its name, refuse only sets the status of the answer; here backGame succeeds.
    m_oServer.refuse("backGame", iSUCCESS);
    logIn(idle);
    m_oRobot.wait(1);
    m_oServer.lose("backGame");
    m_oServer.refuse("levy", 3);
    // Called only to forget the logins made so far.
    countLogins();
    // Any sign of life will do.
    m_oRobot.wait(70);
    request(&m_oScreen, "levy", {getMyRoleId()}, {.wait = false});
    // By now 100 seconds have passed since backGame fell silent. That there is still no new login
    // shows that the answer to levy, though a refusal, has started the wait afresh.
    m_oRobot.wait(30);
    EXPECT_EQ(countLogins(), 0);
    // A changed series tells that the connection has been made anew, which the silence must bring
    // about within the next 60 seconds, with exactly one login.
    const int series = BMNetMgr::sharedInstance().getSeries();
    m_oRobot.leaveThreadsTime();
    EXPECT_TRUE(m_oRobot.until([&] { return BMNetMgr::sharedInstance().getSeries() != series; }, 60));
    m_oRobot.wait(0.5f);
    EXPECT_EQ(countLogins(), 1);
    EXPECT_TRUE(isPlaying());
    EXPECT_FALSE(m_oRobot.sees(kLost));
}
