/*
 * A menu button that tells a short tap from a long hold. select starts a timer and unselect stops
 * it; if it runs out first, hold sets m_bWasHeld and calls the held callback, and activate then
 * ignores the tap that ends the hold. The parts lie in layers, with the offer at 1, the hired box
 * at 2 and the gain at 3.
 */
#include "copies/MercenaryCard.h"

#include "base/Format.h"
#include "engine/actions/Actions.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "model/activities/CopyRules.h"
#include "uikit/AudioMgr.h"
#include "uikit/TextLook.h"
#include "uikit/people/TroopScene.h"
#include "uikit/prizes/ResTagLayer.h"
#include "uikit/widgets/NamePlate.h"

namespace {

constexpr float kHoldSeconds = 0.8f;
constexpr int kHolding = 1;
// Of the card.
constexpr float kSoldierHeight = 0.76f;
constexpr float kGround = 0.24f;
constexpr float kCountY = 0.29f;
constexpr float kPriceY = 0.12f;
constexpr Point kBox{0.88f, 0.88f};
constexpr float kBoxScale = 0.8f;
constexpr float kGainY = 0.99f;

}  // namespace

bool MercenaryCard::init(Size size, const Call& chosen, const Callback<>& held) {
    if (!MenuItem::init({.normal = NineSlice::create("SpecialUI/tile.png", size), .pressedOpacity = 153}, chosen))
        return false;
    closeAutoMoveLabel();
    m_oHeld = held;
    // The frame gets no depth of its own and so lies beneath the soldiers, while the box lies
    // above them. setHired switches both and passes over one that is null.
    m_arrHired = {
        add(NineSlice::create("SpecialUI/tile_chosen.png", size), {.at = at(0.5f, 0.5f)}),
        add(Sprite::create("SecondUIBtn/duoxuananniun01.png"), {.at = at(kBox.x, kBox.y), .z = 2, .scale = kBoxScale})};
    return true;
}

void MercenaryCard::show(const Mercenaries& offer, RsType price) {
    // What depends on the offer hangs under this one node, so removing it clears the previous
    // offer at once.
    remove(m_pSoldiers);
    m_pSoldiers = add(Node::create(), {.z = 1});
    m_pSoldiers->setContentSize(getContentSize());
    m_pSoldiers->add(Sprite::create(TroopScene::getSoldierPicture(offer.soldierType)),
                     {.at = at(0.5f, kGround), .anchor = {0.5f, 0}, .height = kSoldierHeight * getHeight()});
    m_pSoldiers->add(NamePlate::create(std::to_string(offer.count), {.size = 28}), {.at = at(0.5f, kCountY)});
    const Ref<ResTagLayer> tag = ResTagLayer::create(price, offer.price, 28);
    tag->setColor(kOnBoard.value);
    m_pSoldiers->add(tag, {.at = at(0.5f, kPriceY)});
}

void MercenaryCard::setHired(bool isHired) {
    for (Node* sign : m_arrHired) {
        if (sign != nullptr) sign->setVisible(isHired);
    }
}

void MercenaryCard::showGain(int gates) {
    remove(m_pGain);
    // Cleared before the early return, or the next call would remove a node that is already gone.
    m_pGain = nullptr;
    if (gates <= 0) return;
    NamePlate* gain =
        add(NamePlate::create(formatStr(TranslateUI(Text::MoreGates), gates), {.size = 26, .color = kOnBoard.good}),
            {.at = at(0.5f, kGainY), .z = 3});
    gain->fit(getWidth());
    m_pGain = gain;
}

void MercenaryCard::select() {
    MenuItem::select();
    // Reset only here, so that the flag outlives unselect and is still set when activate asks for
    // it.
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
