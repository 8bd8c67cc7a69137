/*
 * Builds the market screen out of two levels of tabs, whose pages are filled by callbacks.
 * makeOrders and makeTrade pack a caption with the callback that fills the page, and makeOrders
 * adds one that refreshes it later. The callbacks use m_pMarket and the tab pointers, so init sets
 * the building before it makes any tabs.
 */
#include "market/MarketMainLayer.h"

#include "base/SceneTable.h"
#include "engine/controls/MenuItem.h"
#include "localdb/Texts.h"
#include "market/OrderScrollLayer.h"
#include "market/ResourceTradeLayer.h"
#include "uikit/AudioMgr.h"
#include "uikit/Things.h"
#include "uikit/panels/CompUpgradeLayer.h"
#include "uikit/panels/Frames.h"
#include "uikit/prizes/HeldBehindTitle.h"

namespace {

constexpr int kContents = 1;

// Among the tabs.
constexpr int kBlackMarket = 1;
// Counts from 0 in the outer row of tabs, so it has to follow the order in init.
constexpr int kMyOrders = 2;
// The same number, but in the inner row that fillPlayerTrade makes.
constexpr int kSell = 2;

}  // namespace

bool MarketMainLayer::init(const Ref<Building>& market) {
    if (!Layer::init() || market->getType() != iTYPE_TOWN_MARKET) return false;
    m_pMarket = market;
    setTag(iTAG_MARKET);
    const Page page =
        uiAddPage(this, {.title = TranslateUI(Text::Market), .help = Text::HelpOnMarket, .board = Board::BelowStrip});
    add(CompUpgradeLayer::create(market));
    showHeldBehindTitle(*this, RsType::Coin);
    // Choosing the inner tab that is already chosen passes a return to this page on to the list
    // within. That callback uses m_pPlayerTrade, so fillPlayerTrade must have run before it.
    m_pPages = TabPages::addTo(page.board, {{TranslateUI(Text::PlayerMarket),
                                             {this, &MarketMainLayer::fillPlayerTrade},
                                             {this, [this] { m_pPlayerTrade->choose(m_pPlayerTrade->getChosen()); }}},
                                            {TranslateUI(Text::BlackMarket), {this, &MarketMainLayer::fillBlackMarket}},
                                            makeOrders(Text::MyOrders, OrderList::kMyOrders)});
    nameThing(*m_pPages->getTab(kBlackMarket), Thing::BlackMarketTab);
    AudioMgr::sharedInstance().musicMarket();
    return true;
}

void MarketMainLayer::fillPlayerTrade(Node* page) {
    m_pPlayerTrade = TabPages::addTo(
        page,
        {makeOrders(Text::BuyGrain, OrderList::kGrainMarket), makeOrders(Text::BuyIron, OrderList::kIronMarket),
         makeTrade(Text::SellGoods, MarketTrade::SellToPlayers)},
        TabPages::Rank::Second);
    nameThing(*m_pPlayerTrade->getTab(kSell), Thing::SaleTab);
}

void MarketMainLayer::fillBlackMarket(Node* page) {
    TabPages::addTo(page,
                    {makeTrade(Text::BuyOnMarket, MarketTrade::BuyOnBlackMarket),
                     makeTrade(Text::SellOnMarket, MarketTrade::SellOnBlackMarket)},
                    TabPages::Rank::Second);
}

TabPages::Tab MarketMainLayer::makeOrders(Text caption, OrderList::TradeType type) {
    const auto fill = [this, type](Node* page) {
        page->add(OrderScrollLayer::create(m_pMarket, type, page->getContentSize()), {.tag = kContents});
    };
    // Finds the list by the tag that fill gave it. The list asks the server only if it is marked
    // as outdated.
    const auto back = [](Node* page) { page->child<OrderScrollLayer>(kContents)->refresh(); };
    return {TranslateUI(caption), {this, fill}, {this, back}};
}

TabPages::Tab MarketMainLayer::makeTrade(Text caption, MarketTrade trade) {
    // The last argument leads to the player's own orders, so it chooses among the outer tabs.
    const auto fill = [this, trade](Node* page) {
        page->add(ResourceTradeLayer::create(m_pMarket, trade, page->getContentSize(),
                                             {this, [this] { m_pPages->choose(kMyOrders); }}));
    };
    return {TranslateUI(caption), {this, fill}};
}
