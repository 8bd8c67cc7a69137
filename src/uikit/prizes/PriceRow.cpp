/*
 * Draws a row of equal fields, each with an icon, a price and two signs of which at most one is
 * seen. init makes all the parts once, and show then only changes texts, places and colours. The
 * form of show with numbers writes what the player has and leaves the price and the signs to the
 * other.
 */
#include "uikit/prizes/PriceRow.h"

#include "base/NumberText.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Mirror.h"
#include "engine/text/Label.h"
#include "engine/visuals/NineSlice.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/panels/Ground.h"

namespace {

/// Between two fields, of the row.
constexpr float kGap = 0.017f;
// In a field, in pixels of pictures; the sign's middle counts from its end.
constexpr float kIcon = 29;
constexpr float kText = 56;
constexpr float kSign = 24;

}  // namespace

PriceRow* PriceRow::addTo(Node* panel, const std::vector<IconType>& icons, Point left, float size) {
    // The width is divided by the scale that enlarges it later: on a panel of 1000, a left of 0.05
    // and a size of 1.2 give 750, which is seen as 900.
    return panel->add(make<PriceRow>(icons, (1 - 2 * left.x) * panel->getWidth() / size),
                      {.at = panel->at(left.x, left.y), .scale = size});
}

bool PriceRow::init(const std::vector<IconType>& icons, float width) {
    const Ref<Sprite> look = Sprite::create("vista/price.png");
    if (look == nullptr) return false;
    setContentSize({width, look->getHeight()});
    setAnchor({0, 0.5f});
    const auto count = static_cast<float>(icons.size());
    // For three fields the share is 0.322, they begin at 0, 0.339 and 0.678, and the last ends at
    // 1.
    const float share = (1 - kGap * (count - 1)) / count;
    for (size_t i = 0; i < icons.size(); ++i) {
        const float x = (share + kGap) * static_cast<float>(i);
        Node* field = add(NineSlice::create("vista/price.png", {share * getWidth(), getHeight()}),
                          {.at = at(x + share / 2, 0.5f)});
        field->add(Sprite::create(getIcon(icons[i])), {.at = {BMLayout::toUnits(kIcon), field->getHeight() / 2}});
        const auto addSign = [&](const char* picture) {
            Node* sign = field->add(createGround(picture),
                                    {.at = {field->getWidth() - BMLayout::toUnits(kSign), field->getHeight() / 2}});
            sign->setVisible(false);
            return sign;
        };
        Label* price = field->add(Label::create("", {.size = 26}),
                                  {.at = {BMLayout::toUnits(kText), field->getHeight() / 2}, .anchor = {0, 0.5f}});
        Label* held = field->add(Label::create("", {.size = 22, .color = kOnPanel.caption}),
                                 {.at = {BMLayout::toUnits(kText), field->getHeight() / 2}, .anchor = {0, 0.5f}});
        // Fields stand in the order of the icons; show takes that index and doesn't check it.
        m_vecFields.push_back({price, held, addSign("state/there.png"), addSign("state/lacking.png")});
    }
    return true;
}

void PriceRow::show(size_t index, int64_t price, int64_t held) {
    const Field& field = m_vecFields[index];
    // What he has comes first, and matters only where it isn't enough.
    const bool isFromRight = isMirrored(*field.held->getParent());
    field.held->setText(held >= price ? "" : isFromRight ? " / " + res2str(held) : res2str(held) + " / ");
    // Comes after the held text is set, as its width moves the price; an empty one lets the price
    // begin at kText again.
    field.price->setPositionX(BMLayout::toUnits(kText) + field.held->getWidth());
    show(index, num2str(price), held >= price);
}

void PriceRow::show(size_t index, const std::string& price, std::optional<bool> isEnough) {
    const Field& field = m_vecFields[index];
    // Leaves out what the held amount takes, so that has to be written before. With a sign 104
    // pixels are kept free in all, without one 78.
    const float room = field.price->getParent()->getWidth() - BMLayout::toUnits(kText + (isEnough ? 2 * kSign : 22)) -
                       field.held->getWidth();
    field.price->setMaxWidth(room);
    field.price->setText(price);
    field.price->setColor(!isEnough ? kOnPanel.value : *isEnough ? kOnPanel.good : kOnPanel.bad);
    // An empty optional equals neither true nor false, so then both signs are hidden.
    field.there->setVisible(isEnough == true);
    field.lacking->setVisible(isEnough == false);
}
