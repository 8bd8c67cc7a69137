/*
 * Buys diamonds and breaks the way from the tap to the diamonds at one point after another. The
 * button asks the server for an order, the platform notes it in sm_vecOrders, and the test then
 * plays the platform by handing in a receipt for it. The report of that payment goes to the
 * server, whose answer brings the diamonds. KeptPayments must be empty once everything is settled.
 * Other tests cover the first-purchase bonus, the goods of each area and the ways into the shop
 * and out of it.
 */
#include "shop/RechargeLayer.h"

#include <fstream>

#include "localdb/DBConnector.h"
#include "model/role/RoleInfoMgr.h"
#include "net/FrameHandler.h"
#include "session/Responser.h"
#include "shop/GoodsCard.h"
#include "shop/VipManagerLayer.h"
#include "tests/shop/ShopTest.h"
#include "uikit/Recharge.h"

namespace {

constexpr const char* kBonus = "SecondUIIcon/chongzhi_jiaobiao_jianti.png";

class RechargeLayerTest : public ShopTest {
protected:
    /// By the price on the button. The platform is asked for the money then.
    void buy(const std::string& price) {
        m_oRobot.tap(price);
        m_oRobot.awaitReply();
    }
    void pay(const std::string& order) {
        Responser::submitPaymentOrderId(order, "receipt");
        // Toasts lie over the goods.
        m_oRobot.wait(3);
    }
    void buyAndPay(const std::string& price) {
        buy(price);
        // The assertion leaves this method when there is no order, which keeps back() from an
        // empty list. The calling test goes on after the failure.
        ASSERT_FALSE(Platform::sm_vecOrders.empty());
        pay(Platform::sm_vecOrders.back());
    }
    // A card is found by its tag, which holds the number of its diamonds.
    bool hasBonus(int diamonds) const { return m_oRobot.sees(picture(kBonus).in(tagged({iTAG_RECHARGE, diamonds}))); }
    /// What remains after the program was killed: the files.
    void killProgram() {
        logout(false);
        // The settings in memory go too, so the next login has to read them anew.
        userDefaults() = {};
    }
    /// Sells what builds of this language sell.
    static void sellAs(const std::string& language, int area) {
        std::ifstream table(sourceFile("sandbox/database/tables/make_goods.tsv"));
        database().execute("DELETE FROM goods;");
        for (std::string line; std::getline(table, line);) {
            // The first cell is the language, and the four after it are the row for the goods
            // table. Rows of other languages are passed over.
            const std::vector<std::string> cells = splitStr(line, "\t");
            if (cells[0] == language)
                database().execute("INSERT INTO goods VALUES (?, ?, ?, ?);", {cells[1], cells[2], cells[3], cells[4]});
        }
        database().beginEdition();
        GameConfigs::shareConfigs().setToArea(area);
    }
};

}  // namespace

/// Between the tap and the diamonds anything can break. At the next login the sum is right, and stays so.
TEST_F(RechargeLayerTest, NoDiamondIsLostAndNoneIsGivenTwice) {
    constexpr const char* kPrice = "$0.99";
    // She has bought this pack before, so it brings its 60 diamonds without the bonus.
    constexpr int kPack = 60;
    struct Case {
        const char* name;
        std::function<void()> happens;
        // How many packs must have been credited in the end; 0 where nobody paid.
        int packs = 1;
    };
    // Looked up when it is called, because the order is made only after the tap. An order must
    // exist by then.
    const auto lastOrder = [] { return Platform::sm_vecOrders.back(); };
    const Case cases[] = {
        {"the order is refused",
         [&] {
             m_oServer.refuse("createOrderForm", 10067);
             buy(kPrice);
         },
         0},
        {"the order is made, but nobody hears of it",
         [&] {
             m_oServer.hangUpAfter("createOrderForm");
             // Tapped directly, because buy() would wait for a reply that doesn't come here.
             m_oRobot.tap(kPrice);
             m_oRobot.wait(1);
         },
         0},
        {"the order is late",
         [&] {
             m_oServer.delay("createOrderForm", 3000);
             buy(kPrice);
             pay(lastOrder());
         }},
        {"the player gives up paying", [&] { buy(kPrice); }, 0},
        {"the program is killed while the platform takes the money",
         [&] {
             buy(kPrice);
             killProgram();
             // Nobody is logged in at this moment, so the payment has to be kept until the next
             // login.
             Responser::submitPaymentOrderId(lastOrder(), "receipt");
         }},
        {"the platform tells of it while another lord plays",
         [&] {
             buy(kPrice);
             logIn("somebody else");
             const int64_t before = getMyRole()->getMoney();
             // The order belongs to the lord from before. This one gets nothing, and the 60 must
             // arrive when the first one logs in again below.
             pay(lastOrder());
             EXPECT_EQ(getMyRole()->getMoney(), before);
         }},
        {"the platform tells of it twice",
         [&] {
             buyAndPay(kPrice);
             pay(lastOrder());
         }},
        {"the report is lost",
         [&] {
             m_oServer.lose("paymentInfo");
             buyAndPay(kPrice);
             killProgram();
         }},
        {"the connection is lost before the answer",
         [&] {
             m_oServer.hangUpAfter("paymentInfo");
             buyAndPay(kPrice);
         }},
        {"the answer is late",
         [&] {
             m_oServer.delay("paymentInfo", 35'000);
             buyAndPay(kPrice);
             // The answer comes after 35 seconds, within these 40. However often the payment was
             // reported until then, it brings one pack.
             m_oRobot.wait(40);
         }},
        {"the program is killed before the late answer",
         [&] {
             m_oServer.delay("paymentInfo", 35'000);
             buyAndPay(kPrice);
             killProgram();
         }},
        {"the answer comes twice",
         [&] {
             std::string answer;
             // Passes the reply on and keeps its bytes, so that the client can be given the very
             // same answer a second time.
             m_oServer.replace("paymentInfo", [&](const args& request) {
                 const args reply = m_oWorld.answer(request).at(0);
                 answer = reply.SerializeAsString();
                 return reply;
             });
             buyAndPay(kPrice);
             handleByteArray(answer);
             m_oRobot.wait(0.2f);
         }},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.name);
        logIn("demo");
        const int64_t before = getMyRole()->getMoney();
        open("RechargeLayer");
        c.happens();
        // The server works again from here on, and the logins alone have to make up for what was
        // broken.
        for (const char* message : {"createOrderForm", "paymentInfo"}) m_oServer.mend(message);
        // The first login may still settle a payment that was kept. The second shows that it isn't
        // counted once more.
        for (int login = 0; login < 2; ++login) {
            logIn("demo");
            m_oRobot.wait(0.5f);
            EXPECT_EQ(getMyRole()->getMoney() - before, c.packs * kPack);
            EXPECT_EQ(lord().getRole().money(), getMyRole()->getMoney());
            EXPECT_TRUE(KeptPayments::getAll().empty());
        }
    }
}

TEST_F(RechargeLayerTest, APaymentIsReportedUntilTheServerCanConfirmIt) {
    constexpr int kNotConfirmed = 24010;
    const auto countReports = [this] { return std::ranges::count_if(m_oServer.getRequests(), &args::has_paymentinfo); };
    const int64_t before = getMyRole()->getMoney();
    m_oServer.refuse("paymentInfo", kNotConfirmed);
    open("RechargeLayer");
    buyAndPay("$0.99");
    const auto first = countReports();
    // The pauses between the reports grow. The second report comes within these 8 seconds, and
    // none follows in the next 25 although the server could confirm it by then. The third falls
    // into the 5 seconds after that and brings the diamonds.
    m_oRobot.wait(8);
    EXPECT_EQ(countReports(), first + 1);
    EXPECT_EQ(getMyRole()->getMoney(), before);
    m_oServer.mend("paymentInfo");
    m_oRobot.wait(25);
    EXPECT_EQ(countReports(), first + 1);
    m_oRobot.wait(5);
    EXPECT_EQ(getMyRole()->getMoney(), before + 60);
    // Another minute passes without a report: a confirmed payment is left alone, and the sum
    // stays.
    m_oRobot.wait(62);
    EXPECT_EQ(countReports(), first + 2);
    EXPECT_EQ(getMyRole()->getMoney(), before + 60);
}

TEST_F(RechargeLayerTest, TheFirstPurchaseOfAPackBringsTwiceItsDiamonds) {
    const int64_t before = getMyRole()->getMoney();
    open("RechargeLayer");
    EXPECT_FALSE(hasBonus(60)) << "she has bought this one";
    EXPECT_TRUE(hasBonus(300));
    EXPECT_TRUE(hasBonus(600));
    buyAndPay("$4.99");
    // The first purchase brings 300 twice and 30 on top, 630 in all. The second brings 330, which
    // makes 960.
    EXPECT_EQ(getMyRole()->getMoney() - before, 2 * 300 + 30);
    EXPECT_FALSE(hasBonus(300));
    EXPECT_TRUE(hasBonus(600));
    buyAndPay("$4.99");
    EXPECT_EQ(getMyRole()->getMoney() - before, 3 * 300 + 2 * 30);
    fillStores();
    logIn("demo");
    expectNoNews();
    open("RechargeLayer");
    // The bonus must also be gone after a new login, when the client knows only what the server
    // told it.
    EXPECT_FALSE(hasBonus(300));
}

/// Each area has goods, prices and cards of its own, and what was paid for is told by its diamonds.
TEST_F(RechargeLayerTest, EachAreaSellsItsGoods) {
    struct Area {
        const char* language;
        int area;
        const char* price;
        size_t cards;
        int supreme;
    };
    for (const Area& area : {Area{"CN", 0, "6元", 9, 980}, {"TW", 2, "30元", 9, 630}, {"EN", 1, "$0.99", 7, 980}}) {
        SCOPED_TRACE(area.language);
        sellAs(area.language, area.area);
        // The purchases made in the area before must not count here, so they are forgotten before
        // the login.
        lord().state.clear_getfirstrechargeamount();
        logIn("demo");
        Node* shop = open("RechargeLayer");
        EXPECT_TRUE(m_oRobot.sees(area.price)) << m_oRobot.describeScreen();
        EXPECT_EQ(m_oRobot.all(a<GoodsCard>()).size(), area.cards);
        for (const Ref<GoodsCfg>& goods : rowsOf<GoodsCfg>().getRows()) {
            SCOPED_TRACE(goods->getCount());
            const int recharged = getMyRole()->getRechargedDiamond();
            const int64_t diamonds = getMyRole()->getMoney();
            // Ordered without a tap on the card, so that each row of the table is bought, wherever
            // its card lies in the list.
            Responser::sharedInstance()->reqCreateOrderForm(510, *goods);
            m_oRobot.wait(0.2f);
            pay(Platform::sm_vecOrders.back());
            EXPECT_EQ(getMyRole()->getRechargedDiamond() - recharged, goods->getCount());
            EXPECT_EQ(getMyRole()->getMoney() - diamonds, lord().getRole().money() - diamonds);
            // At least the count, because a purchase can bring a bonus as well; the line above
            // holds the exact sum against the server's.
            EXPECT_GE(getMyRole()->getMoney() - diamonds, goods->getCount());
        }
        EXPECT_EQ(getMyRole()->getHasZhiZunCard(), area.supreme != 0);
        m_oRobot.awaitReply();
        // The card that can be owned only once leaves the shop after its purchase: 9 cards become
        // 8, and 7 become 6.
        EXPECT_EQ(m_oRobot.all(a<GoodsCard>()).size(), area.cards - (area.supreme != 0 ? 1 : 0));
        closeScreen(shop);
        // Taken back, so that the next area can sell this card again.
        lord().getRole().set_haspreciouscard(false);
    }
    // The goods and the area are shared by the whole program, so the English ones are put back for
    // the tests that follow.
    sellAs("EN", 1);
}

TEST_F(RechargeLayerTest, TheShopAndTheVipPagesLeadToOneAnother) {
    open("RechargeLayer");
    tap("VIP benefits", 0.5f);
    EXPECT_TRUE(m_oRobot.sees(a<VipManagerLayer>()));
    // Going on to the other page must close this one, so that the two don't pile up however often
    // the player changes between them.
    tap(Sight("Buy diamonds").in(a<MenuItem>()).in(a<VipManagerLayer>()), 0.5f);
    EXPECT_FALSE(m_oRobot.sees(a<VipManagerLayer>()));
    closeScreen(m_oRobot.find<RechargeLayer>());
    m_oRobot.wait(0.5f);

    open("VipManagerLayer");
    tap(Sight("Buy diamonds").in(a<MenuItem>()), 0.5f);
    ASSERT_TRUE(m_oRobot.sees(a<RechargeLayer>()));
    tap(Sight("VIP benefits").in(a<RechargeLayer>()), 0.5f);
    EXPECT_FALSE(m_oRobot.sees(a<RechargeLayer>()));
    EXPECT_TRUE(m_oRobot.sees(a<VipManagerLayer>()));
}

/// Whoever needed the diamonds is there again, and hears of it.
TEST_F(RechargeLayerTest, ItOpensOverWhoeverAsks) {
    Node* asker = openScreen("VipManagerLayer");
    bool isBack = false;
    // The asker is the screen to come back to, and the function is called on the return. isBack is
    // captured by reference, so the shop has to be closed before the test ends.
    ASSERT_NE(openRecharge({asker, [&isBack] { isBack = true; }}), nullptr);
    m_oRobot.wait(0.5f);
    m_oRobot.tap("Back");
    m_oRobot.wait(0.5f);
    EXPECT_TRUE(isBack);
    EXPECT_TRUE(m_oRobot.sees(a<VipManagerLayer>()));
}

TEST_F(RechargeLayerTest, LooksRight) {
    everywhere(m_oRobot, "recharge", [&] { return open("RechargeLayer"); });
}
