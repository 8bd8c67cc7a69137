/*
 * Pays for the daily recharge event, claims its reward in the window and checks that the chests
 * come exactly once. A payment takes two steps, an order from the server and then a receipt for
 * it, while a claim is a tap that the server answers. Between these steps the tests log in again,
 * refuse or delay the answer, or announce another event.
 */
#include "shop/DailyRechargeEventLayer.h"

#include "model/shop/DailyRecharge.h"
#include "model/shop/RechargeEvent.h"
#include "session/Responser.h"
#include "shop/RechargeLayer.h"
#include "tests/shop/ShopTest.h"
#include "uikit/prizes/RewardIcon.h"

namespace {

constexpr const char* kMessage = "getRechargeActivitiesAward";

class DailyRechargeEventLayerTest : public ShopTest {
protected:
    /// For a lord of her standing.
    static constexpr int kChests = 4;

    void recharge(int diamonds) {
        // The receipt is handed in under the number of an order, so the server has to make the
        // order first.
        const auto order = ask("createOrderForm", {getMyRoleId(), diamonds, 510}).createorderform().trade_no();
        Responser::submitPaymentOrderId(order, "receipt");
        m_oRobot.wait(0.5f);
    }
    Node* openEvent() { return open("DailyRechargeEventLayer"); }
    bool isOpen() const { return m_oRobot.sees(a<DailyRechargeEventLayer>()); }
    static int countChests() { return Backpack::sharedInstance()->getPropertyCount(15015); }
};

}  // namespace

TEST_F(DailyRechargeEventLayerTest, WhatWasPaidBeforeARestartCounts) {
    openEvent();
    EXPECT_EQ(m_oRobot.all(a<RewardIcon>()).size(), 3U);
    tap("From $4.99", 0.5f);
    EXPECT_TRUE(m_oRobot.sees(a<RechargeLayer>()));
    EXPECT_FALSE(isOpen());
    recharge(300);
    // After a new login the claim below can succeed only if the paid sum is still known.
    logIn("demo");
    m_oRobot.wait(0.5f);
    // Counted just before the claim, so the difference is what the claim alone brings.
    const int before = countChests();
    openEvent();
    tap("Claim");
    EXPECT_TRUE(m_oRobot.sees("The reward is yours!")) << m_oRobot.describeScreen();
    EXPECT_FALSE(isOpen());
    EXPECT_EQ(countChests(), before + kChests);
    EXPECT_EQ(openScreen("DailyRechargeEventLayer"), nullptr) << "it is over";
    fillStores();
    logIn("demo");
    expectNoNews();
    // An end time of 0 means that no event is left, and the new login must not bring it back.
    EXPECT_EQ(DailyRecharge::sharedInstance()->getDailyRechargeEventExpireTime(), 0);
}

/// The server counts what was paid while the player was away, and tells of it besides.
TEST_F(DailyRechargeEventLayerTest, AStoredPaymentCountsOnce) {
    const std::string order = ask("createOrderForm", {getMyRoleId(), 60, 510}).createorderform().trade_no();
    const int64_t before = getMyRole()->getMoney();
    Lord& maren = lord();
    logout(false);
    paymentInfo settled = ask(maren, "paymentInfo", {maren.getId(), order, 510, "receipt"}).paymentinfo();
    // Without the metadata of the request it answered, the same message can be sent again as a
    // notice.
    settled.clear_inputmeta();
    m_oWorld.leave();
    m_oWorld.tell(maren, settled);
    logIn("demo");
    m_oRobot.wait(0.5f);
    EXPECT_EQ(getMyRole()->getMoney(), before + 60);
    // The payment reaches the client with the login and with the notice; 120 here would mean that
    // both were added.
    EXPECT_EQ(DailyRecharge::sharedInstance()->getDailyRechargedSum(), 60);
}

TEST_F(DailyRechargeEventLayerTest, RefusedLostAndLateAnswersLoseNothing) {
    recharge(300);
    const int before = countChests();
    m_oServer.refuse(kMessage, 29001);
    openEvent();
    tap("Claim");
    EXPECT_TRUE(isOpen());
    EXPECT_EQ(countChests(), before);
    m_oRobot.wait(2);
    // The answer takes 3 seconds and the test waits 5, so it arrives after the window was closed.
    m_oServer.delay(kMessage, 3000);
    m_oRobot.tap("Claim");
    closeScreen(m_oRobot.find<DailyRechargeEventLayer>());
    m_oRobot.wait(5);
    EXPECT_EQ(countChests(), before + kChests) << "it counts although the window is closed";
}

TEST_F(DailyRechargeEventLayerTest, ANewEventOutlastsTheOneBefore) {
    constexpr int kNewProp = 15017;
    recharge(300);
    const int before = countChests();
    // Announces an event with a single prop as its reward, and returns its end in milliseconds on
    // the world's clock.
    const auto begin = [this](int seconds) {
        updateRechargeActivities event;
        event.set_operatestatus(iSUCCESS);
        event.set_updatetype(1);
        event.set_buycount(500);
        event.set_limittime(m_oWorld.now() + seconds * 1000);
        event.add_awardprop()->set_propid(kNewProp);
        event.mutable_awardprop(0)->set_count(1);
        m_oWorld.tell(lord(), event);
        m_oRobot.wait(0.5f);
        return event.limittime();
    };
    openEvent();
    m_oServer.delay(kMessage, 3000);
    m_oRobot.tap("Claim");
    begin(2);
    EXPECT_EQ(m_oRobot.all(a<RewardIcon>()).size(), 1U) << "the window shows the new one";
    // The event before this one lasts 2 seconds, so its end falls into the wait of 5. That must
    // not end this one, which runs for an hour.
    const int64_t end = begin(3600);
    m_oRobot.wait(5);
    EXPECT_EQ(countChests(), before + kChests) << "what was claimed is what was promised";
    EXPECT_EQ(DailyRecharge::sharedInstance()->getDailyRechargeEventExpireTime(), end);
    ASSERT_EQ(getPromisedRewards().size(), 1U);
}

TEST_F(DailyRechargeEventLayerTest, YesterdaysEventIsOver) {
    recharge(300);
    openEvent();
    // The time is changed while the window is open, so the tap has to check it again.
    DailyRecharge::sharedInstance()->setDailyRechargeEventExpireTime(getMillisServer() - kMillisOfDay);
    tap("Claim");
    EXPECT_TRUE(m_oRobot.sees("This offer has ended."));
    EXPECT_FALSE(isOpen());
    EXPECT_EQ(std::ranges::count_if(m_oServer.getRequests(), &args::has_getrechargeactivitiesaward), 0);
}

TEST_F(DailyRechargeEventLayerTest, LooksRight) {
    everywhere(m_oRobot, "recharge-event", [&] { return openEvent(); });
}
