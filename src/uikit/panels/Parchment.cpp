/*
 * Makes a stretchable sheet with a fixed border and draws evenly spaced lines on it. Their pitch
 * is measured from labels in the text's own style, so it follows the font and its size.
 */
#include "uikit/panels/Parchment.h"

#include "engine/text/Label.h"
#include "engine/visuals/ColorLayer.h"
#include "uikit/BMLayout.h"

Ref<NineSlice> createParchment(Size size) {
    constexpr float kEdge = 20;
    return NineSlice::create("SecondUIBG/youjianwenzishurudi.png", size, Insets::all(kEdge));
}

void uiAddRules(Node* sheet, const TextStyle& style, float top, float bottom) {
    constexpr ColorAlpha kRule{120, 74, 30, 60};
    constexpr float kThick = 2;
    /// Letters that reach down end above it.
    constexpr float kBelowLetters = 5;
    const float first = Label::create("x", style)->getHeight();
    // The height that a second line adds is the pitch: 30 for one line and 66 for two give 36. A
    // pitch of zero or less would keep the loop below from ending, hence the return.
    const float step = Label::create("x\nx", style)->getHeight() - first;
    if (step <= 0) return;
    const Size size{style.box.width, BMLayout::toUnits(kThick)};
    for (float y = top - first - BMLayout::toUnits(kBelowLetters); y > bottom; y -= step)
        sheet->add(ColorLayer::create(kRule, size),
                   {.at = {(sheet->getWidth() - size.width) / 2, y}, .anchor = {0, 0}});
}
