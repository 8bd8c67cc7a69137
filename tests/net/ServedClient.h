/*
 * Gives a fixture a scripted server and a client connected to it. startClient goes before the test
 * and stopClient after it, because the client's state lives in singletons and would pass on to the
 * next test.
 */
#pragma once

#include <gtest/gtest.h>

#include <thread>

#include "net/BMNetMgr.h"
#include "net/BMNotiQue.h"
#include "net/SessionState.h"
#include "protocol/VLProtocol.pb.h"
#include "tests/ScriptedServer.h"
#include "tests/engine/WaitUntil.h"

/// For fixtures: a client that is logged in to a server of the test's own.
class ServedClient {
protected:
    void startClient() {
        BMNotiQue::sharedInstance().start();
        SessionState::sharedInstance().setReady();
        connect();
    }
    // The connection is closed first, so that its reader adds nothing to the queue and the parked
    // messages while they are emptied.
    static void stopClient() {
        BMNetMgr::sharedInstance().closeConn();
        BMNotiQue::sharedInstance().removeAllNotifications();
        SessionState::sharedInstance().setNotReady();
        SessionState::sharedInstance().dropParked();
    }
    // The server may see the call before the client knows that it succeeded, so both sides are
    // awaited.
    void connect() {
        BMNetMgr& connection = BMNetMgr::sharedInstance();
        connection.setServerIpAndPort("127.0.0.1", m_oServer.getPort());
        ASSERT_TRUE(m_oServer.waitForClient());
        while (connection.isConnecting()) std::this_thread::yield();
        // Nobody needs to hear that it stands.
        BMNotiQue::sharedInstance().postNotifications();
    }

    ScriptedServer m_oServer;
};

inline args makeReply(int service, int event) {
    args reply;
    reply.set_servicekey(service);
    reply.set_eventkey(event);
    return reply;
}
