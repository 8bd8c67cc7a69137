/*
 * Builds a speech bubble around its words. The text is measured first, the stretched background is
 * made to fit it, and the tip is put on last, at the bottom or at the right edge. Without the
 * background there is no bubble and the result is null.
 */
#include "uikit/people/Saying.h"

#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/visuals/NineSlice.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"

namespace {

// In pixels.
constexpr Size kAroundWords{20, 12};
/// The tip begins within the bubble.
constexpr float kTipInside = 5;

}  // namespace

Ref<Node> createSaying(std::string_view words, float width, SpeaksFrom where) {
    const Size around{BMLayout::toUnits(kAroundWords.width), BMLayout::toUnits(kAroundWords.height)};
    const bool isBelow = where == SpeaksFrom::Below;
    const auto text = Label::create(words, {.size = isBelow ? 24.0f : 32.0f, .color = kOnPanel.value});
    // Only words that are too broad get a box, so a short saying keeps a narrow bubble. It must
    // happen before the size is taken, since wrapped lines make the text taller.
    if (const float room = width - 2 * around.width; text->getWidth() > room) text->setBox({room, 0});
    const Size size{text->getWidth() + 2 * around.width, text->getHeight() + 2 * around.height};
    const Ref<Node> bubble = NineSlice::create("tavern/said.png", size);
    if (bubble == nullptr) return nullptr;
    bubble->add(text, {.at = bubble->at(0.5f, 0.5f)});
    const float inside = BMLayout::toUnits(kTipInside);
    Sprite* tip =
        bubble->add(Sprite::create("tavern/said_tip.png"),
                    {.at = isBelow ? Point{size.width / 2, inside} : Point{size.width - inside, size.height / 2},
                     .anchor = {0.5f, 1}});
    // The tip hangs by the middle of its top, so the turn leaves that point in place.
    if (tip != nullptr && !isBelow) tip->setRotation(-90);
    return bubble;
}
