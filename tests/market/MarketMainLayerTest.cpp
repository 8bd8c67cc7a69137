#include "market/MarketMainLayer.h"

#include "market/ResourceSellLayer.h"
#include "tests/market/MarketTest.h"

TEST_F(MarketTest, AllPagesHaveTheirPlace) {
    for (const int amount : {100, 99'999}) {
        ask("resourceSell", {getMyRoleId(), 3006, RsType::Grain, 5.0f, amount});
    }
    const std::vector<int> ways[] = {{}, {112003}, {92003}, {92003, 32002}, {92004}};
    int page = 0;
    for (const std::vector<int>& way : ways) {
        everywhere(m_oRobot, formatStr("market%d", ++page), [&] {
            Node* market = open();
            for (const int tab : way) tap(TranslateUI(tab));
            return market;
        });
    }
}

TEST_F(MarketTest, AllFormsHaveTheirPlace) {
    const Ref<Building> market(CityHelper::getBuildingByType(iTYPE_TOWN_MARKET));
    for (const auto trade :
         {MarketTrade::SellToPlayers, MarketTrade::BuyOnBlackMarket, MarketTrade::SellOnBlackMarket}) {
        everywhere(m_oRobot, formatStr("trade%d", static_cast<int>(trade)), [&] {
            Node* form = openScreen(ResourceSellLayer::create(market, trade, RsType::Grain));
            m_oRobot.wait(0.5f);
            return form;
        });
    }
}
