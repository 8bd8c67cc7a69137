#include <gmock/gmock.h>

#include "activities/ActivityMainUILayer.h"
#include "engine/core/Missing.h"
#include "tests/activities/ActivityScreenTest.h"

namespace {

using ActivityTest = ActivityScreenTest;

/// A screen, and a state in which it shows as much as it can.
struct FullScreen {
    const char* name;
    const char* screen;
    void (*prepare)(Lord& lord, int64_t now) = [](Lord&, int64_t) {};
};

}  // namespace

TEST_F(ActivityTest, EveryLayoutHasWhatItsPanelNeeds) {
    std::vector<const char*> screens = ActivityMainUILayer::listPanels();
    screens.push_back("ActivityMainUILayer");
    takeMissing();
    for (const char* screen : screens) {
        SCOPED_TRACE(screen);
        Node* panel = open(screen);
        ASSERT_NE(panel, nullptr);
        EXPECT_THAT(takeMissing(), testing::IsEmpty());
        closeScreen(panel);
    }
}

TEST_F(ActivityTest, AllLookRightEverywhere) {
    const FullScreen screens[] = {
        {"activities", "ActivityMainUILayer"},
        {"feast", "ActivityChouJiang"},
        {"gift-code", "ActivityLiBaoDuiHuan"},
        {"month-card", "ActivityYueKaHuiKui",
         [](Lord& lord, int64_t now) {
             lord.state.mutable_getmooncardinfo()->set_pastduetime(now + 3 * kMillisOfDay);
         }},
        {"supreme-card", "ActivityZhiZunHuiKui", [](Lord& lord, int64_t) { lord.getRole().set_haspreciouscard(true); }},
        {"first-recharge", "ActivityShouChong"},
        {"giants", "ActivityJuRenMenMa"},
        {"invasion", "ActivityMorvekRuQin"},
        {"packs", "ActivityXianGouDaLi"},
        {"contest", "ActivityZhuHouZhengXiong"},
        {"week", "ActivityMeiZhouPaiHang"},
        {"recharge-targets", "ActivityLeiJiChongZhi"},
        {"weekly-recharge", "ActivityMeiZhouChongZhi"},
        {"daily-recharge", "ActivityMeiRiChongZhi"},
        {"spending", "ActivityLeiJiXiaoFei"},
        {"rising-stars", "ActivityShengXingHaoLi"},
        {"peak", "ActivityDianFengZhiCheng"},
        {"hero-quality", "ActivityYingXiongBiPing"},
    };
    for (const FullScreen& screen : screens) {
        screen.prepare(lord(), m_oWorld.now());
        everywhere(m_oRobot, screen.name, [&] { return open(screen.screen); });
    }
}
