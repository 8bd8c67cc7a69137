/*
 * Builds a card with a seal before faint rays and a text below them, and returns it already added
 * to the panel. The order of adding puts the seal in front of the rays.
 */
#include "uikit/panels/DoneCard.h"

#include <algorithm>

#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/TextConfig.h"
#include "uikit/TextLook.h"

namespace {

/// Of the card's height.
constexpr float kSeal = 0.6f;
constexpr float kRays = 0.46f;
constexpr float kSealHeight = 0.36f;

}  // namespace

Node* uiAddDoneCard(Node* panel, Text text, Point place, Size size) {
    Node* card =
        panel->add(NineSlice::create("SecondUIIcon/danchukuangliebiao.png", size), {.at = panel->at(place.x, place.y)});
    const Ref<Sprite> rays = Sprite::create("moment/rays.png");
    if (rays != nullptr)
        card->add(rays, {.at = card->at(0.5f, kSeal), .scale = kRays * size.height / rays->getHeight()})
            ->setOpacity(150);
    const Ref<Sprite> seal = Sprite::create("state/highest.png");
    // The seal grows with the card but isn't drawn smaller than its picture: on a card 300 high a
    // seal of 120 would need 0.9 and stays at 1.
    card->add(seal,
              {.at = card->at(0.5f, kSeal), .scale = std::max(1.0f, kSealHeight * size.height / seal->getHeight())});
    card->add(Label::create(TranslateUI(text),
                            {.font = "Title", .size = 30, .color = kOnPanel.value, .maxWidth = 0.9f * size.width}),
              {.at = card->at(0.5f, 0.25f)});
    return card;
}
