#include "uikit/panels/LordParts.h"

#include "base/Format.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "model/role/Role.h"
#include "uikit/BMLayout.h"
#include "uikit/panels/Crest.h"
#include "uikit/panels/ItemCards.h"

namespace {

constexpr int kLordCrownTag = 566;
constexpr int kLordLandTag = 666;

Point behindText(const Label& text) {
    const Rect box = text.getBoundingBox();
    return {box.right() + BMLayout::toUnits(24), box.y + box.height / 2};
}

}  // namespace

const char* getLordPicture(const Role& lord) {
    return lord.getSexType() == SexType::Male ? "wanjianan.png" : "wanjianv.png";
}

void addPortrait(Node* panel, const Role& lord, float x, float y) {
    const bool isMan = lord.getSexType() == SexType::Male;
    Sprite* frame = panel->add(Sprite::create("SecondUIBG/zhuangbeikuang02.png"), {.at = panel->at(x, y)});
    frame->add(Sprite::create(isMan ? "SecondUIIcon/lingzhutouxiangnan.png" : "SecondUIIcon/lingzhutouxiangnv.png"),
               {.at = frame->at(0.5f, 0.5f)});
}

std::string getArms(std::string_view lord) {
    constexpr int kArms = 77;
    return formatStr("lord/arms_%d.png", getNumberOf(lord, kArms));
}

void uiAddArms(Node* row, std::string_view lord, float x) {
    uiAddShield(row, getArms(lord), x);
}

void addPresence(Node* row, bool isOnline) {
    row->add(Sprite::create(isOnline ? "state/online.png" : "state/away.png"), {.at = row->at(0.035f, 0.5f)});
}

void addWayOn(Node* row) {
    const Ref<Sprite> arrow = Sprite::create("vista/arrow.png");
    if (arrow != nullptr) row->add(arrow, {.at = row->at(0.97f, 0.5f), .scale = 0.55f});
}

void addCrown(Node* panel, bool isGuardian, const Label& name) {
    panel->removeByTag(kLordCrownTag);
    if (isGuardian) addShuHuIconToNode(panel, {.at = behindText(name), .tag = kLordCrownTag, .scale = 0.3f});
}

void addLand(Node* panel, const Role& lord, const Label& alliance) {
    const int land = lord.getAllianceName().empty() ? 0 : lord.getZhuHouType();
    addZhuHouIconToNode(panel, land, {.at = behindText(alliance), .tag = kLordLandTag, .scale = 0.4f});
}
