#pragma once

#include "base/BMClock.h"
#include "engine/core/Notifications.h"
#include "tests/engine/StageTest.h"
#include "tests/net/ServedClient.h"

class NetTest : public StageTest, protected ServedClient {
protected:
    void SetUp() override {
        StageTest::SetUp();
        startClient();
    }
    void TearDown() override {
        stopClient();
        BMClock::sharedInstance().reset();
        StageTest::TearDown();
    }
};

inline args makeUpgrade(int status, int64_t lastTime = 0) {
    args reply = makeReply(2, 1);
    reply.mutable_upgrade()->set_operatestatus(status);
    reply.mutable_upgrade()->set_lasttime(lastTime);
    return reply;
}
