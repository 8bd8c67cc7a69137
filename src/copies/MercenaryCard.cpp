#include "copies/MercenaryCard.h"

#include "copies/Enemies.h"
#include "engine/actions/Actions.h"
#include "model/activities/CopyRules.h"
#include "uikit/AudioMgr.h"
#include "uikit/TextLook.h"
#include "uikit/people/ItemCards.h"
#include "uikit/widgets/NamePlate.h"

namespace {

constexpr float kHoldSeconds = 0.8f;
constexpr int kHolding = 1;
/// Of the card.
constexpr Point kBox{0.88f, 0.9f};
constexpr float kBoxScale = 0.8f;
constexpr Point kGain{0.66f, 1.02f};
constexpr float kGateSize = 0.24f;

}  // namespace

bool MercenaryCard::init(const Call& chosen, const Callback<>& held) {
    if (!MenuItem::init({.normal = "SecondUIBG/buduibingkuang.png", .pressedOpacity = 153}, chosen)) return false;
    closeAutoMoveLabel();
    m_oHeld = held;
    m_pHired = add(Sprite::create("SecondUIBG/bingkaxuanzhong.png"), {.at = at(0.5f, 0.5f), .z = 2});
    if (m_pHired == nullptr) return true;
    m_pHired->add(Sprite::create("SecondUIBtn/duoxuananniun01.png"),
                  {.at = m_pHired->toNode(toWorld(at(kBox.x, kBox.y))), .scale = kBoxScale});
    return true;
}

void MercenaryCard::show(const Mercenaries& offer) {
    remove(m_pSoldiers);
    m_pSoldiers = add(getSoldierSprite(offer.soldierType, offer.count, false), {.at = at(0.5f, 0.5f)});
}

void MercenaryCard::setHired(bool isHired) {
    if (m_pHired != nullptr) m_pHired->setVisible(isHired);
}

void MercenaryCard::showGain(int gates) {
    remove(m_pGain);
    m_pGain = nullptr;
    if (gates <= 0) return;
    m_pGain = add(NamePlate::create("+" + std::to_string(gates), {.size = 32, .color = kOnBoard.good}),
                  {.at = at(kGain.x, kGain.y), .z = 3});
    // Taken gates look like this in the forecast, too.
    Sprite* gate =
        m_pGain->add(Sprite::create(kDefendersSign),
                     {.at = m_pGain->at(0.1f, 0.5f), .anchor = {1, 0.5f}, .height = kGateSize * getHeight()});
    if (gate != nullptr) gate->add(Sprite::create("state/won.png"), {.at = gate->at(0.8f, 0.75f)});
}

void MercenaryCard::recommend(bool on) {
    remove(m_pLight);
    m_pLight = nullptr;
    if (!on) return;
    m_pLight = add(Sprite::create("moment/rays.png"), {.at = at(0.5f, 0.5f), .z = -2, .width = 2.3f * getWidth()});
    if (m_pLight == nullptr) return;
    m_pLight->setDecoration(true);
    m_pLight->run(forever(rotateBy(12, 360)));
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
