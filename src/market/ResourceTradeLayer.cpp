#include "market/ResourceTradeLayer.h"

#include "base/Format.h"
#include "base/NumberText.h"
#include "engine/render/Sprite.h"
#include "localdb/Texts.h"
#include "localdb/VarMgr.h"
#include "market/ResourceSellLayer.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/panels/Crest.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/RowList.h"

namespace {

constexpr int kAmount = 1;
constexpr float kAmountX = 0.43f;
constexpr float kGoodsIconX = 0.075f;
constexpr float kGoodsNameX = 0.125f;
constexpr float kTradeButtonX = 0.85f;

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

bool ResourceTradeLayer::init(const Ref<Building>& market, MarketTrade trade, Size size) {
    setContentSize(size);
    m_pMarket = market;
    m_eTrade = trade;
    const Texts& texts = textsOf(trade);
    Node* board = add(Node::create());
    board->setContentSize({size.width, size.height - (texts.limit != Text::None ? addLimits() : 0)});
    std::vector<RowListOptions::Column> columns{{TranslateUI(Text::Goods), 0.15f},
                                                {TranslateUI(texts.amount), kAmountX}};
    if (texts.price != Text::None) columns.push_back({TranslateUI(texts.price), 0.635f});
    m_pRows = RowList::addTo(
        board,
        {.columns = columns, .fill = {this, &ResourceTradeLayer::fillRow}, .nothing = {.emblem = "emblem/coin.png"}});
    m_pRows->describe("", TranslateUI(texts.about));
    m_pRows->setBouncing(false);
    m_pRows->reload(2);
    refreshEntityCfg();
    schedule({this, &ResourceTradeLayer::refreshEntityCfg}, {.every = 1});
    return true;
}

float ResourceTradeLayer::addLimits() {
    const Ref<Sprite> box = Sprite::create("SecondUIBG/tishiwenzidi.png");
    add(box, {.at = {getWidth() / 2, getHeight() - 0.55f * box->getHeight()}});
    m_pLimit = uiAddPlainText(box, "", 0.05f, 0.7f);
    m_pLimit->setMaxWidth(0.48f * box->getWidth());
    m_pNextLimit = uiAddPlainText(box, "", 0.05f, 0.3f);
    m_pToday = uiAddValue(box, TranslateUI(textsOf(m_eTrade).today), "", 0.55f, 0.7f);
    return 1.1f * box->getHeight();
}

void ResourceTradeLayer::fillRow(TableCell* row, int index) {
    const auto type = static_cast<RsType>(index);
    const Texts& texts = textsOf(m_eTrade);
    row->add(Sprite::create(getResourceIcon(type)), {.at = row->at(kGoodsIconX, 0.5f)});
    uiAddLbl(row, TranslateUI(type == RsType::Grain ? Text::Grain : Text::Iron), kGoodsNameX, 0.5f, kOnBoard.value)
        ->setMaxWidth(0.18f * row->getWidth());
    row->add(Label::create("", {.font = "Title", .size = 28}), {.at = row->at(kAmountX, 0.5f), .tag = kAmount});
    const std::vector<Label*> written = m_pRows->write(row, {"", "", texts.unitPrice});
    if (texts.price != Text::None) uiAddSign(*written.back(), "emblem/coin.png");
    const auto act = [this, type] { openForm(type); };
    MenuItem* button = uiAddButton(row, TranslateUI(texts.button), kTradeButtonX, 0.5f, {this, act});
    if (type == RsType::Grain) nameThing(*button, Thing::TradeGrain);
}

void ResourceTradeLayer::refreshEntityCfg() {
    for (const RsType type : {RsType::Grain, RsType::Iron}) {
        const bool isBought = m_eTrade == MarketTrade::BuyOnBlackMarket;
        const int amount = isBought ? getMostToTrade(m_eTrade, type, *m_pMarket) : getStock(type);
        if (const TableCell* row = m_pRows->getCell(static_cast<int>(type))) {
            row->child<Label>(kAmount)->setText(num2str(amount));
        }
    }
    if (m_pLimit == nullptr) return;
    const Texts& texts = textsOf(m_eTrade);
    const int level = m_pMarket->getLevel();
    const bool isHighest = level >= VarMgr::sm_iMaxLevelOfBuilding;
    m_pLimit->setText(formatStr(TranslateUI(texts.limit), getDailyLimit(m_eTrade, level)));
    m_pNextLimit->setText(isHighest ? "" : formatStr(TranslateUI(texts.nextLimit), getDailyLimit(m_eTrade, level + 1)));
    m_pToday->setText(num2str(getTradedToday(m_eTrade)));
}

void ResourceTradeLayer::openForm(RsType type) {
    openScreen(ResourceSellLayer::create(m_pMarket, m_eTrade, type),
               {.closed = {this, &ResourceTradeLayer::refreshEntityCfg}});
}
