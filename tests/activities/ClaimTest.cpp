/*
 * Puts each reward that is claimed on a panel through the same four troubles: an impatient second
 * tap, a refusal, a screen closed too early and a connection lost after the claim. A row of
 * kClaims tells how to make the reward available, where its button is and which request it sends.
 * SetUp prepares the world, logs in and opens the panel, in that order, and the tests then compare
 * the model before and after or count the requests. A new reward needs just a new row.
 */
#include "engine/controls/EditBox.h"
#include "tests/activities/ActivityScreenTest.h"

namespace {

/// A reward that waits on a screen of its own.
struct Claim {
    const char* screen;
    const char* message;
    const char* button;
    // Points to the has_ method of the request that the button sends, by which countRequests()
    // picks it out.
    bool (args::*isSent)() const;
    void (*prepare)(World& world, Lord& lord);
    /// What the player types before he taps the button.
    const char* typed = nullptr;
};
// GoogleTest finds this by the type of its argument and prints the screen's name instead of raw
// bytes. It must stay in the namespace of Claim.
void PrintTo(const Claim& claim, std::ostream* out) {
    *out << claim.screen;
}

const Claim kClaims[] = {
    {"ActivityYueKaHuiKui", "getMoonCardAward", "Claim", &args::has_getmooncardaward,
     [](World& world, Lord& lord) {
         // Three days ahead, so the card is still valid, and a last payment at 0 means that
         // today's is open.
         lord.state.mutable_getmooncardinfo()->set_pastduetime(world.now() + 3 * kMillisOfDay);
         lord.state.mutable_getmooncardinfo()->set_lastgettime(0);
     }},
    {"ActivityZhiZunHuiKui", "getPreciousCardAward", "Claim", &args::has_getpreciouscardaward,
     [](World&, Lord& lord) {
         lord.getRole().set_haspreciouscard(true);
         lord.state.clear_getpreciouscardinfo();
     }},
    {"ActivityShouChong", "getHeroAward", "Claim", &args::has_getheroaward,
     [](World&, Lord& lord) { lord.state.clear_getheroaward(); }},
    {"ActivityMeiZhouPaiHang", "weekRankingAward", "Claim", &args::has_weekrankingaward,
     [](World&, Lord& lord) { lord.state.clear_weekrankingaward(); }},
    {"ActivityLeiJiChongZhi", "getRechargeAward", "Claim", &args::has_getrechargeaward, [](World&, Lord&) {}},
    {"ActivityMeiZhouChongZhi", "getWeeklyRechargeAward", "Claim", &args::has_getweeklyrechargeaward,
     [](World& world, Lord& lord) { recharge(world, lord, 300); }},
    {"ActivityMeiRiChongZhi", "getRechargeActivitiesAward", "Claim", &args::has_getrechargeactivitiesaward,
     [](World& world, Lord& lord) { recharge(world, lord, 300); }},
    {"ActivityLeiJiXiaoFei", "getMoneyConsumeAward", "Claim", &args::has_getmoneyconsumeaward,
     [](World&, Lord& lord) { lord.pay({.diamonds = 100}); }},
    {"ActivityShengXingHaoLi", "getHeroUpStarAward", "Claim", &args::has_getheroupstaraward, [](World&, Lord&) {}},
    {"ActivityYingXiongBiPing", "getHeroQualityAward", "Claim", &args::has_getheroqualityaward, [](World&, Lord&) {}},
    {"ActivityLiBaoDuiHuan", "useActivationCode", "Redeem", &args::has_useactivationcode,
     [](World&, Lord& lord) { lord.state.clear_useactivationcode(); }, "HARVEST"},
};

class ClaimTest : public ActivityScreenTest, public testing::WithParamInterface<Claim> {
protected:
    /// Before the screen with the reward.
    void SetUp() override {
        ActivityScreenTest::SetUp();
        // The world is changed before the login, so that the player's model starts with the reward
        // waiting.
        GetParam().prepare(m_oWorld, lord());
        logInWithFullStores();
        m_pScreen = open(GetParam().screen);
        // Rewards without a code are ready now. The rest is for the gift code, which has to be
        // typed first.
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
    // The answer takes two seconds, so the second tap falls while the first claim is still under
    // way.
    m_oServer.delay(GetParam().message, 2000);
    // The place is remembered because the button may be gone by the later taps, which must hit the
    // same spot.
    const Point button = middleOf(m_oRobot.see(GetParam().button));
    m_oRobot.tap(button);
    m_oRobot.tap(button);
    m_oRobot.awaitReply();
    m_oRobot.wait(4);
    EXPECT_EQ(countRequests(GetParam().isSent), 1);
    // Where another target is reached, it is the next one's turn.
    const bool hasNext = GetParam().typed == nullptr && m_oRobot.sees(GetParam().button);
    m_oRobot.tap(button);
    m_oRobot.wait(4);
    EXPECT_EQ(countRequests(GetParam().isSent), hasNext ? 2 : 1);
    expectNoNews();
}

TEST_P(ClaimTest, ARefusalLeavesItThere) {
    m_oRobot.wait(1);
    // Taken after a moment's wait, so that what still changes on opening isn't mistaken for an
    // effect of the refusal.
    const ModelText before = ModelText::describe();
    m_oServer.refuse(GetParam().message, 29002);
    tap(GetParam().button, 0.5f);
    EXPECT_TRUE(m_oRobot.sees(containing("There is more than enough to do already."))) << m_oRobot.describeScreen();
    EXPECT_EQ(compare(before, ModelText::describe()), "");
    m_oServer.mend(GetParam().message);
    claim();
    // The same claim succeeds once the server is mended, which also shows that the comparison does
    // notice a reward.
    EXPECT_NE(compare(before, ModelText::describe()), "");
    expectNoNews();
}

TEST_P(ClaimTest, ItCountsWithoutTheScreen) {
    const ModelText before = ModelText::describe();
    m_oServer.delay(GetParam().message, 3000);
    m_oRobot.tap(GetParam().button);
    // Closed while the answer is still three seconds away, so the reward has to reach the model
    // without the panel.
    closeScreen(m_pScreen);
    m_oRobot.awaitReply();
    EXPECT_NE(compare(before, ModelText::describe()), "");
    expectNoNews();
}

TEST_P(ClaimTest, ALostConnectionLosesNothing) {
    // The connection ends after the claim was sent, so the player can't tell from an answer
    // whether it counted.
    m_oServer.hangUpAfter(GetParam().message);
    claim();
    m_oServer.mend(GetParam().message);
    m_oRobot.awaitReply();
    m_oRobot.wait(4);
    // The panel has asked again, and offers nothing that was claimed. Only the server knows that of a code.
    if (m_oRobot.sees(GetParam().button)) tap(GetParam().button, 0.5f);
    // A used code can be sent again and is then told to be used. The other panels must not offer a
    // claim that the server would turn down in this way.
    EXPECT_EQ(m_oRobot.sees(containing("already")), GetParam().typed != nullptr) << m_oRobot.describeScreen();
    m_oRobot.wait(4);
    expectNoNews();
}

// Eleven claims through four tests make 44 runs.
INSTANTIATE_TEST_SUITE_P(All, ClaimTest, testing::ValuesIn(kClaims));
