/*
 * Fills one row of an order list with goods, price and a button. For another player's order the
 * button is checked against the player's coins every second; his own order has a countdown
 * instead, which gives way to a closing word. Both buttons end in takeGoods, which hands the goods
 * and the given callback to the storage check.
 */
#include "market/ResourceItemLayer.h"

#include "base/BMClock.h"
#include "base/Format.h"
#include "base/NumberText.h"
#include "engine/render/Sprite.h"
#include "localdb/Texts.h"
#include "market/MarketTrade.h"
#include "market/Stall.h"
#include "model/DataModel.h"
#include "model/role/Role.h"
#include "uikit/Earning.h"
#include "uikit/Missing.h"
#include "uikit/boxes/StorageWarning.h"
#include "uikit/panels/Frames.h"
#include "uikit/widgets/Buttons.h"
#include "uikit/widgets/ReverseTimeLayer.h"

namespace {

/// Of a row, between two words.
constexpr float kBetween = 0.015f;

TextStyle getStatusStyle(Size row) {
    return {.font = "Helvetica-Bold", .size = 24, .color = kOnPanel.caption, .maxWidth = 0.26f * row.width};
}

}  // namespace

bool ResourceItemLayer::init(const Ref<ResourceTradeOrder>& order, bool isMine, Size size, const Callback<>& trade) {
    setContentSize(size);
    m_pOrder = order;
    m_oTrade = trade;
    stall::furnish(*this, order->getResourceType(), num2str(order->getTradeSum()));
    addPrice(isMine);
    if (!isMine) {
        m_pBuy = uiAddButton(this, TranslateUI(Text::Buy), stall::kButtonX, stall::kButtonY,
                             {this, &ResourceItemLayer::takeGoods}, ButtonSize::M, ButtonRank::Main);
        setAimed(*m_pBuy);
        // The first check is made here, so that the button doesn't have to wait for the timer. It
        // needs m_pBuy.
        tellMissing();
        schedule({this, &ResourceItemLayer::tellMissing}, {.every = 1});
        return true;
    }
    addTimeLeft();
    uiAddButton(this, TranslateUI(Text::CancelOrder), stall::kButtonX, 0.26f, {this, &ResourceItemLayer::takeGoods},
                ButtonSize::M, ButtonRank::Quiet);
    return true;
}

void ResourceItemLayer::tellMissing() {
    Missing missing;
    // When the coins suffice, an empty missing is passed on all the same, so that the button can
    // recover once the player has earned enough.
    if (getMyRole()->getCoin() < getCoinsNeeded(m_pOrder->getTradeSum(), m_pOrder->getUnitPrice())) {
        missing = getMissing(TranslateUI(Text::TooFewCoins), earnCoins());
        missing.why = formatStr("%s\n%s", TranslateUI(Text::NotEnoughCoinsToBuy), missing.why);
    }
    setMissing(m_pBuy, missing, kOnPanel);
}

/// So many at such a price come to so many coins.
void ResourceItemLayer::addPrice(bool isMine) {
    const int amount = m_pOrder->getTradeSum();
    const float price = m_pOrder->getUnitPrice();
    const int64_t whole = getTradePrice(amount, price);
    // Whoever sells gets what the market leaves him.
    const int64_t coins = isMine ? whole - getMarketTax(whole) : whole;
    Label* each = uiAddLbl(this, formatStr(isMine ? "× %.1f - 10%% =" : "× %.1f =", price), stall::kTextX,
                           stall::kLowerLine, kOnPanel.caption);
    // Set before the text is measured, because the total is placed after its right edge.
    each->setFont("Title", 30);
    Label* total = uiAddSpIconText(this, IconType::Coin, num2str(coins),
                                   each->getBoundingBox().right() / getWidth() + kBetween, stall::kLowerLine);
    total->setFont("Title", 38);
    total->setColor(kOnPanel.value);
}

void ResourceItemLayer::addTimeLeft() {
    const TextStyle style = getStatusStyle(getContentSize());
    m_pStatus = add(Label::create(TranslateUI(Text::OnSale), style), {.at = at(stall::kButtonX, 0.7f)});
    const auto left = ReverseTimeLayer::createUntil(m_pOrder->getTradetime(), style);
    m_pTimeLeft = add(left, {.at = at(stall::kButtonX, 0.54f)});
    left->setCallBack({this, &ResourceItemLayer::changeOrderStatus});
    // An order that ended before the row was built gets its closing word at once. Both nodes must
    // exist by then.
    if (m_pOrder->getTradetime() <= getMillisServer()) changeOrderStatus();
}

void ResourceItemLayer::changeOrderStatus() {
    remove(m_pTimeLeft);
    m_pStatus->setText(TranslateUI(Text::SaleEnded));
    // Halfway between the two lines it replaces, at 0.7 and 0.54.
    m_pStatus->setPosition(at(stall::kButtonX, 0.62f));
}

void ResourceItemLayer::takeGoods() {
    // Buying and cancelling both bring goods into storage, so both come this way.
    takeIntoStorage({{m_pOrder->getResourceType(), m_pOrder->getTradeSum()}}, m_oTrade);
}
