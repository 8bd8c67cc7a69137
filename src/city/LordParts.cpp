/*
 * Adds a lord's portrait and the signs beside his name and alliance to a panel that the caller has
 * laid out.
 */
#include "city/LordParts.h"

#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "model/role/Role.h"
#include "uikit/BMLayout.h"
#include "uikit/panels/ItemCards.h"

namespace {

constexpr int kCrownTag = 566;
constexpr int kLandTag = 666;

// Reads the text's box as it is now, so the text has to be set and placed before. A box that ends
// at 200 gives 200 plus 24 units.
Point behind(const Label& text) {
    const Rect box = text.getBoundingBox();
    return {box.right() + BMLayout::toUnits(24), box.y + box.height / 2};
}

}  // namespace

void addPortrait(Node* panel, const Role& lord, float x, float y) {
    const bool isMan = lord.getSexType() == SexType::Male;
    Sprite* frame = panel->add(Sprite::create("SecondUIBG/zhuangbeikuang02.png"), {.at = panel->at(x, y)});
    frame->add(Sprite::create(isMan ? "SecondUIIcon/lingzhutouxiangnan.png" : "SecondUIIcon/lingzhutouxiangnv.png"),
               {.at = frame->at(0.5f, 0.5f)});
}

void addCrown(Node* panel, const Role& lord, const Label& name) {
    if (lord.getIsShuHu()) addShuHuIconToNode(panel, {.at = behind(name), .tag = kCrownTag, .scale = 0.3f});
}

void addLand(Node* panel, const Role& lord, const Label& alliance) {
    // Without an alliance the land counts as 0, whatever the role holds.
    const int land = lord.getAllianceName().empty() ? 0 : lord.getZhuHouType();
    addZhuHouIconToNode(panel, land, {.at = behind(alliance), .tag = kLandTag, .scale = 0.4f});
}
