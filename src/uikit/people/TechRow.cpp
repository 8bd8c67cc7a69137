#include "uikit/people/TechRow.h"

#include <algorithm>
#include <array>
#include <vector>

#include "base/Format.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "uikit/BMLayout.h"
#include "uikit/BuildingStage.h"
#include "uikit/TextLook.h"
#include "uikit/widgets/NamePlate.h"

namespace {

// Of the row.
constexpr float kLevelWidth = 0.24f;
constexpr float kRowLevel = 0.15f;
constexpr float kTellEnd = 0.97f;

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
    /// In place of both, and what it changes below that.
    float worth;
    float below;
    /// It reaches up to the price.
    float belowEnd;
};
constexpr std::array kTechShapes{
    TechShape{280, "next_", kNextTechX, kTellEnd, 0.87f, 0.7f, 0.51f, 0.72f, 0.55f, kTellEnd},
    TechShape{179, "high_", 0.315f, kTechAside, 0.8f, 0.54f, 0.23f, 0.51f, 0.2f, 0.79f},
    TechShape{0, "", 0.315f, kTechAside, 0.8f, 0.54f, 0.23f, 0.51f, 0.2f, 0.79f}};

constexpr auto kArrow = "vista/arrow.png";

// In pixels.
constexpr float kTechArrow = 30;
constexpr float kSmallArrow = 20;
constexpr float kWorthSign = 40;
constexpr float kTechGap = 9;
constexpr float kLevelEdge = 6;

/// One label after the other, in smaller letters where they have less room.
void addLine(Node& row, std::vector<Ref<Node>> parts, Point place, float room) {
    std::erase(parts, nullptr);
    const float gap = BMLayout::toUnits(kTechGap);
    float width = -gap;
    for (const Ref<Node>& part : parts) width += part->getBoundingBox().width + gap;
    const float scale = std::min(1.0f, room / width);
    for (const Ref<Node>& part : parts) {
        part->setScale(scale * part->getScale());
        row.add(part, {.at = place, .anchor = {0, 0.5f}});
        place.x += part->getBoundingBox().width + scale * gap;
    }
}

Ref<Sprite> createSign(const char* picture, float height) {
    const Ref<Sprite> sign = Sprite::create(picture);
    if (sign != nullptr) sign->setScale(BMLayout::toUnits(height) / sign->getHeight());
    return sign;
}

/// What it changes, and by how much now and then. Only where its letters would be too small does it take two lines.
void addStep(Node& row, const TechTold& told, Point place, float room) {
    const auto write = [](const std::string& text, Color color) {
        return Label::create(text, {.size = 22, .color = color, .align = Align::Left});
    };
    const Ref<Label> what = write(told.what, kOnPanel.caption);
    if (told.isBrief) return addLine(row, {what}, place, room);
    const Ref<Label> now = write(told.now, kOnPanel.value);
    const Ref<Label> next = write(told.next, kOnPanel.good);
    const float numbers = now->getWidth() + next->getWidth() + BMLayout::toUnits(3 * kTechGap + kSmallArrow);
    constexpr float kSmallest = 0.8f;
    if (kSmallest * (what->getWidth() + numbers) > room) what->setBox({room - numbers, 0});
    addLine(row, {what, now, createSign(kArrow, kSmallArrow), next}, place, room);
}

}  // namespace

void uiAddTech(Node* row, const TechTold& told) {
    const TechShape& shape = *std::ranges::find_if(
        kTechShapes, [row](const TechShape& one) { return row->getHeight() >= BMLayout::toUnits(one.height); });
    row->add(Sprite::create(inSeason(formatStr("vista/%stech_%d.png", shape.picture, told.id))),
             {.at = row->at(0.5f, 0.5f)});
    // In the corner it hides least of the picture.
    NamePlate* level = row->add(NamePlate::create(told.level, {.size = 25}), {.at = row->at(0, kRowLevel)});
    level->fit(kLevelWidth * row->getWidth());
    level->setPosition({BMLayout::toUnits(kLevelEdge) + level->getBoundingBox().width / 2, level->getPosition().y});
    const auto tell = [&](const std::string& text, TextStyle style, float height, float end) {
        style.maxWidth = (end - shape.tellX) * row->getWidth();
        return row->add(Label::create(text, style), {.at = row->at(shape.tellX, height), .anchor = {0, 0.5f}});
    };
    tell(told.name, {.font = "Title", .size = 34, .color = kOnPanel.value}, shape.name, shape.aside);
    const bool isHighest = told.next.empty();
    const float room = (shape.aside - shape.tellX) * row->getWidth();
    if (!isHighest && !told.worth.empty()) {
        // What one level more brings says more than what share of something it is.
        addLine(*row,
                {told.sign != nullptr ? createSign(told.sign, kWorthSign) : nullptr,
                 Label::create(told.worth, {.font = "Title", .size = 38, .color = kOnPanel.good})},
                row->at(shape.tellX, shape.worth), room);
        return addStep(*row, told, row->at(shape.tellX, shape.below), (shape.belowEnd - shape.tellX) * row->getWidth());
    }
    tell(told.what, {.size = 26, .color = kOnPanel.caption}, shape.what, shape.aside);
    if (told.isBrief && !isHighest)
        return addLine(*row, {Label::create(told.next, {.font = "Title", .size = 42, .color = kOnPanel.good})},
                       row->at(shape.tellX, shape.gain), room);
    const Ref<Label> now =
        Label::create(told.now, {.font = "Title", .size = isHighest ? 40.0f : 28.0f, .color = kOnPanel.value});
    const Point place = row->at(shape.tellX, shape.gain);
    if (isHighest) return void(row->add(now, {.at = place, .anchor = {0, 0.5f}}));
    addLine(*row,
            {now, createSign(kArrow, kTechArrow),
             Label::create(told.next, {.font = "Title", .size = 42, .color = kOnPanel.good})},
            place, (kTellEnd - shape.tellX) * row->getWidth());
}
