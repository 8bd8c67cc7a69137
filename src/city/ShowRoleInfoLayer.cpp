#include "city/ShowRoleInfoLayer.h"

#include "base/Format.h"
#include "engine/text/Marks.h"
#include "localdb/Texts.h"
#include "model/role/RoleInfoMgr.h"
#include "uikit/GameTerms.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/LordParts.h"

namespace {

constexpr float kCardHeaderX = 0.4f;
constexpr float kCardHeaderValueX = 0.58f;
/// Leaves room for a badge.
constexpr float kNameWidth = 0.28f;
constexpr float kCardTitleX = 0.15f;
constexpr float kCardValueX = 0.5f;

}  // namespace

bool ShowRoleInfoLayer::init(const Ref<Role>& lord) {
    if (!Layer::init()) return false;
    Node* panel = uiAddWindow(this, {.title = TranslateUI(Text::Lord), .emblem = "emblem/crown.png"}).panel;
    addHeader(panel, *lord);
    uiAddSpSpliter(panel, 0.49f);
    addRows(panel, *lord);
    return true;
}

void ShowRoleInfoLayer::addHeader(Node* panel, const Role& lord) {
    addPortrait(panel, lord, 0.24f, 0.62f);
    Label* name = uiAddValue(panel, TranslateUI(Text::NameOfLord), asWritten(lord.getName()), kCardHeaderX, 0.7f,
                             kOnPanel, kCardHeaderValueX);
    name->setMaxWidth(kNameWidth * panel->getWidth());
    addCrown(panel, lord.getIsShuHu(), *name);
    uiAddValue(panel, TranslateUI(Text::LevelBefore), std::to_string(lord.getLevel()), kCardHeaderX, 0.63f, kOnPanel,
               kCardHeaderValueX);
    uiAddValue(panel, TranslateUI(Text::MemberVip), "", kCardHeaderX, 0.56f, kOnPanel, kCardHeaderValueX);
    if (lord.getVipLevel() < 0 || lord.getVipLevel() > kHighestVip) return;
    panel->add(Sprite::create(formatStr("SecondUIBG/vip%d.png", lord.getVipLevel())),
               {.at = panel->at(kCardHeaderValueX, 0.56f), .anchor = {0, 0.5f}});
}

void ShowRoleInfoLayer::addRows(Node* panel, const Role& lord) {
    const std::pair<Text, std::string> rows[] = {
        {Text::HouseOfLord, getRaceNameByType(lord.getRaceType())},
        {Text::MemberAlliance, asWritten(lord.getAllianceName())},
        {Text::CitiesBefore, std::to_string(lord.getCityCount())},
        {Text::HeroesBefore, std::to_string(lord.getHeroCount())},
        {Text::PowerBefore, std::to_string(lord.getPower())},
        {Text::TotalExploit, std::to_string(lord.getExploit())},
        {Text::RankBefore, std::to_string(lord.getRank())},
    };
    float y = 0.445f;
    for (const auto& [title, value] : rows) {
        Label* text = uiAddValue(panel, TranslateUI(title), value, kCardTitleX, y, kOnPanel, kCardValueX);
        text->setMaxWidth(kNameWidth * panel->getWidth());
        if (title == Text::MemberAlliance) addLand(panel, lord, *text);
        y -= 0.055f;
    }
}
