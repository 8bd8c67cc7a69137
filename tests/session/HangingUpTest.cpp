/*
 * Lets the player log in to a server that takes each call and drops it at once. The client has to
 * give up after five calls, show the message and uncover the screen, and then a login to the
 * working server has to succeed.
 */
#include <sys/socket.h>
#include <unistd.h>

#include <atomic>

#include "sandbox/envelopes/Loopback.h"
#include "tests/DemoPlayer.h"
#include "uikit/boxes/BMModalLayer.h"

namespace {

/// Takes every call, and hangs up at once.
class RudeServer {
public:
    RudeServer() {
        m_iSocket = listenOnLoopback(m_iPort);
        m_oThread = std::thread([this] {
            // The body counts a call before the loop's last part closes it. A failed accept gives
            // a negative number and ends the thread.
            for (int call = 0; (call = ::accept(m_iSocket, nullptr, nullptr)) >= 0; ::close(call)) ++m_iCalls;
        });
    }
    // The shutdown wakes the thread from its accept, without which join would wait forever. The
    // socket is closed only when the thread no longer uses it.
    ~RudeServer() {
        ::shutdown(m_iSocket, SHUT_RDWR);
        m_oThread.join();
        ::close(m_iSocket);
    }
    RudeServer(const RudeServer&) = delete;
    RudeServer& operator=(const RudeServer&) = delete;

    int getPort() const { return m_iPort; }
    int getCalls() const { return m_iCalls; }

private:
    int m_iPort = 0;
    int m_iSocket = -1;
    // Counted by the thread while the test reads it.
    std::atomic<int> m_iCalls = 0;
    std::thread m_oThread;
};

}  // namespace

TEST_F(DemoPlayer, AServerThatHangsUpLeavesAWayBack) {
    const Sight lost = containing("connection to the server is lost");
    const RudeServer rude;
    logout(false);
    userDefaults().setInteger("server_port", rude.getPort());
    logIn("demo");
    m_oRobot.leaveThreadsTime();
    EXPECT_TRUE(m_oRobot.until([&] { return m_oRobot.sees(lost); }, 60)) << m_oRobot.describeScreen();
    EXPECT_EQ(m_oRobot.find<BMModalLayer>(), nullptr);
    EXPECT_EQ(rude.getCalls(), 5);

    m_oRobot.tap("OK");
    m_oRobot.wait(1);
    EXPECT_FALSE(m_oRobot.sees(lost));
    userDefaults().setInteger("server_port", m_oServer.getPort());
    logIn("demo");
    EXPECT_TRUE(SessionState::sharedInstance().isReady());
    // Still five: the second login has gone to the other port only.
    EXPECT_EQ(rude.getCalls(), 5);
}
