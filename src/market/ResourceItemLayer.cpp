#include "market/ResourceItemLayer.h"

#include "base/BMClock.h"
#include "engine/render/Sprite.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/role/Role.h"
#include "uikit/boxes/StorageWarning.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/PanelParts.h"
#include "uikit/widgets/Buttons.h"
#include "uikit/widgets/ReverseTimeLayer.h"

namespace {

constexpr float kIconX = 0.08f;
constexpr float kStatusX = 0.725f;
constexpr float kOrderButtonX = 0.895f;

TextStyle getStatusStyle(Size row) {
    return {.font = "Helvetica-Bold", .size = 23, .color = kOnBoard.caption, .maxWidth = 0.165f * row.width};
}

}  // namespace

bool ResourceItemLayer::init(const Ref<ResourceTradeOrder>& order, bool isMine, Size size, const Callback<>& trade) {
    setContentSize(size);
    m_pOrder = order;
    m_oTrade = trade;
    add(Sprite::create(getResourceIcon(order->getResourceType())), {.at = at(kIconX, 0.5f)});
    if (!isMine) {
        uiAddButton(this, TranslateUI(Text::Buy), kOrderButtonX, 0.5f, {this, &ResourceItemLayer::callBuyResource});
        return true;
    }
    addTimeLeft();
    uiAddButton(this, TranslateUI(Text::CancelOrder), kOrderButtonX, 0.5f, {this, &ResourceItemLayer::takeGoods},
                ButtonSize::S, ButtonRank::Quiet);
    return true;
}

void ResourceItemLayer::addTimeLeft() {
    const TextStyle style = getStatusStyle(getContentSize());
    m_pStatus = add(Label::create(TranslateUI(Text::OnSale), style), {.at = at(kStatusX, 0.7f)});
    const auto left = ReverseTimeLayer::createUntil(m_pOrder->getTradetime(), style);
    m_pTimeLeft = add(left, {.at = at(kStatusX, 0.3f)});
    left->setCallBack({this, &ResourceItemLayer::changeOrderStatus});
    if (m_pOrder->getTradetime() <= getMillisServer()) changeOrderStatus();
}

void ResourceItemLayer::changeOrderStatus() {
    remove(m_pTimeLeft);
    m_pStatus->setText(TranslateUI(Text::SaleEnded));
    m_pStatus->setPosition(at(kStatusX, 0.5f));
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
