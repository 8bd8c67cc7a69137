/*
 * Places captioned fields from left to right and top to bottom. Sizes come in points and are
 * turned into units first; m_oNext and m_fRowHeight carry the place and the row's height from one
 * field to the next.
 */
#include "tools/toolkit/FieldSheet.h"

#include <algorithm>

#include "engine/text/Label.h"
#include "engine/visuals/ColorLayer.h"
#include "uikit/BMLayout.h"
#include "uikit/ScreenSlides.h"

namespace {

constexpr float kGap = 4;
constexpr float kCaption = 20;

}  // namespace

bool FieldSheet::init() {
    if (!Layer::init()) return false;
    add(ColorLayer::create({30, 24, 20, 255}));
    addPopupLayer(this);
    m_oNext = {0, getHeight()};
    return true;
}

Node* FieldSheet::addField(std::string_view caption, Size points, Color paper) {
    const Size size{BMLayout::toUnits(points.width), BMLayout::toUnits(points.height)};
    // Moves down by the tallest field of the row and resets that height for the new one. Two
    // fields of 384 fill a row of 768, and a third goes below; the 1 allows for rounding.
    if (m_oNext.x + size.width > getWidth() + 1) m_oNext = {0, m_oNext.y - std::exchange(m_fRowHeight, 0.0f)};
    const float gap = BMLayout::toUnits(kGap);
    const float captionHeight = BMLayout::toUnits(kCaption);
    add(Label::create(caption, {.size = 14, .color = {235, 200, 130}}),
        {.at = {m_oNext.x + size.width / 2, m_oNext.y - captionHeight / 2}});
    Node* field = add(
        ColorLayer::create({paper.red, paper.green, paper.blue, 255}, {size.width - gap, size.height - captionHeight}),
        {.at = {m_oNext.x + gap / 2, m_oNext.y - size.height}});
    m_oNext.x += size.width;
    m_fRowHeight = std::max(m_fRowHeight, size.height);
    return field;
}
