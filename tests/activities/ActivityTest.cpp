/*
 * Drives the activity list and its panels through a simulated player and server, looking for
 * trouble that panels can share: parts a layout lacks, a first answer that never came, numbers
 * beyond reason. Two tests take their screens from ActivityMainUILayer::listPanels(), so a panel
 * added there is covered without a change here. The table in AllLookRightEverywhere is kept by
 * hand, because a screen may need the lord's state prepared before it opens.
 */
#include <gmock/gmock.h>

#include <random>

#include "activities/ActivityMainUILayer.h"
#include "engine/core/Missing.h"
#include "sandbox/envelopes/Loopback.h"
#include "tests/Absurd.h"
#include "tests/activities/ActivityScreenTest.h"

namespace {

using ActivityTest = ActivityScreenTest;

/// A screen, and a state in which it shows as much as it can.
struct FullScreen {
    const char* name;
    const char* screen;
    // A row without a third entry gets this function that does nothing, so the loop can call
    // prepare unchecked.
    void (*prepare)(Lord& lord, int64_t now) = [](Lord&, int64_t) {};
};

}  // namespace

TEST_F(ActivityTest, EveryLayoutHasWhatItsPanelNeeds) {
    std::vector<const char*> screens = ActivityMainUILayer::listPanels();
    screens.push_back("ActivityMainUILayer");
    // What was noted during the set-up is dropped here, so that it isn't blamed on the first
    // panel.
    takeMissing();
    for (const char* screen : screens) {
        SCOPED_TRACE(screen);
        Node* panel = open(screen);
        ASSERT_NE(panel, nullptr);
        EXPECT_THAT(takeMissing(), testing::IsEmpty());
        closeScreen(panel);
    }
}

TEST_F(ActivityTest, AScreenFillsAfterTheLoginWhenItsFirstAnswerWasLost) {
    const struct {
        const char* screen;
        const char* message;
        const char* text;
    } cases[] = {
        {"ActivityMainUILayer", "getActivity", "Show your strength and win the rewards of the week."},
        {"ActivityLeiJiChongZhi", "getRechargeAwardsInfo", "Diamonds bought: 60 / 60"},
    };
    for (const auto& one : cases) {
        SCOPED_TRACE(one.screen);
        // The loss has to be arranged before the screen opens, since opening it sends the request.
        m_oServer.lose(one.message);
        Node* screen = openScreen(one.screen);
        ASSERT_NE(screen, nullptr);
        m_oRobot.wait(1);
        // Proves that the answer was really lost. Without this the await below would pass even if
        // nothing had gone wrong.
        EXPECT_FALSE(m_oRobot.sees(one.text));
        // Mended before the connection breaks, or the answer after the new login would be lost as
        // well.
        m_oServer.mend(one.message);
        loseConnection();
        m_oRobot.await(one.text);
        closeScreen(screen);
    }
}

// The sanitizers end the test where a number overflows.
TEST_F(ActivityTest, PanelsEndureAbsurdNumbers) {
    // Without a seed the generator yields the same sequence in each run, so a failure can be
    // repeated.
    std::mt19937 random;
    const auto lie = [&](const args& request) {
        args reply = m_oWorld.answer(request).at(0);
        // The lie keeps the shape of the world's true answer and spoils just the message inside
        // it.
        auto& payload = *reply.GetReflection()->MutableMessage(&reply, findPayload(reply));
        fillAbsurdly(payload, [&random] { return random() % 2 == 0; });
        const auto* status = payload.GetDescriptor()->FindFieldByName("operateStatus");
        // Set after the filling, which may have put any number here. The panel must take the reply
        // for a success, or it might not read the absurd fields. Each message listed below
        // therefore needs an int32 operateStatus.
        payload.GetReflection()->SetInt32(&payload, status, iSUCCESS);
        return reply;
    };
    for (const char* message :
         {"getLotteryInfo", "getMoonCardInfo", "getPreciousCardInfo", "getRechargeAwardsInfo", "getFirstRechargeInfo",
          "getZhuHouInfo", "getWeeklyRechargeActivity", "getDailyRechargeActivity", "getWeekRanking",
          "getMoneyConsumeActivity", "getHeroUpStar", "getHeroQuality"}) {
        m_oServer.replace(message, lie);
    }
    // The generator runs on from round to round, so the panels meet other numbers each time.
    for (int round = 0; round < 6; ++round) {
        for (const char* screen : ActivityMainUILayer::listPanels()) {
            SCOPED_TRACE(screen);
            Node* panel = open(screen);
            ASSERT_NE(panel, nullptr);
            m_oRobot.wait(1.1f);
            closeScreen(panel);
        }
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
        // Runs before the screen opens. The lord is the same throughout, so what one row changes
        // stays for the rows after it.
        screen.prepare(lord(), m_oWorld.now());
        everywhere(m_oRobot, screen.name, [&] { return open(screen.screen); });
    }
}
