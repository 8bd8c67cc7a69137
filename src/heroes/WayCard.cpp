#include "heroes/WayCard.h"

#include "engine/text/Label.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/TextConfig.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"

Node* addWay(Node* panel, bool isFirst, Text title, float height) {
    // Of the panel.
    constexpr float kWidth = 0.45f;
    constexpr float kFoot = 0.0445f;
    /// Of the title's middle, below the card's upper edge, in pixels.
    constexpr float kTitleDown = 41;
    const Size size{kWidth * panel->getWidth(), height * panel->getHeight()};
    Node* card = panel->add(NineSlice::create("uiEffects/didis01.png", size),
                            {.at = panel->at(isFirst ? 0.265f : 0.735f, kFoot + height / 2)});
    const TextStyle style{.font = "Title", .size = 28, .color = kOnPanel.value, .maxWidth = 0.86f * size.width};
    card->add(Label::create(TranslateUI(title), style),
              {.at = {size.width / 2, size.height - BMLayout::toUnits(kTitleDown)}});
    return card;
}
