#include "uikit/widgets/SideButtons.h"

#include <algorithm>

#include "base/GameConfigs.h"
#include "engine/text/Label.h"
#include "uikit/BMLayout.h"
#include "uikit/widgets/Buttons.h"

namespace {

/// What a finger needs, in the pixels of pictures.
constexpr float kLeastStep = 60;
constexpr float kFromTop = 206;
/// Their distance to the window's side.
constexpr float kFromSide = 6;
constexpr float kSignPlace = 0.144f;
constexpr float kSignPart = 0.62f;
constexpr float kNameBegins = 0.32f;

}  // namespace

MenuItem* addSideButton(Node* layer, std::string_view name, std::string_view sign, const MenuItem::Call& act) {
    const MenuItemLooks looks{.normal = "shijiantishidi01n.png", .pressed = "shijiantishidi01p.png"};
    MenuItem* button = uiAddButton(layer, makeButton(looks, act), 0, 0);
    button->setAnchor({0, 0.5f});
    button->setPositionX(BMLayout::toUnits(kFromSide));
    button->closeAutoMoveLabel();
    const float letters = GameConfigs::shareConfigs().getToArea() == 1 ? 20 : 23;
    Label* caption = setCaption(button, name, letters);
    caption->setAnchor({0, 0.5f});
    caption->setPositionX(kNameBegins * button->getWidth());
    caption->setMaxWidth((0.97f - kNameBegins) * button->getWidth());
    button->add(Sprite::create(sign), {.at = button->at(kSignPlace, 0.5f), .height = kSignPart * button->getHeight()});
    button->setVisible(false);
    return button;
}

void showSideButtons(const std::vector<MenuItem*>& all, const std::function<bool(size_t)>& isThere) {
    const float step = std::max(all.front()->getHeight(), BMLayout::toUnits(kLeastStep));
    float place = BMLayout::size().height - BMLayout::toUnits(kFromTop) - all.front()->getHeight() / 2;
    for (size_t i = 0; i < all.size(); ++i) {
        all[i]->setVisible(isThere(i));
        if (!all[i]->isVisible()) continue;
        all[i]->setPositionY(place);
        place -= step;
    }
}
