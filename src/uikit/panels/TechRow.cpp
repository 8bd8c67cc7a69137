/*
 * Lays out a technology on a row: its picture, a plate with the level in the corner, and to the
 * right the name, what it does and what it gives now. If there is a next level, an arrow and the
 * coming gain follow the present one.
 */
#include "uikit/panels/TechRow.h"

#include "base/Format.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/maps/NamePlate.h"

namespace {

// Of the row.
constexpr float kLevelWidth = 0.24f;
constexpr float kRowLevel = 0.15f;
constexpr float kTellX = 0.315f;
constexpr float kRowName = 0.8f;
constexpr float kRowWhat = 0.54f;
constexpr float kRowGain = 0.23f;
constexpr float kTellEnd = 0.97f;
// In pixels.
constexpr float kTechArrow = 30;
constexpr float kTechGap = 9;
constexpr float kHighRow = 179;
constexpr float kLevelEdge = 6;

}  // namespace

void uiAddTech(Node* row, const TechTold& told) {
    // Rows from this height on take the picture made for high rows.
    const bool isHigh = row->getHeight() >= BMLayout::toUnits(kHighRow);
    row->add(Sprite::create(formatStr("vista/%stech_%d.png", isHigh ? "high_" : "", told.id)),
             {.at = row->at(0.5f, 0.5f)});
    // In the corner it hides least of the picture.
    NamePlate* level = row->add(NamePlate::create(told.level, {.size = 25}), {.at = row->at(0, kRowLevel)});
    // Comes before the position, which depends on the width that the plate has after fitting.
    level->fit(kLevelWidth * row->getWidth());
    level->setPosition({BMLayout::toUnits(kLevelEdge) + level->getBoundingBox().width / 2, level->getPosition().y});
    const auto tell = [row](const std::string& text, TextStyle style, float height, float end) {
        // From the left edge of the texts to the given end: up to kTellEnd that is 0.97 - 0.315 =
        // 0.655 of the row.
        style.maxWidth = (end - kTellX) * row->getWidth();
        return row->add(Label::create(text, style), {.at = row->at(kTellX, height), .anchor = {0, 0.5f}});
    };
    tell(told.name, {.font = "Title", .size = 34}, kRowName, kTechAside);
    tell(told.what, {.size = 26, .color = kOnBoard.caption}, kRowWhat, kTechAside);
    // An empty next gain means the highest level. The present gain is then written larger, and no
    // arrow follows.
    const bool isHighest = told.next.empty();
    const Node* now = tell(told.now, {.font = "Title", .size = isHighest ? 40.0f : 28.0f}, kRowGain, kTellEnd);
    if (isHighest) return;
    const float gap = BMLayout::toUnits(kTechGap);
    const float size = BMLayout::toUnits(kTechArrow);
    // Starts at the measured end of the present gain, so the arrow moves with the length of that
    // text.
    const Point behind{now->getBoundingBox().right() + gap, kRowGain * row->getHeight()};
    row->add(Sprite::create("vista/arrow.png"), {.at = behind, .anchor = {0, 0.5f}, .height = size});
    // The arrow is taken to be as wide as it is high, so this text begins 30 + 9 pixels of
    // pictures after the arrow's left edge.
    row->add(Label::create(told.next, {.font = "Title", .size = 42, .color = kOnBoard.good}),
             {.at = behind + Point{size + gap, 0}, .anchor = {0, 0.5f}});
}
