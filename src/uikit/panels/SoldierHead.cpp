#include "uikit/panels/SoldierHead.h"

#include "engine/render/Sprite.h"
#include "localdb/rows/Soldier.h"
#include "uikit/BMLayout.h"
#include "uikit/panels/ItemCards.h"
#include "uikit/panels/PanelParts.h"

namespace {

constexpr float kTextX = 0.389f;

}  // namespace

void uiAddSoldierHead(Node* panel, const Soldier& soldier, std::string_view headline, bool isRebel) {
    const Point picture = panel->at(0.252f, 0.661f);
    panel->add(getSoldierPicture(isRebel ? inRags(soldier.getType()) : soldier.getType()), {.at = picture});
    panel->add(Sprite::create("SecondUIBG/buduibingkuang.png"), {.at = picture, .z = -1});
    uiAddCaption(panel, headline.empty() ? soldier.getFeatureName() : headline, kTextX, 0.725f);
    const float width = BMLayout::choose(300.0f, 300.0f, 340.0f);
    const TextStyle style{
        .font = "Arial", .size = 22, .color = kOnPanel.value, .box = {width, 0}, .align = Align::Left};
    panel->add(Label::create(soldier.getDesc(), style), {.at = panel->at(kTextX, 0.7f), .anchor = {0, 1}});
    uiAddSpSpliter(panel, 0.536f);
}
