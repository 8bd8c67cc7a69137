/*
 * Shows a card about one lord: his figure before a castle, name, level and VIP, then rows of
 * facts, and a button to write to him unless he is the player himself. init builds it in a single
 * pass from the Role it is given. Nothing is requested, observed or kept, so later changes to that
 * Role don't show on an open card.
 */
#include "city/ShowRoleInfoLayer.h"

#include "base/Format.h"
#include "engine/text/Marks.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/role/RoleInfoMgr.h"
#include "uikit/Addressee.h"
#include "uikit/BMLayout.h"
#include "uikit/GameTerms.h"
#include "uikit/Screens.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/OpenStage.h"
#include "uikit/people/LordParts.h"

namespace {

constexpr float kCardGreatName = 0.66f;
constexpr float kCardNameY = 0.725f;
constexpr float kCardLevelY = 0.645f;
constexpr float kCardVipX = 0.3f;
// Seven rows go down from here in steps of 0.062, so the last is at 0.53 - 6 * 0.062 = 0.158,
// still above the mail button at 0.07. Another row would come down to 0.096 and run into it.
constexpr float kCardFirstRow = 0.53f;
constexpr float kCardRowStep = 0.062f;
constexpr float kCardMailY = 0.07f;
/// Leaves room for a badge.
constexpr float kNameWidth = 0.28f;
constexpr float kCardSignX = 0.14f;
constexpr float kCardTitleX = 0.2f;
constexpr float kCardValueX = 0.53f;
// In pixels.
constexpr float kSign = 46;
constexpr float kValueLetters = 30;

}  // namespace

// Needs a lord and the player's own role; neither is checked for null.
bool ShowRoleInfoLayer::init(const Ref<Role>& lord) {
    if (!Layer::init()) return false;
    Node* panel = uiAddWindow(this, {.title = TranslateUI(Text::Lord), .emblem = nullptr}).panel;
    // Castle and flags have the colours of his house.
    OpenStage::addTo(panel, formatStr("raise/lordship_%d.png", static_cast<int>(lord->getRaceType())))
        ->stand(getFigure(lord->getName()), 1.05f);
    addHeader(panel, *lord);
    uiAddSpSpliter(panel, 0.59f);
    addRows(panel, *lord);
    // The player is told apart by his name. On his own card the button for mail is left out, so
    // whatever belongs on every card must be added before this.
    if (lord->getName() == getMyRole()->getName()) return true;
    // Holds a copy of the name, so the button doesn't depend on the Role staying alive.
    const auto write = [this, name = lord->getName()] {
        openScreen("EmailSendlayer", Addressee{name}, {.in = this, .covers = true});
    };
    uiAddButton(panel, TranslateUI(Text::Mail), 0.5f, kCardMailY, {this, write}, ButtonSize::LL, ButtonRank::Main);
    return true;
}

void ShowRoleInfoLayer::addHeader(Node* panel, const Role& lord) {
    const TextStyle style{
        .font = "Title", .size = 46, .color = kOnPanel.value, .maxWidth = kCardGreatName * panel->getWidth()};
    const Label* name =
        panel->add(Label::create(asWritten(lord.getName()), style), {.at = panel->at(0.5f, kCardNameY)});
    // Comes after the label is made, as the crown is placed by it.
    addCrown(panel, lord.getIsShuHu(), *name);
    uiAddValue(panel, TranslateUI(Text::LevelBefore), std::to_string(lord.getLevel()), kCardValueX, kCardLevelY);
    uiAddLbl(panel, TranslateUI(Text::MemberVip), kCardTitleX, kCardLevelY, kOnPanel.caption);
    // Pictures are looked for only from 0 to kHighestVip. For other levels the caption stands
    // alone, and the function ends here, so anything added below would be missing for them too.
    if (lord.getVipLevel() < 0 || lord.getVipLevel() > kHighestVip) return;
    panel->add(Sprite::create(formatStr("SecondUIBG/vip%d.png", lord.getVipLevel())),
               {.at = panel->at(kCardVipX, kCardLevelY), .anchor = {0, 0.5f}});
}

void ShowRoleInfoLayer::addRows(Node* panel, const Role& lord) {
    struct Row {
        std::string sign;
        Text title;
        std::string value;
    };
    // They appear from top to bottom in this order. A rank of 0 or less is shown as "-".
    const Row rows[] = {
        {getHouseSign(lord.getRaceType()), Text::HouseOfLord, getRaceNameByType(lord.getRaceType())},
        {"emblem/handshake.png", Text::MemberAlliance, asWritten(lord.getAllianceName())},
        {"emblem/home.png", Text::CitiesBefore, std::to_string(lord.getCityCount())},
        {"emblem/helmet.png", Text::HeroesBefore, std::to_string(lord.getHeroCount())},
        {"emblem/swords.png", Text::PowerBefore, std::to_string(lord.getPower())},
        {"emblem/merit.png", Text::TotalExploit, std::to_string(lord.getExploit())},
        {"emblem/trophy.png", Text::RankBefore, lord.getRank() > 0 ? std::to_string(lord.getRank()) : "-"},
    };
    float y = kCardFirstRow;
    for (const auto& [sign, title, value] : rows) {
        panel->add(Sprite::create(sign), {.at = panel->at(kCardSignX, y), .height = BMLayout::toUnits(kSign)});
        Label* text = uiAddValue(panel, TranslateUI(title), value, kCardTitleX, y, kOnPanel, kCardValueX);
        text->setFont("Title", kValueLetters);
        // Set for all rows, though only the alliance's name is followed by a badge: a value ends
        // at 0.53 + 0.28 = 0.81 of the panel at most.
        text->setMaxWidth(kNameWidth * panel->getWidth());
        // Letters and width must be final by now, since the badge is placed by this label.
        if (title == Text::MemberAlliance) addLand(panel, lord, *text);
        y -= kCardRowStep;
    }
}
