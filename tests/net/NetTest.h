#pragma once

#include <atomic>

#include "base/BMClock.h"
#include "net/Notices.h"
#include "tests/engine/StageTest.h"
#include "tests/net/ServedClient.h"

class NetTest : public StageTest, protected ServedClient {
protected:
    // The reading thread dates its log lines with this clock, so it stays the same one from the first test to the last.
    static void SetUpTestSuite() {
        BMClock::sharedInstance().setDeviceClock([] { return sm_lNow.load(); });
    }
    void SetUp() override {
        StageTest::SetUp();
        startClient();
    }
    void TearDown() override {
        stopClient();
        StageTest::TearDown();
    }

    static inline std::atomic<int64_t> sm_lNow{1'700'000'000'000};
};

inline args makeUpgrade(int status, int64_t lastTime = 0) {
    args reply = makeReply(2, 1);
    reply.mutable_upgrade()->set_operatestatus(status);
    reply.mutable_upgrade()->set_lasttime(lastTime);
    return reply;
}
