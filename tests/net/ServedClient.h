#pragma once

#include <gtest/gtest.h>

#include <chrono>
#include <functional>
#include <thread>

#include "engine/scene/Stage.h"
#include "net/BMNetMgr.h"
#include "net/BMNotiQue.h"
#include "net/SessionState.h"
#include "protocol/VLProtocol.pb.h"
#include "sandbox/server/SandboxServer.h"

/// For fixtures: a client that is logged in to a server of the test's own.
class ServedClient {
protected:
    void startClient() {
        BMNotiQue::sharedInstance().start();
        SessionState::sharedInstance().setReady();
        connect();
    }
    static void stopClient() {
        BMNetMgr::sharedInstance().closeConn();
        BMNotiQue::sharedInstance().removeAllNotifications();
        SessionState::sharedInstance().setNotReady();
        SessionState::sharedInstance().dropParked();
    }
    void connect() {
        BMNetMgr::sharedInstance().setServerIpAndPort("127.0.0.1", m_oServer.getPort());
        ASSERT_TRUE(m_oServer.waitForClient());
    }

    /// Frames go on until it is so, or the seconds are over.
    static bool waitUntil(const std::function<bool()>& isSo, double seconds = 5) {
        const auto end = std::chrono::steady_clock::now() + std::chrono::duration<double>(seconds);
        while (!isSo()) {
            if (std::chrono::steady_clock::now() > end) return false;
            stage().step(0.001f);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return true;
    }

    SandboxServer m_oServer{TEST_FILES};
};

inline args makeReply(int service, int event) {
    args reply;
    reply.set_servicekey(service);
    reply.set_eventkey(event);
    return reply;
}
