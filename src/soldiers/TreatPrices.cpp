#include "soldiers/TreatPrices.h"

#include "base/Format.h"
#include "engine/text/Label.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/role/Role.h"
#include "uikit/boxes/DiamondOffer.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/PriceButton.h"
#include "uikit/panels/ResTagLayer.h"

namespace {

// Of what the player owns.
constexpr float kCaptionX = 0.15f;
constexpr float kCoinsX = 0.46f;
constexpr float kDiamondsX = 0.73f;
constexpr float kCaptionWidth = 0.2f;

}  // namespace

TreatPrices* TreatPrices::addTo(Node* panel, Heights heights, const Pay& pay) {
    return panel->add(make<TreatPrices>(panel->getContentSize(), heights, pay));
}

bool TreatPrices::init(Size size, Heights heights, const Pay& pay) {
    setContentSize(size);
    m_oPay = pay;
    add(Label::create(TranslateUI(Text::YouHave),
                      {.size = 22, .color = kOnPanel.caption, .maxWidth = kCaptionWidth * getWidth()}),
        {.at = at(kCaptionX, heights.purse), .anchor = {0, 0.5f}});
    m_oCoins = addWay(RsType::Coin, heights.purse, heights.coins, &TreatPrices::callCoins);
    m_oDiamonds = addWay(RsType::Diamond, heights.purse, heights.diamonds, &TreatPrices::callDiamonds);
    show(0, {});
    return true;
}

TreatPrices::Way TreatPrices::addWay(RsType type, float purse, float height, void (TreatPrices::*call)()) {
    const bool isCoin = type == RsType::Coin;
    return {type, add(ResTagLayer::create(type, 0, 22), {.at = at(isCoin ? kCoinsX : kDiamondsX, purse)}),
            uiAddButton(this, TranslateUI(Text::TreatForDiamonds), 0.5f, height, {this, call}, ButtonSize::LLL,
                        isCoin ? ButtonRank::Main : ButtonRank::Act)};
}

void TreatPrices::show(int count, const std::optional<TreatPrice>& price) {
    m_oPrice = price.value_or(TreatPrice{});
    const Role& role = *getMyRole();
    const std::string caption =
        count > 0 ? formatStr(TranslateUI(Text::TreatCount), count) : TranslateUI(Text::TreatForDiamonds);
    m_oCoins.show(caption, m_oPrice.coins, role.getCoin());
    m_oDiamonds.show(caption, m_oPrice.diamonds, role.getMoney());
    for (MenuItem* button : {m_oCoins.button, m_oDiamonds.button}) setUsable(button, price.has_value());
}

void TreatPrices::Way::show(std::string_view caption, int64_t needed, int64_t held) const {
    setPricedCaption(button, caption, type, needed, needed <= held);
    owned->setNumber(held);
    owned->setColor(needed > held ? kOnPanel.bad : kOnPanel.value);
}

void TreatPrices::callCoins() {
    if (getMyRole()->getCoin() < m_oPrice.coins) return showWarning(TranslateUI(Text::NotEnoughCoinsToTreat));
    m_oPay(false);
}

void TreatPrices::callDiamonds() {
    if (checkDiamonds(m_oPrice.diamonds)) m_oPay(true);
}
