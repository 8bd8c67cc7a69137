/*
 * Checks that a change asked of the server reaches the model after the answer, and that the screen
 * hears the outcome. A scripted server answers "upgrade", requestChange runs the given function on
 * a usable reply, and the callback gets the status. The callback is tied to the screen, while the
 * change to the model is not.
 */
#include "model/Change.h"

#include "tests/model/ModelTest.h"
#include "tests/net/ServedClient.h"

class ChangeTest : public ModelTest, protected ServedClient {
protected:
    void SetUp() override {
        ModelTest::SetUp();
        // The client starts on a finished model and stops before the model is taken down.
        startClient();
    }
    void TearDown() override {
        stopClient();
        ModelTest::TearDown();
    }

    static args makeUpgrade(int status) {
        args reply = makeReply(2, 1);
        reply.mutable_upgrade()->set_operatestatus(status);
        return reply;
    }
    /// From now on each upgrade is answered so.
    void answer(const std::vector<args>& replies) {
        // The replies are captured by value, as the server uses them after this call. An empty
        // list leaves the request unanswered.
        m_oServer.answer("upgrade", [replies](const args& /*request*/) { return replies; });
    }

    // Declared before the callback, whose initializer needs it.
    Ref<Object> m_pScreen = Ref<Object>::adopt(new Object);
    std::vector<int> m_vecHeard;
    const Callback<int> m_oAnswered{m_pScreen.get(), [this](int status) { m_vecHeard.push_back(status); }};
};

TEST_F(ChangeTest, TheModelChangesWhenTheServerHasDoneItAndTheScreenHearsHowItWent) {
    constexpr int kFailed = 16003;
    struct Case {
        int replied;
        bool isUsable;
        int heard;
        bool isApplied;
    };
    // The function runs on success and on the extra status kFailed, but not on 12. If it returns
    // kUnanswered, the screen hears that instead of the server's success.
    const Case cases[] = {{iSUCCESS, true, iSUCCESS, true},
                          {iSUCCESS, false, kUnanswered, false},
                          {kFailed, true, kFailed, true},
                          {12, true, 12, false}};
    for (const Case& c : cases) {
        SCOPED_TRACE(c.replied);
        answer({makeUpgrade(c.replied)});
        bool isApplied = false;
        const auto apply = [&](const args& reply) {
            isApplied = c.isUsable;
            return c.isUsable ? reply.upgrade().operatestatus() : kUnanswered;
        };
        EXPECT_TRUE(requestChange("upgrade", {1}, m_oAnswered, apply, kFailed));
        // The function refers to locals of this round, so the answer must be in before the round
        // ends.
        EXPECT_TRUE(waitUntil([this] { return !m_vecHeard.empty(); }));
        EXPECT_EQ(std::exchange(m_vecHeard, {}), std::vector{c.heard});
        EXPECT_EQ(isApplied, c.isApplied);
    }
}

TEST_F(ChangeTest, ALateAnswerFollowsAndCountsWithoutItsScreen) {
    answer({});
    int raised = 0;
    const auto ask = [&] { return requestChange("upgrade", {1}, m_oAnswered, [&raised] { ++raised; }); };
    ask();
    // Long enough for the request to count as unanswered; the late reply is still applied and
    // heard.
    pass(31);
    EXPECT_EQ(m_vecHeard, std::vector{kUnanswered});
    EXPECT_EQ(raised, 0);
    m_oServer.push({makeUpgrade(iSUCCESS)});
    EXPECT_TRUE(waitUntil([&] { return raised == 1; }));
    EXPECT_EQ(m_vecHeard, (std::vector{kUnanswered, iSUCCESS}));

    ask();
    // Without its screen the callback stays silent, so the list keeps its 2 entries while the
    // model still changes.
    m_pScreen = nullptr;
    m_oServer.push({makeUpgrade(iSUCCESS)});
    EXPECT_TRUE(waitUntil([&] { return raised == 2; }));
    EXPECT_EQ(m_vecHeard.size(), 2);

    BMNetMgr::sharedInstance().closeConn();
    EXPECT_FALSE(ask());
    EXPECT_EQ(raised, 2);
}

TEST_F(ChangeTest, AValueComesWithTheStatus) {
    std::vector<std::pair<int, int>> heard;
    const Callback<int, int> answered{m_pScreen.get(),
                                      [&](int status, int coins) { heard.emplace_back(status, coins); }};
    for (const int status : {iSUCCESS, 12}) {
        answer({makeUpgrade(status)});
        const size_t before = heard.size();
        requestChange("upgrade", {1}, answered, [] { return 500; });
        EXPECT_TRUE(waitUntil([&] { return heard.size() > before; }));
    }
    // A refused request never runs the function, so the value is 0 instead of 500.
    EXPECT_EQ(heard, (std::vector<std::pair<int, int>>{{iSUCCESS, 500}, {12, 0}}));
}
