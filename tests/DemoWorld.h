#pragma once

#include <thread>

#include "base/BMClock.h"
#include "net/BMNetMgr.h"
#include "net/BMNotiQue.h"
#include "net/Dispatch.h"
#include "net/SessionState.h"
#include "sandbox/world/World.h"
#include "sandbox/world/WorldServer.h"
#include "tests/Places.h"
#include "tests/uikit/PackageTest.h"

/// A world of the test's own, with a client that is connected to it. Both go by the robot's clock, and an answer is
/// there with the next frame.
class DemoWorld : public PackageTest {
protected:
    void SetUp() override {
        PackageTest::SetUp();
        BMClock::sharedInstance().setDeviceClock([this] { return m_oRobot.getMillis(); });
        BMNotiQue::sharedInstance().start();
        m_iHeard = 0;
        BMNetMgr::sharedInstance().setFrameHandler([](std::string_view payload) {
            handleByteArray(payload);
            ++m_iHeard;
        });
        m_oRobot.accompany([this] {
            m_oServer.step();
            awaitDelivery();
        });
        BMNetMgr::sharedInstance().setServerIpAndPort("127.0.0.1", m_oServer.getPort());
    }
    void TearDown() override {
        BMNetMgr::sharedInstance().closeConn();
        BMNetMgr::sharedInstance().setFrameHandler(handleByteArray);
        BMNotiQue::sharedInstance().removeAllNotifications();
        SessionState::sharedInstance().setNotReady();
        SessionState::sharedInstance().dropParked();
        PackageTest::TearDown();
        BMClock::sharedInstance().reset();
    }

    World m_oWorld{{.beginning = sourceFile("sandbox/world"), .clock = [this] { return m_oRobot.getMillis(); }}};
    WorldServer m_oServer{m_oWorld};

private:
    /// The client reads on a thread of its own.
    void awaitDelivery() {
        const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(5);
        while (m_iHeard < m_oServer.getSentCount() && BMNetMgr::sharedInstance().getIsConnected() &&
               std::chrono::steady_clock::now() < end) {
            std::this_thread::sleep_for(std::chrono::microseconds(20));
        }
        m_iHeard = m_oServer.getSentCount();
    }

    static inline std::atomic<size_t> m_iHeard = 0;
};
