#include "uikit/people/TechRow.h"

#include <algorithm>
#include <array>

#include "base/Format.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/widgets/NamePlate.h"

namespace {

// Of the row.
constexpr float kLevelWidth = 0.24f;
constexpr float kRowLevel = 0.15f;
constexpr float kTellEnd = 0.97f;
/// Where what it changes ends, so that there is room behind it for what that is worth.
constexpr float kWhatBesideWorth = 0.76f;

/// What a row shows of the place where the technology helps, and where its texts stand.
struct TechShape {
    /// In pixels, at least.
    float height;
    const char* picture;
    float tellX;
    /// Where the name ends.
    float aside;
    float name;
    float what;
    float gain;
};
constexpr std::array kTechShapes{TechShape{280, "next_", kNextTechX, kTellEnd, 0.86f, 0.7f, 0.51f},
                                 TechShape{179, "high_", 0.315f, kTechAside, 0.8f, 0.54f, 0.23f},
                                 TechShape{0, "", 0.315f, kTechAside, 0.8f, 0.54f, 0.23f}};

// In pixels.
constexpr float kTechArrow = 30;
constexpr float kTechGap = 9;
constexpr float kLevelEdge = 6;

void addWorth(Node& row, const std::string& worth, const Node& what) {
    const float left = what.getBoundingBox().right() + BMLayout::toUnits(2 * kTechGap);
    const TextStyle style{
        .font = "Title", .size = 26, .color = kOnPanel.good, .maxWidth = kTellEnd * row.getWidth() - left};
    row.add(Label::create(worth, style), {.at = {left, what.getPosition().y}, .anchor = {0, 0.5f}});
}

}  // namespace

void uiAddTech(Node* row, const TechTold& told) {
    const TechShape& shape = *std::ranges::find_if(
        kTechShapes, [row](const TechShape& one) { return row->getHeight() >= BMLayout::toUnits(one.height); });
    row->add(Sprite::create(formatStr("vista/%stech_%d.png", shape.picture, told.id)), {.at = row->at(0.5f, 0.5f)});
    // In the corner it hides least of the picture.
    NamePlate* level = row->add(NamePlate::create(told.level, {.size = 25}), {.at = row->at(0, kRowLevel)});
    level->fit(kLevelWidth * row->getWidth());
    level->setPosition({BMLayout::toUnits(kLevelEdge) + level->getBoundingBox().width / 2, level->getPosition().y});
    const auto tell = [&](const std::string& text, TextStyle style, float height, float end) {
        style.maxWidth = (end - shape.tellX) * row->getWidth();
        return row->add(Label::create(text, style), {.at = row->at(shape.tellX, height), .anchor = {0, 0.5f}});
    };
    tell(told.name, {.font = "Title", .size = 34, .color = kOnPanel.value}, shape.name, shape.aside);
    const bool tellsWorth = shape.aside == kTellEnd && !told.worth.empty();
    const Node* what = tell(told.what, {.size = 26, .color = kOnPanel.caption}, shape.what,
                            tellsWorth ? kWhatBesideWorth : shape.aside);
    if (tellsWorth) addWorth(*row, told.worth, *what);
    const bool isHighest = told.next.empty();
    const Node* now = tell(told.now, {.font = "Title", .size = isHighest ? 40.0f : 28.0f, .color = kOnPanel.value},
                           shape.gain, kTellEnd);
    if (isHighest) return;
    const float gap = BMLayout::toUnits(kTechGap);
    const float size = BMLayout::toUnits(kTechArrow);
    const Point behind{now->getBoundingBox().right() + gap, shape.gain * row->getHeight()};
    row->add(Sprite::create("vista/arrow.png"), {.at = behind, .anchor = {0, 0.5f}, .height = size});
    row->add(Label::create(told.next, {.font = "Title", .size = 42, .color = kOnPanel.good}),
             {.at = behind + Point{size + gap, 0}, .anchor = {0, 0.5f}});
}
