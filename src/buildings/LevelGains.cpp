/*
 * Lays out the effects of the next building level beside those of the present one. init splits
 * each text into a name and its number, pairs it with the effect of the same name in the present
 * level, and keeps the result as a Line. A single line goes to addAlone, other counts to addTiles,
 * which again uses addAlone for the first of three and addTile for the rest. Sizes in pixels pass
 * through BMLayout::toUnits before they are used, and values shrink to fit their room but are
 * never enlarged.
 */
#include "buildings/LevelGains.h"

#include <algorithm>
#include <numeric>

#include "engine/text/Label.h"
#include "engine/visuals/ColorLayer.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/panels/GainLines.h"
#include "uikit/widgets/Reading.h"

// One effect, cut in two: name and number. With an empty next there is no number to show, and name
// holds the whole text.
struct LevelGains::Line {
    const char* sign;
    std::string name;
    /// Empty where this level is the first to give it.
    std::string now;
    std::string next;
};

namespace {

constexpr ColorAlpha kGround{107, 74, 44, 20};

// In pixels.
constexpr float kColumnGap = 12;
constexpr float kBetweenTiles = 6;
constexpr float kTileSign = 44;
constexpr float kLowSign = 36;
constexpr float kTallSign = 56;
constexpr float kSmallestLetters = 0.8f;
constexpr float kSignHeight = 36;
constexpr float kArrowHeight = 26;
constexpr float kLargeSign = 76;
constexpr float kTwoLines = 100;
/// Of its line's height.
constexpr float kSignShare = 0.86f;

// Scales evenly to a height given in pixels. The sprite keeps that scale, so whoever shrinks it
// further has to multiply, not replace it.
Ref<Sprite> createSized(const char* picture, float height) {
    const Ref<Sprite> sprite = Sprite::create(picture);
    if (sprite != nullptr) sprite->setScale(BMLayout::toUnits(height) / sprite->getHeight());
    return sprite;
}

// The bounding box counts the scale as well, which matters for signs and arrows that createSized
// has already scaled.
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
        // Two texts belong together when they differ only in the number at their end: "Storage
        // 400" now and "Storage 500" next give the name "Storage ", now "400" and next "500". An
        // effect that stays the same is not matched, so it shows its value once, without an arrow.
        const auto same = std::ranges::find_if(now, [&](const LevelEffect& other) {
            return other.text != text && other.text == name + getNumberOf(other.text);
        });
        lines.push_back({sign, name, same != now.end() ? getNumberOf(same->text) : "", number});
    }
    lines.size() == 1 ? addAlone(lines.front(), 0) : addTiles(lines);
    return true;
}

// Fills the full width from foot up to the top edge. Heights inside are shares of that strip,
// which up turns into positions in the node.
void LevelGains::addAlone(const Line& line, float foot) {
    const float gap = BMLayout::toUnits(kColumnGap);
    const float height = getHeight() - foot;
    const auto up = [=](float share) { return foot + share * height; };
    add(ColorLayer::create(kGround, {getWidth(), height}), {.at = {0, foot}, .anchor = {0, 0}});
    const float side = std::min(BMLayout::toUnits(kLargeSign), kSignShare * height);
    const Sprite* sign =
        add(Sprite::create(line.sign), {.at = {gap, up(0.5f)}, .anchor = {0, 0.5f}, .width = side, .height = side});
    const float left = sign != nullptr ? 2 * gap + widthOf(*sign) : gap;
    const float room = getWidth() - left - gap;
    // Without a number the text gets all the room beside the sign and wraps there.
    if (line.next.empty()) {
        const TextStyle style{.size = 26, .color = kOnPanel.value, .box = {room, 0}, .align = Align::Left};
        add(Label::create(line.name, style), {.at = {left, up(0.5f)}, .anchor = {0, 0.5f}});
        return;
    }
    Label* name = add(Label::create(line.name, {.size = 30, .color = kOnPanel.value, .maxWidth = room}));
    std::vector<Ref<Node>> parts;
    if (!line.now.empty()) {
        parts.push_back(Label::create(line.now, {.font = "Title", .size = 44, .color = kOnPanel.value}));
        parts.push_back(createSized("vista/arrow.png", kSignHeight));
    }
    parts.push_back(Label::create(line.next, {.font = "Title", .size = 56, .color = kOnPanel.good}));
    // Gaps lie between the parts: one part has none, while now, arrow and next have two.
    const float width = std::accumulate(parts.begin(), parts.end(), gap * static_cast<float>(parts.size() - 1),
                                        [](float sum, const Ref<Node>& part) { return sum + widthOf(*part); });
    // A short name leaves the values room beside it, and a low line has none below.
    const float whole = widthOf(*name) + 2 * gap + width;
    const bool isOneLine = whole <= room || height < BMLayout::toUnits(kTwoLines);
    // In one line, name and values shrink together; otherwise the values alone do. With 400 of
    // room and a whole of 500, the scale is 0.8.
    const float scale = std::min(1.0f, room / (isOneLine ? whole : width));
    name->setAnchor({0, 0.5f});
    name->setPosition({left, up(isOneLine ? 0.5f : 0.75f)});
    if (isOneLine) name->setScale(scale);
    // In one line the values end at the right edge, so the start is found by going back by their
    // scaled width. Below the name they begin at the left.
    float x = isOneLine ? left + room - scale * width : left;
    for (const Ref<Node>& part : parts) {
        // The arrow already has a scale of its own, hence the product. The gap is scaled too, so
        // that the row takes exactly scale * width.
        part->setScale(scale * part->getScaleX());
        add(part, {.at = {x, up(isOneLine ? 0.5f : 0.34f)}, .anchor = {0, 0.5f}});
        x += widthOf(*part) + scale * gap;
    }
}

void LevelGains::addTiles(const std::vector<Line>& lines) {
    const float gap = BMLayout::toUnits(kBetweenTiles);
    // Two columns and two rows with one gap between them, which makes room for four tiles.
    const Size half{(getWidth() - gap) / 2, (getHeight() - gap) / 2};
    const bool areTwo = lines.size() == 2;
    // Of three, the first is what the building is for: it stands large above the others.
    const bool areThree = lines.size() == 3;
    if (areThree) addAlone(lines.front(), half.height + gap);
    for (size_t i = areThree ? 1 : 0; i < lines.size(); ++i) {
        // Places count from the top left, row by row: 0 and 1 above, 2 and 3 below. Of three
        // lines, the second and third move on to places 2 and 3, since the first fills the upper
        // row. Two lines stand side by side at full height.
        const size_t place = areThree ? i + 1 : i;
        const float x = place % 2 == 0 ? 0 : half.width + gap;
        const float y = areTwo || place > 1 ? 0 : half.height + gap;
        addTile(lines[i], {x, y, half.width, areTwo ? getHeight() : half.height});
    }
}

void LevelGains::addTile(const Line& line, const Rect& place) {
    // The value stands below.
    const std::string name = line.name.substr(0, line.name.find_last_not_of(" :") + 1);
    const float gap = BMLayout::toUnits(kColumnGap);
    // True for a pair of tiles alone, as in the other layouts a tile has less than half of the
    // height.
    const bool isTall = place.height > 0.9f * getHeight();
    const auto next =
        Label::create(line.next, {.font = "Title", .size = isTall ? 42.0f : 30.0f, .color = kOnPanel.good});
    const auto now =
        Label::create(line.now, {.font = "Title", .size = isTall ? 34.0f : 26.0f, .color = kOnPanel.value});
    const Ref<Sprite> arrow = createSized("vista/arrow.png", isTall ? kSignHeight : kArrowHeight);
    // Two half gaps make up the one gap added here, matching the half gap by which append moves on
    // after each part.
    const float both = now->getWidth() + widthOf(*arrow) + next->getWidth() + gap;
    // Long values take all of the line below the sign.
    const bool isBelow = isTall || (!line.now.empty() && both > place.width - BMLayout::toUnits(kTileSign) - 2 * gap);
    Node* tile =
        add(ColorLayer::create(kGround, {place.width, place.height}), {.at = {place.x, place.y}, .anchor = {0, 0}});
    // The first one changes sides with the others, too.
    tile->setPlacedByAnchor(true);
    const Sprite* sign = tile->add(createSized(line.sign, isTall    ? kTallSign
                                                          : isBelow ? kLowSign
                                                                    : kTileSign),
                                   {.at = {gap / 2, (isBelow ? 0.72f : 0.5f) * place.height}, .anchor = {0, 0.5f}});
    const float left = gap + widthOf(*sign);
    const auto fit = [&](Node* part, float room) { part->setScale(std::min(1.0f, room / part->getWidth())); };
    fit(tile->add(Label::create(name, {.size = isTall ? 27.0f : 24.0f, .color = kOnPanel.value}),
                  {.at = {left, 0.74f * place.height}, .anchor = {0, 0.5f}}),
        place.width - left - gap / 2);
    // With the sign moved up, the values may start at the tile's edge; otherwise they start to the
    // right of the sign.
    const float start = isBelow ? gap : left;
    const float room = place.width - start - gap / 2;
    // Small letters would tell less than what is left out.
    const bool compares = !line.now.empty() && room > kSmallestLetters * both;
    // If both is 200, a room of 170 shows the comparison at a scale of 0.85. A room of 150 is
    // under the limit of 160, so the next value stands alone and is measured by its own width.
    const float scale = std::min(1.0f, room / (compares ? both : next->getWidth()));
    float x = start;
    // Places one part at x and moves x on, so the calls must come in reading order: now, arrow,
    // next.
    const auto append = [&](const Ref<Node>& part) {
        part->setScale(scale * part->getScaleX());
        tile->add(part, {.at = {x, 0.3f * place.height}, .anchor = {0, 0.5f}});
        x += widthOf(*part) + scale * gap / 2;
    };
    if (compares) {
        append(now);
        append(arrow);
    }
    append(next);
}
