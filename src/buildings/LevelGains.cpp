#include "buildings/LevelGains.h"

#include <algorithm>
#include <numeric>

#include "engine/text/Label.h"
#include "engine/visuals/ColorLayer.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/panels/GainLines.h"
#include "uikit/panels/Reading.h"

struct LevelGains::Line {
    const char* sign;
    std::string name;
    /// Empty where this level is the first to give it.
    std::string now;
    std::string next;
};

namespace {

constexpr ColorAlpha kGround{107, 74, 44, 30};

// In pixels.
constexpr float kColumnGap = 12;
constexpr float kBetweenRows = 4;
constexpr float kHighestRow = 50;
constexpr float kSignHeight = 36;
constexpr float kArrowHeight = 26;
constexpr float kLargeSign = 76;
constexpr float kSmallestLetters = 0.8f;

Ref<Sprite> createSized(const char* picture, float height) {
    const Ref<Sprite> sprite = Sprite::create(picture);
    if (sprite != nullptr) sprite->setScale(BMLayout::toUnits(height) / sprite->getHeight());
    return sprite;
}

float widthOf(const Node& node) {
    return node.getBoundingBox().width;
}

}  // namespace

bool LevelGains::init(Size size, const std::vector<LevelEffect>& now, const std::vector<LevelEffect>& next) {
    setContentSize(size);
    followReading(this);
    std::vector<Line> lines;
    for (const auto& [sign, text] : next) {
        const std::string number = getNumberOf(text);
        const std::string name = text.substr(0, text.size() - number.size());
        const auto same = std::ranges::find_if(now, [&](const LevelEffect& other) {
            return other.text != text && other.text == name + getNumberOf(other.text);
        });
        lines.push_back({sign, name, same != now.end() ? getNumberOf(same->text) : "", number});
    }
    lines.size() == 1 ? addAlone(lines.front()) : addTable(lines);
    return true;
}

Node* LevelGains::addGround(float middle, float height) {
    return add(ColorLayer::create(kGround, {getWidth(), height}), {.at = {0, middle - height / 2}, .anchor = {0, 0}});
}

void LevelGains::addAlone(const Line& line) {
    const float gap = BMLayout::toUnits(kColumnGap);
    addGround(getHeight() / 2, getHeight());
    const Sprite* sign = add(createSized(line.sign, kLargeSign), {.at = {gap, getHeight() / 2}, .anchor = {0, 0.5f}});
    const float left = 2 * gap + widthOf(*sign);
    const float room = getWidth() - left - gap;
    if (line.next.empty()) {
        const TextStyle style{.size = 26, .color = kOnPanel.value, .box = {room, 0}, .align = Align::Left};
        add(Label::create(line.name, style), {.at = {left, getHeight() / 2}, .anchor = {0, 0.5f}});
        return;
    }
    add(Label::create(line.name, {.size = 26, .color = kOnPanel.value, .maxWidth = room}),
        {.at = {left, 0.75f * getHeight()}, .anchor = {0, 0.5f}});
    std::vector<Ref<Node>> parts;
    if (!line.now.empty()) {
        parts.push_back(Label::create(line.now, {.font = "Title", .size = 40, .color = kOnPanel.value}));
        parts.push_back(createSized("vista/arrow.png", kSignHeight));
    }
    parts.push_back(Label::create(line.next, {.font = "Title", .size = 48, .color = kOnPanel.good}));
    const float width = std::accumulate(parts.begin(), parts.end(), gap * static_cast<float>(parts.size() - 1),
                                        [](float sum, const Ref<Node>& part) { return sum + widthOf(*part); });
    const float scale = std::min(1.0f, room / width);
    float x = left;
    for (const Ref<Node>& part : parts) {
        part->setScale(scale * part->getScaleX());
        add(part, {.at = {x, 0.34f * getHeight()}, .anchor = {0, 0.5f}});
        x += widthOf(*part) + scale * gap;
    }
}

void LevelGains::addTable(const std::vector<Line>& lines) {
    struct Row {
        Ref<Label> name;
        Ref<Label> now;
        Ref<Label> next;
    };
    const auto gap = BMLayout::toUnits(kColumnGap);
    const auto sign = BMLayout::toUnits(kSignHeight);
    const auto arrow = BMLayout::toUnits(kArrowHeight);
    std::vector<Row> rows;
    float widestName = 0;
    float widestNow = 0;
    float widestNext = 0;
    for (const Line& line : lines) {
        const Row& row =
            rows.emplace_back(Label::create(line.name, {.size = 27, .color = kOnPanel.value}),
                              Label::create(line.now, {.size = 27, .color = kOnPanel.value}),
                              Label::create(line.next, {.font = "Title", .size = 28, .color = kOnPanel.good}));
        widestName = std::max(widestName, row.name->getWidth());
        widestNow = std::max(widestNow, row.now->getWidth());
        widestNext = std::max(widestNext, row.next->getWidth());
    }
    const float alone = 4 * gap + sign + widestName + widestNext;
    const float compared = alone + 2 * gap + widestNow + arrow;
    // Small letters would tell less than what is left out.
    const bool compares = getWidth() > kSmallestLetters * compared;
    // All rows have letters of one size.
    const float scale = std::min(1.0f, getWidth() / (compares ? compared : alone));
    const float nextX = getWidth() - scale * (gap + widestNext);
    const float arrowX = nextX - scale * (gap + arrow / 2);
    const float step = std::min(getHeight() / static_cast<float>(rows.size()), BMLayout::toUnits(kHighestRow));
    const float signHeight = std::min(scale * kSignHeight, step / BMLayout::toUnits(1) - kBetweenRows);
    float middle = getHeight() - step / 2;
    for (size_t i = 0; i < rows.size(); ++i, middle -= step) {
        addGround(middle, step - BMLayout::toUnits(kBetweenRows));
        add(createSized(lines[i].sign, signHeight), {.at = {scale * (gap + sign / 2), middle}});
        const auto append = [&](const Ref<Label>& text, float x, float anchor) {
            add(text, {.at = {x, middle}, .anchor = {anchor, 0.5f}, .scale = scale});
        };
        append(rows[i].name, scale * (2 * gap + sign), 0);
        append(rows[i].next, nextX, 0);
        if (lines[i].now.empty() || !compares) continue;
        append(rows[i].now, arrowX - scale * (gap + arrow / 2), 1);
        add(createSized("vista/arrow.png", scale * kArrowHeight), {.at = {arrowX, middle}});
    }
}
