/*
 * Writes a button's words with a row of prices behind them. The three forms of setPricedCaption
 * differ in where the icon and the colour come from, and all end in showPrice, which does the
 * layout. The row is known by its tag, so a button can be given a new price at any time.
 */
#include "uikit/prizes/PriceButton.h"

#include <algorithm>
#include <utility>
#include <vector>

#include "engine/controls/MenuItem.h"
#include "engine/text/Label.h"
#include "model/city/ResourceChange.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/prizes/ResTagLayer.h"
#include "uikit/prizes/ResourceIcons.h"
#include "uikit/widgets/Buttons.h"

namespace {

/// Of the button.
constexpr float kRoom = 0.84f;
constexpr float kPriceGap = 7;
constexpr float kPriceLetters = 26;

/// The price stands behind the words, both in the middle. Its colour tells whether the player can pay.
void showPrice(MenuItem* button, std::string_view text, const std::vector<std::pair<Ref<ResTagLayer>, bool>>& prices) {
    // Comes before the return for no prices, so that a button which now costs nothing loses its
    // old row.
    button->removeByTag(kButtonPriceTag);
    Label* caption = setCaption(button, text);
    caption->setPosition(button->at(0.5f, 0.5f));
    if (prices.empty()) return;
    setAimed(*button);
    const float gap = BMLayout::toUnits(kPriceGap);
    Node* row = button->add(Node::create(), {.tag = kButtonPriceTag});
    float width = 0;
    for (const auto& [tag, isEnough] : prices) {
        if (width > 0) width += 2 * gap;
        tag->setColor(isEnough ? kOnCloth.value : kOnCloth.bad);
        // The anchor's share is added, so that each tag begins at width wherever its anchor lies.
        row->add(tag, {.at = {width + tag->getAnchor().x * tag->getWidth(), 0}});
        width += tag->getWidth();
    }
    const float room = kRoom * button->getWidth();
    // As much as short words leave, and always a half.
    const float most = std::max(0.5f * room, room - gap - caption->getWidth());
    // With a room of 168, a gap of 8 and words 60 wide, the row may take 100; with words 120 wide
    // it gets the half, 84, and the words must do with 76.
    const float rowWidth = std::min(width, most);
    row->setScale(rowWidth / width);
    caption->setMaxWidth(room - gap - rowWidth);
    // Reads the caption's width after its limit is set, so that words and row are centred as they
    // now are.
    const float left = (button->getWidth() - caption->getWidth() - gap - rowWidth) / 2;
    caption->setPosition({left + caption->getWidth() / 2, button->getHeight() / 2});
    row->setPosition({left + caption->getWidth() + gap, button->getHeight() / 2});
}

}  // namespace

void setPricedCaption(MenuItem* button, std::string_view text, RsType resource, int64_t price, bool isEnough) {
    setPricedCaption(button, text, getResourceIcon(resource), price, isEnough);
}

void setPricedCaption(MenuItem* button, std::string_view text, std::string_view icon, int64_t price, bool isEnough) {
    if (price == 0) return showPrice(button, text, {});
    showPrice(button, text, {{ResTagLayer::create(icon, price, kPriceLetters, true), isEnough}});
}

void setPricedCaption(MenuItem* button, std::string_view text, const Rewards& prices) {
    std::vector<std::pair<Ref<ResTagLayer>, bool>> tags;
    for (const auto& [what, amount] : prices) {
        const auto* resource = std::get_if<RsType>(&what);
        // Props and equipment have no icon of a resource here and are left out, like amounts of 0.
        if (resource == nullptr || amount == 0) continue;
        tags.emplace_back(ResTagLayer::create(*resource, amount, kPriceLetters, true), getHeld(*resource) >= amount);
    }
    showPrice(button, text, tags);
}
