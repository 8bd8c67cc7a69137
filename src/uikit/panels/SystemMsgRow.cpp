/*
 * Builds the chat row of a system message. The message is first described as a Sentence, whose
 * parts become pieces of rich text in the order of reading. The finished text decides how high the
 * row is, and only then are the background, the title with the time, and the text itself put in
 * place.
 */
#include "uikit/panels/SystemMsgRow.h"

#include <algorithm>

#include "base/Format.h"
#include "base/GameConfigs.h"
#include "base/NumberText.h"
#include "base/SceneTable.h"
#include "engine/render/Pictures.h"
#include "engine/text/Label.h"
#include "engine/text/RichText.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/TextConfig.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"

namespace {

constexpr const char* kBackground = "SecondUIBG/wenzididi.png";
constexpr int kTag = 10101;
constexpr uint8_t kOpacity = 100;
constexpr float kLeft = 0.025f;
constexpr float kMessageGap = 5;

enum MessageType { HeroRecruited = 1, VipReached = 2, CityRaised = 3, HeroDrawn = 6, CityTaken = 7, ChestOpened = 18 };
/// Who draws a hero for being asked, not by luck.
constexpr int64_t kInvitingRole = 5;

/// What a message says, in the order in which it is read.
struct Sentence {
    // Parts left empty are skipped by makeText, so each kind of message fills in just what it
    // needs.
    std::string prefix;
    /// Before the sender's name, unless the prefix is the sender.
    bool namesSender = true;
    std::string action;
    std::string name;
    std::string end;
    Color nameColor = kOnBoard.ofQuality(4);
    Color prefixColor = kWhite;
};

std::string inBrackets(const std::string& name) {
    return "[" + name + "]";
}

// Grades 4 and 5 have sentences of their own, and for other grades only the hero's name follows
// the sender.
Sentence describeRecruit(const MessageInfo& message) {
    const std::string hero = inBrackets(message.getHeroName());
    if (message.getHeroGrade() == 4) return {.action = TranslateUI(6), .name = hero, .end = TranslateUI(12)};
    if (message.getHeroGrade() != 5) return {.name = hero};
    return {.action = TranslateUI(7), .name = hero, .end = TranslateUI(13), .nameColor = kOnBoard.ofQuality(5)};
}

Sentence describeDraw(const MessageInfo& message) {
    const auto prefix = [](int text) {
        // In English there is no prefix, and the sentence begins with the sender.
        return GameConfigs::shareConfigs().isEnglish() ? std::string() : TranslateUI(text);
    };
    const std::string hero = inBrackets(message.getHeroName());
    // Checked before the grade, so a hero who came by invitation gets this sentence whatever his
    // grade.
    if (message.getRoleId() == kInvitingRole) {
        return {.prefix = prefix(5),
                .action = TranslateUI(11),
                .name = hero,
                .end = TranslateUI(17),
                .nameColor = kOnBoard.ofQuality(5)};
    }
    if (message.getHeroGrade() == 4) {
        return {.prefix = prefix(3), .action = TranslateUI(9), .name = hero, .end = TranslateUI(16)};
    }
    if (message.getHeroGrade() != 5) return {.name = hero};
    return {.prefix = prefix(4),
            .action = TranslateUI(10),
            .name = hero,
            .end = TextConfig::getText(TextFile::CfgConsts, 4),
            .nameColor = kOnBoard.ofQuality(5)};
}

Sentence describeConquest(const MessageInfo& message) {
    // The fields carry other things here: the hero's name is that of a lord, the role number only
    // chooses between two endings, and the hero's grade and the VIP level fill the gaps in the
    // ending. Without a lord the city's name is followed by text 145 instead.
    const std::string& lord = message.getHeroName();
    return {
        .prefix = inBrackets(message.getRoleName()),
        .namesSender = false,
        .action = TranslateUI(18),
        .name = inBrackets(message.getCityName()) + (lord.empty() ? TranslateUI(145) : TranslateUI(144) + lord + "]"),
        .end = formatStr(TranslateUI(message.getRoleId() != 0 ? 20 : 19), message.getHeroGrade(), message.getVipLeve()),
        .nameColor = kOnBoard.ofQuality(5),
        .prefixColor = kOnBoard.ofQuality(5)};
}

Sentence describeChest(const MessageInfo& message) {
    std::vector<std::string> names = splitStr(message.getMsgContent(), ":");
    // Both names are read below, so a content without a colon must still give two, the second one
    // empty.
    names.resize(std::max<size_t>(2, names.size()));
    return {.prefix = TranslateUI(163329), .end = formatStr(TranslateUI(163330), names[0], names[1])};
}

Sentence describe(const MessageInfo& message) {
    switch (message.getType()) {
        case HeroRecruited:
            return describeRecruit(message);
        case VipReached:
            return {.prefix = TranslateUI(2), .end = TranslateUI(14)};
        // The message's content fills the gap in the ending.
        case CityRaised:
            return {.action = TranslateUI(8),
                    .name = inBrackets(message.getCityName()),
                    .end = formatStr(TranslateUI(15), message.getMsgContent()),
                    .nameColor = kOnBoard.ofQuality(5)};
        case HeroDrawn:
            return describeDraw(message);
        case CityTaken:
            return describeConquest(message);
        case ChestOpened:
            return describeChest(message);
        default:
            // An unknown type still names its sender, because namesSender is true unless told
            // otherwise.
            return {};
    }
}

Ref<RichText> makeText(const MessageInfo& message) {
    const float size = 28;
    const Sentence sentence = describe(message);
    std::vector<RichElement> elements;
    const auto say = [&](const std::string& text, Color color, const char* font = "Helvetica") {
        // Skips empty parts, so that no empty pieces get into the text.
        if (!text.empty()) elements.emplace_back(RichPiece{text, font, size, color});
    };
    say(sentence.prefix, sentence.prefixColor);
    if (sentence.namesSender) {
        // A negative level means that no badge is shown, while level 0 still has one.
        if (message.getVipLeve() >= 0) {
            elements.emplace_back(RichPicture{
                .name = formatStr("SecondUIBG/vip%d.png", message.getVipLeve()), .scaleX = 0.9f, .scaleY = 0.9f});
        }
        say(inBrackets(message.getRoleName()), kOnBoard.good, "Helvetica-Bold");
    }
    say(sentence.action, kWhite);
    say(sentence.name, sentence.nameColor);
    say(sentence.end, kWhite);
    // Only the width is given. The height comes out of the text, and init reads it from there.
    return RichText::create(std::move(elements), {.box = {0.95f * BMLayout::size().width, 0},
                                                  .keepsWords = GameConfigs::shareConfigs().isEnglish()});
}

}  // namespace

bool SystemMsgRow::init(const MessageInfo& message, const MenuItem::Call& tapped) {
    if (!Node::init()) return false;
    const Ref<SpriteFrame> background = pictures().find(kBackground);
    // Without the picture the line counts as zero, and the row is as high as the text with its two
    // gaps.
    const Size line = background != nullptr ? background->getSize() : Size{};
    // Made before anything is placed, since its height is needed first. With a background 100
    // high, a text of 80 makes the row 50 + 80 + 10 = 140 high, while one of 30 needs only 90 and
    // leaves it at 100.
    const Ref<RichText> text = makeText(message);
    // The title takes the upper half of the background, which grows with the text.
    const float height = std::max(line.height, line.height / 2 + text->getHeight() + 2 * kMessageGap);
    // Has to come before addBackground, which centres the background by the size of the row.
    setContentSize({BMLayout::size().width, height});
    addBackground({line.width, height}, tapped);

    // A quarter of the background below the top edge, which is the middle of the title's half.
    const Point at{kLeft * getWidth(), height - line.height / 4};
    const Node* title =
        add(Label::create(TranslateUI(1), {.font = "Helvetica-Bold", .size = 28, .color = kOnBoard.bad}),
            {.at = at, .anchor = {0, 0.5f}});
    // The time follows the title by its measured width, so it moves along with longer
    // translations.
    add(Label::create(message.getMsgTime(), {.size = 24}),
        {.at = {at.x + 1.1f * title->getWidth(), at.y}, .anchor = {0, 0.5f}});
    // Hangs from its upper left corner, one gap below the title's half, and so grows downwards.
    add(text, {.at = {at.x, height - line.height / 2 - kMessageGap}, .anchor = {0, 1}});
    return true;
}

void SystemMsgRow::addBackground(Size size, const MenuItem::Call& tapped) {
    // Called once for each state, as the normal and the pressed look need a node each.
    const auto makeLook = [size] { return NineSlice::create(kBackground, size); };
    m_pMenu = add(MenuEx::create({.priority = iTOUCH_ROW_BUTTONS}), {.tag = kTag});
    m_pBackground = m_pMenu->add(MenuItem::create({.normal = makeLook(), .pressed = makeLook()}, tapped),
                                 {.at = {getWidth() / 2, getHeight() / 2}, .tag = kTag});
    m_pBackground->setOpacity(kOpacity);
}
