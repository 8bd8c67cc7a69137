#include "copies/MercenaryCard.h"

#include "base/Format.h"
#include "engine/actions/Actions.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "model/activities/CopyRules.h"
#include "uikit/AudioMgr.h"
#include "uikit/TextLook.h"
#include "uikit/people/ItemCards.h"
#include "uikit/widgets/NamePlate.h"

namespace {

constexpr float kHoldSeconds = 0.8f;
constexpr int kHolding = 1;
/// Of the card. Below it there is room for a price.
constexpr Size kTile{1.48f, 1.46f};
constexpr Point kTileMiddle{0.5f, 0.4f};
constexpr Point kBox{0.96f, 0.94f};
constexpr float kBoxScale = 0.8f;
constexpr float kGainY = 1.02f;
constexpr float kGainWidth = 1.25f;

}  // namespace

bool MercenaryCard::init(const Call& chosen, const Callback<>& held) {
    if (!MenuItem::init({.normal = "SecondUIBG/buduibingkuang.png", .pressedOpacity = 153}, chosen)) return false;
    closeAutoMoveLabel();
    m_oHeld = held;
    const Size tile{kTile.width * getWidth(), kTile.height * getHeight()};
    const Place place{.at = at(kTileMiddle.x, kTileMiddle.y), .z = -1};
    add(NineSlice::create("SpecialUI/tile.png", tile), place);
    m_arrHired = {
        add(NineSlice::create("SpecialUI/tile_chosen.png", tile), place),
        add(Sprite::create("SecondUIBtn/duoxuananniun01.png"), {.at = at(kBox.x, kBox.y), .z = 2, .scale = kBoxScale})};
    return true;
}

void MercenaryCard::show(const Mercenaries& offer) {
    remove(m_pSoldiers);
    m_pSoldiers = add(getSoldierSprite(offer.soldierType, offer.count, false), {.at = at(0.5f, 0.5f)});
}

void MercenaryCard::setHired(bool isHired) {
    for (Node* sign : m_arrHired) {
        if (sign != nullptr) sign->setVisible(isHired);
    }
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
