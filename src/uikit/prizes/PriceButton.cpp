#include "uikit/prizes/PriceButton.h"

#include <algorithm>

#include "engine/controls/MenuItem.h"
#include "engine/text/Label.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/prizes/ResTagLayer.h"
#include "uikit/prizes/ResourceIcons.h"
#include "uikit/widgets/Buttons.h"

namespace {

/// Of the button.
constexpr float kRoom = 0.84f;
constexpr float kPriceGap = 7;
constexpr float kPriceScale = 1;

}  // namespace

void setPricedCaption(MenuItem* button, std::string_view text, RsType resource, int64_t price, bool isEnough) {
    setPricedCaption(button, text, getResourceIcon(resource), price, isEnough);
}

void setPricedCaption(MenuItem* button, std::string_view text, std::string_view icon, int64_t price, bool isEnough) {
    button->removeByTag(kButtonPriceTag);
    Label* caption = setCaption(button, text);
    caption->setPosition(button->at(0.5f, 0.5f));
    if (price == 0) return;
    setAimed(*button);
    ResTagLayer* tag = button->add(ResTagLayer::create(icon, price, 26, true), {.tag = kButtonPriceTag});
    tag->setColor(isEnough ? kOnCloth.value : kOnCloth.bad);
    const float gap = BMLayout::toUnits(kPriceGap);
    const float room = kRoom * button->getWidth();
    // As much as short words leave, and always a half.
    const float most = std::max(0.5f * room, room - gap - caption->getWidth());
    const float tagWidth = std::min(kPriceScale * tag->getWidth(), most);
    tag->setScale(tagWidth / tag->getWidth());
    caption->setMaxWidth(room - gap - tagWidth);
    const float left = (button->getWidth() - caption->getWidth() - gap - tagWidth) / 2;
    caption->setPosition({left + caption->getWidth() / 2, button->getHeight() / 2});
    tag->setPosition({left + caption->getWidth() + gap + tag->getAnchor().x * tagWidth, button->getHeight() / 2});
}
