/*
 * Fills a row with a prop's icon, name and description, and makes the button that uses or buys it.
 * Both functions are told by the caller how many the player owns and don't look it up themselves.
 */
#include "uikit/panels/PropRow.h"

#include "localdb/rows/BaseProperty.h"
#include "model/DataModel.h"
#include "model/role/Role.h"
#include "uikit/panels/PanelParts.h"
#include "uikit/panels/PriceButton.h"
#include "uikit/panels/RewardIcon.h"
#include "uikit/widgets/Buttons.h"

namespace {

constexpr float kPropTextX = 0.23f;
constexpr float kPropTextWidth = 0.5f;

}  // namespace

void uiAddProp(Node* row, const BaseProperty& prop, int owned) {
    row->add(RewardIcon::create({prop.getId(), owned}), {.at = row->at(0.12f, 0.5f)});
    // One limit for name and description: they begin at 0.23 of the row and end by 0.73, which
    // keeps them off its end.
    const float width = kPropTextWidth * row->getWidth();
    row->add(Label::create(prop.getName(), {.font = "Title", .size = 24, .maxWidth = width}),
             {.at = row->at(kPropTextX, 0.75f), .anchor = {0, 0.5f}});
    row->add(
        Label::create(prop.getDesc(), {.size = 24, .color = kOnBoard.caption, .box = {width, 0}, .align = Align::Left}),
        {.at = row->at(kPropTextX, 0.35f), .anchor = {0, 0.5f}});
}

MenuItem* uiAddPropButton(Node* row, const BaseProperty& prop, int owned, Text caption, const MenuItem::Call& act) {
    MenuItem* button = uiAddButton(row, TranslateUI(caption), kPropButtonX, 0.5f, act, ButtonSize::L);
    // Owning even one makes the price 0. With a price of 50 and 30 in hand the last argument below
    // is false; with one owned it compares 30 with 0 and is true.
    const int price = owned > 0 ? 0 : prop.getMoney();
    setPricedCaption(button, TranslateUI(caption), RsType::Diamond, price, getMyRole()->getMoney() >= price);
    return button;
}
