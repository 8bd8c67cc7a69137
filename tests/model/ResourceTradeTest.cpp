/*
 * Runs ResourceTradeMgr against a server inside the test and checks what replies do to coins,
 * goods, order lists and the day's trade sums. A test sets how the server answers a message, sends
 * a request with target() and waits in expectHeard for the status. Only after that are the city
 * and the lord compared, because the reply arrives later than the request call returns. News of
 * the player's own sales is given straight to the parser. Lists that have to be asked for again
 * are gathered in m_vecChanged.
 */
#include "localdb/DateText.h"
#include "localdb/TextConfig.h"
#include "model/shop/ResourceTradeMgr.h"
#include "model/social/MailStore.h"
#include "net/Request.h"
#include "tests/model/ModelTest.h"
#include "tests/net/ServedClient.h"

namespace {

Ref<ResourceTradeOrder> makeOrder(int64_t id, RsType type, int amount, float unitPrice) {
    auto order = ResourceTradeOrder::create();
    order->setID(id);
    order->setResourceType(type);
    order->setTradeSum(amount);
    order->setUnitPrice(unitPrice);
    return order;
}

Ref<OrderList> makeList(OrderList::TradeType type, std::vector<Ref<ResourceTradeOrder>> orders) {
    auto list = OrderList::create(type);
    list->getResOrderArr() = std::move(orders);
    return list;
}

}  // namespace

class ResourceTradeTest : public ModelTest, protected ServedClient {
protected:
    void SetUp() override {
        ModelTest::SetUp();
        // Text 123001 here serves for grain and text 13 in the other file for iron. Both take the
        // date, the buyer and the coins, in that order.
        write("package/text_config/DBTranslateUI.txt",
              "81=The game\n234=bought\n122012=cancelled\n122013=Sold\n123001=%s %s bought grain for %d");
        write("package/text_config/cfgconsts.txt", "13=%s %s bought iron for %d");
        // Drops texts loaded earlier, so that those just written are read. TearDown repeats it to
        // keep them out of later tests.
        TextConfig::releaseAll();
        startClient();
        m_pMarket = addBuilding(10003, 1, 33);
        m_pRole->setName("Me");
        // The expected coins in the tests below start from these 1000.
        m_pRole->setCoin(1000);
        m_pTrade = ResourceTradeMgr::createInstance();
        observe(m_pTrade, "event_refresh_orders", [this](OrderList::TradeType type) { m_vecChanged.push_back(type); });
    }
    void TearDown() override {
        stopClient();
        TextConfig::releaseAll();
        ModelTest::TearDown();
    }

    /// The server answers this message from now on.
    void answer(const std::string& message, const std::function<void(args&)>& fill) {
        // The handler runs later, whenever a request comes in, so it keeps its own copy of fill.
        // The reply takes its keys from the request it answers.
        m_oServer.answer(message, [fill](const args& request) {
            args reply = makeReply(request.servicekey(), request.eventkey());
            fill(reply);
            return std::vector{reply};
        });
    }
    ResourceTradeMgr::Target target() {
        return {m_pTrade, [this](int status) { m_vecHeard.push_back(status); }};
    }
    void expectHeard(const std::vector<int>& statuses) {
        // Waits for the number alone. The comparison then catches a wrong status, one too many or
        // a wait that ran out, and the exchange empties the record for the next call.
        waitUntil([&] { return m_vecHeard.size() >= statuses.size(); });
        EXPECT_EQ(std::exchange(m_vecHeard, {}), statuses);
    }
    std::vector<std::string> getLastOperands() const {
        // At least one request must have reached the server, since back() on an empty container is
        // undefined. Call expectHeard first.
        const args sent = m_oServer.getRequests().back();
        const auto& operands = sent.getordersinfo().inputmeta();
        return {operands.begin(), operands.end()};
    }

    Building* m_pMarket = nullptr;
    ResourceTradeMgr* m_pTrade = nullptr;
    /// What the target heard.
    std::vector<int> m_vecHeard;
    /// The lists that are to be asked for again.
    std::vector<OrderList::TradeType> m_vecChanged;
};

TEST_F(ResourceTradeTest, PricesAreReckonedInSinglePrecision) {
    // Prices are cut to whole coins, so 3 * 0.5 gives 1. As a float 2.3 is slightly too small: ten
    // times it would be cut to 22 in double precision, but the float product rounds to 23. The
    // last price exceeds an int.
    const std::tuple<int, float, int64_t> prices[] = {
        {1000, 0.15f, 150}, {1000, 0.1505f, 150}, {3, 0.5f, 1}, {10, 2.3f, 23}, {2'000'000'000, 5, 10'000'000'000}};
    for (const auto& [amount, unitPrice, price] : prices) EXPECT_EQ(getTradePrice(amount, unitPrice), price) << amount;
    // Who buys from others needs what is rounded up. 30 times 0.7 is 21 in single precision.
    EXPECT_EQ(getCoinsNeeded(333, 1.5f), 500);
    EXPECT_EQ(getTradePrice(30, 0.7f), 21);
    EXPECT_EQ(getCoinsNeeded(30, 0.7f), 21);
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
    // The second operand names the market, 0 for grain and 1 for iron. The third is the list's
    // request count.
    const std::pair<OrderList::TradeType, std::vector<std::string>> kinds[] = {
        {OrderList::kGrainMarket, {"7", "0", "3"}}, {OrderList::kIronMarket, {"7", "1", "3"}}};
    for (const auto& [type, operands] : kinds) {
        const auto list = makeList(type, {ResourceTradeOrder::create()});
        list->setReqTimes(3);
        m_pTrade->reqGetMarketOrdersInfo(list, target());
        expectHeard({1});
        EXPECT_EQ(getLastOperands(), operands);
        ASSERT_EQ(list->getResOrderArr().size(), 1);
        EXPECT_EQ(list->getResOrderArr()[0]->getID(), 9);
        // The type comes from the order in the reply, not from the list: the grain list takes this
        // iron order too.
        EXPECT_EQ(list->getResOrderArr()[0]->getResourceType(), RsType::Iron);
    }
    EXPECT_EQ(m_pTrade->getRightDayPlayerTradeSum(), 40);
    EXPECT_EQ(m_pTrade->getRightDayBlackTradeSum(), 50);

    // A reply without today's sums is none.
    answer("getOrdersInfo", [](args& reply) { reply.mutable_getordersinfo()->set_operatestatus(1); });
    const auto list = makeList(OrderList::kGrainMarket, {ResourceTradeOrder::create()});
    m_pTrade->reqGetMarketOrdersInfo(list, target());
    // Status 1 isn't enough here. The target is told there was no answer, and the old order stays
    // in the list.
    expectHeard({kUnanswered});
    EXPECT_EQ(list->getResOrderArr().size(), 1);
}

TEST_F(ResourceTradeTest, WithoutOwnOrdersTheListIsEmpty) {
    // Unlike for a market, success without any further content is a valid reply here.
    answer("getMyOrders", [](args& reply) { reply.mutable_getmyorders()->set_operatestatus(1); });
    const auto list = makeList(OrderList::kMyOrders, {ResourceTradeOrder::create()});
    m_pTrade->reqGetMyOrdersInfo(list, target());
    expectHeard({1});
    EXPECT_TRUE(list->getResOrderArr().empty());
}

TEST_F(ResourceTradeTest, BoughtGoodsArePaidAndLeaveTheList) {
    // The handler reads this at each request, so one answer can first refuse and then sell. It is
    // atomic because the test changes it while the server is in use.
    std::atomic<int> status{14000};
    answer("resourceBuy", [&status](args& reply) { reply.mutable_resourcebuy()->set_operatestatus(status); });
    const auto iron = makeOrder(1, RsType::Iron, 1000, 0.1505f);
    const auto grain = makeOrder(2, RsType::Grain, 10, 1);
    const auto list = makeList(OrderList::kIronMarket, {iron, grain});
    m_pTrade->reqBuyResource(list, iron, *m_pMarket, target());
    expectHeard({14000});
    EXPECT_EQ(m_pCity->getTotalIron(), 0);
    EXPECT_EQ(m_pRole->getCoin(), 1000);
    EXPECT_EQ(list->getResOrderArr().size(), 2);

    status = 1;
    m_pTrade->reqBuyResource(list, iron, *m_pMarket, target());
    expectHeard({1});
    EXPECT_EQ(m_pCity->getTotalIron(), 1000);
    // 1000 * 0.1505 is 150.5, of which 150 are paid.
    EXPECT_EQ(m_pRole->getCoin(), 850);
    EXPECT_EQ(list->getResOrderArr(), std::vector{grain});
}

TEST_F(ResourceTradeTest, WhoWaitsForGoodsAlwaysHearsOfThem) {
    const auto order = makeOrder(1, RsType::Grain, 10, 1);
    const auto list = makeList(OrderList::kGrainMarket, {order});
    const auto buy = [&] { m_pTrade->reqBuyResource(list, order, *m_pMarket, target()); };
    m_oServer.answer("resourceBuy", [](const args&) { return std::vector<args>(); });
    buy();
    // Long enough for the request to be given up.
    pass(31);
    expectHeard({kUnanswered});
    // The server sold the goods all the same.
    args late = makeReply(5, 0);
    late.mutable_resourcebuy()->set_operatestatus(1);
    // No request is open any more, so the manager must still remember the order after giving up.
    // The target hears a second status for the same purchase, and 10 grain at 1 coin each are
    // booked.
    m_oServer.push({late});
    expectHeard({1});
    EXPECT_EQ(m_pCity->getTotalGrain(), 10);
    EXPECT_EQ(m_pRole->getCoin(), 990);

    buy();
    // A lost connection ends the wait at once, without the clock being moved, and so does a client
    // that is already stopped.
    m_oServer.drop();
    expectHeard({kUnanswered});
    // TearDown calls this again, so stopClient must bear being called twice.
    stopClient();
    buy();
    expectHeard({kUnanswered});
}

TEST_F(ResourceTradeTest, ACancelledOrderComesBack) {
    answer("cancelSell", [](args& reply) { reply.mutable_cancelsell()->set_operatestatus(1); });
    m_pTrade->setRightDayPlayerTradeSum(100);
    // Cancelling order 5 has to delete its row and leave that of order 6.
    addRows("tradeOrder(serverId,roleId,ID)", "(0,7,5),(0,7,6)");
    const int64_t today = getStartOfGameDay(now());
    struct Case {
        RsType type;
        int64_t time;
        int sum;
        OrderList::TradeType changed;
    };
    // An order from just before the day began leaves today's sum at 100. One from the day's first
    // moment counts, so its 30 are taken off again. The goods return to the city in both cases.
    const Case cases[] = {{RsType::Grain, today - 1, 100, OrderList::kGrainMarket},
                          {RsType::Iron, today, 70, OrderList::kIronMarket}};
    for (const Case& one : cases) {
        const auto order = makeOrder(5, one.type, 30, 1);
        order->setTradetime(one.time);
        const auto list = makeList(OrderList::kMyOrders, {order});
        m_pTrade->reqCancelMyOrder(list, order, *m_pMarket, target());
        expectHeard({1});
        EXPECT_TRUE(list->getResOrderArr().empty());
        EXPECT_EQ(m_pTrade->getRightDayPlayerTradeSum(), one.sum);
        EXPECT_EQ(std::exchange(m_vecChanged, {}), std::vector{one.changed});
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
        // A running total: the cases build on each other.
        int coins;
        /// What was bought; null for no mail.
        const char* mail;
    };
    // The sale told later adds no coins and refreshes no list, but still brings a mail. Buying
    // from oneself and an unknown kind are paid without one.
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
        // The buyer's name isn't set yet, so this call must do nothing. If it paid as well, the
        // first case would end at 1040.
        ResourceTradeMgr::parseResourceBuyArgs(push);
        push.mutable_resourcebuy()->set_buyername(one.buyer);
        ResourceTradeMgr::parseResourceBuyArgs(push);
        EXPECT_EQ(m_pRole->getCoin(), one.coins) << one.name;
        EXPECT_EQ(std::exchange(m_vecChanged, {}).size(), one.isOffline ? 0 : 3) << one.name;
        const auto mails = getPersonalEmailArr();
        ASSERT_EQ(mails.size(), one.mail != nullptr ? 1 : 0) << one.name;
        if (mails.empty()) continue;
        EXPECT_EQ(mails[0]->getEmailContent(), describeDate(now()) + " Bo bought " + one.mail + " for 20");
        EXPECT_EQ(mails[0]->getRoleName(), "The game");
        EXPECT_EQ(mails[0]->getEmailName(), "Sold");
        // The next case counts the mails again and must start with none.
        mails[0]->erase();
    }
}
