/*
 * Offers coins and diamonds side by side, with what the player owns of each above them. The owner
 * calls show whenever its number or price changes; the price is kept until a tap, which checks it
 * against the player's means and then calls m_oPay, with true for diamonds. The treating itself is
 * left to that callback.
 */
#include "soldiers/TreatPrices.h"

#include "base/Format.h"
#include "engine/text/Label.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/role/Role.h"
#include "uikit/BMLayout.h"
#include "uikit/Things.h"
#include "uikit/boxes/DiamondOffer.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/Frames.h"
#include "uikit/prizes/PriceButton.h"
#include "uikit/prizes/ResTagLayer.h"

namespace {

// Of the panel's width: the buttons, and what the player owns.
constexpr float kCoinsX = 0.265f;
// Mirrors the coins' button: 0.265 and 0.735 lie equally far from the middle.
constexpr float kDiamondsX = 0.735f;
constexpr float kPurseX = 0.09f;
constexpr float kOwnedCoinsX = 0.46f;
constexpr float kOwnedDiamondsX = 0.78f;
constexpr float kPurseWidth = 0.24f;
/// Above the buttons, in pixels.
constexpr float kPurseUp = 64;

}  // namespace

TreatPrices* TreatPrices::addTo(Node* panel, float height, const Pay& pay) {
    return panel->add(make<TreatPrices>(panel->getContentSize(), height, pay));
}

bool TreatPrices::init(Size size, float height, const Pay& pay) {
    setContentSize(size);
    m_oPay = pay;
    add(Label::create(TranslateUI(Text::YouHave),
                      {.size = 26, .color = kOnPanel.caption, .maxWidth = kPurseWidth * size.width}),
        {.at = at(kPurseX, height) + Point{0, BMLayout::toUnits(kPurseUp)}, .anchor = {0, 0.5f}});
    m_oCoins = addWay(RsType::Coin, height, &TreatPrices::callCoins);
    nameThing(*m_oCoins.button, Thing::PayHealers);
    m_oDiamonds = addWay(RsType::Diamond, height, &TreatPrices::callDiamonds);
    m_pFree = add(Label::create(TranslateUI(Text::FreeOfCharge),
                                {.font = "Title", .size = 34, .color = kOnPanel.good, .maxWidth = 0.4f * size.width}),
                  {.at = at(kDiamondsX, height)});
    // Both buttons start unusable, until the owner shows a price.
    show(0, {});
    return true;
}

// Both ways are built alike and differ in place, rank and the method that a tap calls. The purse
// starts at 0, and show puts in the real number.
TreatPrices::Way TreatPrices::addWay(RsType type, float height, void (TreatPrices::*call)()) {
    const bool isCoin = type == RsType::Coin;
    const float x = isCoin ? kCoinsX : kDiamondsX;
    const Point purse = at(isCoin ? kOwnedCoinsX : kOwnedDiamondsX, height) + Point{0, BMLayout::toUnits(kPurseUp)};
    return {type, add(ResTagLayer::create(type, 0, 26), {.at = purse}),
            uiAddButton(this, TranslateUI(Text::TreatForDiamonds), x, height, {this, call}, ButtonSize::LLL,
                        isCoin ? ButtonRank::Main : ButtonRank::Act)};
}

void TreatPrices::show(int count, const std::optional<TreatPrice>& price) {
    // Replaces the former price even when there is none, so a later tap can't use a stale one.
    m_oPrice = price.value_or(TreatPrice{});
    const Role& role = *getMyRole();
    const std::string caption =
        count > 0 ? formatStr(TranslateUI(Text::TreatCount), count) : TranslateUI(Text::TreatForDiamonds);
    // Nobody pays for what is free.
    const bool isFree = count > 0 && price && price->coins == 0;
    // A missing price doesn't count as free. When it is free, the note stands in the place of the
    // diamonds' button, and the coins' button remains to start the treatment.
    m_oDiamonds.button->setVisible(!isFree);
    m_pFree->setVisible(isFree);
    m_oCoins.show(caption, m_oPrice.coins, role.getCoin());
    m_oDiamonds.show(caption, m_oPrice.diamonds, role.getMoney());
    // Usable means only that there is a price. A button that costs too much can still be tapped,
    // and the tap itself deals with the lack.
    for (MenuItem* button : {m_oCoins.button, m_oDiamonds.button}) setUsable(button, price.has_value());
}

void TreatPrices::Way::show(std::string_view caption, int64_t needed, int64_t held) const {
    // Just enough will do: with 500 held, 500 needed is still affordable, and 501 turns the purse
    // to the bad colour.
    setPricedCaption(button, caption, type, needed, needed <= held);
    owned->setNumber(held);
    owned->setColor(needed > held ? kOnPanel.bad : kOnPanel.value);
}

void TreatPrices::callCoins() {
    // Asks the role again, since the coins may have changed since show last ran. A price of 0
    // passes even with an empty purse.
    if (getMyRole()->getCoin() < m_oPrice.coins) return showWarning(TranslateUI(Text::NotEnoughCoinsToTreat));
    m_oPay(false);
}

void TreatPrices::callDiamonds() {
    // Pays only if checkDiamonds agrees; otherwise the owner hears nothing of the tap.
    if (checkDiamonds(m_oPrice.diamonds)) m_oPay(true);
}
