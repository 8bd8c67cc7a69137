#include "engine/controls/EditBox.h"
#include "tests/activities/ActivityScreenTest.h"

namespace {

/// A reward that waits on a screen of its own.
struct Claim {
    const char* screen;
    const char* message;
    const char* button;
    bool (args::*isSent)() const;
    void (*prepare)(Lord& lord, int64_t now);
    /// What the player types before he taps the button.
    const char* typed = nullptr;
};
void PrintTo(const Claim& claim, std::ostream* out) {
    *out << claim.screen;
}

const Claim kClaims[] = {
    {"ActivityYueKaHuiKui", "getMoonCardAward", "Claim", &args::has_getmooncardaward,
     [](Lord& lord, int64_t now) {
         lord.state.mutable_getmooncardinfo()->set_pastduetime(now + 3 * kMillisOfDay);
         lord.state.mutable_getmooncardinfo()->set_lastgettime(0);
     }},
    {"ActivityZhiZunHuiKui", "getPreciousCardAward", "Claim", &args::has_getpreciouscardaward,
     [](Lord& lord, int64_t) {
         lord.getRole().set_haspreciouscard(true);
         lord.state.clear_getpreciouscardinfo();
     }},
    {"ActivityShouChong", "getHeroAward", "Claim", &args::has_getheroaward,
     [](Lord& lord, int64_t) { lord.state.clear_getheroaward(); }},
    {"ActivityMeiZhouPaiHang", "weekRankingAward", "Claim", &args::has_weekrankingaward,
     [](Lord& lord, int64_t) { lord.state.clear_weekrankingaward(); }},
    {"ActivityLiBaoDuiHuan", "useActivationCode", "Exchange", &args::has_useactivationcode,
     [](Lord& lord, int64_t) { lord.state.clear_useactivationcode(); }, "HARVEST"},
};

class ClaimTest : public ActivityScreenTest, public testing::WithParamInterface<Claim> {
protected:
    /// Before the screen with the reward.
    void SetUp() override {
        ActivityScreenTest::SetUp();
        GetParam().prepare(lord(), m_oWorld.now());
        logInWithFullStores();
        m_pScreen = open(GetParam().screen);
        if (GetParam().typed == nullptr) return;
        m_oRobot.tap(a<EditBox>());
        m_oRobot.type(GetParam().typed);
        m_oRobot.press(Key::Return);
    }
    /// What it brings has flown to where it is kept.
    void claim() { tap(GetParam().button, 4); }

    Node* m_pScreen = nullptr;
};

}  // namespace

TEST_P(ClaimTest, ItCountsOnce) {
    m_oServer.delay(GetParam().message, 2000);
    const Point button = middleOf(m_oRobot.see(GetParam().button));
    m_oRobot.tap(button);
    m_oRobot.tap(button);
    m_oRobot.awaitReply();
    m_oRobot.wait(4);
    m_oRobot.tap(button);
    m_oRobot.wait(0.5f);
    EXPECT_EQ(countRequests(GetParam().isSent), 1);
    expectNoNews();
}

TEST_P(ClaimTest, ARefusalLeavesItThere) {
    m_oRobot.wait(1);
    const ModelText before = ModelText::describe();
    m_oServer.refuse(GetParam().message, 29002);
    tap(GetParam().button, 0.5f);
    EXPECT_TRUE(m_oRobot.sees(containing("There is more than enough to do already."))) << m_oRobot.describeScreen();
    EXPECT_EQ(compare(before, ModelText::describe()), "");
    m_oServer.mend(GetParam().message);
    claim();
    EXPECT_NE(compare(before, ModelText::describe()), "");
    expectNoNews();
}

TEST_P(ClaimTest, ItCountsWithoutTheScreen) {
    const ModelText before = ModelText::describe();
    m_oServer.delay(GetParam().message, 3000);
    m_oRobot.tap(GetParam().button);
    closeScreen(m_pScreen);
    m_oRobot.awaitReply();
    EXPECT_NE(compare(before, ModelText::describe()), "");
    expectNoNews();
}

TEST_P(ClaimTest, ALostConnectionLosesNothing) {
    m_oServer.hangUpAfter(GetParam().message);
    claim();
    m_oServer.mend(GetParam().message);
    m_oRobot.wait(1);
    claim();
    expectNoNews();
}

INSTANTIATE_TEST_SUITE_P(All, ClaimTest, testing::ValuesIn(kClaims));
