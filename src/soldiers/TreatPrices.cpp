#include "soldiers/TreatPrices.h"

#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/role/Role.h"
#include "uikit/boxes/DiamondOffer.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/Frames.h"

namespace {

constexpr float kIconX = 0.12f;
constexpr float kTreatmentButtonX = 0.8f;

void showPrice(Label& label, int64_t price, int64_t owned) {
    label.setText(std::to_string(price) + " / " + std::to_string(owned));
    label.setColor(price > owned ? kOnPanel.bad : kOnPanel.value);
}

}  // namespace

TreatPrices* TreatPrices::addTo(Node* panel, Heights heights, const Pay& pay) {
    return panel->add(make<TreatPrices>(panel->getContentSize(), heights, pay));
}

bool TreatPrices::init(Size size, Heights heights, const Pay& pay) {
    setContentSize(size);
    m_oPay = pay;
    m_oCoins = addLine(RsType::Coin, heights.coins, &TreatPrices::callCoins);
    m_oDiamonds = addLine(RsType::Diamond, heights.diamonds, &TreatPrices::callDiamonds);
    show({});
    return true;
}

TreatPrices::Line TreatPrices::addLine(RsType type, float height, void (TreatPrices::*call)()) {
    const IconType icon = type == RsType::Coin ? IconType::Coin : IconType::Diamond;
    return {uiAddSpIconText(this, icon, "", kIconX, height),
            uiAddButton(this, TranslateUI(Text::TreatForDiamonds), kTreatmentButtonX, height, {this, call})};
}

void TreatPrices::show(const std::optional<TreatPrice>& price) {
    m_oPrice = price.value_or(TreatPrice{});
    const Role& role = *getMyRole();
    showPrice(*m_oCoins.price, m_oPrice.coins, role.getCoin());
    showPrice(*m_oDiamonds.price, m_oPrice.diamonds, role.getMoney());
    for (MenuItem* button : {m_oCoins.button, m_oDiamonds.button}) setUsable(button, price.has_value());
}

void TreatPrices::callCoins() {
    if (getMyRole()->getCoin() < m_oPrice.coins) return showWarning(TranslateUI(Text::NotEnoughCoinsToTreat));
    m_oPay(false);
}

void TreatPrices::callDiamonds() {
    if (checkDiamonds(m_oPrice.diamonds)) m_oPay(true);
}
