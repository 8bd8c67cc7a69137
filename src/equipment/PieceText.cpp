/*
 * Turns the attributes of a piece into what the player reads. getShownAttributes() takes the
 * values for the piece's kind and level and converts command into people; uiAddPieceFacts() writes
 * these below the name, one line for each, and compares them with another piece if there is one.
 * Both read the kind without a check, so it must be known.
 */
#include "equipment/PieceText.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "base/Format.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseWeapon.h"
#include "model/heroes/HeroCommand.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/people/EquipmentLook.h"

namespace {

// In pixels, below the upper edge.
constexpr float kPieceNameDown = 32;
constexpr float kFirstValueDown = 74;
constexpr float kValueStep = 40;
constexpr float kValueSign = 34;
constexpr float kBehindSign = 42;
constexpr float kFactGap = 14;

/// By the attribute.
constexpr std::array kAttributeSigns{"emblem/swords.png", "emblem/shield.png", "emblem/command.png",
                                     "emblem/feather.png"};

// Speed has a text of its own. The others follow CardGrowth in the order of their numbers, number
// 0 taking the text right after it, so the two orders must stay in step.
std::string describe(const AttributeValue& one) {
    const Text text =
        one.attribute == Attribute::Speed ? Text::SpeedOf : Text::CardGrowth + (static_cast<int>(one.attribute) + 1);
    return formatStr(TranslateUI(text), one.value);
}

}  // namespace

std::vector<AttributeValue> getShownAttributes(const Weapon& piece) {
    auto values = getAttributes(*piece.getBaseWeapon(), piece.getLevel());
    for (AttributeValue& one : values)
        if (one.attribute == Attribute::Command) one.value *= kPopulationForCommand;
    return values;
}

Label* uiAddPieceFacts(Node* row, const Weapon& piece, float left, float right, const Weapon* other) {
    const BaseWeapon& kind = *piece.getBaseWeapon();
    const float width = (right - left) * row->getWidth();
    const auto place = [&](float x, float down) {
        return Point{left * row->getWidth() + x, row->getHeight() - BMLayout::toUnits(down)};
    };
    Label* name = row->add(
        Label::create(getFullName(kind),
                      {.font = "Title", .size = 27, .color = kOnPanel.ofQuality(kind.getQuality()), .maxWidth = width}),
        {.at = place(0, kPieceNameDown), .anchor = {0, 0.5f}});
    const auto values = getShownAttributes(piece);
    const auto others = other != nullptr ? getShownAttributes(*other) : std::vector<AttributeValue>();
    const float behind = BMLayout::toUnits(kBehindSign);
    float down = kFirstValueDown;
    for (size_t i = 0; i < values.size(); ++i) {
        const AttributeValue& one = values[i];
        row->add(Sprite::create(kAttributeSigns.at(static_cast<size_t>(one.attribute))),
                 {.at = place(0, down), .anchor = {0, 0.5f}, .height = BMLayout::toUnits(kValueSign)});
        const double more = i < others.size() ? one.value - others[i].value : 0;
        // With something to compare, the value leaves room for the difference. Of a width of 300,
        // 258 remain behind the sign: 160 for the value, and 84 for the difference after a gap of
        // 14.
        const float room = others.empty() ? width - behind : 0.62f * (width - behind);
        row->add(Label::create(describe(one), {.size = 27, .color = kOnPanel.value, .maxWidth = room}),
                 {.at = place(behind, down), .anchor = {0, 0.5f}});
        // A smaller difference in speed would be written as +0.0, which tells nothing.
        if (std::abs(more) >= 0.05) {
            const TextStyle style{.font = "Title",
                                  .size = 27,
                                  .color = more > 0 ? kOnPanel.good : kOnPanel.bad,
                                  .maxWidth = width - behind - room - BMLayout::toUnits(kFactGap)};
            row->add(Label::create(formatStr(one.attribute == Attribute::Speed ? "%+.1f" : "%+.0f", more), style),
                     {.at = place(width, down), .anchor = {1, 0.5f}});
        }
        down += kValueStep;
    }
    return name;
}
