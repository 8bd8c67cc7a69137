#include "uikit/panels/PropRow.h"

#include "localdb/rows/BaseProperty.h"
#include "model/DataModel.h"
#include "model/role/Role.h"
#include "uikit/panels/PanelParts.h"
#include "uikit/panels/ResTagLayer.h"
#include "uikit/panels/RewardIcon.h"

namespace {

constexpr float kPropTextX = 0.23f;
constexpr float kPropTextWidth = 0.5f;

}  // namespace

void uiAddProp(Node* row, const BaseProperty& prop, int owned) {
    row->add(RewardIcon::create({prop.getId(), owned}), {.at = row->at(0.12f, 0.5f)});
    const float width = kPropTextWidth * row->getWidth();
    row->add(Label::create(prop.getName(), {.font = "Title", .size = 24, .maxWidth = width}),
             {.at = row->at(kPropTextX, 0.75f), .anchor = {0, 0.5f}});
    row->add(
        Label::create(prop.getDesc(), {.size = 21, .color = kOnBoard.caption, .box = {width, 0}, .align = Align::Left}),
        {.at = row->at(kPropTextX, 0.35f), .anchor = {0, 0.5f}});
    if (owned > 0 || prop.getMoney() == 0) return;
    ResTagLayer* price =
        row->add(ResTagLayer::create(RsType::Diamond, prop.getMoney(), 26), {.at = row->at(kPropButtonX, 0.78f)});
    if (getMyRole()->getMoney() < prop.getMoney()) price->setColor(kOnBoard.bad);
}
