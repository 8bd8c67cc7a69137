#include "copies/MercenaryCard.h"

#include "base/Format.h"
#include "engine/actions/Actions.h"
#include "localdb/Texts.h"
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
constexpr float kGainY = 1.02f;
constexpr float kGainWidth = 1.25f;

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
    NamePlate* gain =
        add(NamePlate::create(formatStr(TranslateUI(Text::MoreGates), gates), {.size = 26, .color = kOnBoard.good}),
            {.at = at(0.5f, kGainY), .z = 3});
    gain->fit(kGainWidth * getWidth());
    m_pGain = gain;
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
