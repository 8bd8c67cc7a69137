/*
 * Checks that the market screen refuses a building that is no market, then leads its pages and two
 * trade forms through everywhere() and findFaults(). Two own orders of very different size are
 * placed first, and the message about the finished mission gets five seconds to pass, so that it
 * does not lie on the screens that are looked at.
 */
#include "localdb/Texts.h"
#include "market/MarketMainLayer.h"

#include "market/ResourceSellLayer.h"
#include "tests/market/MarketTest.h"

TEST_F(MarketTest, OpensForAMarketOnly) {
    EXPECT_NE(open(), nullptr);
    EXPECT_EQ(makeScreen("MarketMainLayer", Ref<Object>(CityHelper::getBuildingByType(iTYPE_TOWN_HALL))), nullptr);
}

TEST_F(MarketTest, AllPagesAndFormsHaveTheirPlace) {
    for (const int amount : {100, 99'999}) {
        ask("resourceSell", {getMyRoleId(), 3006, RsType::Grain, 5.0f, amount});
    }
    // The day's mission that this finishes is told of.
    m_oRobot.wait(5);
    const Ref<Building> market(CityHelper::getBuildingByType(iTYPE_TOWN_MARKET));
    everywhere(m_oRobot, "market", [&] {
        Node* screen = open();
        // The last page is left to the one who called.
        for (const Text tab : {Text::SellGoods, Text::BlackMarket, Text::SellOnMarket, Text::MyOrders}) {
            EXPECT_EQ(m_oRobot.findFaults(), "") << "before " << TranslateUI(tab);
            tap(TranslateUI(tab));
        }
        return screen;
    });
    everywhere(m_oRobot, "trade", [&] {
        const auto show = [&](MarketTrade trade) {
            Node* form = openScreen(ResourceSellLayer::create(market, trade, RsType::Grain));
            m_oRobot.wait(0.5f);
            return form;
        };
        Node* purchase = show(MarketTrade::BuyOnBlackMarket);
        EXPECT_EQ(m_oRobot.findFaults(), "");
        // Closed by hand, because everywhere() is handed just the form that is returned, and the
        // second one would otherwise open on top of this.
        closeScreen(purchase);
        return show(MarketTrade::SellToPlayers);
    });
}
