#include "localdb/TextConfig.h"
#include "model/Front.h"
#include "model/faces/Faces.h"
#include "model/shop/ResourceTradeMgr.h"
#include "tests/model/ModelTest.h"
#include "tests/model/RunningScene.h"
#include "tests/net/ServedClient.h"

namespace {

/// Writes down what it was told to do.
class Orders : public OrderList {
public:
    explicit Orders(int type) : m_iType(type) {}

    int getTradeType() const override { return m_iType; }
    int getReqTimes() const override { return m_iPage; }
    void setReqTimes(int page) override { m_iPage = page; }
    std::vector<Ref<ResourceTradeOrder>>& getResOrderArr() override { return m_vecOrders; }
    void reloadOrdersData() override { note("reload"); }
    void refreshScrollviewOffsetRate() override { note("remember"); }
    void refreshScrollView() override { note("refresh"); }
    void sendRequest() override { note("page " + std::to_string(m_iPage)); }
    void showTradeResult(const std::string& text) override { note(text); }
    void setTouchEnabled(bool enabled) override { note(enabled ? "on" : "off"); }

    std::string takeNotes() { return std::exchange(m_oStrNotes, ""); }

private:
    void note(const std::string& text) { m_oStrNotes += text + ";"; }

    int m_iType;
    int m_iPage = 3;
    std::vector<Ref<ResourceTradeOrder>> m_vecOrders;
    std::string m_oStrNotes;
};

struct Market : Node, MarketFace {
    void setGrainRequest(bool) override { m_oStrPages += "grain;"; }
    void setIronRequest(bool) override { m_oStrPages += "iron;"; }
    void setMyGoodsRequest(bool) override { m_oStrPages += "mine;"; }
    std::string m_oStrPages;
};

Ref<ResourceTradeOrder> makeOrder(int64_t id, RsType type, int amount, float unitPrice) {
    auto order = ResourceTradeOrder::create();
    order->setID(id);
    order->setResourceType(type);
    order->setTradeSum(amount);
    order->setUnitPrice(unitPrice);
    return order;
}

}  // namespace

class ResourceTradeTest : public ModelTest, protected RunningScene, protected ServedClient {
protected:
    void SetUp() override {
        ModelTest::SetUp();
        write("package/text_config/DBTranslateUI.txt",
              "81=The game\n234=bought\n122012=cancelled\n122013=Sold\n123001=%s %s bought grain for %d");
        write("package/text_config/cfgconsts.txt", "13=%s %s bought iron for %d");
        TextConfig::releaseAll();
        startScene();
        startClient();
        m_pMarket = show<Market>();
        m_pMarket->setUserData(Ref<Building>(addBuilding(10003, 1, 33)));
        m_pRole->setName("Me");
        m_pRole->setCoin(1000);
        front().alertRespInfo = [this](int status, auto...) { m_vecAlerts.push_back(status); };
        m_pTrade = ResourceTradeMgr::createInstance();
    }
    void TearDown() override {
        front() = {};
        ResourceTradeMgr::purge();
        stopClient();
        stopScene();
        TextConfig::releaseAll();
        ModelTest::TearDown();
    }

    /// The server answers this message from now on.
    void answer(const std::string& message, const std::function<void(args&)>& fill) {
        m_oServer.answer(message, [fill](const args& request) {
            args reply = makeReply(request.servicekey(), request.eventkey());
            fill(reply);
            return std::vector{reply};
        });
    }
    bool waitForNote(Orders& list, const std::string& notes) {
        std::string all;
        waitUntil([&] { return (all += list.takeNotes()).size() >= notes.size(); });
        EXPECT_EQ(all, notes);
        return all == notes;
    }
    std::vector<std::string> getLastOperands() const {
        const args sent = m_oServer.getRequests().back();
        const auto& operands = sent.getordersinfo().inputmeta();
        return {operands.begin(), operands.end()};
    }

    Market* m_pMarket = nullptr;
    ResourceTradeMgr* m_pTrade = nullptr;
    std::vector<int> m_vecAlerts;
};

TEST_F(ResourceTradeTest, PricesAreRoundedDown) {
    const std::tuple<int, float, int64_t> prices[] = {
        {1000, 0.15f, 150}, {1000, 0.1505f, 150}, {3, 0.5f, 1}, {10, 2.3f, 23}, {2'000'000'000, 5, 10'000'000'000}};
    for (const auto& [amount, unitPrice, price] : prices) EXPECT_EQ(getTradePrice(amount, unitPrice), price) << amount;
}

TEST_F(ResourceTradeTest, AListGetsThePageThatItShows) {
    answer("getOrdersInfo", [](args& reply) {
        reply.mutable_getordersinfo()->set_operatestatus(1);
        reply.mutable_getordersinfo()->set_playtradedsum(40);
        reply.mutable_getordersinfo()->set_blacktradesum(50);
        auto* order = reply.mutable_getordersinfo()->add_ordersinfo();
        order->set_tradeid(9);
        order->set_unitprice(0.5f);
        order->set_count(100);
        order->set_resourcetype(1);
    });
    const std::pair<int, std::vector<std::string>> kinds[] = {
        {101, {"7", "0", "3"}}, {102, {"7", "1", "3"}}, {5, {"7", "3"}}};
    for (const auto& [type, operands] : kinds) {
        const auto list = Ref<Orders>::adopt(new Orders(type));
        list->getResOrderArr().push_back(ResourceTradeOrder::create());
        m_pTrade->reqGetMarketOrdersInfo(list);
        ASSERT_TRUE(waitForNote(*list, "reload;"));
        EXPECT_EQ(getLastOperands(), operands);
        ASSERT_EQ(list->getResOrderArr().size(), 1);
        EXPECT_EQ(list->getResOrderArr()[0]->getID(), 9);
        EXPECT_EQ(list->getResOrderArr()[0]->getResourceType(), RsType::Iron);
    }
    EXPECT_EQ(m_pTrade->getRightDayPlayerTradeSum(), 40);
    EXPECT_EQ(m_pTrade->getRightDayBlackTradeSum(), 50);

    // A reply without today's sums is none.
    answer("getOrdersInfo", [](args& reply) { reply.mutable_getordersinfo()->set_operatestatus(1); });
    const Listener replies("event_orders_info");
    const auto list = Ref<Orders>::adopt(new Orders(101));
    list->getResOrderArr().push_back(ResourceTradeOrder::create());
    m_pTrade->reqGetMarketOrdersInfo(list);
    ASSERT_TRUE(waitUntil([&] { return replies.m_iHeard == 1; }));
    EXPECT_EQ(list->takeNotes(), "");
    EXPECT_EQ(list->getResOrderArr().size(), 1);
}

TEST_F(ResourceTradeTest, WithoutOwnOrdersTheListIsEmpty) {
    answer("getMyOrders", [](args& reply) { reply.mutable_getmyorders()->set_operatestatus(1); });
    const auto list = Ref<Orders>::adopt(new Orders(3));
    list->getResOrderArr().push_back(ResourceTradeOrder::create());
    m_pTrade->reqGetMyOrdersInfo(list);
    ASSERT_TRUE(waitForNote(*list, "reload;"));
    EXPECT_TRUE(list->getResOrderArr().empty());
}

TEST_F(ResourceTradeTest, BoughtGoodsArePaidAndLeaveTheList) {
    std::atomic<int> status{1};
    answer("resourceBuy", [&status](args& reply) { reply.mutable_resourcebuy()->set_operatestatus(status); });
    const auto list = Ref<Orders>::adopt(new Orders(102));
    const auto iron = makeOrder(1, RsType::Iron, 1000, 0.1505f);
    const auto grain = makeOrder(2, RsType::Grain, 10, 1);
    list->getResOrderArr() = {iron, grain};
    m_pTrade->reqBuyResource(list, iron);
    ASSERT_TRUE(waitForNote(*list, "off;on;remember;refresh;bought;"));
    EXPECT_EQ(m_pCity->getTotalIron(), 1000);
    EXPECT_EQ(m_pRole->getCoin(), 850);

    status = 14000;
    m_pTrade->reqBuyResource(list, grain);
    ASSERT_TRUE(waitForNote(*list, "off;on;"));
    EXPECT_EQ(m_vecAlerts, std::vector{14000});
    EXPECT_EQ(list->getResOrderArr().size(), 1);

    status = 1;
    m_pTrade->reqBuyResource(list, grain);
    ASSERT_TRUE(waitForNote(*list, "off;on;page 2;bought;"));
    EXPECT_EQ(m_pCity->getTotalGrain(), 10);
    EXPECT_EQ(m_pRole->getCoin(), 840);
}

TEST_F(ResourceTradeTest, AListIsNeverLeftWithoutTouches) {
    const auto list = Ref<Orders>::adopt(new Orders(101));
    const auto order = makeOrder(1, RsType::Grain, 10, 1);
    m_oServer.answer("resourceBuy", [](const args&) { return std::vector<args>(); });
    m_pTrade->reqBuyResource(list, order);
    pass(31);
    EXPECT_EQ(list->takeNotes(), "off;on;");
    // The server sold the goods all the same.
    args late = makeReply(5, 0);
    late.mutable_resourcebuy()->set_operatestatus(1);
    m_oServer.push({late});
    ASSERT_TRUE(waitForNote(*list, "on;page 2;bought;"));
    EXPECT_EQ(m_pCity->getTotalGrain(), 10);
    EXPECT_EQ(m_pRole->getCoin(), 990);

    m_pTrade->reqBuyResource(list, order);
    EXPECT_EQ(list->takeNotes(), "off;");
    m_oServer.drop();
    ASSERT_TRUE(waitForNote(*list, "on;"));
    stopClient();
    m_pTrade->reqBuyResource(list, order);
    EXPECT_EQ(list->takeNotes(), "on;");
    m_pTrade->reqBuyResource(list, nullptr);
    m_pMarket->removeFromParent();
    m_pTrade->reqBuyResource(list, order);
    EXPECT_EQ(list->takeNotes(), "");
}

TEST_F(ResourceTradeTest, ACancelledOrderComesBack) {
    answer("cancelSell", [](args& reply) { reply.mutable_cancelsell()->set_operatestatus(1); });
    const auto list = Ref<Orders>::adopt(new Orders(3));
    m_pTrade->setRightDayPlayerTradeSum(100);
    addRows("tradeOrder(serverId,roleId,ID)", "(0,7,5),(0,7,6)");
    const int64_t today = getStartOfGameDay(now());
    struct Case {
        RsType type;
        int64_t time;
        int sum;
        const char* pages;
    };
    const Case cases[] = {{RsType::Grain, today - 1, 100, "grain;"}, {RsType::Iron, today, 70, "iron;"}};
    for (const Case& one : cases) {
        const auto order = makeOrder(5, one.type, 30, 1);
        order->setTradetime(one.time);
        list->getResOrderArr() = {order};
        m_pTrade->reqCancelMyOrder(list, order);
        ASSERT_TRUE(waitForNote(*list, "reload;cancelled;"));
        EXPECT_TRUE(list->getResOrderArr().empty());
        EXPECT_EQ(m_pTrade->getRightDayPlayerTradeSum(), one.sum);
        EXPECT_EQ(std::exchange(m_pMarket->m_oStrPages, ""), one.pages);
    }
    EXPECT_EQ(m_pCity->getTotalGrain(), 30);
    EXPECT_EQ(m_pCity->getTotalIron(), 30);
    EXPECT_EQ(readText("SELECT group_concat(ID) FROM tradeOrder;"), "6");
}

TEST_F(ResourceTradeTest, TheSellerIsPaidAndTold) {
    struct Case {
        const char* name;
        const char* buyer;
        int kind;
        bool isOffline;
        int coins;
        /// What was bought; null for no mail.
        const char* mail;
    };
    constexpr Case kCases[] = {{"grain", "Bo", 1, false, 1020, "grain"},
                               {"iron, told later", "Bo", 2, true, 1020, "iron"},
                               {"his own", "Me", 1, false, 1040, nullptr},
                               {"an unknown kind", "Bo", 3, false, 1060, nullptr}};
    for (const Case& one : kCases) {
        args push = makeReply(5, 0);
        push.set_isoffline(one.isOffline);
        push.mutable_resourcebuy()->set_income(20);
        push.mutable_resourcebuy()->set_selltime(now());
        push.mutable_resourcebuy()->set_selltype(one.kind);
        ResourceTradeMgr::parseResourceBuyArgs(push);
        push.mutable_resourcebuy()->set_buyername(one.buyer);
        ResourceTradeMgr::parseResourceBuyArgs(push);
        EXPECT_EQ(m_pRole->getCoin(), one.coins) << one.name;
        EXPECT_EQ(std::exchange(m_pMarket->m_oStrPages, ""), one.isOffline ? "" : "mine;iron;grain;") << one.name;
        const auto mails = DataServiceMgr::sharedInstance().getPersonalEmailArr();
        ASSERT_EQ(mails.size(), one.mail != nullptr ? 1 : 0) << one.name;
        if (mails.empty()) continue;
        EXPECT_EQ(mails[0]->getEmailContent(), getDateFormat(now(), false) + " Bo bought " + one.mail + " for 20");
        EXPECT_EQ(mails[0]->getRoleName(), "The game");
        EXPECT_EQ(mails[0]->getEmailName(), "Sold");
        mails[0]->erase();
    }
}
