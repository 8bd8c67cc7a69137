#include "market/ResourceItemLayer.h"

#include "base/BMClock.h"
#include "base/Format.h"
#include "base/NumberText.h"
#include "engine/render/Sprite.h"
#include "localdb/Texts.h"
#include "market/MarketTrade.h"
#include "model/DataModel.h"
#include "model/role/Role.h"
#include "model/shop/ResourceTradeMgr.h"
#include "uikit/boxes/StorageWarning.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/Frames.h"
#include "uikit/widgets/Buttons.h"
#include "uikit/widgets/ReverseTimeLayer.h"

namespace {

// Of a row.
constexpr float kGoodsX = 0.09f;
constexpr float kGoodsSize = 0.88f;
constexpr float kAmountX = 0.185f;
constexpr float kBetween = 0.015f;
constexpr float kUpperLine = 0.72f;
constexpr float kLowerLine = 0.3f;
constexpr float kOrderButtonX = 0.86f;

TextStyle getStatusStyle(Size row) {
    return {.font = "Helvetica-Bold", .size = 24, .color = kOnBoard.caption, .maxWidth = 0.26f * row.width};
}

}  // namespace

bool ResourceItemLayer::init(const Ref<ResourceTradeOrder>& order, bool isMine, Size size, const Callback<>& trade) {
    setContentSize(size);
    m_pOrder = order;
    m_oTrade = trade;
    if (const Ref<Sprite> goods = Sprite::create(getGoodsPicture(order->getResourceType())))
        add(goods, {.at = at(kGoodsX, 0.5f), .scale = kGoodsSize * getHeight() / goods->getHeight()});
    addPrice();
    if (!isMine) {
        uiAddButton(this, TranslateUI(Text::Buy), kOrderButtonX, 0.5f, {this, &ResourceItemLayer::callBuyResource},
                    ButtonSize::M, ButtonRank::Main);
        return true;
    }
    addTimeLeft();
    uiAddButton(this, TranslateUI(Text::CancelOrder), kOrderButtonX, 0.26f, {this, &ResourceItemLayer::takeGoods},
                ButtonSize::M, ButtonRank::Quiet);
    return true;
}

/// How much of what it is, and what that costs: so many at such a price come to so many coins.
void ResourceItemLayer::addPrice() {
    const int amount = m_pOrder->getTradeSum();
    const float price = m_pOrder->getUnitPrice();
    const bool isGrain = m_pOrder->getResourceType() == RsType::Grain;
    const auto goOn = [this](const Node& text) { return text.getBoundingBox().right() / getWidth() + kBetween; };
    Label* goods =
        uiAddLbl(this, TranslateUI(isGrain ? Text::Grain : Text::Iron), kAmountX, kUpperLine, kOnBoard.caption);
    goods->setFont("Title", 34);
    uiAddLbl(this, num2str(amount), goOn(*goods), kUpperLine, kOnBoard.value)->setFont("Title", 38);
    Label* each = uiAddLbl(this, formatStr("× %.1f =", price), kAmountX, kLowerLine, kOnBoard.caption);
    each->setFont("Title", 30);
    Label* total =
        uiAddSpIconText(this, IconType::Coin, num2str(getTradePrice(amount, price)), goOn(*each), kLowerLine);
    total->setFont("Title", 38);
    total->setColor(kOnBoard.value);
}

void ResourceItemLayer::addTimeLeft() {
    const TextStyle style = getStatusStyle(getContentSize());
    m_pStatus = add(Label::create(TranslateUI(Text::OnSale), style), {.at = at(kOrderButtonX, 0.83f)});
    const auto left = ReverseTimeLayer::createUntil(m_pOrder->getTradetime(), style);
    m_pTimeLeft = add(left, {.at = at(kOrderButtonX, 0.63f)});
    left->setCallBack({this, &ResourceItemLayer::changeOrderStatus});
    if (m_pOrder->getTradetime() <= getMillisServer()) changeOrderStatus();
}

void ResourceItemLayer::changeOrderStatus() {
    remove(m_pTimeLeft);
    m_pStatus->setText(TranslateUI(Text::SaleEnded));
    m_pStatus->setPosition(at(kOrderButtonX, 0.73f));
}

void ResourceItemLayer::callBuyResource() {
    const int64_t coins = getMyRole()->getCoin();
    if (coins < getCoinsNeeded(m_pOrder->getTradeSum(), m_pOrder->getUnitPrice()))
        return showToast(TranslateUI(Text::NotEnoughCoinsToBuy));
    takeGoods();
}

void ResourceItemLayer::takeGoods() {
    takeIntoStorage({{m_pOrder->getResourceType(), m_pOrder->getTradeSum()}}, m_oTrade);
}
