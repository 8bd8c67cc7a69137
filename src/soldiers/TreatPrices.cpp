#include "soldiers/TreatPrices.h"

#include "base/NumberText.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/role/Role.h"
#include "uikit/boxes/DiamondOffer.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/Frames.h"

namespace {

constexpr float kIconX = 0.12f;
constexpr float kTreatmentButtonX = 0.66f;
/// Of the button.
constexpr float kCaptionX = 0.28f;
constexpr float kPriceX = 0.53f;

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
    MenuItem* button = uiAddButton(this, "", kTreatmentButtonX, height, {this, call}, ButtonSize::LLL);
    Label* caption = setCaption(button, TranslateUI(Text::TreatForDiamonds));
    caption->setMaxWidth(0.4f * button->getWidth());
    caption->setPosition(button->at(kCaptionX, 0.5f));
    Label* price = uiAddSpIconText(button, icon, "", kPriceX, 0.5f);
    price->setFont("Title", 26);
    price->setColor(kWhite);
    return {uiAddSpIconText(this, icon, "", kIconX, height), price, button};
}

void TreatPrices::show(const std::optional<TreatPrice>& price) {
    m_oPrice = price.value_or(TreatPrice{});
    const Role& role = *getMyRole();
    m_oCoins.show(m_oPrice.coins, role.getCoin());
    m_oDiamonds.show(m_oPrice.diamonds, role.getMoney());
    for (MenuItem* button : {m_oCoins.button, m_oDiamonds.button}) setUsable(button, price.has_value());
}

void TreatPrices::Line::show(int64_t needed, int64_t held) const {
    price->setText(num2str(needed));
    owned->setText(num2str(held));
    owned->setColor(needed > held ? kOnPanel.bad : kOnPanel.value);
}

void TreatPrices::callCoins() {
    if (getMyRole()->getCoin() < m_oPrice.coins) return showWarning(TranslateUI(Text::NotEnoughCoinsToTreat));
    m_oPay(false);
}

void TreatPrices::callDiamonds() {
    if (checkDiamonds(m_oPrice.diamonds)) m_oPay(true);
}
