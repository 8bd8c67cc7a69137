/*
 * Draws what tells of a lord on pages and in lists: portrait, banner, state of presence, crown and
 * land. Banner and figure are picked by one number worked out from the name, so both fit the same
 * person wherever he is shown. uiAddPerson lays out a whole row, from the picture on the left
 * through the name to a line of facts. The crown and the land icon carry tags, by which they can
 * be found again on their panel.
 */
#include "uikit/panels/LordParts.h"

#include <algorithm>

#include "base/Format.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "model/DataModel.h"
#include "model/role/Role.h"
#include "uikit/BMLayout.h"
#include "uikit/panels/Crest.h"
#include "uikit/panels/ItemCards.h"

namespace {

// The two tags have to differ, as both icons may stand on one panel.
constexpr int kLordCrownTag = 566;
constexpr int kLordLandTag = 666;

// The point is used as a place in the panel that gets the icon, so the label has to stand in that
// same panel. Its width must be final, or the icon lands on the text.
Point behindText(const Label& text) {
    const Rect box = text.getBoundingBox();
    return {box.right() + BMLayout::toUnits(24), box.y + box.height / 2};
}

/// Nobody tells it of others: their names have to.
bool soundsLikeWoman(std::string_view lord) {
    // Case counts, and an empty name matches none of these: "Anna" and "Brunhild" pass, "Harold"
    // doesn't.
    constexpr std::string_view kEndings[] = {"a", "e", "nn", "ild", "eth"};
    return std::ranges::any_of(kEndings, [lord](std::string_view ending) { return lord.ends_with(ending); });
}

/// The same face for the same name; the last two are the player's own.
int getLordNumber(std::string_view lord) {
    // Even numbers are men and odd ones women. The player's own are 2 × 770 = 1540 and 1541, so
    // the others' numbers have to stay below 770 before they are doubled. Another count would give
    // the same names other faces.
    constexpr int kLords = 770;
    const Role* self = getMyRole();
    // Without a role of his own yet, the player is treated like anybody else.
    const bool isOwn = self != nullptr && self->getName() == lord;
    const bool isWoman = isOwn ? self->getSexType() == SexType::Female : soundsLikeWoman(lord);
    return 2 * (isOwn ? kLords : getNumberOf(lord, kLords)) + (isWoman ? 1 : 0);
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
    return formatStr("lord/arms_%d.png", getLordNumber(lord));
}

std::string getFigure(std::string_view lord) {
    return formatStr("lord/alone_%d.png", getLordNumber(lord));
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

// Returns the name's label first and then one for the value of each fact, so the value of fact i
// is at i + 1. Captions aren't among them.
std::vector<Label*> uiAddPerson(Node* row, const PersonOptions& options) {
    constexpr float kHigh = 0.86f;
    constexpr float kGap = 16;
    constexpr float kSign = 34;
    // A low row has less room for them.
    const bool isHigh = row->getHeight() > BMLayout::toUnits(110);
    // A row 100 high gives the picture a side of 86.
    const float side = kHigh * row->getHeight();
    const float gap = BMLayout::toUnits(kGap);
    const float left = options.left * row->getWidth();
    if (options.picture != nullptr) {
        row->add(options.picture,
                 {.at = {left + side / 2, row->getHeight() / 2}, .scale = side / options.picture->getHeight()});
        if (options.isOnline) uiAddPresenceOn(*options.picture, *options.isOnline);
    }
    // The room for the picture is kept even when there is none, so names line up from row to row.
    const float begin = left + side + gap;
    const float end = options.right * row->getWidth();
    // A name without facts stands in the middle of the row; with them it moves up to make room for
    // their line.
    const float height = options.facts.empty() ? 0.5f : 0.7f;
    std::vector<Label*> texts{row->add(
        Label::create(
            options.name,
            {.font = "Title", .size = isHigh ? 34.0f : 28.0f, .color = options.color, .maxWidth = end - begin}),
        {.at = {begin, height * row->getHeight()}, .anchor = {0, 0.5f}})};
    float x = begin;
    const float y = 0.28f * row->getHeight();
    // Each call moves x past what it wrote, and the width left shrinks with it, so the order of
    // the calls is the order on the line.
    const auto write = [&](const std::string& text, const char* font, Color color) {
        Label* label = row->add(
            Label::create(text, {.font = font, .size = isHigh ? 26.0f : 24.0f, .color = color, .maxWidth = end - x}),
            {.at = {x, y}, .anchor = {0, 0.5f}});
        x = label->getBoundingBox().right() + gap / 2;
        return label;
    };
    for (const auto& [caption, value, sign] : options.facts) {
        // A sign that is empty or can't be loaded takes no room.
        if (const Ref<Sprite> picture = sign.empty() ? nullptr : Sprite::create(sign)) {
            const float size = BMLayout::toUnits(kSign);
            row->add(picture, {.at = {x + size / 2, y}, .scale = size / picture->getHeight()});
            x += size + gap / 2;
        }
        if (!caption.empty()) write(caption, "Helvetica", kOnBoard.caption);
        texts.push_back(write(value, "Helvetica-Bold", kOnBoard.value));
        x += gap;
    }
    return texts;
}

// Sized by the picture's own height, before any scale, because the light is its child and shrinks
// with it: a picture 200 high gets a light 68 high.
void uiAddPresenceOn(Node& picture, bool isOnline) {
    constexpr float kShare = 0.34f;
    const Ref<Sprite> light = Sprite::create(isOnline ? "state/online.png" : "state/away.png");
    if (light != nullptr)
        picture.add(light,
                    {.at = picture.at(0.88f, 0.16f), .scale = kShare * picture.getHeight() / light->getHeight()});
}

void addCrown(Node* panel, bool isGuardian, const Label& name) {
    // Removing the old crown first lets this be called again after a change of name or rank
    // without leaving two.
    panel->removeByTag(kLordCrownTag);
    if (isGuardian) addShuHuIconToNode(panel, {.at = behindText(name), .tag = kLordCrownTag, .scale = 0.3f});
}

void addLand(Node* panel, const Role& lord, const Label& alliance) {
    // A lord without an alliance counts as land 0, whatever type his role still holds.
    const int land = lord.getAllianceName().empty() ? 0 : lord.getZhuHouType();
    addZhuHouIconToNode(panel, land, {.at = behindText(alliance), .tag = kLordLandTag, .scale = 0.4f});
}
