#include "copies/MercenaryCard.h"

#include "engine/actions/Actions.h"
#include "model/activities/CopyRules.h"
#include "uikit/AudioMgr.h"
#include "uikit/panels/ItemCards.h"

namespace {

constexpr float kHoldSeconds = 0.8f;
constexpr int kHolding = 1;
/// Of the card.
constexpr Point kBox{0.88f, 0.9f};
constexpr float kBoxScale = 0.8f;

}  // namespace

bool MercenaryCard::init(const Call& chosen, const Callback<>& held) {
    if (!MenuItem::init({.normal = "SecondUIBG/buduibingkuang.png", .pressedOpacity = 153}, chosen)) return false;
    closeAutoMoveLabel();
    m_oHeld = held;
    m_pHired = add(Sprite::create("SecondUIBG/bingkaxuanzhong.png"), {.at = at(0.5f, 0.5f), .z = 2});
    m_pHired->add(Sprite::create("SecondUIBtn/duoxuananniun01.png"),
                  {.at = m_pHired->toNode(toWorld(at(kBox.x, kBox.y))), .scale = kBoxScale});
    return true;
}

void MercenaryCard::show(const Mercenaries& offer) {
    remove(m_pSoldiers);
    m_pSoldiers = add(getSoldierSprite(offer.soldierType, offer.count, false), {.at = at(0.5f, 0.5f)});
}

void MercenaryCard::setHired(bool isHired) {
    m_pHired->setVisible(isHired);
}

void MercenaryCard::select() {
    MenuItem::select();
    m_bWasHeld = false;
    run(sequence(delay(kHoldSeconds), call({this, &MercenaryCard::hold})))->setTag(kHolding);
}

void MercenaryCard::unselect() {
    MenuItem::unselect();
    stopActionByTag(kHolding);
}

void MercenaryCard::activate() {
    if (m_bWasHeld) return;
    AudioMgr::sharedInstance().musicButtonClick();
    MenuItem::activate();
}

void MercenaryCard::hold() {
    m_bWasHeld = true;
    m_oHeld();
}
