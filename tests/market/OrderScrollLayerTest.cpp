/*
 * Buys, refuses, reloads and cancels offers in the market's list and compares the outcome in the
 * model with that in the world. A test first fixes the offers with offerOnly() and the lord's
 * goods with own(), and opens the market after that, so that the list is asked for with both in
 * place. What the client sent is read back from the server's log of requests, which shows whether
 * a tap bought anything and which page was wanted.
 */
#include "market/OrderScrollLayer.h"

#include "market/ResourceItemLayer.h"
#include "model/city/Storage.h"
#include "model/shop/Backpack.h"
#include "net/Notices.h"
#include "tests/market/MarketTest.h"
#include "uikit/lists/RowList.h"

namespace {

class OrderScrollLayerTest : public MarketTest {
protected:
    size_t countRows() const { return m_oRobot.all(a<ResourceItemLayer>()).size(); }
    /// Pulls the list far beyond its end, or its beginning.
    void pull(bool up) {
        auto& rows = m_oRobot.see<RowList>();
        // Before pulling up, the list is put at its end: the larger of 0 and the top offset, so
        // -600 gives 0, while a short list with a top offset of 200 stays at 200. The drag of 440
        // then goes wholly beyond the edge.
        rows.setOffset(up ? Point{0, std::max(rows.getTopOffset().y, 0.0f)} : rows.getTopOffset());
        m_oRobot.drag({300, up ? 60.0f : 520.0f}, {300, up ? 500.0f : 80.0f});
        m_oRobot.awaitReply();
        m_oRobot.wait(1);
    }
    /// The page that was asked for last.
    std::string getPage() const {
        const auto& requests = m_oServer.getRequests();
        // Searched from the back, so that the newest request is found first. At least one list
        // must have been asked for, since the result is dereferenced without a check.
        const auto last = std::find_if(requests.rbegin(), requests.rend(), std::mem_fn(&args::has_getordersinfo));
        return last->getordersinfo().inputmeta(2);
    }
};

}  // namespace

TEST_F(OrderScrollLayerTest, AnOfferIsBoughtByWhoCanPayIt) {
    // 333 sacks at 1.5 cost 499.5. A lord with 499 coins is turned away, while one with 120'500
    // pays 499 and keeps 120'001.
    offerOnly(RsType::Grain, 333, 1.5f);
    own({.grain = 1000, .iron = 1000, .coins = 499});
    open();
    ASSERT_TRUE(m_oRobot.sees("499")) << m_oRobot.describeScreen();
    tap("Buy");
    EXPECT_TRUE(m_oRobot.sees(containing("You don't have enough coins."))) << m_oRobot.describeScreen();
    tap("Close");
    EXPECT_EQ(countRequests(&args::has_resourcebuy), 0);
    own({.grain = 1000, .iron = 1000, .coins = 120'500});
    m_oRobot.wait(4);
    EXPECT_TRUE(m_oRobot.sees("120K")) << m_oRobot.describeScreen();
    tap("333");
    EXPECT_EQ(countRequests(&args::has_resourcebuy), 0) << "nobody pays for a look at the sacks";
    tap("Buy");
    EXPECT_TRUE(m_oRobot.until([this] { return m_oRobot.sees("-499"); })) << m_oRobot.describeScreen();
    EXPECT_TRUE(m_oRobot.until([this] { return m_oRobot.sees("Bought."); })) << "once the grain has flown home";
    // 120'500 and 120'001 are both shortened to 120K, so the exact sum is left to expectOwned().
    EXPECT_TRUE(m_oRobot.until([this] { return m_oRobot.sees("120K"); }));
    EXPECT_FALSE(m_oRobot.sees("Buy"));
    expectOwned(1333, 1000, 120'001);
}

TEST_F(OrderScrollLayerTest, WhatLiesInTheBagIsOfferedFirstAndCostsNothing) {
    constexpr int kCrate = 15002;
    constexpr int kIron = 5000;
    // Leaves room for 12'500 iron, which is two and a half crates. Of the three in the bag two are
    // opened and the third stays, because half of it would be lost.
    own({.grain = 0, .iron = getStorageMax() - 2 * kIron - kIron / 2, .coins = 500});
    // The difference is added, which makes it exactly three crates whatever he had before.
    lord().addProps(kCrate, 3 - lord().countProps(kCrate));
    loseConnection();
    // Read after the connection was lost, so that the expected sum starts from what the model
    // holds by then.
    const int before = getMyCity()->getTotalIron();
    open();
    tap("Buy iron");
    const Node& stall = m_oRobot.see("In your bag");
    EXPECT_GT(stall.toWorld({0, 0}).y, m_oRobot.see("Buy").toWorld({0, 0}).y) << m_oRobot.describeScreen();
    tap("Use");
    m_oRobot.awaitReply();
    expectOwned(0, before + 2 * kIron, 500);
    EXPECT_EQ(Backpack::sharedInstance()->getPropertyCount(kCrate), 1) << "there is no room for it";
    EXPECT_FALSE(m_oRobot.sees("In your bag")) << m_oRobot.describeScreen();
}

TEST_F(OrderScrollLayerTest, NothingIsLostInAFullStorageUnasked) {
    // 333 iron meet room for 100. Closing the question buys nothing; agreeing to it costs the full
    // 333 coins, which leaves 667, and the iron stops at the storage's limit.
    offerOnly(RsType::Iron, 333, 1);
    const int full = getStorageMax();
    own({.grain = full, .iron = full - 100, .coins = 1000});
    open();
    tap("Buy iron");
    tap("Buy");
    tap("Close");
    EXPECT_EQ(countRequests(&args::has_resourcebuy), 0);
    tap("Buy");
    tap("Take anyway");
    expectOwned(full, full, 667);
}

TEST_F(OrderScrollLayerTest, RefusedAndLostAnswersLoseNothing) {
    offerOnly(RsType::Grain, 100, 1, 3);
    own({.grain = 1000, .iron = 1000, .coins = 1000});
    open();
    m_oServer.refuse("resourceBuy", 29020);
    tap("Buy");
    EXPECT_TRUE(m_oRobot.sees("This offer is gone already."));
    // A refusal leaves the rows as they were; the list is read anew when its tab is opened again.
    EXPECT_EQ(countRows(), 3);
    expectOwned(1000, 1000, 1000);
    // Who comes back to the list sees what has become of it.
    offerOnly(RsType::Grain, 100, 1, 2);
    tap("Buy iron");
    tap("Buy grain");
    EXPECT_EQ(countRows(), 2);
    // Bought, but the answer never came.
    m_oServer.hangUpAfter("resourceBuy");
    m_oRobot.tap("Buy");
    // No answer to this purchase arrives, so its success is awaited in the model's coins.
    ASSERT_TRUE(m_oRobot.until([] { return getMyRole()->getCoin() < 1000; }));
    expectOwned(1100, 1000, 900);
}

TEST_F(OrderScrollLayerTest, ALongPullTurnsThePage) {
    // Twenty offers fill the first page and the last one stands alone on the second.
    offerOnly(RsType::Grain, 100, 1, 21);
    own({.grain = 1000, .iron = 1000, .coins = 1000});
    open();
    constexpr bool kUp = true;
    pull(!kUp);
    EXPECT_EQ(getPage(), "1") << "there is none before";
    pull(kUp);
    EXPECT_EQ(getPage(), "2");
    EXPECT_EQ(countRows(), 1);
    pull(kUp);
    EXPECT_EQ(getPage(), "2") << "this was the last one";
    // A page that cannot be fetched must leave the old rows standing, or he would look at an empty
    // list.
    m_oServer.refuse("getOrdersInfo", 10067);
    pull(!kUp);
    EXPECT_EQ(countRows(), 1);
    m_oServer.mend("getOrdersInfo");
    tap("Buy");
    EXPECT_EQ(getPage(), "1") << "this one is empty now";
    EXPECT_GT(countRows(), 1);
    const auto asked = countRequests(&args::has_getordersinfo);
    // 150 is too short a pull to ask for a page, unlike the 440 of pull().
    m_oRobot.drag({300, 300}, {300, 450});
    EXPECT_EQ(countRequests(&args::has_getordersinfo), asked);
}

TEST_F(OrderScrollLayerTest, OwnOrdersAreSoldOrTakenBack) {
    const auto offer = [this](RsType type, float price) {
        return ask("resourceSell", {getMyRoleId(), 3006, type, price, 10'000}).resourcesell().operatestatus();
    };
    own({.grain = 50'000, .iron = 50'000, .coins = 1000});
    // 10'000 grain at 0.5 bring 5000, less a tenth 4500, and with the first 1000 coins that makes
    // 5500. The iron at 5 finds no buyer in that time and is the row that remains.
    ASSERT_EQ(offer(RsType::Grain, 0.5f), 1);
    ASSERT_EQ(offer(RsType::Iron, 5), 1);
    open();
    tap("My orders");
    EXPECT_EQ(m_oRobot.all("Waits for a buyer").size(), 2);
    EXPECT_TRUE(m_oRobot.sees("4500")) << "what he will get of 5000: " << m_oRobot.describeScreen();
    m_oRobot.wait(65);
    EXPECT_EQ(countRows(), 1) << m_oRobot.describeScreen();
    EXPECT_EQ(getMyRole()->getCoin(), 5500) << "a tenth is the market's";

    // The iron's order now ends in five seconds. The list has to be fetched again to learn of it,
    // and must then turn to its ended state by its own clock.
    lord().state.mutable_getmyorders()->mutable_myordersinfo(0)->set_endtime(m_oRobot.getMillis() + 5000);
    post("event_refresh_orders", OrderList::kMyOrders);
    m_oRobot.awaitReply();
    EXPECT_TRUE(m_oRobot.sees("Waits for a buyer"));
    m_oRobot.wait(7);
    EXPECT_TRUE(m_oRobot.sees("Ended"));
    // The goods are set to what is left after both offers, so that the 10'000 iron given back by
    // the cancelling show as 50'000.
    own({.grain = 40'000, .iron = 40'000, .coins = 5500});
    tap("Cancel");
    EXPECT_TRUE(m_oRobot.sees("No orders"));
    expectOwned(40'000, 50'000, 5500);
}
