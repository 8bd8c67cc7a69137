/*
 * Runs the network client against servers on the loopback address and checks how a connection
 * carries replies, breaks, comes back, rests and ends. The fixture has the client connected before
 * a test begins. A test then pushes frames or cuts the line, the client's own thread reads and
 * queues notifications, and these reach a Listener while waitUntil runs. The connection manager,
 * the queue and the log are shared by the whole process, so a test that changes the pause, the
 * frame handler or the console puts it back before it ends.
 */
#include <sys/socket.h>
#include <unistd.h>

#include <filesystem>

#include "base/BMLog.h"
#include "net/FrameHandler.h"
#include "sandbox/envelopes/Loopback.h"
#include "tests/net/NetTest.h"

namespace {

/// What the client begins with.
constexpr std::chrono::milliseconds kPause{500};

// Keeps what was heard, in order of arrival. One listener may be bound to several notifications
// with count, and m_iCount is then their sum.
class Listener : public Object {
public:
    void hear(const args& reply) { m_vecTimes.push_back(reply.upgrade().lasttime()); }
    void count() { ++m_iCount; }
    std::vector<int64_t> m_vecTimes;
    int m_iCount = 0;
};

// Linux lists each thread of the process as one entry of this directory, so the number of entries
// is the number of threads.
size_t countThreads() {
    const std::filesystem::directory_iterator tasks("/proc/self/task");
    return static_cast<size_t>(std::distance(begin(tasks), end(tasks)));
}

// Reading the directory takes a descriptor itself, so the result is one higher than it would
// otherwise be. Both sides of a comparison carry the same surplus, which cancels out.
size_t countDescriptors() {
    const std::filesystem::directory_iterator descriptors("/proc/self/fd");
    return static_cast<size_t>(std::distance(begin(descriptors), end(descriptors)));
}

}  // namespace

TEST_F(NetTest, TenThousandMixedRepliesArriveCompleteAndInOrder) {
    Listener listener;
    observe(&listener, "event_upgrade", &Listener::hear);
    std::vector<args> replies;
    for (int i = 0; i < 10'000; ++i) {
        replies.push_back(makeUpgrade(1, i));
        // The padding makes the sizes uneven: i = 1 gives 37 bytes, i = 81 gives 2997, and i = 82
        // gives 3034 % 3000 = 34. Frame borders thus fall at ever different places in the stream.
        replies.back().mutable_upgrade()->add_inputmeta(std::string(static_cast<size_t>(i * 37 % 3000), 'x'));
    }
    // The level outlives the test. It is set again right after the wait, before an ASSERT in the
    // loop below can leave the test early.
    BMLog::setLogLevel(0);
    m_oServer.push(replies);
    EXPECT_TRUE(waitUntil([&] { return listener.m_vecTimes.size() == replies.size(); }, 30));
    BMLog::setLogLevel(126);
    // The loop runs over what was heard, not over what was sent: after a timeout above, the order
    // of the replies that did arrive is still checked without reading past the end.
    for (size_t i = 0; i < listener.m_vecTimes.size(); ++i) {
        ASSERT_EQ(listener.m_vecTimes[i], static_cast<int64_t>(i));
    }
}

TEST_F(NetTest, LostConnectionIsOpenedAgainAndNothingIsLeftOver) {
    Listener listener;
    observe(&listener, "event_re_login", &Listener::count);
    observe(&listener, "event_upgrade", &Listener::hear);
    // Both numbers are taken while the fixture's connection stands, so its socket is already part
    // of them, and a client that has reconnected should need no more.
    const size_t threads = countThreads();
    const size_t descriptors = countDescriptors();
    // The server hangs up in the middle of a frame: the whole one before it counts, the next connection begins anew.
    m_oServer.pushBytes(toFrame(makeUpgrade(1, 5)) + std::string(2, '\x09'));
    // Two bytes are less than the four of a length, so the reader is left with half a header. If
    // these bytes outlived the connection, they would be put before the next frame and falsify its
    // length.
    m_oServer.drop();
    ASSERT_TRUE(waitUntil([&] { return listener.m_iCount == 1; }));
    // Pushed after the login was heard, when the new connection is there to take it.
    m_oServer.push({makeUpgrade(1, 6)});
    ASSERT_TRUE(waitUntil([&] { return listener.m_vecTimes.size() == 2; }));
    EXPECT_EQ(listener.m_vecTimes, (std::vector<int64_t>{5, 6}));
    // In either byte order this is the length 4294967295, which the frame reader refuses. This
    // time the client itself has to give up the line, and the second login shows that it did.
    m_oServer.pushBytes("\xFF\xFF\xFF\xFF");
    ASSERT_TRUE(waitUntil([&] { return listener.m_iCount == 2; }));
    EXPECT_TRUE(BMNetMgr::sharedInstance().getIsConnected());
    EXPECT_TRUE(waitUntil([&] { return countDescriptors() <= descriptors; }));
    // The server keeps a finished thread for each client until it ends.
    EXPECT_TRUE(waitUntil([&] { return countThreads() <= threads; }));
}

TEST_F(NetTest, ConnectionThatWasClosedStaysClosed) {
    BMNetMgr& connection = BMNetMgr::sharedInstance();
    // The server is gone: the client is in the middle of its attempts when it is told to stop.
    {
        // A server in a scope of its own disappears with it, so that the attempts which follow
        // find nobody. Dropping the client from m_oServer would not do, for that one takes the
        // next call.
        ScriptedServer shortLived;
        connection.setServerIpAndPort("127.0.0.1", shortLived.getPort());
        ASSERT_TRUE(waitUntil([&] { return connection.getIsConnected(); }));
    }
    ASSERT_TRUE(waitUntil([&] { return !connection.getIsConnected(); }));
    Listener listener;
    observe(&listener, "event_re_login", &Listener::count);
    observe(&listener, "event_netbroken_relogin", &Listener::count);
    EXPECT_TRUE(connection.end());
    // What was queued before end() is thrown away. Otherwise a notification older than the stop
    // would be delivered during the wait and counted as a breach.
    BMNotiQue::sharedInstance().removeAllNotifications();
    EXPECT_FALSE(waitUntil([&] { return listener.m_iCount > 0; }, 0.1));
    EXPECT_FALSE(connection.getIsConnected());
}

// A message that is being handled during closeConn may still queue its notification, so the queue
// is emptied afterwards. This is enough only if closeConn returns no sooner than the reader is
// through: otherwise the notification would be queued after the emptying and heard within the last
// wait.
TEST_F(NetTest, NothingArrivesFromAClosedConnection) {
    Listener listener;
    observe(&listener, "event_upgrade", &Listener::count);
    // The connection is closed while the reader is in the middle of a message.
    BMNetMgr& connection = BMNetMgr::sharedInstance();
    // The handler is exchanged between two connections, while there is no reader that could be
    // calling it.
    connection.closeConn();
    // Written by the reading thread and polled by this one, hence atomic. It is set before the
    // sleep, which leaves 50 milliseconds in which to close the connection in mid-message.
    std::atomic<bool> reading = false;
    connection.setFrameHandler([&reading](std::string_view payload) {
        reading = true;
        std::this_thread::sleep_for(std::chrono::milliseconds(50));
        handleByteArray(payload);
    });
    connect();
    m_oServer.push({makeUpgrade(1)});
    EXPECT_TRUE(waitUntil([&] { return reading.load(); }));
    connection.closeConn();
    BMNotiQue::sharedInstance().removeAllNotifications();
    EXPECT_FALSE(waitUntil([&] { return listener.m_iCount > 0; }, 0.2));
    // The lambda holds a reference to a local variable and has to be gone before the test returns.
    connection.setFrameHandler(handleByteArray);
}

TEST_F(NetTest, MissingServerIsReportedAfterFiveAttempts) {
    Listener listener;
    observe(&listener, "event_netbroken_relogin", &Listener::count);
    int port = 0;
    {
        // The server is there just to be given a port, and is gone again at once. Calls to that
        // port are then refused.
        const ScriptedServer gone;
        port = gone.getPort();
    }
    BMNetMgr& connection = BMNetMgr::sharedInstance();
    connection.setPause(std::chrono::milliseconds(20));
    // Five attempts have four gaps, and these grow by one pause each time: 20 + 40 + 60 + 80 =
    // 200. Gaps that stayed at 20 would come to 80 and fail the check.
    const auto start = std::chrono::steady_clock::now();
    connection.setServerIpAndPort("127.0.0.1", port);
    EXPECT_TRUE(connection.isConnecting());
    EXPECT_TRUE(waitUntil([&] { return listener.m_iCount == 1; }));
    // 20, 40, 60 and 80 milliseconds lie between them.
    EXPECT_GE(std::chrono::steady_clock::now() - start, std::chrono::milliseconds(200));
    connection.setPause(kPause);
    // The counter already stands at 1 from the report above. The failed msgSend has to raise it to
    // 2 before it returns, as nothing waits in between.
    observe(&listener, "event_toast_conn_broken", &Listener::count);
    EXPECT_FALSE(connection.msgSend("lost"));
    EXPECT_EQ(listener.m_iCount, 2);
}

TEST_F(NetTest, ASilentServerHoldsUpNobody) {
    int port = 0;
    // The function writes the port that it listens on to its argument and returns the descriptor.
    const int listener = listenOnLoopback(port);
    // It has room for one call, and never takes it.
    ::listen(listener, 0);
    BMNetMgr& connection = BMNetMgr::sharedInstance();
    connection.setServerIpAndPort("127.0.0.1", port);
    // The system completes the handshake for a call in the queue before anybody accepts it, so the
    // client counts as connected to a server that does nothing.
    ASSERT_TRUE(waitUntil([&] { return connection.getIsConnected(); }));
    connection.closeConn();
    connection.setServerIpAndPort("127.0.0.1", port);
    // The first call still takes up the only place in the queue, although the client has closed
    // it. The second one gets no reply and has to be pending when the limit runs out.
    EXPECT_FALSE(waitUntil([&] { return !connection.isConnecting(); }, 0.2));
    EXPECT_TRUE(connection.end()) << "the call is broken off";
    ::close(listener);
}

TEST_F(NetTest, AttemptsWithoutANetworkDontCount) {
    std::atomic<int> attempts = 0;
    // Single attempts show in their log lines. These are written on the client's thread, hence the
    // atomic counter.
    BMLog::setConsole([&attempts](const std::string& line) {
        if (line.find("Failed to connect") != std::string::npos) ++attempts;
    });
    Listener listener;
    observe(&listener, "event_netbroken_relogin", &Listener::count);
    BMNetMgr& connection = BMNetMgr::sharedInstance();
    connection.setPause(std::chrono::milliseconds(1));
    // No way leads there.
    connection.setServerIpAndPort("224.0.0.1", 1);
    // The address is a multicast one, to which TCP can't connect, so the call fails at once with
    // an unreachable network. More than ten failures are over twice the five after which a missing
    // server is given up.
    EXPECT_TRUE(waitUntil([&] { return attempts > 10; }));
    EXPECT_TRUE(connection.isConnecting());
    EXPECT_EQ(listener.m_iCount, 0);
    // The attempts have to stop before the console is taken away and the counter goes out of
    // scope, for their log lines still call the lambda.
    connection.end();
    connection.setPause(kPause);
    BMLog::setConsole(nullptr);
}

TEST_F(NetTest, ALostConnectionWaitsForAProgramThatRests) {
    Listener listener;
    observe(&listener, "event_re_login", &Listener::count);
    BMNetMgr& connection = BMNetMgr::sharedInstance();
    // Rest comes before the cut. The other way round, the client could be back before it is told
    // to wait.
    connection.setResting(true);
    m_oServer.drop();
    ASSERT_TRUE(waitUntil([&] { return connection.isConnecting(); }));
    EXPECT_FALSE(m_oServer.waitForClient(0.1));
    connection.setResting(false);
    EXPECT_TRUE(waitUntil([&] { return listener.m_iCount == 1; }));
}

// Here the calls succeed and are lost right after. If a mere connection set the number of attempts
// back to zero, the client would go on calling for ever.
TEST_F(NetTest, ServerThatHangsUpAtOnceIsGivenUpAfterFiveAttempts) {
    int port = 0;
    const int listener = listenOnLoopback(port);
    std::atomic<int> calls = 0;
    // Takes calls and hangs up until accept fails, which happens when the listener is shut down at
    // the end of the test.
    std::thread server([&] {
        for (int client = ::accept(listener, nullptr, nullptr); client >= 0;
             client = ::accept(listener, nullptr, nullptr)) {
            ++calls;
            ::close(client);
        }
    });
    Listener given;
    Listener broken;
    observe(&given, "event_netbroken_relogin", &Listener::count);
    observe(&broken, "event_toast_conn_broken", &Listener::count);
    BMNetMgr& connection = BMNetMgr::sharedInstance();
    connection.setPause(std::chrono::milliseconds(50));
    const auto start = std::chrono::steady_clock::now();
    // Resting holds back the first call, so that "too early" is certain to be sent while there is
    // no connection and attempts are still to come.
    connection.setResting(true);
    connection.setServerIpAndPort("127.0.0.1", port);
    EXPECT_FALSE(connection.msgSend("too early"));
    EXPECT_EQ(broken.m_iCount, 0) << "it comes by itself";
    connection.setResting(false);
    EXPECT_TRUE(waitUntil([&] { return given.m_iCount == 1; }));
    // 50, 100, 150 and 200 milliseconds lie between them.
    EXPECT_GE(std::chrono::steady_clock::now() - start, std::chrono::milliseconds(500));
    // Goes on watching after the report, for a sixth call might follow it.
    EXPECT_FALSE(waitUntil([&] { return calls > 5; }, 0.3));
    EXPECT_FALSE(connection.msgSend("too late"));
    EXPECT_EQ(broken.m_iCount, 1);
    connection.setPause(kPause);
    ::shutdown(listener, SHUT_RDWR);
    // Shutdown has to come first, because it wakes the blocked accept. The descriptor is closed
    // after the join, as its number could be given to another file while the thread still uses it.
    server.join();
    ::close(listener);
}

TEST_F(NetTest, MessagesWaitForTheModel) {
    Listener listener;
    observe(&listener, "event_upgrade", &Listener::hear);
    observe(&listener, "event_init_synchron", &Listener::count);
    SessionState& session = SessionState::sharedInstance();
    // Takes back what the fixture has set, so that the upgrades are parked instead of being
    // delivered at once.
    session.setNotReady();
    session.beginFirstLogin();
    // The parked ones are replayed inside the login's own handling, before what came later.
    observe(&listener, "event_init_synchron", [&] {
        ++listener.m_iCount;
        session.setReady();
    });
    args login = makeReply(1, 0);
    login.mutable_logintocp()->set_operatestatus(1);
    m_oServer.push({makeUpgrade(1, 1), makeUpgrade(1, 2), login});
    ASSERT_TRUE(waitUntil([&] { return listener.m_iCount == 1; }));
    // This one finds the session ready and needn't be parked. If it were heard before 1 and 2, the
    // replay would have come too late.
    m_oServer.push({makeUpgrade(1, 3)});
    ASSERT_TRUE(waitUntil([&] { return listener.m_vecTimes.size() == 3; }));
    EXPECT_EQ(listener.m_vecTimes, (std::vector<int64_t>{1, 2, 3}));
}

TEST_F(NetTest, NumbersThatNobodyCanReckonWithAreBounded) {
    // 9007199254740991, up to which a double holds integers exactly.
    constexpr int64_t kLong = (int64_t{1} << 53) - 1;
    // 1073741823. Two of them add up to 2147483646, which still fits into 32 bits with a sign.
    constexpr int kShort = (1 << 30) - 1;
    struct Case {
        int64_t time;
        int count;
        int64_t heardTime;
        int heardCount;
    };
    // The bounds themselves pass unchanged, one more is cut to the bound, and the lowest values
    // end at the negative bound. In the second and third case the other number is harmless and has
    // to stay as it is: bounding works field by field.
    constexpr Case cases[] = {{kLong, kShort, kLong, kShort},
                              {kLong + 1, 1, kLong, 1},
                              {5, kShort + 1, 5, kShort},
                              {INT64_MIN, INT32_MIN, -kLong, -kShort}};
    args heard;
    Listener listener;
    observe(&listener, "event_upgrade", [&heard](const args& reply) { heard = reply; });
    for (const Case& c : cases) {
        args sent = makeUpgrade(1, c.time);
        sent.mutable_upgrade()->set_index(c.count);
        // An id is compared and not reckoned with, so even the highest one has to get through
        // unchanged.
        sent.mutable_upgrade()->add_upgradeinfo()->set_id(INT64_MAX);
        // No server takes part: the bytes go straight to the handler, which queues the reply. The
        // observer runs when the queue is posted by hand.
        handleByteArray(sent.SerializeAsString());
        BMNotiQue::sharedInstance().postNotifications();
        EXPECT_EQ(heard.upgrade().lasttime(), c.heardTime);
        EXPECT_EQ(heard.upgrade().index(), c.heardCount);
        EXPECT_EQ(heard.upgrade().upgradeinfo(0).id(), INT64_MAX);
    }
}

TEST_F(NetTest, QueueGoesOnWhileObserversRun) {
    Listener listener;
    BMNotiQue& queue = BMNotiQue::sharedInstance();
    // The lock is free during a post: an observer may queue, and its entry waits for the next run.
    observe(&listener, "event_refresh_wild", [&] {
        queue.postNotification("event_refresh_property");
        // One and not two: the entry that is being posted has already left the queue.
        EXPECT_EQ(queue.getPendingCount(), 1U);
    });
    observe(&listener, "event_refresh_property", &Listener::count);
    queue.postNotification("event_refresh_wild");
    queue.postNotifications();
    EXPECT_EQ(listener.m_iCount, 0);
    queue.postNotifications();
    EXPECT_EQ(listener.m_iCount, 1);
    queue.postNotification("event_refresh_property");
    queue.removeAllNotifications();
    queue.postNotifications();
    EXPECT_EQ(listener.m_iCount, 1);
}
