/*
 * Makes the button that uses or buys a prop, and the ground behind its picture.
 */
#include "uikit/prizes/PropRow.h"

#include "engine/render/Sprite.h"
#include "localdb/rows/BaseProperty.h"
#include "model/DataModel.h"
#include "model/role/Role.h"
#include "uikit/prizes/PriceButton.h"
#include "uikit/widgets/Buttons.h"

MenuItem* uiAddPropButton(Node* row, const BaseProperty& prop, int owned, Text caption, const MenuItem::Call& act) {
    MenuItem* button = uiAddButton(row, TranslateUI(caption), 0.86f, 0.5f, act, ButtonSize::L);
    // A price of 0 leaves only the words on the button, so one owned prop is enough to hide it.
    const int price = owned > 0 ? 0 : prop.getMoney();
    setPricedCaption(button, TranslateUI(caption), RsType::Diamond, price, getMyRole()->getMoney() >= price);
    return button;
}

void uiAddAlcove(Node* place, bool isOwned) {
    const Ref<Sprite> ground = Sprite::create(isOwned ? "bag/own.png" : "bag/for_sale.png");
    if (ground == nullptr) return;
    place->add(ground, {.at = place->at(0.5f, 0.5f)});
    // Width and height are scaled apart, so the picture fills the place whatever its proportions.
    ground->setScale(place->getWidth() / ground->getWidth(), place->getHeight() / ground->getHeight());
}
