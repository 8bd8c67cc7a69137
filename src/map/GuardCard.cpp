/*
 * Builds a button that shows some soldiers on a framed card and opens the item screen for them
 * when tapped. The caller gets the button back and may arrange it further.
 */
#include "map/GuardCard.h"

#include "uikit/Screens.h"
#include "uikit/people/ItemCards.h"
#include "uikit/people/SoldierLooks.h"
#include "uikit/widgets/Buttons.h"

namespace {

constexpr float kScale = 1.25f;

}  // namespace

MenuItem* uiAddGuard(Node* panel, Node* popup, const Guard& guard, Point place) {
    const Ref<Sprite> frame = Sprite::create("SecondUIBG/buduibingkuangs.png");
    if (frame == nullptr) return nullptr;
    const int count = guard.count.value_or(0);
    // An unknown number goes in as 0 with the flag set, so a known 0 stays distinct. A card of 200
    // in a frame of 100 is scaled by 0.45.
    if (const Ref<Sprite> card = getSoldierSprite(getLooks(guard.soldier), count, !guard.count))
        frame->add(card, {.at = frame->at(0.5f, 0.5f), .scale = 0.9f * frame->getHeight() / card->getHeight()});
    const auto callInfo = [popup, soldier = guard.soldier] { openScreen("ItemInfoLayer", soldier, {.in = popup}); };
    MenuItem* button = uiAddButton(panel, makeButton({.normal = frame}, {popup, callInfo}), place.x, place.y);
    button->setAnchor({0, 1});
    button->setScale(kScale);
    return button;
}
