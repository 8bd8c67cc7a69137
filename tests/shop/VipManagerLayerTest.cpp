/*
 * Opens the VIP screen as the demo player and holds it against the VIP table, the hero rules and
 * the lord's recharged diamonds. A page is recognised by the diamond sum of its level, which tells
 * the tests where a swipe or an arrow has led. Levels are set straight on the role, while payments
 * take an order from the server and hand in a receipt for it, after which the open screen has to
 * follow.
 */
#include "shop/VipManagerLayer.h"

#include "localdb/rows/BaseVip.h"
#include "model/city/CoolingManager.h"
#include "model/heroes/HeroRules.h"
#include "session/Responser.h"
#include "tests/shop/ShopTest.h"

namespace {

class VipManagerLayerTest : public ShopTest {
protected:
    void swipe(bool forward) {
        m_oRobot.drag({forward ? 500.0f : 200.0f, 300}, {forward ? 200.0f : 500.0f, 300});
        m_oRobot.wait(0.5f);
    }
    // The level must have a row in the table.
    bool seesSum(int level) const {
        const BaseVip* vip = rowsOf<BaseVip>().find(level);
        return m_oRobot.sees(" " + std::to_string(vip->getDiamond()));
    }
};

}  // namespace

TEST_F(VipManagerLayerTest, ItOpensAtTheLordsLevelAndTurnsByWholePages) {
    open("VipManagerLayer");
    EXPECT_TRUE(seesSum(4)) << m_oRobot.describeScreen();
    swipe(true);
    EXPECT_TRUE(seesSum(5));
    tap(picture("SecondUIBtn/turn_backn.png"), 0.5f);
    EXPECT_TRUE(seesSum(4));
    tap(picture("SecondUIBtn/turn_onn.png"), 0.5f);
    EXPECT_TRUE(seesSum(5));
    // Four swipes lead from level 5 to 9, so the other two must change nothing.
    for (int i = 0; i < 6; ++i) swipe(true);
    EXPECT_FALSE(m_oRobot.sees(picture("SecondUIBtn/turn_onn.png"))) << "nothing comes behind the last one";
    EXPECT_TRUE(seesSum(9));
    for (int i = 0; i < 10; ++i) swipe(false);
    EXPECT_TRUE(seesSum(1));
}

/// What a page promises is what the game gives.
TEST_F(VipManagerLayerTest, EachPageTellsTheTruth) {
    Role& role = *getMyRole();
    const auto getHeroes = [&role](int level) {
        role.setVipLevel(level);
        return getMostHeroes();
    };
    // The number at level 0 is the base, so the difference below is what the VIP level alone adds.
    const int without = getHeroes(0);
    for (int level = 1; level <= 9; ++level) {
        SCOPED_TRACE(level);
        const int heroes = getHeroes(level) - without;
        Node* page = open("VipManagerLayer");
        EXPECT_TRUE(m_oRobot.sees("+" + std::to_string(heroes)));
        closeScreen(page);
        m_oRobot.wait(0.3f);
    }
}

TEST_F(VipManagerLayerTest, ItFollowsARecharge) {
    open("VipManagerLayer");
    EXPECT_TRUE(m_oRobot.sees("2600 / 5000")) << m_oRobot.describeScreen();
    const auto pay = [&](int goods) {
        const auto order = ask("createOrderForm", {getMyRoleId(), goods, 510}).createorderform().trade_no();
        Responser::submitPaymentOrderId(order, "receipt");
        m_oRobot.wait(0.5f);
    };
    // 2600 + 3300 = 5900 passes 5000, so the goal moves on to 10000.
    pay(3300);
    EXPECT_TRUE(m_oRobot.sees("5900 / 10000")) << m_oRobot.describeScreen();
    EXPECT_TRUE(m_oRobot.sees(picture("SecondUIBG/vip6.png")));
    // From here a purchase of 60 is enough to reach the top.
    getMyRole()->setRechargedDiamond(99'999);
    getMyRole()->setVipLevel(8);
    pay(60);
    EXPECT_TRUE(m_oRobot.sees("You have reached the highest VIP level."));
}

TEST_F(VipManagerLayerTest, LooksRight) {
    int level = 9;
    everywhere(m_oRobot, "vip", [&] {
        getMyRole()->setVipLevel(level);
        getMyRole()->setRechargedDiamond(rowsOf<BaseVip>().find(level)->getDiamond());
        // Successive calls show the levels 9, 6, 1 and then 9 again.
        level = level == 9 ? 6 : level == 6 ? 1 : 9;
        return open("VipManagerLayer");
    });
}
