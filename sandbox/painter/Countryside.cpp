/*
 * Paints a land of about 1152 by 1024 units from the ground up: meadow, quarry, fields, rails,
 * river, roads and hill, then woods and mountains, and at last what settle() has placed. Roads and
 * things are worked out once and kept, while the painting runs anew on each call from Dice with a
 * fixed seed. One Dice passes through meadow(), quarry(), patchFields() and pave(), so an extra
 * roll in one changes what the later ones get. Outlines that are painted, such as getQuarry(),
 * getRiver(), kFields and kRanges, also tell settle() where its scattered things may not stand.
 */
#include <algorithm>
#include <array>
#include <cmath>
#include <tuple>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/LandPieces.h"
#include "sandbox/painter/LandTiles.h"
#include "sandbox/painter/Props.h"
#include "sandbox/painter/Scenery.h"
#include "sandbox/painter/Settlement.h"

using namespace ink;
using namespace settlement;

namespace scenery {

namespace {

/// The castle, the trial tower and the wild land. Farms and smelters stand on fields.
constexpr Site kSites[] = {{{720, 450}, 250}, {{750, 700}, 150}, {{550, 270}, 110}, {{950, 270}, 110},
                           {{550, 420}, 110}, {{600, 720}, 110}, {{950, 720}, 110}, {{950, 470}, 110}};

// The first two must stay in front: countryside() paves them before it raises the hill and the
// others afterwards, as the third climbs it. Branches share a point with another road, such as
// 640, 606 in the first and the fourth, so move such a point in both.
std::vector<Street> layRoads() {
    return {
        {soften({{0, 545}, {130, 522}, {250, 518}, {400, 535}, {500, 560}, {640, 606}, {735, 600}, {815, 590}}), 22},
        {soften({{815, 590}, {900, 575}, {1000, 560}, {1090, 566}, {1152, 575}}), 22},
        {soften({{796, 508}, {826, 545}, {815, 590}}), 20},
        {soften({{640, 606}, {652, 680}, {655, 760}, {700, 880}, {660, 1024}}), 18},
        {soften({{655, 760}, {560, 850}, {430, 858}, {300, 850}, {150, 858}, {0, 880}}), 16},
        {soften({{500, 560}, {470, 470}, {470, 380}, {500, 190}, {460, 0}}), 18},
        {soften({{860, 582}, {895, 480}, {888, 380}, {868, 280}, {866, 180}, {880, 0}}), 16},
    };
}

/// Ore leaves the quarry on rails.
std::vector<Line> layRails() {
    // Both ways run out to x = -20, so no end shows at the left edge. The carts in countryside()
    // are placed by hand beside these points and don't follow when a rail is moved.
    return {soften({{462, 318}, {400, 314}, {300, 308}, {160, 314}, {-20, 308}}),
            soften({{456, 402}, {380, 402}, {300, 396}, {160, 402}, {-20, 396}})};
}

void paintRails(Brush& brush, const Line& way) {
    brush.path(way).line(0x8a7650, 16, 0.25f);
    // It starts 100 away from the first point, so that the first sleeper is laid at once.
    Point last = way.front() + Point{100, 0};
    for (size_t i = 1; i < way.size(); ++i) {
        const Point leg = way[i] - way[i - 1];
        // Steps of 2 with a gap of at least 9 put sleepers 10 apart on a straight leg. last is
        // kept from leg to leg, so short legs don't crowd them. A leg of length 0 runs no step, so
        // nothing is divided by it.
        for (float along = 0; along < leg.length(); along += 2) {
            const Point at = way[i - 1] + leg * (along / leg.length());
            if ((at - last).length() < 9) continue;
            last = at;
            brush.path({at - Point{0, 6}, at + Point{0, 6}}).line(kWood.dark, 3.4f, 0.75f).line(kWood.middle, 2);
        }
    }
    // Each rail is the way moved 3.5 up or down, not at right angles to its direction. That fits
    // ways that run nearly level, as those of layRails() do.
    for (const float side : {-3.5f, 3.5f}) {
        Line rail = way;
        for (Point& at : rail) at = at + Point{0, side};
        brush.path(rail).line(kIron.dark, 2.2f, 0.85f).line(kSteel.light, 0.9f);
    }
}

/// Ploughed land between four corners.
struct Field {
    // The order matters: upper left, upper right, lower right, lower left. plough() draws its
    // furrows from the side between first and fourth to the side between second and third.
    std::array<Point, 4> corners;
    // A reference, so the Ink must outlive the field; those in kFields are constants beside it.
    const Ink& crop;
    // With 0 rows the field stays smooth, like the clover where the sheep stand.
    int rows;

    /// Its edge bends a little outwards.
    Line border() const {
        const Point middle = (corners[0] + corners[1] + corners[2] + corners[3]) / 4;
        Line line;
        // Corners move in and the middles of the sides move out, as seen from the field's middle.
        // For the clover that middle is 947.5, 738.75: the corner 880, 640 goes to about 883.4,
        // 644.9, and the middle of the upper side, 955, 640, to about 955.2, 637.
        for (size_t i = 0; i < 4; ++i) {
            const Point next = corners[(i + 1) % 4];
            line.push_back(middle + (corners[i] - middle) * 0.95f);
            line.push_back(middle + ((corners[i] + next) / 2 - middle) * 1.03f);
        }
        // The first point comes again at the end to close the loop, as in the quarry's border.
        line.push_back(line.front());
        return line;
    }
};
constexpr Ink kWheat{0xfbdc6a, 0xe9b440, 0x9a661a};
constexpr Ink kClover{0xaed650, 0x7fb43a, 0x3f7026};
constexpr Ink kSoil{0xcf9458, 0xac6e3c, 0x5c3418};
constexpr Field kFields[] = {
    {{{{880, 640}, {1030, 640}, {1020, 835}, {860, 840}}}, kClover, 0},
    {{{{905, 60}, {1005, 60}, {1040, 190}, {900, 200}}}, kSoil, 10},
    {{{{905, 225}, {1035, 220}, {1015, 360}, {925, 370}}}, kWheat, 10},
    {{{{30, 890}, {260, 875}, {290, 970}, {20, 980}}}, kWheat, 8},
    {{{{320, 875}, {480, 875}, {490, 965}, {330, 970}}}, kSoil, 8},
    {{{{730, 800}, {850, 790}, {860, 880}, {740, 890}}}, kWheat, 9},
    {{{{520, 650}, {630, 650}, {640, 745}, {540, 820}}}, kSoil, 10},
};
/// Stony ground, where the smelters stand.
const Line& getQuarry() {
    // Both ends lie at x = -30, so the quarry runs on past the left edge. It is softened once and
    // kept, since quarry() and settle() both use it.
    static const Line border = soften({{-30, 246},
                                       {120, 222},
                                       {300, 230},
                                       {440, 214},
                                       {470, 290},
                                       {452, 380},
                                       {468, 470},
                                       {330, 492},
                                       {150, 480},
                                       {-30, 496},
                                       {-30, 246}});
    return border;
}

void plough(Brush& brush, const Field& field) {
    const Point first = field.corners[0];
    const Point second = field.corners[1];
    const Point third = field.corners[2];
    const Point fourth = field.corners[3];
    // A brush that doesn't come near skips the field. The 400 is more than the widest field, 270,
    // with room for the shadow and the bushes on its edge.
    if (!brush.reaches({first.x - 20, second.y - 30, 400, fourth.y - second.y + 60})) return;
    // Each field rolls Dice of its own, seeded by its first corner, here 880 + 640 = 1520 for the
    // clover. So skipping or adding a field changes neither the bushes of the others nor the
    // caller's rolls.
    Dice dice(static_cast<unsigned>(first.x + first.y));
    const Line border = soften(field.border());
    // It lies a little higher than the land around it.
    Line below = border;
    for (Point& at : below) at = at + Point{4, 5};
    brush.polygon(below).line(0x1c3420, 5, 0.4f).fill(0x1c3420, 0.4f);
    brush.polygon(border).fillDown(field.crop.light, field.crop.middle, 0.85f);
    // The furrows end on the straight sides between the corners, which differ from the softened
    // border, so they are cut off at the shape just filled.
    brush.inside([&] {
        for (int row = 0; row < field.rows; ++row) {
            // A furrow lies in the middle of its strip: with 10 rows the shares are 0.05, 0.15 and
            // so on to 0.95. The same share on both sides lets furrows spread where the field
            // widens.
            const float share = (static_cast<float>(row) + 0.5f) / static_cast<float>(field.rows);
            const Point from = first + (fourth - first) * share;
            const Point way = second + (third - second) * share - from;
            brush.path({from, from + way}).line(field.crop.dark, 3.4f, 0.2f).line(field.crop.light, 1.6f, 0.5f);
        }
    });
    // Bushes here and there.
    Point last = border.front() + Point{100, 0};
    for (const Point& at : border) {
        // The gap is rolled anew at each point, so the bushes stand unevenly. last begins 100
        // away, which lets the first point always have one.
        if ((at - last).length() < dice.between(7, 26)) continue;
        last = at;
        const float size = dice.between(2.6f, 5);
        brush.ellipse(at + Point{1, 1.4f}, size + 1.4f, size).fill(0x2f5433, 0.75f);
        brush.circle(at - Point{0.4f, 0.6f}, size * 0.85f).fill(0x6b9a45);
    }
}

// at is the middle of the foot and size the full width; the stone rises to 0.66 of it. The shadow
// is pushed to the right, and the pale face below lies on the upper left, to agree with light from
// the left.
void boulder(Brush& brush, Point at, float size) {
    brush.ellipse(at + Point{size * 0.3f, 0}, size * 0.75f, size * 0.26f).fill(0x1b2140, 0.25f);
    brush
        .polygon({at + Point{-size * 0.5f, 0}, at + Point{-size * 0.4f, -size * 0.42f},
                  at + Point{-size * 0.05f, -size * 0.66f}, at + Point{size * 0.36f, -size * 0.4f},
                  at + Point{size * 0.5f, 0}})
        .shade(kStone, 1.2f);
    brush
        .polygon({at + Point{-size * 0.4f, -size * 0.42f}, at + Point{-size * 0.05f, -size * 0.66f},
                  at + Point{0, -size * 0.3f}})
        .fill(0xffffff, 0.25f);
}

/// Where the hill was cut away: buttresses stand in the light, with dark clefts on their right. Ore glitters between.
void cliff(Brush& brush, const Line& top, float height, Dice& dice) {
    Line face = top;
    // Going back along the top from its end closes the face in one loop. Its height grows over the
    // first sixth and shrinks over the last: with a height of 82, a point at share 1/12 hangs
    // about 41 below the top, and both ends hang 0. top needs at least two points, as share
    // divides by size - 1.
    for (size_t i = top.size(); i-- > 0;) {
        const float share = static_cast<float>(i) / static_cast<float>(top.size() - 1);
        const float low = std::min({share * 6, (1 - share) * 6, 1.0f}) * height;
        face.push_back(top[i] + Point{0, low * dice.between(0.86f, 1.08f)});
    }
    // The shadow is painted before the face, which then leaves just its right and lower edge in
    // sight.
    brush.soft(12, [&] {
        Line shade(face);
        for (Point& at : shade) at = at + Point{18, 16};
        brush.polygon(shade).fill(0x1c1c38, 0.5f);
    });
    brush.polygon(face).fillDown(0xf0cf98, 0x8a6850).rim(0x4c3428, 1.4f);
    brush.inside([&] {
        // A buttress takes 2 to 6 points of the top. This condition keeps top[i] in range after
        // the step, and as a sum it can't wrap below zero when the line is short.
        for (size_t i = 0; i + 6 < top.size();) {
            const Point at = top[i];
            i += 2 + static_cast<size_t>(dice.between(0, 4.9f));
            // at was taken before the step, so this is the width up to the next buttress. It stays
            // positive as long as the top runs from left to right.
            const float wide = top[i].x - at.x;
            const float deep = height * dice.between(0.5f, 1.1f);
            const float lean = dice.between(-9, 5);
            // The dark cleft fills the right part of that width. It shares its lean with the lit
            // face painted next, so that both look like one block.
            brush
                .polygon({at + Point{wide * dice.between(0.4f, 0.7f), 0}, at + Point{wide, 0},
                          at + Point{wide + lean, deep}, at + Point{wide * 0.8f + lean, deep * 1.1f}})
                .fillDown(0x8c6a62, 0x4a3a4c, 0.8f);
            brush
                .polygon({at, at + Point{wide * 0.4f, 0}, at + Point{wide * 0.34f + lean, deep * 0.6f},
                          at + Point{wide * 0.1f + lean, deep * 0.4f}})
                .fill(0xfff0c8, 0.45f);
            const Point ledge = at + Point{lean, height * dice.between(0.3f, 0.7f)};
            brush.polygon({ledge, ledge + Point{wide * 0.7f, 3}, ledge + Point{wide * 0.6f, 9}, ledge + Point{4, 7}})
                .fill(0xe8c898, 0.7f);
            brush.path({ledge + Point{4, 7}, ledge + Point{wide * 0.6f, 9}}).line(0x54403c, 1.8f, 0.6f);
        }
        // Veins go by the count of points and not by distance, so a top with more points gets more
        // ore.
        for (size_t i = 5; i < top.size(); i += 9) {
            const Point vein = top[i] + Point{dice.between(-6, 6), height * dice.between(0.55f, 0.8f)};
            for (const Point ore : {Point{0, 0}, Point{6, 3}, Point{-5, 4}})
                brush.star(vein + ore, 4, 4.6f, 1.8f).fill(0xd7f4ff).line(0x4d6478, 0.7f);
        }
    });
    // The turf comes last and hides the hard edge where the face begins.
    brush.path(top).line(0x42702c, 11).line(0x8fba48, 7).line(0xcfe07c, 2.4f);
}

/// The castle's hill: its grass lies in the sun, and rock shows below its edge.
constexpr Point kHill{738, 494};
// Half the width and half the height.
constexpr Size kHillReach{138, 64};
Line hill(float size, float down) {
    Line line;
    // The step is a 48th of a full turn. The waves swing 5 and 9 whole times in a turn, so the
    // outline ends where it began, and together they shift it by 7 percent at most.
    for (const float turn : steps(0, 6.2832f, 0.1309f)) {
        const float wave = size * (1 + 0.04f * std::sin(5 * turn) + 0.03f * std::sin(9 * turn + 1));
        line.push_back(kHill + Point{std::cos(turn) * kHillReach.width, std::sin(turn) * kHillReach.height} * wave +
                       Point{0, down});
    }
    return line;
}
void raiseHill(Brush& brush) {
    constexpr float kHeight = 26;
    // No Dice is rolled in here, so leaving early changes nothing that is painted later.
    if (!brush.reaches({kHill.x - 220, kHill.y - 100, 500, 250})) return;
    brush.soft(12, [&] {
        Line shade = hill(1, kHeight + 14);
        for (Point& at : shade) at.x += 34;
        brush.polygon(shade).fill(0x14243c, 0.5f);
    });
    const Point half{kHillReach.width, 0};
    // The rock is the same outline, a little wider and 26 lower. The grass goes over it afterwards
    // and leaves the lower rim in sight, so the two must keep this order.
    brush.polygon(hill(1.03f, kHeight)).fillAlong(kHill - half, 0xf2d8a4, kHill + half, 0x55465c).rim(0x3c3028, 1.4f);
    brush.inside([&] {
        // As y grows downwards, turns from 0.1 to 3.1 follow the lower half, the one where rock
        // shows.
        for (const float turn : steps(0.1f, 3.1f, 0.16f)) {
            const Point at = kHill + Point{std::cos(turn) * kHillReach.width, std::sin(turn) * kHillReach.height};
            brush.polygon({at + Point{2, 0}, at + Point{12, 0}, at + Point{5, kHeight + 6}}).fill(0x33283c, 0.45f);
            brush.polygon({at - Point{9, 0}, at, at + Point{-3, kHeight * 0.8f}}).fill(0xffeec4, 0.35f);
        }
    });
    brush.polygon(hill(1, 0)).fillAlong(kHill - half, 0xc4dc62, kHill + half, 0x5f9038).line(0xe2ec8c, 2, 0.7f);
    brush.ellipse(kHill + Point{6, 3}, 104, 45).fillOut(0xf6e0ae, 0xdcbb80);
}

void quarry(Brush& brush, Dice& dice) {
    brush.soft(16, [&] { brush.polygon(getQuarry()).fillDown(0xdcc498, 0xb89466); });
    // Set again without a fill, because inside() cuts at the current shape and the one above was
    // painted within soft().
    brush.polygon(getQuarry());
    brush.inside([&] {
        // The patches take three colours in turn and fade to nothing at their rims, so they blend
        // into one uneven ground.
        for (int i = 0; i < 60; ++i) {
            const uint32_t shade = i % 3 == 0 ? 0x98aa54 : i % 3 == 1 ? 0xf0dcb0 : 0xa47a4c;
            const float size = dice.between(20, 70);
            brush.ellipse({dice.between(-10, 470), dice.between(216, 496)}, size, size * 0.4f)
                .fillOut(shade, shade, 0.32f, 0);
        }
    });
    for (int i = 0; i < 230; ++i) {
        const Point at{dice.between(0, 455), dice.between(250, 484)};
        const float size = dice.between(2, 4.5f);
        brush.path({at, at + Point{-size * 0.5f, -size}}).line(i % 3 == 0 ? 0x5f7f3a : 0x8fae5a, 1.3f, 0.7f);
        brush.path({at, at + Point{size * 0.4f, -size * 1.2f}}).line(0x7c9c4a, 1.3f, 0.7f);
    }
    // The face hangs 82 down from about y = 150 and so covers the upper border of the ground,
    // which has to be painted before it.
    cliff(brush, soften({{-20, 158}, {60, 142}, {150, 152}, {250, 138}, {350, 150}, {420, 142}, {478, 176}}), 82, dice);
    // An open pit goes down in steps.
    const Point pit{385, 452};
    // Each step is 0.24 smaller, 3.5 lower and darker than the one before; the half widths are
    // about 66, 50, 34 and 18. They go from large to small, as each covers the middle of the last.
    for (int step = 0; step < 4; ++step) {
        const float size = 1 - 0.24f * static_cast<float>(step);
        brush.ellipse(pit + Point{0, 3.5f * static_cast<float>(step)}, 66 * size, 29 * size)
            .fillDown(mixed(0x8a7656, 0x3d3226, 1 - size), mixed(0xc2ad84, 0x5a4a38, 1 - size))
            .rim(0x5c4f3d, 1);
    }
    for (const Point ore : {Point{-34, 12}, Point{30, 10}, Point{6, 16}})
        brush.star(pit + ore, 4, 4.6f, 2).fill(0xd7ecfa).line(0x4d6478, 0.8f);
    for (const auto& [at, size] : {std::pair{Point{458, 262}, 26.0f},
                                   {Point{446, 300}, 18.0f},
                                   {Point{312, 474}, 20.0f},
                                   {Point{454, 420}, 22.0f},
                                   {Point{12, 486}, 24.0f},
                                   {Point{150, 490}, 15.0f}})
        boulder(brush, at, size);
}

// The middle line of the river. flow() paints around it and settle() keeps things away from it, so
// both follow when it moves; the bridge has a fixed place in countryside() and doesn't.
const Line& getRiver() {
    static const Line river = soften({{1010, 0}, {1075, 190}, {1040, 380}, {1085, 590}, {1040, 800}, {1090, 1024}});
    return river;
}

void flow(Brush& brush) {
    const auto aside = [](float x) {
        Line line = getRiver();
        for (Point& at : line) at.x += x;
        return line;
    };
    // From wide to narrow, so that each stroke leaves a rim of the one before: water 40 wide on
    // sand 48 wide, within a dark edge of 64.
    brush.path(getRiver()).line(0x24401f, 64, 0.45f).line(0xd8c494, 48).line(0x2f6a84, 40);
    brush.path(aside(4)).line(0x58a2b4, 30).line(0x9fd2cc, 16, 0.6f);
    // Moved 17 to the left and 8 wide, it covers -21 to -13, just where the water begins at -20.
    // That puts the left bank in shade.
    brush.path(aside(-17)).line(0x0e2f52, 8, 0.45f);
    brush
        .gather([&] {
            // Sines of the index scatter the glints, so the river needs no Dice. Each glint is 6
            // to 12 long.
            for (size_t i = 0; i < getRiver().size(); ++i) {
                const float turn = static_cast<float>(i) * 2.4f;
                const Point at = getRiver()[i] + Point{14 * std::sin(turn), 6 * std::cos(turn * 1.7f)};
                const float half = 3 + 3 * std::abs(std::sin(turn * 3));
                brush.path({at - Point{half, 0}, at + Point{half, 0}});
            }
        })
        .line(0xf4ffff, 1.5f, 0.8f);
}

// Painted after the river and the roads, so that it covers both where they cross.
void bridge(Brush& brush, Point middle, float length) {
    brush.box({middle.x - length / 2, middle.y - 14, length, 28}, 3).shade(kWood, 2);
    for (const float x : steps(middle.x - length / 2 + 5, middle.x + length / 2, 7)) {
        brush.path({{x, middle.y - 12}, {x, middle.y + 12}}).line(kWood.dark, 1.2f, 0.7f);
    }
}

void sheep(Brush& brush, Point at) {
    brush.ellipse(at + Point{0, 6}, 10, 3).fill(0, 0.2f);
    brush.ellipse(at, 9, 6).shade(kCloth, 1.2f);
    brush.circle(at + Point{9, -2}, 3.2f).fill(kCoal.middle);
}

/// Where the land rises, and where woods are thick.
struct Range {
    land::Piece::Kind kind;
    // It may reach outside the picture. settle() closes the whole rectangle to scattered things,
    // not just the part that gets painted.
    Rect area;
    int number;
};
constexpr Range kRanges[] = {
    {land::Piece::Mountains, {560, 92, 270, 176}, 0}, {land::Piece::Mountains, {700, 128, 190, 150}, 1},
    {land::Piece::Wood, {-40, 30, 270, 130}, 0},      {land::Piece::Wood, {210, 20, 280, 140}, 2},
    {land::Piece::Hills, {740, 880, 260, 150}, 0},    {land::Piece::Mountains, {1010, 640, 170, 170}, 1},
};

/// Hamlets along the roads, and trees wherever nobody ploughs.
std::vector<Thing> settle(const std::vector<Street>& roads, Dice& dice) {
    // Written as a street 46 wide, so that distance() can measure to the river as it does to the
    // roads.
    const std::vector<Street> river{{getRiver(), 46}};
    std::vector<Line> borders{getQuarry(),
                              {{-30, 118}, {496, 118}, {496, 250}, {-30, 250}, {-30, 118}},
                              {{0, 550}, {465, 560}, {465, 845}, {0, 850}, {0, 550}}};
    for (const Field& field : kFields) borders.push_back(field.border());
    borders.push_back(hill(1.12f, 16));
    for (const auto& [kind, area, number] : kRanges)
        borders.push_back(
            {area.origin(), {area.right(), area.y}, {area.right(), area.top()}, {area.x, area.top()}, area.origin()});
    // These two steer isGround, which reads them by reference, so set them before each pass. At 0
    // no ground is accepted. With onlyWoods the foot must be in a wood; without it, and with
    // farthest below 100, it must not be; at 1000 either will do.
    float farthest = 0;
    bool onlyWoods = false;
    const auto isGround = [&](Point foot, float size) {
        for (const Line& border : borders) {
            // Three points across the foot are tested. For a size of 60 they lie at -24, 0 and 24,
            // and 9 above the foot, and one of them inside a border is enough to refuse the place.
            for (const float side : {-0.4f, 0.0f, 0.4f}) {
                if (isInside(border, foot + Point{side * size, -size * 0.15f})) return false;
            }
        }
        const float way = distance(roads, foot - Point{0, size * 0.35f});
        // Between the hamlets lies open land.
        if (isWood(foot, 0.45f) != onlyWoods && (onlyWoods || farthest < 100)) return false;
        // Who walks there isn't seen on a crown or roof.
        if (distance(roads, foot - Point{0, size * 0.8f}) < 3) return false;
        // A thing of size 60 needs more than 24 between the roads and the point 21 above its foot,
        // but less than farthest. From the river its foot needs more than 18.
        return way > size * 0.4f && way < farthest && distance(river, foot) > size * 0.3f;
    };
    // isGround refers to locals of this function, so settlers mustn't be kept beyond it. The list
    // below is assigned and not added to, so it has to come before line() and scatter().
    Settlers settlers(dice, {0, 60, 1152, 980}, {std::begin(kSites), std::end(kSites)}, isGround);
    // Smoke rises from these three.
    settlers.things = {
        {Thing::Bakery, {300, 503}, 58}, {Thing::Bakery, {850, 638}, 58}, {Thing::Bakery, {815, 150}, 58}};
    // Cottages, gardens and wells keep within 60 of a road; oaks, poplars, hay and bushes come
    // later with a limit of 1000.
    farthest = 60;
    settlers.line(roads, Thing::Cottage, 60, 12);
    settlers.scatter(Thing::Garden, 400, 44, 54);
    settlers.scatter(Thing::Well, 20, 24, 26);
    farthest = 1000;
    onlyWoods = true;
    settlers.scatter(Thing::Oak, 2400, 36, 52);
    settlers.scatter(Thing::Poplar, 700, 36, 52);
    onlyWoods = false;
    settlers.scatter(Thing::Oak, 60, 34, 44);
    settlers.scatter(Thing::Hay, 30, 20, 26);
    settlers.scatter(Thing::Bush, 300, 12, 20);
    // Three of these lie on the farms' ground and one in a range of mountains, where isGround
    // refuses everything, so they are added by hand.
    for (const Point at : {Point{345, 812}, Point{385, 800}, Point{410, 824}, Point{640, 205}}) {
        settlers.things.push_back({Thing::Hay, at, 38});
    }
    // countryside() paints the list in order, so what stands lower in the picture must come later
    // to cover what is behind it.
    std::sort(settlers.things.begin(), settlers.things.end(),
              [](const Thing& one, const Thing& other) { return one.foot.y < other.foot.y; });
    return settlers.things;
}

/// Where the farms stand, small fields lie side by side, with hedges between them.
void patchFields(Brush& brush, Dice& dice) {
    constexpr Ink kCrops[] = {{0xc3d468, 0x8fb24a, 0x4c7434}, {0xecd47c, 0xd0a94e, 0x8c6a2c},
                              {0xf2d06a, 0xcf9a42, 0x865c24}, {0xd2c07c, 0xa88a56, 0x6a5030},
                              {0xcfd878, 0xa2b850, 0x5c7c36}, {0xb9cf70, 0x88ab50, 0x486e38}};
    // The two sides of a field. The one at row 0 and column 0 begins at 60, 660; its neighbouring
    // corners are 178, 620 and 144, 708.
    constexpr Point kAlong{118, -40};
    constexpr Point kAcross{84, 48};
    brush.polygon(soften({{-60, 566},
                          {130, 548},
                          {330, 552},
                          {480, 596},
                          {512, 700},
                          {494, 806},
                          {330, 834},
                          {140, 836},
                          {-60, 852},
                          {-60, 566}}));
    // The slanted grid is cut off at the outline above. Fields beyond it still roll their Dice, so
    // a changed outline doesn't give the others new crops.
    brush.inside([&] {
        // Collected here and painted after the last field, since the next field would otherwise
        // cover half of a hedge.
        std::vector<Point> hedges;
        for (int row = -3; row < 7; ++row) {
            for (int column = -4; column < 6; ++column) {
                const auto at = [&](float along, float across) {
                    return Point{60, 660} + kAlong * (static_cast<float>(column) + along) +
                           kAcross * (static_cast<float>(row) + across);
                };
                const Ink& crop = dice.pick(kCrops);
                brush.polygon({at(0, 0), at(1, 0), at(1, 1), at(0, 1)})
                    .fillAlong(at(0, 0), crop.light, at(0.6f, 1), crop.middle, 0.85f, 0.85f);
                brush
                    .gather([&] {
                        for (const float across : steps(0.08f, 1, 0.12f))
                            brush.path({at(0.02f, across), at(0.98f, across)});
                    })
                    .line(crop.dark, 1.8f, 0.16f);
                for (const float share : steps(0, 1, 0.075f)) {
                    // A field plants just the two sides that meet at its first corner, and its
                    // neighbours plant the other two, so no hedge is doubled. Rolls of 0.72 or
                    // more leave gaps.
                    if (dice.share() < 0.72f) hedges.push_back(at(share, 0));
                    if (dice.share() < 0.72f) hedges.push_back(at(0, share));
                }
            }
        }
        // Shadow, leaves and light are each painted for all hedges before the next begins, so no
        // hedge's shadow falls on the light of its neighbour.
        for (const auto& [shift, size, color] :
             {std::tuple{2.4f, 5.2f, 0x2c4a34u}, {0.0f, 4.4f, 0x56843cu}, {-1.4f, 2.4f, 0x9cbc54u}}) {
            brush
                .gather([&] {
                    for (const Point& hedge : hedges)
                        brush.ellipse(hedge + Point{shift, shift * 0.7f}, size, size * 0.8f);
                })
                .fill(color);
        }
    });
}

void meadow(Brush& brush, Dice& dice) {
    // countryside() gives the same climate number, 2, to land::paint(), so change them together.
    land::relief(brush, land::climateOf(2), brush.all());
    // The farms' own ground is nearly level.
    brush.soft(40, [&] {
        brush.curve({{-80, 560}, {230, 550}, {500, 590}, {510, 820}, {220, 840}, {-80, 840}})
            .fillDown(0xa4c848, 0x7cac38, 0.82f);
    });
    // Each patch takes three rolls wherever the brush is, so later rolls don't depend on the part
    // being painted.
    for (int i = 0; i < 130; ++i) {
        const float size = dice.between(20, 80);
        const uint32_t shade = i % 3 == 0 ? 0xa8c456 : 0x5f943c;
        brush.ellipse({dice.between(0, 1152), dice.between(0, 1024)}, size, size * 0.5f)
            .fillOut(shade, shade, 0.25f, 0);
    }
}

}  // namespace

void countryside(Brush& brush) {
    // It must come before things, which reads it while being set.
    static const std::vector<Street> roads = layRoads();
    static const std::vector<Thing> things = [] {
        // Dice of its own: shared with the one below, it would give the first call other rolls
        // than the calls after it.
        Dice dice(5);
        return settle(roads, dice);
    }();
    Dice dice(5);
    meadow(brush, dice);
    quarry(brush, dice);
    patchFields(brush, dice);
    for (const Field& field : kFields) plough(brush, field);
    for (const Line& rails : layRails()) paintRails(brush, rails);
    for (const Point at : {Point{436, 322}, Point{158, 320}, Point{304, 402}, Point{12, 402}})
        prop::cart(brush, at, kSteel);
    flow(brush);
    pave(brush, {roads.begin(), roads.begin() + 2}, dice);
    raiseHill(brush);
    pave(brush, {roads.begin() + 2, roads.end()}, dice);
    for (const Range& range : kRanges) land::paint(brush, 2, range.kind, range.area, range.number);
    bridge(brush, {1080, 565}, 66);
    for (const Point at : {Point{910, 690}, Point{1000, 765}, Point{905, 780}, Point{960, 810}, Point{1005, 680}}) {
        sheep(brush, at);
    }
    // Both run over the whole list before the first thing is painted, so that no shadow lies on a
    // neighbour.
    tread(brush, things);
    throwShadows(brush, things);
    // The small ones keep still beside what the player builds.
    brush.lit([&] { std::ranges::for_each(things, [&](const Thing& thing) { paint(brush, thing); }); },
              [&] {
                  // A tint over the whole picture, from a weak warm one at the upper left to a
                  // stronger dark blue at the lower right.
                  brush.box(brush.all()).fillAlong({300, 200}, 0xffd08a, {900, 900}, 0x24305c, 0.06f, 0.22f);
              });
    // This and the ellipse below come last, so that they lie over roofs and trees as well.
    shine(brush, {320, 540});
    // The castle has a sun of its own.
    brush.ellipse(kHill, 300, 210).fillOut(0xffe67a, 0xffc43a, 0.26f, 0);
}

}  // namespace scenery
