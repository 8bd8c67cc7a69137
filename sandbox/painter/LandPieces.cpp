/*
 * Paints the separate pieces of a landscape with a brush: fields, meadows, lakes, mountains,
 * hills, woods, lone plants and things to come upon. A caller gets one of three fixed climates
 * from climateOf and hands it to paint, which seeds dice from the index and passes them to the
 * painter for that kind of piece, so equal arguments lead to the same throws. The painters work
 * from back to front: ground and soft shadows first, then whatever stands there, sorted by the
 * height of its foot so that nearer things cover farther ones. Trees whose ink depends on the
 * light go through grown, other groups through plant. Several painters recognise the green climate
 * by its address, so the climate has to be passed on by reference and never copied.
 */
#include "sandbox/painter/LandPieces.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>
#include <span>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Buildings.h"
#include "sandbox/painter/Masonry.h"
#include "sandbox/painter/Plants.h"

using namespace ink;
using namespace settlement;

namespace land {

namespace {

constexpr float kTurn = 2 * std::numbers::pi_v<float>;

// The leaves may stay empty here because grown looks them up only for Thing::Tree and Thing::Pine,
// and this climate grows neither. Giving it one of those kinds means filling in the leaves too.
constexpr Climate kSnow{
    .hasGrass = true,
    .ground = {0xc4def6, 0xe2effb, 0xfffefa},
    .lightBlade = 0xffffff,
    .darkBlade = 0x86aedb,
    .flowers = {0xffffff, 0xffffff, 0xfff3cf},
    .shadow = 0x2c5c9a,
    .rock = {0xf2f6fa, 0xa9b6c4, 0x4c5b6c},
    .lightSide = {0xfff6e8, 0xc3d3e8},
    .darkSide = {0x86a9d6, 0x6488b8},
    .cap = 0xffffff,
    .hill = {0xffffff, 0xb3d0ee},
    .water = {0xa9e2f5, 0x55a8d8},
    .shore = 0xf7fbfe,
    .road = {0xf6e6c8, 0xdcc6a2, 0x7f8faa},
    .room = 24,
    .dark = 0.16f,
    .firs = 0.9f,
    .leaves = {},
    .hedge = {0xffffff, 0xf4faff, 0x7f9dbd},
    .crops = {{0xf3e7c4, 0xd8c08a}, {0xeef6fd, 0xc9def0}, {0xc7dcc0, 0x8db39a}, {0xffffff, 0xdbe8f4}},
    .tree = Thing::BareTree,
    .pine = Thing::SnowyPine,
    .bush = Thing::SnowyBush};
// Its address is what marks the green climate in growth, find and paint. The three inks for leaves
// run from light to dark, in the order in which grown picks them by shade.
constexpr Climate kGreen{
    .hasGrass = true,
    .ground = {0x3f8a48, 0x7fb048, 0xd0cc64},
    .lightBlade = 0xdfe98c,
    .darkBlade = 0x4f8438,
    .flowers = {0xffffff, 0xf6e27a, 0xf0a9c4},
    .shadow = 0x1c2f1c,
    .rock = {0xd6cbb4, 0x9a8d7a, 0x453d35},
    .lightSide = {0xd9cdb6, 0xa0926f},
    .darkSide = {0x7c7480, 0x4f5a4c},
    .cap = 0xfbfdff,
    .hill = {0xc3d174, 0x6f9a42},
    .water = {0x6fc0d8, 0x2f7fa8},
    .shore = 0xd9c78e,
    .road = {0xe8d2a0, 0xcfb27c, 0x6f5a34},
    .room = 17,
    .dark = 0.42f,
    .firs = 0.42f,
    .leaves = {{0xabc46c, 0x648c4c, 0x2c4a2e}, {0x8fb060, 0x4f7c46, 0x26442c}, {0x6a9254, 0x3d683e, 0x1c3823}},
    .hedge = {0x7fae4c, 0x4f8a3a, 0x234a22},
    .crops = {{0xf3d983, 0xd6b456}, {0xb3cf64, 0x8cb44c}, {0xb99c68, 0x97804f}, {0xe2df94, 0xc3c468}},
    .tree = Thing::Tree,
    .pine = Thing::Pine,
    .bush = Thing::Bush};
// The large room spreads the trees of a wood thinly: 38 apart, against 17 in the green climate. As
// in the snow, no tree here takes its ink from the leaves, so they are empty.
constexpr Climate kWaste{
    .hasGrass = false,
    .ground = {0xe2ad68, 0xf2cb84, 0xffe7b2},
    .lightBlade = 0xfbeabd,
    .darkBlade = 0xa0733c,
    .flowers = {0xf0d8a0, 0xa97c42, 0xcf9863},
    .shadow = 0x5a3420,
    .rock = {0xf0bf94, 0xb97c53, 0x5a3322},
    .lightSide = {0xf3c698, 0xcf9260},
    .darkSide = {0xa4644a, 0x874f42},
    .cap = 0xfbdcb4,
    .hill = {0xf6dba6, 0xc08e54},
    .water = {0x7cc9c0, 0x338a92},
    .shore = 0xa9b45c,
    .road = {0xf6e6bf, 0xe6cb95, 0x9c6f3e},
    .room = 38,
    .dark = 0.12f,
    .firs = 0.42f,
    .leaves = {},
    .hedge = {0xa9c078, 0x7f9c50, 0x5b4a28},
    .crops = {{0xffdf7c, 0xdea83e}, {0xa9d070, 0x6fa04c}, {0xd8935c, 0xa8643c}, {0x8fc47a, 0x55904c}},
    .tree = Thing::DeadTree,
    .pine = Thing::Cactus,
    .bush = Thing::Thorns};

/// Within an oval that leaves room to the edges, more of them in the middle.
Point pickInside(Dice& dice, const Rect& area, float room) {
    // Throws again until the point falls within the unit circle, which takes about 1.3 tries on
    // average. The number of throws used therefore varies, and with it everything that is thrown
    // afterwards.
    while (true) {
        const Point share{dice.between(-1, 1), dice.between(-1, 1)};
        if (share.length() > 1) continue;
        // Stretches the circle to the oval: in an area 200 wide that starts at 0, a room of 36
        // gives places from 36 to 164. The room should stay below half of either side, or the oval
        // shrinks to nothing and then grows again, mirrored.
        return {area.x + area.width / 2 + share.x * (area.width / 2 - room),
                area.y + area.height / 2 + share.y * (area.height / 2 - room)};
    }
}

// A flat patch whose opacity goes down to 0, so that it blends into the ground without an edge.
void soften(Brush& brush, Point at, float size, uint32_t color, float opacity) {
    brush.ellipse(at, size, size * 0.55f).fillOut(color, color, opacity, 0);
}

/// Lies on the ground, away from the light.
void castShadow(Brush& brush, const Climate& climate, Point foot, float width, float height) {
    // Shifted right and down, because the light comes from the upper left in all these pictures;
    // the dark sides of peaks and hills lie on the right for the same reason.
    brush.ellipse(foot + Point{width * 0.24f, height * 0.2f}, width * 0.6f, height)
        .fillOut(climate.shadow, climate.shadow, 0.66f, 0);
}

// One clump has one colour, thrown once before the loop. Each flower lies on a slightly larger
// dark dot, shifted down and right, which sets it off from light ground.
void flowers(Brush& brush, const Climate& climate, Point middle, Dice& dice) {
    const uint32_t flower = dice.pick(climate.flowers);
    for (int i = 0; i < 7; ++i) {
        const Point at = middle + Point{dice.between(-20, 20), dice.between(-9, 9)};
        brush.circle(at + Point{0.5f, 0.8f}, 1.9f).fill(climate.darkBlade, 0.5f);
        brush.circle(at, 1.6f).fill(flower, 0.95f);
    }
}

// The shadow goes first, so that the stone covers its near part and only the right end shows.
void stone(Brush& brush, const Climate& climate, Point at, float size) {
    brush.ellipse(at + Point{size * 0.4f, size * 0.2f}, size * 1.2f, size * 0.45f).fill(climate.shadow, 0.35f);
    brush
        .curve({at + Point{-size, size * 0.3f}, at + Point{-size * 0.5f, -size * 0.7f},
                at + Point{size * 0.5f, -size * 0.65f}, at + Point{size, size * 0.3f}})
        .shade(climate.rock, 1.4f);
}

// Three strokes along the same bend, from wide to narrow: each leaves a rim of the one before,
// which makes shadow, dark foot and lighter top.
void hedge(Brush& brush, const Climate& climate, std::span<const Point> line) {
    brush.bend(line).line(climate.shadow, 5, 0.25f).line(climate.hedge.dark, 3.6f).line(climate.hedge.middle, 2.2f);
}

/// What people have made of the land: fields of several crops between hedges, and a farm.
void fields(Brush& brush, const Climate& climate, const Rect& area, Dice& dice) {
    // At least two rows, since the last one is cut short for the farm. An area 300 high gets 3
    // rows of 68 each; together they cover the height from 0.16 to 0.84.
    const int rows = std::max(2, static_cast<int>(area.height / 80));
    const float height = area.height * 0.68f / static_cast<float>(rows);
    const float slant = dice.between(-0.06f, 0.1f);
    const float turn = dice.between(0, 6);
    // They follow the ground, which is never quite even.
    const auto onGround = [&](float x, float y) {
        // Turns flat coordinates, counted from the corner of the area, into places in the picture:
        // two slow waves, a lean to the left further down, and the slant. Neighbouring fields stay
        // joined because every border goes through this one mapping with the same turn and slant.
        return area.origin() + Point{x + 6 * std::sin(y * 0.035f + turn) - y * 0.08f + 8,
                                     y + 7 * std::sin(x * 0.028f + turn) + slant * x};
    };
    // Hedges and things are gathered while the fields are filled and drawn after all of them, or
    // the next field would paint over its neighbour's hedge and bushes.
    std::vector<Thing> things;
    std::vector<std::vector<Point>> hedges;
    // Counts on through all rows, so that two strips side by side never have the same crop.
    int crop = static_cast<int>(dice.between(0, 4));
    for (int row = 0; row < rows; ++row) {
        const float top = area.height * 0.16f + static_cast<float>(row) * height;
        // Strips of several widths; the farm has the last corner.
        const float end = area.width * (row + 1 == rows ? dice.between(0.56f, 0.68f) : dice.between(0.8f, 0.9f));
        float from = area.width * dice.between(0.06f, 0.2f);
        // Cuts the row into strips. A remainder below 30 joins the current strip, as does one that
        // would run past the end. With 20 to 150 and throws of 60 and 50, the strips are 20 to 80
        // and 80 to 150, since 130 would leave only 20. A remainder that is kept exceeds 24, so
        // every row closes exactly at its end.
        while (end - from > 24) {
            float to = from + dice.between(38, 84);
            if (end - to < 30) to = end;
            // Four points instead of two, so that a straight edge bends with the ground. Border,
            // furrows and hedges all use it and so follow the same waves.
            const auto side = [&](Point start, Point way) {
                std::vector<Point> line;
                for (const float share : {0.0f, 0.33f, 0.67f, 1.0f})
                    line.push_back(onGround(start.x + way.x * share, start.y + way.y * share));
                return line;
            };
            // The four sides run around the field in one direction, each starting where the last
            // one ended. Turning one of them round would make the polygon cross itself.
            std::vector<Point> border;
            for (const auto& line :
                 {side({from, top}, {to - from, 0}), side({to, top}, {0, height}),
                  side({to, top + height}, {from - to, 0}), side({from, top + height}, {0, -height})})
                border.insert(border.end(), line.begin(), line.end());
            const Slope& colors = climate.crops[static_cast<size_t>(++crop % 4)];
            brush.polygon(border).fillDown(colors.top, colors.bottom);
            // Furrows run down them, or across.
            const bool isAcross = dice.share() < 0.35f;
            // Gathers all furrows into one path, which the call to line that follows strokes at
            // once. It is used twice: dark lines first, then thin light ones shifted by 2, which
            // makes the furrows look raised.
            const auto furrows = [&](float shift) {
                brush.gather([&] {
                    for (const float at : steps(7, isAcross ? height - 3 : to - from - 3, 7))
                        brush.bend(isAcross ? side({from, top + at + shift}, {to - from, 0})
                                            : side({from + at + shift, top}, {0, height}));
                });
            };
            furrows(0);
            brush.line(mixed(colors.bottom, climate.shadow, 0.25f), 2, 0.4f);
            furrows(-2);
            brush.line(0xffffff, 1.2f, 0.3f);
            // Each strip brings its upper, left and lower hedge. The right one is left to the next
            // strip, whose left side is the same line, so only the last strip adds it.
            hedges.push_back(side({from, top}, {to - from, 0}));
            hedges.push_back(side({from, top}, {0, height}));
            hedges.push_back(side({from, top + height}, {to - from, 0}));
            // Comparing floats for equality works here because the last strip has been given the
            // very value of end.
            if (to == end) hedges.push_back(side({to, top}, {0, height}));
            // Bushes stand along the upper hedge, each with a chance of 0.6. There is none at
            // share 1, where the next strip has its share 0.
            for (const float share : {0.0f, 0.3f, 0.7f}) {
                if (dice.share() < 0.6f)
                    things.push_back(
                        {climate.bush, onGround(from + (to - from) * share, top) + Point{0, 4}, dice.between(9, 15)});
            }
            if (dice.share() < 0.3f)
                things.push_back({Thing::Hay, onGround((from + to) / 2, top + height * dice.between(0.4f, 0.8f)), 15});
            from = to;
        }
    }
    for (const auto& line : hedges) hedge(brush, climate, line);
    // The farm is placed by shares of the area and not through onGround, so it does not move with
    // the waves. The last row ends at 0.68 of the width at most, before the wavy mapping, which
    // leaves the corner around 0.76 to 0.9 for the cottages.
    const auto stand = [&](Thing::Kind kind, float x, float y, float size) {
        things.push_back({kind, area.origin() + Point{area.width * x, area.height * y}, size});
    };
    stand(Thing::Cottage, 0.76f, 0.85f, 40);
    stand(Thing::Cottage, 0.87f, 0.94f, 34);
    stand(climate.tree, 0.9f, 0.8f, 34);
    stand(climate.tree, 0.12f, 0.24f, 36);
    plant(brush, std::move(things));
}

/// Waves that the wind has left, in snow or sand: a long slope in the light, and a short one behind the crest.
void drifts(Brush& brush, const Climate& climate, const Rect& area, Dice& dice) {
    std::vector<Point> feet;
    // The limit on tries ends the loop even if the area has no room for nine drifts; then there
    // are simply fewer.
    for (int tries = 0; tries < 60 && feet.size() < 9; ++tries) {
        const Point foot = pickInside(dice, area, 62);
        // Heights count 2.4 times, as the drifts are wide and flat: two of them need 76 between
        // them side by side, but only about 32 one below the other.
        if (std::ranges::none_of(
                feet, [foot](Point other) { return std::hypot(other.x - foot.x, 2.4f * (other.y - foot.y)) < 76; }))
            feet.push_back(foot);
    }
    std::ranges::sort(feet, {}, &Point::y);
    for (const Point foot : feet) {
        const float half = dice.between(36, 58);
        // Measures in halves of the drift's width from its foot, so that one set of numbers draws
        // drifts of every size.
        const auto at = [&](float x, float y) { return foot + Point{x, y} * half; };
        brush.soft(4, [&] {
            brush.ellipse(at(0.1f, -0.12f), half * 1.05f, half * 0.36f)
                .fillDown(climate.ground[2], climate.ground[1], 0.9f);
            brush
                .curve({at(-0.95f, 0.08f), at(-0.4f, -0.16f), at(0.1f, -0.38f), at(0.6f, -0.2f), at(1.05f, 0.14f),
                        at(0.5f, 0.2f), at(0.1f, 0.06f), at(-0.4f, 0.16f)})
                .fillDown(mixed(climate.ground[0], climate.shadow, 0.22f), climate.ground[0], 0.85f);
        });
        // The crest follows the upper edge of the dark slope a little higher up, and is drawn
        // outside the soft part so that it stays sharp.
        brush.sweep({at(-0.95f, 0.06f), at(-0.4f, -0.17f), at(0.1f, -0.4f), at(0.6f, -0.21f), at(1.05f, 0.13f)}, 3.4f)
            .fill(climate.lightBlade, 0.95f);
    }
}

// The same border decides where trees grow and how the shade on the ground is shaped, so the two
// match. Trees are chosen first, then sorted and drawn, because they are found in no order.
void wood(Brush& brush, const Climate& climate, const Rect& area, Dice& dice) {
    constexpr float kRoom = 36;
    const Point middle{area.x + area.width / 2, area.y + area.height / 2};
    const float turn = dice.between(0, 6);
    // The way from the middle in units of the oval's half axes: its length is 1 at the rim,
    // whatever the shape of the area.
    const auto wayTo = [&](Point at) {
        return Point{(at.x - middle.x) / (area.width / 2 - kRoom), (at.y - middle.y) / (area.height / 2 - kRoom)};
    };
    // It has bays, and single trees at its edge.
    const auto border = [&](float angle) {
        // Lies between 0.56 and 1, so the wood never leaves the oval. Whole multiples of the angle
        // make the outline meet itself after a full turn.
        return 0.78f + 0.13f * std::sin(2 * angle + turn) + 0.09f * std::sin(5 * angle - turn);
    };
    const auto isWood = [&](Point at) {
        const Point way = wayTo(at);
        // Outside the border one place in fifty is still taken, which gives the single trees. The
        // dice are thrown only for places outside.
        return way.length() < border(std::atan2(way.y, way.x)) || dice.share() < 0.02f;
    };
    std::vector<Point> outline;
    // The outline is shifted by 9 and 17, away from the light, so that the shade shows below and
    // to the right of the trees.
    for (const float angle : steps(0, kTurn, 0.35f))
        outline.push_back(
            middle +
            Point{std::cos(angle) * (area.width / 2 - kRoom), std::sin(angle) * (area.height / 2 - kRoom)} *
                border(angle) +
            Point{9, 17});
    brush.soft(9, [&] { brush.curve(outline).fill(climate.shadow, climate.dark * 1.4f); });
    std::vector<Thing> trees;
    // Heights count 1.4 times, so trees may stand closer behind each other than side by side.
    // Every try is compared with all trees so far, which the 900 tries keep affordable.
    const auto isFree = [&](Point foot) {
        return std::ranges::none_of(trees, [&](const Thing& tree) {
            return std::hypot(tree.foot.x - foot.x, (tree.foot.y - foot.y) * 1.4f) < climate.room;
        });
    };
    for (int i = 0; i < 900; ++i) {
        const Point place = pickInside(dice, area, kRoom);
        // The place is where the crown is, the foot lies 14 below it. The border is checked at the
        // place and the distance at the foot; the shade further down takes the 14 off again.
        const Point foot = place + Point{0, 14};
        if (!isFree(foot) || !isWood(place)) continue;
        // Firs keep together.
        const bool isPine = std::sin(place.x * 0.021f + turn) + std::sin(place.y * 0.034f) > 2 - 4 * climate.firs;
        trees.push_back({isPine ? climate.pine : climate.tree, foot, dice.between(34, 46)});
    }
    std::ranges::sort(trees, {}, [](const Thing& tree) { return tree.foot.y; });
    for (const Thing& tree : trees) {
        const Point way = wayTo(tree.foot - Point{0, 14});
        // Trees to the upper left get a low shade and thus light leaves, those to the lower right
        // dark ones. A way of -0.7 and -0.5 gives about 0.07, the middle gives 0.5. Values beyond
        // 0 and 1 are clamped in grown.
        grown(brush, climate, tree, 0.5f + 0.36f * (way.x + way.y) + dice.between(-0.12f, 0.12f));
    }
}

/// From top to foot, one side in the light: ridges run down from it, with snow between them.
void peak(Brush& brush, const Climate& climate, Point foot, float width, float height, Dice& dice) {
    const Point top = foot + Point{dice.between(-0.06f, 0.1f) * width, -height};
    // A point at this share of the way, pushed aside by at most the given distance, and half as
    // far up or down.
    const auto jag = [&dice](Point from, Point to, float share, float by) {
        return from + (to - from) * share + Point{dice.between(-by, by), dice.between(-by, by) * 0.5f};
    };
    const Point left = foot - Point{width / 2, 0};
    const Point right = foot + Point{width / 2, -2};
    const Point end = foot + Point{width * 0.12f, 7};
    const float rough = width * 0.045f;
    // Runs from the top to the foot and swings right, left and right again. Both faces use it as
    // their common edge, so no gap can open between them.
    const std::vector<Point> ridge{top, jag(top, end, 0.2f, rough) + Point{rough, 0},
                                   jag(top, end, 0.42f, rough) - Point{rough * 1.6f, 0},
                                   jag(top, end, 0.7f, rough) + Point{rough * 1.4f, 0}, end};
    // Both edges go from the foot upwards and leave out the top, since side appends the ridge,
    // which begins with it. Index 0 is thus the foot and 3 the point nearest the top; the spurs
    // and the snow rely on that.
    const std::vector<Point> leftEdge{left, jag(left, top, 0.26f, rough), jag(left, top, 0.5f, rough),
                                      jag(left, top, 0.76f, rough * 0.6f)};
    const std::vector<Point> rightEdge{right, jag(right, top, 0.24f, rough), jag(right, top, 0.52f, rough),
                                       jag(right, top, 0.78f, rough * 0.6f)};
    const auto side = [&](std::vector<Point> edge) {
        edge.insert(edge.end(), ridge.begin(), ridge.end());
        return edge;
    };
    // The whole silhouette: up the left edge, over the top, down the right edge, which is
    // therefore reversed. It is stroked before the faces are filled, so that they cover the inner
    // half of the line.
    std::vector<Point> all(leftEdge);
    all.push_back(top);
    all.insert(all.end(), rightEdge.rbegin(), rightEdge.rend());
    all.push_back(end);
    brush.polygon(all).line(climate.rock.dark, 3.2f, 0.9f);
    brush.polygon(side(leftEdge)).fillDown(climate.lightSide.top, climate.lightSide.bottom);
    // Gullies on the light side, spurs that catch light on the dark one.
    const auto spur = [&](Point from, Point to, Point edge, uint32_t color, float opacity) {
        brush.polygon({from, to, from + (edge - from) * 0.55f + Point{0, height * 0.1f}}).fill(color, opacity);
    };
    spur(ridge[1], left + Point{width * 0.3f, 3}, leftEdge[1], climate.darkSide.top, 0.5f);
    spur(ridge[2], left + Point{width * 0.44f, 5}, leftEdge[0], climate.darkSide.top, 0.4f);
    spur(leftEdge[3], left + Point{width * 0.15f, 2}, leftEdge[0], climate.darkSide.top, 0.3f);
    // Comes after the gullies of the light side, so that it covers whatever of them crosses the
    // ridge.
    brush.polygon(side(rightEdge)).fillDown(climate.darkSide.top, climate.darkSide.bottom);
    spur(ridge[1], right - Point{width * 0.24f, -2}, rightEdge[1], climate.lightSide.bottom, 0.5f);
    spur(ridge[3], right - Point{width * 0.3f, -4}, rightEdge[0], climate.lightSide.bottom, 0.35f);
    // The snow reaches down in tongues.
    const auto on = [&](Point to, float share) { return top + (to - top) * share; };
    brush
        .polygon({top, leftEdge[3], on(leftEdge[2], 0.92f), on(left + Point{width * 0.16f, 0}, 0.34f),
                  on(left + Point{width * 0.24f, 0}, 0.52f), on(left + Point{width * 0.38f, 0}, 0.33f), ridge[2],
                  ridge[1]})
        .fill(climate.cap);
    brush
        .polygon({top, rightEdge[3], on(rightEdge[2], 0.8f), on(right - Point{width * 0.16f, 0}, 0.28f),
                  on(right - Point{width * 0.26f, 0}, 0.44f), ridge[1]})
        .fill(mixed(climate.cap, climate.darkSide.top, 0.38f));
}

void hill(Brush& brush, const Climate& climate, Point foot, float width, float height) {
    castShadow(brush, climate, foot, 0.8f * width, 15);
    // Shares of width and height, with y counted upwards from the foot; the small negative values
    // let the hill bulge below its foot line.
    const auto at = [&](float x, float y) { return foot + Point{width * x, -height * y}; };
    const auto outline = [&] {
        return std::array{at(-0.5f, 0),    at(-0.5f, 0), at(-0.34f, 0.5f), at(-0.1f, 0.96f), at(0.12f, 0.94f),
                          at(0.34f, 0.5f), at(0.5f, 0),  at(0.5f, 0),      at(0.2f, -0.12f), at(-0.2f, -0.12f)};
    };
    brush.curve(outline()).fillDown(climate.hill.top, climate.hill.bottom).line(climate.shadow, 1.4f, 0.4f);
    brush
        .curve(
            {at(0.04f, 1), at(0.04f, 1), at(0.34f, 0.5f), at(0.5f, 0), at(0.5f, 0), at(0.2f, -0.12f), at(0.12f, 0.3f)})
        .fill(climate.shadow, 0.16f);
}

/// Round and wooded, lower than mountains.
void hills(Brush& brush, const Climate& climate, const Rect& area, Dice& dice) {
    struct One {
        Point foot;
        float width;
    };
    std::vector<Thing> trees;
    // The two hills at the back come first, the three in front after them. Places are shares of
    // the area, widths shares of the smaller of its width and 1.6 times its height, so a low, wide
    // area does not get hills too tall for it: 400 by 200 counts as 320.
    for (const One& one : {One{{0.36f, 0.62f}, 0.46f}, One{{0.68f, 0.66f}, 0.42f}, One{{0.26f, 0.82f}, 0.38f},
                           One{{0.54f, 0.86f}, 0.5f}, One{{0.8f, 0.84f}, 0.3f}}) {
        const Point foot{area.x + area.width * one.foot.x, area.y + area.height * one.foot.y};
        const float width = one.width * std::min(area.width, area.height * 1.6f);
        const float height = width * dice.between(0.38f, 0.46f);
        hill(brush, climate, foot, width, height);
        // A grove on its dark side.
        for (int i = 0; i < 6; ++i) {
            // The farther right a tree stands, the lower it must be, as the slope falls there: up
            // to 0.8 of the height in the middle, but only about 0.22 at 0.36 of the width.
            const float x = dice.between(0, 0.36f);
            trees.push_back({i % 3 == 0 ? climate.tree : climate.pine,
                             foot + Point{x * width, -dice.between(0.05f, 0.8f - 1.6f * x) * height},
                             dice.between(20, 30)});
        }
        std::ranges::sort(trees, {}, [](const Thing& tree) { return tree.foot.y; });
        for (const Thing& tree : trees) grown(brush, climate, tree, dice.between(0.2f, 0.9f));
        // Each grove is drawn with its own hill and then dropped, so that the next hill can cover
        // it and no tree is drawn twice.
        trees.clear();
    }
}

void mountains(Brush& brush, const Climate& climate, const Rect& area, Dice& dice) {
    // The line on which the range stands. Peaks rise from it towards smaller y, and the meadows
    // and firs at the end are placed around it.
    const float floor = area.top() - 44;
    const float reach = area.width / 2 - 34;
    const Point middle{area.x + area.width / 2, floor};
    brush.ellipse(middle + Point{14, -6}, reach * 1.02f, 42).fillOut(climate.shadow, climate.shadow, 0.6f, 0);
    // Used twice: in the tables as shares, with the foot's x in units of reach and all the rest in
    // units of most, and in the list of peaks as real places and sizes.
    struct Peak {
        Point foot;
        float width;
        float height;
    };
    // One rules, others lean on it, and small ones stand before them. Places and sizes by fractions of the room.
    const float most = area.height - 62;
    // The order in a table is the order of painting, as the peaks are not sorted: small ones
    // belong at the end, where they cover the feet of the great ones.
    constexpr Peak kRange[] = {{{-0.5f, -0.1f}, 0.66f, 0.62f}, {{-0.08f, -0.14f}, 0.98f, 0.96f},
                               {{0.42f, -0.08f}, 0.74f, 0.7f}, {{-0.72f, 0}, 0.42f, 0.34f},
                               {{0.16f, 0.03f}, 0.56f, 0.42f}, {{0.74f, 0.01f}, 0.4f, 0.3f},
                               {{-0.3f, 0.06f}, 0.44f, 0.26f}};
    constexpr Peak kTwins[] = {{{0.34f, -0.12f}, 0.84f, 0.92f},
                               {{-0.32f, -0.08f}, 0.8f, 0.72f},
                               {{0.7f, 0.01f}, 0.4f, 0.36f},
                               {{0, 0.03f}, 0.6f, 0.36f},
                               {{-0.66f, 0.05f}, 0.36f, 0.22f}};
    constexpr Peak kCrag[] = {
        {{-0.1f, -0.06f}, 0.96f, 0.84f}, {{0.46f, 0}, 0.62f, 0.46f}, {{-0.5f, 0.04f}, 0.5f, 0.3f}};
    std::vector<Peak> peaks;
    // Wider areas get more peaks: seven above 320, five above 230, otherwise three. The tables
    // differ in length and hence in type, so each has to become a span before the choice can have
    // one type.
    for (Peak one : area.width > 320   ? std::span<const Peak>(kRange)
                    : area.width > 230 ? std::span<const Peak>(kTwins)
                                       : std::span<const Peak>(kCrag))
        peaks.push_back({middle + Point{one.foot.x * reach, one.foot.y * most}, one.width * most, one.height * most});
    for (const Peak& one : peaks) {
        // Keeps both feet of a peak at least 20 from the sides of the area. With a width of 340
        // the reach is 136; the peak at 0.74 stands 101 off the middle and may be at most about 99
        // wide.
        const float width = std::min(one.width, 2 * (reach + 14 - std::abs(one.foot.x - middle.x)));
        peak(brush, climate, one.foot, width, one.height, dice);
    }
    // Meadows and firs climb up from the plain.
    for (int i = 0; i < static_cast<int>(area.width / 22); ++i) {
        const Point at = middle + Point{dice.between(-0.95f, 0.95f) * reach, dice.between(2, 14)};
        soften(brush, at, dice.between(22, 36), climate.ground[i % 2], 0.75f);
    }
    std::vector<Thing> trees;
    for (int i = 0; i < static_cast<int>(area.width / 9); ++i) {
        // Spreads the trees from side to side without dice: steps of 2.4 in the sine jump across
        // the middle again and again. The strip they stand in narrows towards both ends, so that
        // it tapers off with the range.
        const float x = std::sin(static_cast<float>(i) * 2.4f) * 0.92f;
        const Point foot = middle + Point{x * reach, dice.between(0, 30) * (1 - 0.5f * std::abs(x)) - 4};
        trees.push_back({i % 5 == 0 ? climate.bush : climate.pine, foot, dice.between(18, 32)});
    }
    std::ranges::sort(trees, {}, [](const Thing& tree) { return tree.foot.y; });
    for (const Thing& tree : trees) grown(brush, climate, tree, dice.between(0.3f, 1));
}

void lake(Brush& brush, const Climate& climate, const Rect& area, Dice& dice) {
    const Point middle{area.x + area.width / 2, area.y + area.height / 2};
    // The twelve distances are thrown once and shared by all calls of shore, so every line along
    // the bank follows the same shape at another size or shift.
    std::vector<float> reaches;
    for (int i = 0; i < 12; ++i) reaches.push_back(dice.between(0.7f, 1));
    const auto shore = [&](float size, Point shift) {
        std::vector<Point> points;
        for (size_t i = 0; i < reaches.size(); ++i) {
            const float angle = kTurn * static_cast<float>(i) / static_cast<float>(reaches.size());
            points.push_back(middle + shift +
                             Point{std::cos(angle) * (area.width / 2 - 30), std::sin(angle) * (area.height / 2 - 30)} *
                                 (reaches[i] * size));
        }
        return points;
    };
    // The strokes lie under the water, which covers their inner half: of the 26 and 13 only the
    // outer 13 and 6.5 remain as bank.
    brush.curve(shore(1, {})).line(climate.ground[0], 26, 0.3f).line(climate.shore, 13);
    // Raised by 3, so that the water hides it along the lower bank and a dark rim is left only
    // along the upper one.
    brush.curve(shore(1, {0, -3})).line(climate.shadow, 5, 0.5f);
    brush.curve(shore(1, {})).fillDown(climate.water.top, climate.water.bottom);
    // Everything in here stays within the water. The dice are captured as a copy, so throws made
    // for the waves do not move the outer dice on: the number of waves can change without changing
    // the plants on the bank.
    brush.inside([&, dice]() mutable {
        brush.curve(shore(0.62f, {8, 8})).fillOut(climate.water.bottom, climate.water.bottom, 0.9f, 0);
        // Shallow near the bank, its shadow, and foam.
        brush.curve(shore(1, {})).line(mixed(climate.water.top, 0xffffff, 0.35f), 26, 0.6f);
        brush.curve(shore(1, {3, 5})).line(climate.shadow, 6, 0.16f);
        brush.curve(shore(0.95f, {})).line(0xffffff, 2, 0.5f);
        for (int i = 0; i < 6; ++i) {
            const Point at = pickInside(dice, area, 70);
            const float half = dice.between(7, 15);
            brush.bend(std::array{at - Point{half, 0}, at - Point{0, 2}, at + Point{half, 0}})
                .line(0xffffff, 1.8f, 0.6f);
        }
    });
    std::vector<Thing> plants;
    // Slightly larger than the water, so the plants stand outside it. The points are 30 degrees
    // apart with y pointing down: 1 and 2 lie to the lower right, 6 to 8 on the left and upper
    // left.
    const std::vector<Point> edge = shore(1.06f, {});
    for (const size_t i : {1U, 2U, 6U, 7U, 8U}) {
        plants.push_back({i % 2 == 0 ? climate.tree : climate.bush, edge[i] + Point{0, 8}, dice.between(18, 34)});
        plants.push_back({climate.bush, edge[i] + Point{12, 10}, dice.between(12, 18)});
    }
    plant(brush, plants);
}

// Shadow and legs come first, as the body covers the upper part of the legs. The head is on the
// left, so all sheep look the same way.
void sheep(Brush& brush, const Climate& climate, Point at) {
    brush.ellipse(at + Point{2, 4}, 7, 2.5f).fill(climate.shadow, 0.35f);
    for (const float x : {-3.0f, 3.0f}) brush.path({at + Point{x, 0}, at + Point{x, 5}}).line(0x3b2f2a, 1.5f);
    brush.ellipse(at, 6.5f, 4.6f).fill(0xfdf9ee).line(0x6b5f52, 1.2f);
    brush.ellipse(at - Point{6.5f, 1.5f}, 2.6f, 2.2f).fill(0x3b2f2a);
}

/// Sheep and flowers between hedges, below a few old trees.
void meadow(Brush& brush, const Climate& climate, const Rect& area, Dice& dice) {
    const auto at = [&area](float x, float y) { return area.origin() + Point{area.width * x, area.height * y}; };
    // Eight points around the meadow. The hedges take the first five and the last three, which
    // leaves it open between the fifth and the sixth and again between the last and the first.
    const std::array border{at(0.1f, 0.3f), at(0.34f, 0.12f), at(0.66f, 0.2f), at(0.92f, 0.14f),
                            at(0.9f, 0.6f), at(0.7f, 0.86f),  at(0.4f, 0.8f),  at(0.14f, 0.86f)};
    brush.soft(8, [&] { brush.curve(border).fillDown(climate.ground[2], climate.ground[1], 0.9f); });
    hedge(brush, climate, std::span(border).first(5));
    hedge(brush, climate, std::span(border).last(3));
    for (int i = 0; i < 8; ++i) flowers(brush, climate, at(dice.between(0.2f, 0.8f), dice.between(0.3f, 0.75f)), dice);
    for (const Point place : {Point{0.34f, 0.44f}, Point{0.44f, 0.52f}, Point{0.3f, 0.6f}, Point{0.58f, 0.42f}})
        sheep(brush, climate, at(place.x, place.y));
    plant(brush, {{climate.tree, at(0.12f, 0.4f), 40},
                  {climate.tree, at(0.22f, 0.3f), 34},
                  {climate.tree, at(0.88f, 0.34f), 44},
                  {climate.tree, at(0.78f, 0.8f), 38},
                  {climate.bush, at(0.68f, 0.86f), 18},
                  {climate.bush, at(0.5f, 0.24f), 16}});
}

// Its coordinates are those of the square that find sets up around it, not of the area.
void mill(Brush& brush) {
    using namespace masonry;
    brush.ellipse({64, 90}, 34, 9).fill(0x101a14, 0.3f);
    tower(brush, {48, 92}, 15, 42, kParchment);
    door(brush, {{48, 98}, 1, 16, 40}, 1, 8, 14);
    cone(brush, {48, 50}, 18, 20, ink::kTiles);
    // Two beams at a right angle make four arms. Each beam reaches 41 to either side of the hub at
    // 46 and carries a sail on both ends, which begins 10 from the hub.
    for (const float turn : {32.0f, 122.0f})
        brush.turned({46, 46}, turn, [&] {
            brush.box({5, 43.5f, 82, 4}, 1).shade(kWood, 1.4f);
            for (const float x : {6.0f, 56.0f}) brush.box({x, 37, 30, 9}, 1).shade(kCloth, 1.6f);
        });
    brush.circle({46, 46}, 4).shade(kWood, 1.4f);
}

/// Plants and stones that stand alone.
void growth(Brush& brush, const Climate& climate, const Rect& area, int index, Dice& dice) {
    // Places are distances from the corner of the area, not shares, so these pieces do not grow
    // with it. Each call draws at once: of two calls, the second lies on top.
    const auto grow = [&](std::initializer_list<std::pair<Point, float>> places, Thing::Kind kind) {
        std::vector<Thing> things;
        for (const auto& [place, size] : places) things.push_back({kind, area.origin() + place, size});
        plant(brush, things);
    };
    // The remainder picks the motif, so 1 and 7 give the same one. Motifs that throw no dice, such
    // as the firs, then look exactly alike.
    switch (index % 6) {
        case 0:
            grow({{{34, 62}, 44}, {{62, 78}, 50}}, climate.tree);
            return grow({{{36, 84}, 18}, {{84, 86}, 14}}, climate.bush);
        case 1:
            return grow({{{30, 64}, 40}, {{52, 60}, 34}, {{44, 82}, 46}, {{72, 78}, 36}}, climate.pine);
        case 2:
            stone(brush, climate, area.origin() + Point{34, 62}, 12);
            stone(brush, climate, area.origin() + Point{56, 70}, 17);
            stone(brush, climate, area.origin() + Point{76, 78}, 8);
            return grow({{{36, 84}, 18}}, climate.bush);
        case 3:
            return grow({{{50, 88}, 72}}, climate.tree);
        case 4:
            if (&climate == &kGreen) {
                // An orchard, in rows.
                soften(brush, area.origin() + Point{50, 60}, 48, climate.ground[2], 0.8f);
                std::vector<Thing> trees;
                for (const float y : {44.0f, 64.0f, 84.0f}) {
                    // Each row is shifted by a fifth of its distance from the middle one, -4, 0
                    // and 4, so that the orchard appears slightly aslant.
                    for (const float x : {22.0f, 42.0f, 62.0f, 82.0f})
                        trees.push_back({Thing::Tree, area.origin() + Point{x + (y - 64) * 0.2f, y}, 25});
                }
                return plant(brush, trees);
            }
            for (const Point place : {Point{34, 40}, Point{62, 56}, Point{40, 74}})
                flowers(brush, climate, area.origin() + place, dice);
            return grow({{{76, 80}, 20}}, climate.bush);
        default:
            if (&climate == &kGreen) {
                for (const Point place : {Point{34, 50}, Point{52, 44}, Point{46, 62}, Point{68, 60}})
                    sheep(brush, climate, area.origin() + place);
            }
            return grow({{{24, 42}, 20}, {{66, 84}, 22}, {{80, 78}, 16}}, climate.bush);
    }
}

/// What somebody has left there, to come upon.
void find(Brush& brush, const Climate& climate, const Rect& area, int index, Dice& dice) {
    const auto at = [&](float x, float y) { return Point{area.x + x, area.y + y}; };
    // Sets a thing into a square whose bottom lies 5 percent below the foot, and puts a worn patch
    // of ground beneath it. The mill, at 50 and 92 with size 88, gets the square from 6 to 94
    // across and from 8.4 to 96.4 down.
    const auto stand = [&](float x, float foot, float size, void (*thing)(Brush&)) {
        soften(brush, at(x, foot - 8), size * 0.5f, climate.road.middle, 0.8f);
        brush.within({area.x + x - size / 2, area.y + foot - size * 0.95f, size, size}, [&] { thing(brush); });
    };
    switch (index % 6) {
        case 0:
            // An old ring of standing stones.
            soften(brush, at(50, 62), 42, climate.road.middle, 0.7f);
            // Listed from the farthest stone to the nearest, as they are drawn in this order
            // without sorting.
            for (const Point foot : {Point{50, 44}, Point{28, 50}, Point{72, 50}, Point{20, 66}, Point{80, 66},
                                     Point{36, 80}, Point{64, 80}}) {
                const Point place = area.origin() + foot;
                brush.ellipse(place + Point{6, 1}, 9, 3).fill(climate.shadow, 0.4f);
                brush
                    .polygon({place + Point{-5, 1}, place + Point{-4, -17}, place + Point{3, -20}, place + Point{5, 1}})
                    .shade(climate.rock, 1.4f);
            }
            return;
        case 1:
            return stand(50, 92, 88, mill);
        case 2:
            return stand(52, 84, 74, building::ruin);
        case 3:
            // There are no sheep outside the green climate, so another motif takes their place:
            // three stones that get smaller the farther up they lie.
            if (&climate != &kGreen) {
                // Stones that show the way.
                for (const auto& [foot, size] :
                     {std::pair{Point{50, 80}, 17.0f}, {Point{51, 66}, 12.0f}, {Point{49, 55}, 8.0f}})
                    stone(brush, climate, area.origin() + foot, size);
                return;
            }
            flowers(brush, climate, at(60, 84), dice);
            for (const Point place : {Point{30, 46}, Point{56, 40}, Point{44, 60}, Point{74, 58}, Point{26, 72}})
                sheep(brush, climate, area.origin() + place);
            return;
        case 4:
            soften(brush, at(50, 72), 40, climate.road.middle, 0.8f);
            return plant(brush, {{climate.tree, at(22, 60), 38},
                                 {Thing::Cottage, at(52, 66), 46},
                                 {Thing::Cottage, at(74, 86), 38},
                                 {&climate == &kGreen ? Thing::Garden : climate.bush, at(34, 88), 26}});
        default:
            return stand(52, 86, 72, building::tower);
    }
}

}  // namespace

// Draws a tree with leaves that suit the light, from 0 for bright to 1 for dark. Kinds other than
// Thing::Pine and Thing::Tree have no choice of ink and go to the paint that takes a single thing;
// the shade is ignored for them.
void grown(Brush& brush, const Climate& climate, const Thing& tree, float shade) {
    if (tree.kind != Thing::Pine && tree.kind != Thing::Tree) return paint(brush, tree);
    // Three inks: 0.2 gives the first, 0.5 the second, 0.9 the third. Clamping to 0.99 and not to
    // 1 keeps the index at 2 at most.
    const Ink& leaves = climate.leaves[static_cast<size_t>(std::clamp(shade, 0.0f, 0.99f) * 3)];
    brush.within({tree.foot.x - tree.size / 2, tree.foot.y - tree.size * 0.95f, tree.size, tree.size},
                 [&] { tree.kind == Thing::Pine ? plant::pine(brush, leaves) : plant::tree(brush, leaves); });
}

// Land 1 is snow, 3 is waste, and every other number falls back to green. The reference is to the
// constant itself, which the comparisons by address need.
const Climate& climateOf(int land) {
    return land == 1 ? kSnow : land == 3 ? kWaste : kGreen;
}

// Takes its own copy, because it sorts. All shadows are thrown before the first thing is painted,
// so that none falls across a neighbour already drawn.
void plant(Brush& brush, std::vector<Thing> things) {
    std::ranges::sort(things, {}, [](const Thing& thing) { return thing.foot.y; });
    // They end within the piece.
    throwShadows(brush, things, 0.2f);
    for (const Thing& thing : things) paint(brush, thing);
}

// The one entry for all kinds of pieces. Growth and finds also get the index itself, since it
// picks their motif as well as seeding the dice.
void paint(Brush& brush, const Climate& climate, Piece::Kind kind, const Rect& area, int index) {
    // Dice that begin nearly alike fall alike at first.
    Dice dice(static_cast<unsigned>(index + 3) * 99'991);
    switch (kind) {
        case Piece::Fields:
            return fields(brush, climate, area, dice);
        case Piece::Meadow:
            // Outside the green climate a meadow becomes drifts of snow or sand.
            return &climate == &kGreen ? meadow(brush, climate, area, dice) : drifts(brush, climate, area, dice);
        case Piece::Lake:
            return lake(brush, climate, area, dice);
        case Piece::Mountains:
            return mountains(brush, climate, area, dice);
        case Piece::Hills:
            return hills(brush, climate, area, dice);
        case Piece::Wood:
            return wood(brush, climate, area, dice);
        case Piece::Growth:
            return growth(brush, climate, area, index, dice);
        case Piece::Find:
            return find(brush, climate, area, index, dice);
    }
}

}  // namespace land
