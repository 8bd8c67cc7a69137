#include "city/ShowRoleInfoLayer.h"

#include "base/Format.h"
#include "localdb/TextConfig.h"
#include "uikit/GameTerms.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/ItemCards.h"

namespace {

constexpr int kCrownTag = 566;
constexpr int kLordTag = 666;
/// Higher levels have no badge.
constexpr int kHighestVipLevel = 9;

constexpr float kHeaderX = 0.4f;
constexpr float kHeaderValueX = 0.58f;
/// Leaves room for a badge.
constexpr float kNameWidth = 0.28f;
constexpr float kTitleX = 0.15f;
constexpr float kValueX = 0.5f;

Point behind(const Label& text) {
    const Rect box = text.getBoundingBox();
    return {box.right() + 22, box.y + box.height / 2};
}

}  // namespace

bool ShowRoleInfoLayer::init(const Ref<Role>& lord) {
    if (!Layer::init()) return false;
    Node* panel = uiAddWindow(this, {.title = TranslateUI(136)}).panel;
    addHeader(panel, *lord);
    uiAddSpSpliter(panel, 0.49f);
    addRows(panel, *lord);
    return true;
}

void ShowRoleInfoLayer::addHeader(Node* panel, const Role& lord) {
    const bool isMan = lord.getSexType() == SexType::Male;
    Sprite* frame = panel->add(Sprite::create("SecondUIBG/zhuangbeikuang02.png"), {.at = panel->at(0.24f, 0.62f)});
    frame->add(Sprite::create(isMan ? "SecondUIIcon/lingzhutouxiangnan.png" : "SecondUIIcon/lingzhutouxiangnv.png"),
               {.at = frame->at(0.5f, 0.5f)});
    Label* name = uiAddValue(panel, TranslateUI(240), lord.getName(), kHeaderX, 0.7f, kOnPanel, kHeaderValueX);
    name->setMaxWidth(kNameWidth * panel->getWidth());
    if (lord.getIsShuHu()) addShuHuIconToNode(panel, {.at = behind(*name), .tag = kCrownTag, .scale = 0.3f});
    uiAddValue(panel, TranslateUI(177), std::to_string(lord.getLevel()), kHeaderX, 0.63f, kOnPanel, kHeaderValueX);
    uiAddValue(panel, TranslateUI(94004), "", kHeaderX, 0.56f, kOnPanel, kHeaderValueX);
    if (lord.getVipLevel() < 0 || lord.getVipLevel() > kHighestVipLevel) return;
    panel->add(Sprite::create(formatStr("SecondUIBG/vip%d.png", lord.getVipLevel())),
               {.at = panel->at(kHeaderValueX, 0.56f), .anchor = {0, 0.5f}});
}

void ShowRoleInfoLayer::addRows(Node* panel, const Role& lord) {
    const std::pair<int, std::string> rows[] = {
        {109021, getRaceNameByType(lord.getRaceType())}, {94006, lord.getAllianceName()},
        {140, std::to_string(lord.getCityCount())},      {137, std::to_string(lord.getHeroCount())},
        {138, std::to_string(lord.getPower())},          {163376, std::to_string(lord.getExploit())},
        {241, std::to_string(lord.getRank())},
    };
    float y = 0.445f;
    for (const auto& [title, value] : rows) {
        Label* text = uiAddValue(panel, TranslateUI(title), value, kTitleX, y, kOnPanel, kValueX);
        text->setMaxWidth(kNameWidth * panel->getWidth());
        if (title == 94006 && !value.empty()) {
            addZhuHouIconToNode(panel, lord.getZhuHouType(), {.at = behind(*text), .tag = kLordTag, .scale = 0.4f});
        }
        y -= 0.055f;
    }
}
