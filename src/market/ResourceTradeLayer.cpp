/*
 * Shows grain and iron side by side, each on a card with an amount and a button that opens the
 * form for trading it. init builds the list, with a box of daily limits above it only where the
 * trade has them, and the list's single row holds both cards. The amounts are blank until
 * refreshEntityCfg writes them; it runs once at the start, then every second and when the form
 * closes. It finds cards and labels by tag, so the tags set while filling must match those it
 * looks for.
 */
#include "market/ResourceTradeLayer.h"

#include "base/Format.h"
#include "base/NumberText.h"
#include "engine/render/Sprite.h"
#include "localdb/Texts.h"
#include "localdb/VarMgr.h"
#include "market/ResourceSellLayer.h"
#include "uikit/BMLayout.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/lists/RowList.h"
#include "uikit/panels/Frames.h"

namespace {

// Tag of the label with the amount, within its card.
constexpr int kAmount = 1;
/// For grain; for iron the next one.
constexpr int kGoodsCard = 10;
// In the pixels of pictures.
constexpr float kCardHeight = 388;
// Of a card.
constexpr float kCardLeft = 0.09f;
constexpr float kCardPrice = 0.66f;
constexpr float kCardPicture = 0.44f;
constexpr float kCardEnd = 0.93f;
constexpr float kRivalX = 0.54f;
constexpr float kRivalY = 0.545f;

/// What is said of a trade. Where there is no limit, nothing is said of one.
struct Texts {
    Text limit;
    Text nextLimit;
    Text today;
    Text amount;
    Text price;
    const char* unitPrice;
    Text button;
    Text about;
};
// textsOf uses the number of a MarketTrade as the index, so the rows must stand in the order of
// that enum. Text::None as the limit makes init leave out the box with limits, and as the price it
// leaves out the price on the cards. The unit prices are only shown here; nothing is reckoned with
// them.
constexpr Texts kTexts[] = {
    {Text::SaleLimit, Text::SaleLimitNextLevel, Text::SoldToday, Text::InStock, Text::None, "", Text::Sell,
     Text::AboutSelling},
    {Text::TradeLimit, Text::TradeLimitNextLevel, Text::TradedToday, Text::LeftToday, Text::Price, "5", Text::Buy,
     Text::AboutBlackMarket},
    {Text::None, Text::None, Text::None, Text::InStockForBlackMarket, Text::OrderPrice, "0.5", Text::Sell,
     Text::AboutBlackMarket},
};

const Texts& textsOf(MarketTrade trade) {
    return kTexts[static_cast<size_t>(trade)];
}

}  // namespace

bool ResourceTradeLayer::init(const Ref<Building>& market, MarketTrade trade, Size size, const Callback<>& offered) {
    setContentSize(size);
    m_oOffered = offered;
    m_pMarket = market;
    m_eTrade = trade;
    const Texts& texts = textsOf(trade);
    Node* board = add(Node::create());
    // addLimits reads m_eTrade and this node's size, so both are set before it runs. The height it
    // gives back is taken from the list.
    board->setContentSize({size.width, size.height - (texts.limit != Text::None ? addLimits() : 0)});
    m_pRows = RowList::addTo(board, {.hasBar = false, .fill = {this, &ResourceTradeLayer::fillRow}, .height = [](int) {
                                         return BMLayout::toUnits(kCardHeight);
                                     }});
    m_pRows->describe("", TranslateUI(texts.about));
    m_pRows->setBouncing(false);
    m_pRows->reload(1);
    // The cards were built with empty amounts, so they are filled at once and not only after the
    // first second.
    refreshEntityCfg();
    schedule({this, &ResourceTradeLayer::refreshEntityCfg}, {.every = 1});
    return true;
}

float ResourceTradeLayer::addLimits() {
    const Ref<Sprite> box = Sprite::create("SecondUIBG/tishiwenzidi.png");
    add(box, {.at = {getWidth() / 2, getHeight() - 0.55f * box->getHeight()}});
    m_pLimit = uiAddLbl(box.get(), "", 0.05f, 0.7f, kOnPanel.value);
    m_pLimit->setMaxWidth(0.48f * box->getWidth());
    m_pNextLimit = uiAddLbl(box.get(), "", 0.05f, 0.3f, kOnPanel.good);
    m_pToday = uiAddValue(box, TranslateUI(textsOf(m_eTrade).today), "", 0.55f, 0.7f, kOnPanel);
    // Twice the 0.55 by which the box was moved down from the top: a box 100 high takes 110.
    return 1.1f * box->getHeight();
}

void ResourceTradeLayer::fillRow(TableCell* row, int) {
    for (const RsType type : {RsType::Grain, RsType::Iron}) {
        const bool isGrain = type == RsType::Grain;
        Node* card = row->add(Node::create(),
                              {.at = row->at(isGrain ? 0 : 0.5f, 0), .tag = kGoodsCard + static_cast<int>(type)});
        card->setContentSize({row->getWidth() / 2, row->getHeight()});
        card->add(Sprite::create(isGrain ? "vista/grain_booth.png" : "vista/iron_booth.png"),
                  {.at = card->at(0.5f, 0.5f)});
        fillCard(card, type);
    }
}

void ResourceTradeLayer::fillCard(Node* card, RsType type) {
    const Texts& texts = textsOf(m_eTrade);
    card->add(Sprite::create(getGoodsPicture(type)),
              {.at = card->at(0.28f, 0.67f), .anchor = {0.5f, 0.5f}, .height = kCardPicture * card->getHeight()});
    uiAddLbl(card, TranslateUI(type == RsType::Grain ? Text::Grain : Text::Iron), 0.54f, 0.69f, kOnPanel.value)
        ->setFont("Title", 36);
    const bool hasPrice = texts.price != Text::None;
    // Beside a price the caption may take 0.66 - 0.09 - 0.03 = 0.54 of the card, without one 0.88.
    uiAddLbl(card, TranslateUI(texts.amount), kCardLeft, 0.41f, kOnPanel.caption)
        ->setMaxWidth(((hasPrice ? kCardPrice : 1) - kCardLeft - 0.03f) * card->getWidth());
    card->add(Label::create("", {.font = "Title", .size = 36, .color = kOnPanel.value}),
              {.at = card->at(kCardLeft, 0.3f), .tag = kAmount, .anchor = {0, 0.5f}});
    if (hasPrice) {
        uiAddLbl(card, TranslateUI(texts.price), kCardPrice, 0.41f, kOnPanel.caption);
        Label* price = uiAddSpIconText(card, IconType::Coin, texts.unitPrice, kCardPrice, 0.3f);
        price->setFont("Title", 32);
        price->setColor(kOnPanel.value);
    }
    if (m_eTrade == MarketTrade::BuyOnBlackMarket) {
        const auto compare = [card](float others) {
            uiAddLbl(card, formatStr(TranslateUI(Text::OthersAsk), formatStr("%.1f", others)), kRivalX, kRivalY,
                     kOnPanel.good)
                ->setMaxWidth((kCardEnd - kRivalX) * card->getWidth());
        };
        // Bound to the card, since that is the node on which the answer writes.
        findOthersPrice(type, {card, compare});
    }
    const auto act = [this, type] { openForm(type); };
    MenuItem* button = leadOn(
        uiAddButton(card, TranslateUI(texts.button), 0.5f, 0.155f, {this, act}, ButtonSize::LL, ButtonRank::Main));
    // Only the button for grain is named, so that the name stands for a single one on the page.
    if (type == RsType::Grain) nameThing(*button, Thing::TradeGrain);
}

void ResourceTradeLayer::refreshEntityCfg() {
    for (const RsType type : {RsType::Grain, RsType::Iron}) {
        const bool isBought = m_eTrade == MarketTrade::BuyOnBlackMarket;
        // A buyer is told how much he may still trade, a seller how much he has in stock.
        const int amount = isBought ? getMostToTrade(m_eTrade, type, *m_pMarket) : getStock(type);
        // The list may have no cell for the row just now; then the amounts wait for the next
        // refresh.
        if (const TableCell* row = m_pRows->getCell(0))
            row->getChildByTag(kGoodsCard + static_cast<int>(type))->child<Label>(kAmount)->setText(num2str(amount));
    }
    // addLimits makes all three labels or none, so this one answers for the others.
    if (m_pLimit == nullptr) return;
    const Texts& texts = textsOf(m_eTrade);
    const int level = m_pMarket->getLevel();
    const bool isHighest = level >= VarMgr::sm_iMaxLevelOfBuilding;
    m_pLimit->setText(formatStr(TranslateUI(texts.limit), getDailyLimit(m_eTrade, level)));
    // At the highest level the limit of a next one is never asked for, and the line is emptied.
    m_pNextLimit->setText(isHighest ? "" : formatStr(TranslateUI(texts.nextLimit), getDailyLimit(m_eTrade, level + 1)));
    m_pToday->setText(num2str(getTradedToday(m_eTrade)));
}

// A trade in the form can change stock and limits, so the cards are refreshed as soon as it
// closes.
void ResourceTradeLayer::openForm(RsType type) {
    openScreen(ResourceSellLayer::create(m_pMarket, m_eTrade, type, m_oOffered),
               {.closed = {this, &ResourceTradeLayer::refreshEntityCfg}});
}
