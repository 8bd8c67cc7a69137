/*
 * Paints whole scenes, such as halls, streets, camps and battlefields, by laying one shape over
 * another on a brush. Nothing is sorted by depth here: what is painted later covers what came
 * before, so scenes run from the sky or the back wall to the things in front, and the order of
 * calls is the picture. Heights grow downwards, with 0 at the upper edge and about 100 at the
 * foot. Smaller helpers paint parts that several scenes share, and some scenes start from another
 * one and put people or things on it. The brush also remembers the shape last laid out, on which
 * calls like `line` and `inside` then work.
 */
#include "sandbox/painter/Places.h"
#include "sandbox/painter/carving/Belongings.h"

#include <array>
#include <cmath>

#include "sandbox/painter/Architecture.h"
#include "sandbox/painter/Backdrop.h"
#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Buildings.h"
#include "sandbox/painter/Crests.h"
#include "sandbox/painter/Emblems.h"
#include "sandbox/painter/Engines.h"
#include "sandbox/painter/Grain.h"
#include "sandbox/painter/Homesteads.h"
#include "sandbox/painter/Masonry.h"
#include "sandbox/painter/People.h"
#include "sandbox/painter/PlaceParts.h"
#include "sandbox/painter/Plants.h"
#include "sandbox/painter/Props.h"
#include "sandbox/painter/Relief.h"
#include "sandbox/painter/Rooms.h"
#include "sandbox/painter/Scenery.h"
#include "sandbox/painter/Settlement.h"
#include "sandbox/painter/carving/Goods.h"
#include "sandbox/painter/carving/Honours.h"
#include "sandbox/painter/carving/Regalia.h"
#include "sandbox/painter/carving/Treasures.h"
#include "sandbox/painter/pictures/Table.h"

using namespace ink;
using namespace backdrop;
using prop::candle;
using prop::goblet;
using prop::platter;
using settlement::Dice;
using enum people::Pose;

namespace place {

namespace {

// The whole strip that a backdrop may fill, from its left end to its right. Skies, walls and
// grounds take this width, while what the eye shall rest on stays around `kMiddle`.
constexpr float kWidth = kRight - kLeft;

}  // namespace

// The wall starts at 0 and reaches down to `high`. A caller that passes less than 100 has to cover
// the rest itself: `desk` asks for 72 and lays its table from 70 on, so that the two overlap and
// no gap is left between them.
void wall(Brush& brush, uint32_t top, uint32_t foot, float high) {
    constexpr float kCourse = 8;
    const Rect area{kLeft, 0, kWidth, high};
    brush.box(area).fillDown(top, foot);
    relief::stones(brush, area, kCourse);
}

namespace {

/// A morning without care, over far mountains that end at this height.
void fairDay(Brush& brush, float foot) {
    // Two ranges, the far one first. The second is half as high, ends 2 units lower and has darker
    // colours, so it covers the foot of the first and seems nearer.
    sky(brush, 0x2f78d8, 0xffe2b0, {20, 30}, 0xfff2c4);
    clouds(brush, 11, 0xffe6c8, 0x6f9cd8);
    mountains(brush, 11, foot, 30, 0x8fa8e0, 0xd4c8dc);
    mountains(brush, 14, foot + 2, 15, 0x6c8cb8, 0xa4b8a8);
}

/// Where what lies on the ground goes to, from its near edge on.
Point endOf(float top) {
    // The point lies above the far edge by six tenths of the ground's depth. With `top` at 80 the
    // ground is 21 deep, so the point is at 80 - 12.6 = 67.4. A deeper ground gets a higher point.
    // `floor` and `pavement` both use it, so that their joints run together in the same way.
    return {kMiddle, top - 0.6f * (101 - top)};
}

/// Boards that run towards us.
void floor(Brush& brush, float top, uint32_t far, uint32_t near) {
    // It ends at 101 and not at 100, so that no thin line of what lies behind shows at the foot.
    const Rect area{kLeft, top, kWidth, 101 - top};
    brush.box(area).fillDown(far, near);
    relief::floorboards(brush, area, endOf(top), 15);
    // A dark strip 3 units deep where the boards meet the wall, lighter towards us. It must come
    // after the boards, as it is half transparent and shades them. `pavement` has no such strip.
    brush.box({kLeft, top, kWidth, 3}).fillDown(0, far, 0.4f);
}

/// The same of stone.
void pavement(Brush& brush, float top, uint32_t far, uint32_t near) {
    const Rect area{kLeft, top, kWidth, 101 - top};
    brush.box(area).fillDown(far, near);
    relief::slabs(brush, area, endOf(top), 26);
}

}  // namespace

// Lays out the outline only and hands back the brush, so the caller can fill it, draw its edge or
// paint inside it. The sides go straight up to the shoulder, 1.1 times `half` below the top: with
// 30 and a top of 2 that is 35. So `foot` has to be more than that below `top`, or the sides would
// turn over. The foot points stand twice to make corners there instead of bends.
Brush& arch(Brush& brush, float middle, float half, float top, float foot) {
    const float shoulder = top + half * 1.1f;
    return brush.curve({{middle - half, foot},
                        {middle - half, foot},
                        {middle - half, shoulder},
                        {middle - half * 0.66f, top + half * 0.36f},
                        {middle, top},
                        {middle + half * 0.66f, top + half * 0.36f},
                        {middle + half, shoulder},
                        {middle + half, foot},
                        {middle + half, foot}});
}

namespace {

/// A slab of wood from one side to the other: the edge of a table, with what stands on it still to come.
void tableTop(Brush& brush, float top) {
    // It covers everything from `top` down over the whole width. So whoever sits behind the table
    // is painted before this call, and whatever stands on it after.
    brush.box({kLeft, top, kWidth, 101 - top}).fillDown(0x9a5f34, 0x3a1d0d).lay(grain::wood(), 0.5f);
    brush.box({kLeft, top, kWidth, 1}).fill(0xffd9a0, 0.5f);
}

// The bird is thought out 22 units long with its middle at 0, and `to` brings each point to the
// wanted size: at 12 the tip of the wing, 12 units up, comes to about 6.5 above `at`. The wing
// follows the body since it lies over it.
void dove(Brush& brush, Point at, float size) {
    const auto to = [&](float x, float y) { return at + Point{x, y} * (size / 22); };
    brush.curve({to(-11, 1), to(-2, -3), to(7, -3), to(10, 0), to(3, 4)}).shade(kCloth, 0.7f);
    brush.curve({to(-2, 0), to(-9, -11), to(-4, -12), to(4, -2)}).shade(kCloth, 0.7f);
    brush.polygon({to(10, -1), to(13, 0), to(10, 1)}).fill(kAmber.middle);
}

/// Timber and plaster, with the gable or the long side of its roof towards us.
void houseFront(Brush& brush, const Rect& wall, const Ink& roof, bool hasGable) {
    // Leaves out a house that the brush would not reach. The margin allows for the roof, which
    // stands out 3 units at the sides and rises at most 0.62 of the width. A house 36 wide has its
    // gable about 21 above the wall, within the 24 given here. With walls wider than 40 this
    // number would have to grow too.
    if (!brush.reaches({wall.x - 4, wall.y - 24, wall.width + 8, wall.height + 24})) return;
    constexpr Ink kPlaster{0xfff0d4, 0xd8bc94, 0x6a4c34};
    const float rise = wall.width * (hasGable ? 0.62f : 0.42f);
    const float middle = wall.x + wall.width / 2;
    const float eaves = wall.y + 1;
    brush.box(wall).fillDown(kPlaster.light, kPlaster.middle);
    // A shade that begins at nothing in the middle and grows to the right edge, so the light comes
    // from the left. The roof gets its dark half on the same side further down.
    brush.box({middle, wall.y, wall.width / 2, wall.height})
        .fillAlong({middle, 0}, 0x5a3a4a, {wall.right(), 0}, 0x5a3a4a, 0, 0.32f);
    // Two lines on one path: the wider dark one stays visible as an edge on both sides of the
    // narrower one.
    const auto beam = [&](Point from, Point to) {
        brush.path({from, to}).line(kWood.dark, 2).line(kWood.middle, 1.1f);
    };
    // The beam between the storeys. The windows hang from 6 to 13 below the wall's upper edge, so
    // they fit between the beam at 3 and this one at 17.
    const float floor = wall.y + 17;
    for (const float share : {0.03f, 0.35f, 0.65f, 0.97f}) {
        const float x = wall.x + wall.width * share;
        // `top()` is the larger y of a rectangle. As heights grow downwards here, that is the
        // lower edge of the wall, and the posts run from under the roof to the ground.
        beam({x, wall.y}, {x, wall.top()});
    }
    for (const float y : {wall.y + 3, floor}) beam({wall.x, y}, {wall.right(), y});
    // The braces end 31 units below the upper edge of the wall. In `townAtNight` a wall may be
    // only 22 high, and then they stand out below its foot. So the ground has to be painted after
    // the houses, as `noticeBoard` does.
    beam({wall.x + wall.width * 0.35f, floor}, {wall.x + wall.width * 0.03f, floor + 14});
    beam({wall.x + wall.width * 0.65f, floor}, {wall.x + wall.width * 0.97f, floor + 14});
    for (const float share : {0.19f, 0.5f, 0.81f}) {
        const Rect pane{wall.x + wall.width * share - 2.2f, wall.y + 6, 4.4f, 7};
        brush.box(pane, 0.8f).fillDown(0x3a5470, 0x7aa0b8).line(kWood.dark, 0.8f);
        brush.path({{pane.x + 2.2f, pane.y}, {pane.x + 2.2f, pane.top()}}).line(kWood.dark, 0.5f);
    }
    // Lays out the roof's outline, as a triangle or as a long side that narrows by 5 units at both
    // ends. It is a function because the tiles drawn in between lay out shapes of their own, and
    // the edge at the end needs the outline once more.
    const auto cover = [&]() -> Brush& {
        return hasGable
                   ? brush.polygon({{wall.x - 3, eaves + 2}, {middle, eaves - rise}, {wall.right() + 3, eaves + 2}})
                   : brush.polygon({{wall.x - 3, eaves + 2},
                                    {wall.x + 2, eaves - rise},
                                    {wall.right() - 2, eaves - rise},
                                    {wall.right() + 3, eaves + 2}});
    };
    cover().fillDown(roof.light, roof.middle);
    brush.inside([&] {
        for (const float y : steps(eaves - rise, eaves + 2, 3.2f)) {
            brush.path({{wall.x - 3, y}, {wall.right() + 3, y}}).line(roof.dark, 0.6f, 0.5f);
            // Moves the joints of a row sideways so that they don't stand above one another. The
            // rows are 3.2 apart: one at 10 is not moved, the next at 13.2 by 2.4, the one at 16.4
            // by 0.8. The shift stays below the distance of 4 between two joints.
            const float shift = std::fmod(y, 2.0f) * 2;
            for (const float x : steps(wall.x - shift, wall.right() + 3, 4))
                brush.path({{x, y}, {x, y + 3.2f}}).line(roof.dark, 0.4f, 0.35f);
        }
        // The side of the roof that looks away from the light. It goes past the edge on purpose,
        // as `inside` cuts it off there.
        brush
            .polygon({{middle, eaves - rise},
                      {wall.right() + 4, eaves - rise},
                      {wall.right() + 4, eaves + 3},
                      {middle + 6, eaves + 3}})
            .fill(roof.dark, 0.3f);
    });
    cover().line(roof.dark, 1);
}

}  // namespace

// Builds the walls first and paints them in three passes: the houses in daylight colours, night
// over them, and then the lit windows. The windows come last because the night would otherwise dim
// them as well. The walls are kept in a list so that the last pass finds the same houses again.
void townAtNight(Brush& brush, float foot, uint32_t shade) {
    constexpr std::array roofs{&kTiles, &kSlate, &kThatch};
    Dice dice(6);
    const std::vector<float> corners = scattered(6, 21, 32);
    std::vector<Rect> walls;
    // Every two neighbouring corners hold one house, so there is one house fewer than corners and
    // no gap between walls. With `foot` at 76 a roof begins between 44 and 54, as the draw gives a
    // height from 22 to 32.
    for (size_t i = 1; i < corners.size(); ++i) {
        const float top = foot - dice.between(22, 32);
        walls.push_back({corners[i - 1], top, corners[i] - corners[i - 1], foot - top});
    }
    brush.lit(
        [&] {
            // There are three roofs and the test also counts in threes, so they go together: tiles
            // and thatch show a gable, slate its long side. Another number of roofs would mix
            // them.
            for (size_t i = 0; i < walls.size(); ++i) houseFront(brush, walls[i], *roofs[i % roofs.size()], i % 3 != 1);
        },
        [&] {
            brush.box({kLeft, 0, kWidth, 100}).fillDown(shade, 0x120e2c, 0.74f);
        });
    for (const Rect& wall : walls) {
        // These three shares and the 9.5 below repeat where `houseFront` puts its panes: they
        // begin 6 under the wall's upper edge and are 7 high, so their middle is at 9.5. Whoever
        // moves the windows there must move the light here too.
        for (const float share : {0.19f, 0.5f, 0.81f}) {
            // A draw below 0.45 leaves the window dark. The same dice gave the heights of the
            // houses before, so one more draw up there would also change which windows are lit.
            if (dice.share() < 0.45f) continue;
            const Point window{wall.x + wall.width * share, wall.y + 9.5f};
            glow(brush, window, 7, kFirelight, 0.5f);
            brush.box({window.x - 2, window.y - 3.2f, 4, 6.4f}, 0.6f).fillDown(0xffefb0, 0xffb048);
            brush.path({window - Point{0, 3.2f}, window + Point{0, 3.2f}}).line(0x4a2410, 0.6f);
        }
    }
}

namespace {

/// Teeth of a wall, seen from behind.
void parapet(Brush& brush, float top, uint32_t light, uint32_t dark) {
    // A tooth is 17 wide and the next begins 30 further on, which leaves gaps of 13. A tooth at
    // 100 ends at 117, and the gap reaches to 130.
    constexpr float kTooth = 17;
    constexpr float kStep = 30;
    const float sill = top + 13;
    const std::vector<float> teeth = steps(kLeft + 6, kRight, kStep);
    // Teeth and wall are gathered into one shape, so that one run of colour goes over all of it
    // from light to dark. The teeth reach 1 unit into the wall below, so no seam shows between
    // them.
    brush
        .gather([&] {
            for (const float x : teeth) brush.box({x, top, kTooth, sill - top + 1});
            brush.box({kLeft, sill, kWidth, 101 - sill});
        })
        .fillDown(light, dark);
    // Stones are laid only 36 units deep. In `glacis` the wall starts at 36, so they end at 74,
    // where the ground from 70 on already covers them.
    brush.inside([&] { relief::stones(brush, {kLeft, top + 2, kWidth, 36}, 4.4f); });
    // Each has a flat stone on it, whose edge hangs over, and a side that looks away from the sun.
    const auto cover = [&](float x, float y, float width) {
        // First the shadow under the stone, then its bright upper face, then its edge. The stone
        // is 0.8 wider than what it lies on at both sides, while the shadow keeps the width of the
        // wall.
        brush.box({x, y + 1.6f, width, 2}).fillDown(0x100c18, 0x100c18, 0.3f);
        brush.box({x - 0.8f, y - 0.8f, width + 1.6f, 1.1f}, 0.3f).fill(mixed(light, 0xfff6dc, 0.6f));
        brush.box({x - 0.8f, y + 0.3f, width + 1.6f, 1.5f}, 0.3f).fill(mixed(light, dark, 0.35f));
    };
    for (const float x : teeth) {
        brush.box({x + kTooth - 2.2f, top, 2.2f, sill - top}).fill(0x1c1830, 0.35f);
        // The flat stone in the gap comes before the one on the tooth, so where the two are close
        // the tooth's lies on top.
        cover(x + kTooth, sill, kStep - kTooth);
        cover(x, top, kTooth);
    }
}

// `at` is near the middle of the paper, which reaches half its size up but only 0.4 of it down.
// The lines of writing stand at -0.2, -0.04, 0.12 and 0.28 of the size, below the pin at -0.4.
// Whoever wants it crooked turns the brush around it, as `noticeBoard` does.
void pinnedNote(Brush& brush, Point at, float size) {
    brush.box({at.x - size / 2, at.y - size / 2 + 1, size, size * 0.9f}).fill(0, 0.35f);
    brush.box({at.x - size / 2, at.y - size / 2, size, size * 0.9f}).fillDown(0xfff4d8, 0xe0c898);
    for (const float line : steps(-0.2f, 0.35f, 0.16f))
        brush.path({at + Point{-size * 0.36f, size * line}, at + Point{size * 0.34f, size * line}})
            .line(0x6a4a30, 0.6f, 0.8f);
    brush.circle(at - Point{0, size * 0.4f}, 1.5f).shade(kRuby, 0.4f);
}

}  // namespace

void shelf(Brush& brush, const Rect& place) {
    constexpr std::array covers{&kWine, &kNavy, &kLeaf, &kSaffron, &kLeather, &kThatch};
    Dice dice(4);
    brush.box(place).fill(0x1c0f08).line(0x5c3219, 1.6f);
    // A board every 17 units, and the books stand up from it. They are 9 to 14 high, so at least 3
    // units stay free under the board above. A shelf 66 high from 2 on gets its boards at 19, 36
    // and 53.
    for (const float y : steps(place.y + 17, place.top() + 1, 17)) {
        for (const float x : steps(place.x + 1.5f, place.right() - 4, 3.6f)) {
            const float high = dice.between(9, 14);
            // Cutting off the fraction turns a draw from 0 to 5.9 into a number from 0 to 5, one
            // for each of the six covers. The 5.9 belongs to the length of that list: with fewer
            // covers it would point past the end.
            brush.box({x, y - high, 3.2f, high}, 0.4f).shade(*covers[static_cast<size_t>(dice.between(0, 5.9f))], 0.4f);
            brush.path({{x + 0.5f, y - high * 0.75f}, {x + 2.7f, y - high * 0.75f}}).line(kGold.middle, 0.5f, 0.7f);
        }
        brush.box({place.x, y, place.width, 1.6f}).fill(0x7a4523);
        brush.box({place.x, y + 1.6f, place.width, 4}).fillDown(0, 0x1c0f08, 0.5f);
    }
}

// Torch and glow are left out together when they lie outside of what is being painted. The glow is
// by far the widest part, with 38 units around the flame, and the margin of 40 goes by it. The
// fire comes last, so it burns in front of its iron cup.
void sconce(Brush& brush, Point at) {
    if (!brush.reaches({at.x - 40, at.y - 40, 80, 80})) return;
    glow(brush, at - Point{0, 6}, 38, kFirelight, 0.55f);
    brush.polygon({at + Point{-2.6f, 0}, at + Point{2.6f, 0}, at + Point{1.2f, 12}, at + Point{-1.2f, 12}})
        .shade(kWood, 0.7f);
    brush.box({at.x - 3.4f, at.y - 1, 6.8f, 3}, 1).shade(kIron, 0.7f);
    light::fire(brush, at, 7, 15);
}

void cobbles(Brush& brush, float top, uint32_t stone, uint32_t gap) {
    Dice dice(12);
    // It throws 190 stones at random places, and their size grows with the distance from the far
    // edge. With `top` at 77 a stone at 100 has a half width of 1 + 23 * 0.13, about 4, and one at
    // the edge just 1. They lie flat, with 0.38 of that as their half height.
    for (int i = 0; i < 190; ++i) {
        const float y = dice.between(top, 100);
        const float near = 1 + (y - top) * 0.13f;
        const Point at{dice.between(kLeft, kRight), y};
        // The test comes after both draws. So a stone outside still uses up its numbers, and the
        // others keep their places however small the part is that is painted.
        if (!brush.reaches({at.x - near, at.y - near, 2 * near, 2 * near})) continue;
        brush.ellipse(at, near, near * 0.38f).fill(stone, 0.35f).line(gap, 0.4f, 0.5f);
    }
}

namespace {

/// A coast with its hills, woods and roads, drawn in ink: 100 units wide, from 20 to 80 high.
void chart(Brush& brush) {
    constexpr uint32_t kInk = 0x5a3a22;
    // The sea goes past the map on all sides. `mapRoom` bends the chart onto a paper that is
    // narrower at its far end, and cuts off there what stands over.
    brush.box({-10, 10, 120, 80}).fill(0x9cc4c0, 0.75f);
    for (const Point at : {Point{8, 30}, Point{14, 66}, Point{90, 72}, Point{94, 32}, Point{6, 48}})
        brush.bend({at, at + Point{2, -1.4f}, at + Point{4, 0}, at + Point{6, -1.4f}}).line(kInk, 0.6f, 0.6f);
    // The pale line is drawn before the land is filled. The fill covers its inner half, and the
    // outer half stays as a strip of shallow water along the coast.
    brush
        .curve({{16, 36},
                {26, 26},
                {40, 28},
                {52, 22},
                {68, 27},
                {82, 25},
                {88, 38},
                {80, 48},
                {86, 60},
                {74, 72},
                {58, 68},
                {46, 75},
                {30, 70},
                {20, 60},
                {24, 48}})
        .line(0xf6ecc8, 4, 0.7f)
        .fillDown(0xe8d696, 0xb8bc74)
        .line(kInk, 0.9f);
    brush.bend({{50, 32}, {46, 42}, {54, 50}, {48, 60}, {50, 73}}).line(0x5a98b4, 1.8f);
    for (const Point at : {Point{30, 42}, Point{37, 39}, Point{34, 46}, Point{43, 35}, Point{50, 32}}) {
        brush.polygon({at + Point{-5, 3}, at + Point{0, -6}, at + Point{5, 3}}).fill(0xd0b48a).line(kInk, 0.8f);
        // The right side of the mountain in half transparent ink, so it looks lit from the left.
        brush.polygon({at + Point{0, -6}, at + Point{5, 3}, at + Point{1, 3}}).fill(kInk, 0.35f);
    }
    for (const Point at : {Point{64, 34}, Point{69, 32}, Point{74, 35}, Point{67, 38}, Point{73, 40}, Point{32, 61},
                           Point{37, 64}, Point{38, 58}})
        brush
            .curve(
                {at + Point{0, -5}, at + Point{0, -5}, at + Point{2.6f, 1}, at + Point{0, 1.8f}, at + Point{-2.6f, 1}})
            .fill(0x6a9850)
            .line(kInk, 0.6f);
    // Seven dots mark a way across the land, in a wave of 6 units. The first is at 32, 54, and the
    // second, at 0.16, lies 6.4 further right and 4.9 lower. They come before the three houses,
    // which stand over them.
    for (const float share : {0.0f, 0.16f, 0.32f, 0.48f, 0.64f, 0.8f, 0.96f})
        brush.circle(Point{32, 54} + Point{40 * share, 6 * std::sin(share * 6)}, 0.7f).fill(kRuby.middle);
    for (const Point at : {Point{30, 53}, Point{62, 48}, Point{74, 56}}) {
        brush.box({at.x - 2.4f, at.y - 5, 4.8f, 6}).fill(0xfff4d8).line(kInk, 0.7f);
        brush.polygon({at + Point{-3.2f, -5}, at + Point{0, -9}, at + Point{3.2f, -5}})
            .fill(kRuby.middle)
            .line(kInk, 0.7f);
    }
}

// Paints the subject and lays a dark blue over it, the stronger the larger `depth` is. The box
// runs from -40 to 140, so branches or roofs that stand out of the usual 100 units are darkened
// too.
void inTheDark(Brush& brush, void (*subject)(Brush&), float depth) {
    brush.lit([&] { subject(brush); }, [&] { brush.box({-40, -40, 180, 180}).fill(0x14123a, depth); });
}

/// Water at the foot of a wall, which lies in its shade.
void moat(Brush& brush, float top) {
    brush.box({kLeft, top, kWidth, 101 - top}).fillDown(0x2c5268, 0x5a9cb8);
    brush.box({kLeft, top - 2, kWidth, 3}).fillDown(0x5c5044, 0x2a2622);
    // Waves are drawn at 90 random places, longer the nearer they are: 20 units below the edge
    // half a wave is 4 to 9 wide. One in three is bright and the others dark.
    Dice dice(7);
    for (int i = 0; i < 90; ++i) {
        // The braces matter: they draw the two numbers from left to right. In the parentheses of a
        // plain call the order would be left open, and the waves could lie elsewhere with another
        // compiler.
        const Point at{dice.between(kLeft, kRight), dice.between(top + 3, 100)};
        const float wide = (at.y - top) * dice.between(0.2f, 0.45f);
        if (!brush.reaches({at.x, at.y - 2, 3 * wide, 4})) continue;
        brush.sweep({at, at + Point{wide, -0.5f}, at + Point{2 * wide, 0}}, 0.8f)
            .fill(i % 3 == 0 ? 0xe4f6ff : 0x163a50, 0.55f);
    }
}

/// A carved chair with a house's colour, behind a table.
void throne(Brush& brush, Point at, const Ink& house) {
    // The chair's foot is 14 below `at` and the shield's middle 14 above it, on the back.
    // `council` paints its table after the chairs, which hides their lower parts.
    prop::chair(brush, at + Point{0, 14}, 44, house);
    brush.within({at.x - 5, at.y - 19, 10, 10}, [&] { emblem::houseShield(brush, house); });
}

/// Where its middle touches the ground, how large it is, and who sells what.
struct Stall {
    float middle;
    float foot;
    // All measures in `stall` are multiplied by this. The counter is 46 wide at 1, so about 43 at
    // 0.94.
    float size;
    const Ink& cloth;
    void (*goods)(Brush&);
    int merchant;
};

// All is measured from the middle of the foot, with minus upwards. The order goes from the back to
// the buyer: boards, merchant, counter, goods, front, posts, awning. The merchant has to come
// before the counter, as he is painted down to his feet and the counter hides them.
void stall(Brush& brush, const Stall& one) {
    const float size = one.size;
    const auto to = [&](float x, float y) { return Point{one.middle + x * size, one.foot + y * size}; };
    const auto box = [&](float x, float y, float width, float height) {
        return Rect{one.middle + x * size, one.foot + y * size, width * size, height * size};
    };
    if (!brush.reaches(box(-32, -58, 64, 66))) return;
    brush.ellipse(to(4, 0), 32 * size, 5 * size).fillOut(0x2a1a10, 0x2a1a10, 0.7f, 0);
    // Boards at the back, with what hangs there.
    brush.box(box(-20, -46, 40, 42)).fillDown(0x2c180e, 0x5c3820).lay(grain::uprightWood(), 0.4f);
    for (const float x : {-16.0f, -11.5f, 11.5f, 16.0f}) {
        brush.path({to(x, -40), to(x, -31)}).line(kThatch.middle, 0.6f * size);
        for (const float y : {-32.0f, -29.0f, -26.0f})
            brush.circle(to(x + (y == -29 ? 1.0f : -0.6f), y), 1.9f * size).shade(x < 0 ? kCloth : kAmber, 0.5f);
    }
    company(brush, {0x3a1c2a, 0.14f, 0xffe8c0, -1}, {{to(0, -1), 34 * size, one.merchant}});
    // Half transparent shade over the merchant's head, from the awning above him. It begins at
    // -40, under the hem that is painted later and hangs to -35, so no edge of the shade shows.
    brush.box(box(-22, -40, 44, 12)).fillDown(0x1c0c08, 0x1c0c08, 0.3f);
    // The counter, seen a little from above.
    brush.polygon({to(-20, -16), to(20, -16), to(23, -11), to(-23, -11)})
        .fillDown(0xa06a3c, 0xe0a868)
        .line(kWood.dark, 0.8f);
    // Two rows of the same goods, the back row smaller and first. The front row stands at -10.8,
    // and the ledge painted later begins at -12, so it covers the lowest part and the goods stand
    // behind it.
    for (const float x : {-13.0f, -4.5f, 4.5f, 13.0f}) stand(brush, to(x, -13.4f), 8 * size, [&] { one.goods(brush); });
    for (const float x : {-17.0f, -6.0f, 6.0f, 17.0f})
        stand(brush, to(x, -10.8f), 10 * size, [&] { one.goods(brush); });
    brush.box(box(-23, -11, 46, 11), 0.8f)
        .fillDown(0xc08850, 0x6a3c1c)
        .lay(grain::uprightWood(), 0.5f)
        .line(kWood.dark, 1);
    for (const float x : steps(-18, 23, 5.2f)) brush.path({to(x, -10), to(x, -0.6f)}).line(kWood.dark, 0.6f, 0.6f);
    brush.box(box(-23, -11, 46, 3.4f)).fillDown(0x2a1408, 0x2a1408, 0.35f);
    brush.box(box(-24, -12, 48, 2.2f), 0.8f).shade(kThatch, 0.7f);
    for (const float x : {-23.5f, 21.0f}) brush.box(box(x, -44, 2.6f, 45), 0.6f).shade(kWood, 0.7f);
    // The awning falls towards the buyers, and its hem hangs down.
    constexpr int kStripes = 8;
    // Eight stripes in turn of the merchant's colour and of plain cloth, counted from -1 to 1. The
    // fourth goes from -0.25 to 0: up at the pole, where the half width is 19, it is 4.75 wide, at
    // the hem with 27 it is 6.75. So the awning spreads towards us.
    for (int i = 0; i < kStripes; ++i) {
        const Ink& stripe = i % 2 == 0 ? one.cloth : kCloth;
        const float from = static_cast<float>(i) / kStripes * 2 - 1;
        const float end = from + 2.0f / kStripes;
        const float half = (from + end) / 2;
        brush.polygon({to(19 * from, -56), to(19 * end, -56), to(27 * end, -42), to(27 * from, -42)})
            .fillDown(mixed(stripe.light, stripe.middle, 0.3f), mixed(stripe.light, stripe.middle, 0.65f))
            .line(stripe.dark, 0.5f);
        // Each stripe ends in a rounded flap that hangs lowest in its middle. It is darker than
        // the stripe above, since it falls straight down and gets less light.
        brush
            .curve({to(27 * from, -42), to(27 * from, -42), to(27 * end, -42), to(27 * end, -42), to(27 * end, -37.6f),
                    to(27 * half, -35), to(27 * from, -37.6f)})
            .fillDown(stripe.middle, mixed(stripe.middle, stripe.dark, 0.4f))
            .line(stripe.dark, 0.6f);
    }
    brush.path({to(-19, -56), to(19, -56)}).line(kWood.dark, 2.2f * size).line(kWood.light, 1.1f * size);
    brush.path({to(-27, -42), to(27, -42)}).line(0xffffff, 0.6f, 0.55f);
}

/// A cup with two handles.
void urn(Brush& brush, Point foot, float high, const Ink& metal) {
    // The cup is thought out 30 units high from its foot and brought to `high`. The handles come
    // first, so the bowl covers where they are joined. The wooden base takes up the lowest 5 of
    // the 30 units.
    const auto to = [&](float x, float y) { return foot + Point{x, y} * (high / 30); };
    for (const float side : {-1.0f, 1.0f})
        brush.bend({to(side * 8, -25), to(side * 14.5f, -25), to(side * 13, -17), to(side * 6, -14)})
            .line(metal.dark, high * 0.12f)
            .line(metal.middle, high * 0.07f);
    brush
        .curve({to(-9.5f, -29), to(-9.5f, -29), to(-8.5f, -17), to(-2, -10), to(-1.8f, -5), to(-1.8f, -5), to(1.8f, -5),
                to(1.8f, -5), to(2, -10), to(8.5f, -17), to(9.5f, -29), to(9.5f, -29)})
        .shade(metal, 0.9f);
    brush.sweep({to(-6.4f, -27), to(-5.6f, -18), to(-2, -13)}, high * 0.09f).fill(0xffffff, 0.6f);
    brush.ellipse(to(0, -29), high * 0.33f, high * 0.06f).fill(metal.dark).line(metal.light, 0.8f);
    brush.star(to(0.6f, -20), 5, high * 0.14f, high * 0.06f).fill(metal.dark, 0.7f);
    brush.box({to(-7, -5).x, to(-7, -5).y, high * 14 / 30, high * 5 / 30}, 1).shade(kWood, 0.8f);
}

/// Wild land, where something may stand.
void nightLand(Brush& brush) {
    // No tree stands between 26 and 122, so the middle stays free for what a caller puts there.
    // `byMoonlight` sets a building on it, and `wilds` leaves it empty but for a glow and a
    // shadow.
    sky(brush, 0x0d1230, 0x4a2a4a, {48, 26}, 0x9fb2e8);
    stars(brush, 110, 60);
    brush.circle({38, 18}, 8).fillOut(0xffffff, 0xdfe4f8);
    for (const Point crater : {Point{35, 16}, Point{41, 20}, Point{37, 22}})
        brush.circle(crater, 1.3f).fill(0xb9c0da, 0.7f);
    mountains(brush, 14, 74, 34, 0x2c2848, 0x1a1428);
    ground(brush, 70, 3, 0x3a3446, 0x0c080c);
    for (const float x : {4.0f, 26.0f, 122.0f, 148.0f, 190.0f, 226.0f})
        stand(brush, {x, 80}, 34, [&] { inTheDark(brush, plant::deadTree, 0.7f); });
}

/// What stands there, and the light that comes from it.
void byMoonlight(Brush& brush, void (*subject)(Brush&), uint32_t light) {
    nightLand(brush);
    glow(brush, {kMiddle, 74}, 62, light, 0.5f);
    brush.ellipse({kMiddle, 91}, 50, 8).fillOut(0x06040a, 0x06040a, 0.7f, 0);
    // The trees behind are darkened by 0.7 and this by 0.16, which makes it stand out. Glow and
    // shadow are painted before it and the mist after, so it is lit from behind and its foot is
    // lost in the mist. Callers put people in front of all this.
    stand(brush, {kMiddle, 95}, 78, [&] { inTheDark(brush, subject, 0.16f); });
    // Mist lies around its foot.
    brush.ellipse({kMiddle, 97}, 62, 6).fillOut(0x4a4460, 0x4a4460, 0.8f, 0);
}

}  // namespace

void desk(Brush& brush) {
    wall(brush, 0x3d4a5c, 0x2a2732, 72);
    arch(brush, 60, 30, 2, 64).inside([&] {
        sky(brush, 0x6f9fe0, 0xffd0a8, {44, 36}, 0xfff0c0);
        mountains(brush, 12, 62, 26, 0xb9b4dc, 0xe0b0a8);
        ground(brush, 56, 2, 0x9fc07a, 0x5f8a4a);
        stand(brush, {47, 61}, 21, [&] { building::castle(brush, kRuby); });
        brush.path({{60, 0}, {60, 66}}).line(0x3a2418, 1.6f);
        brush.path({{28, 34}, {92, 34}}).line(0x3a2418, 1.6f);
    });
    // These two lines go around the window, since its arch is the shape last laid out. Another
    // shape laid before them would get the frame instead. The wide dark line is first, and the
    // lighter one leaves its edges free.
    brush.line(0x241a1c, 5).line(0x8a7a70, 2.6f);
    brush.box({26, 63, 68, 4}, 1).shade(kStone, 0.8f);
    // Books stand on the left only, as texts may lie on the right.
    shelf(brush, {-122, 2, 142, 66});
    sconce(brush, {112, 34});
    sconce(brush, {160, 34});
    beams(brush, {34, 6}, 0xfff0c0, 0.1f);
    tableTop(brush, 70);
    brush.ellipse({70, 92}, 30, 6).fill(0, 0.3f);
    stand(brush, {70, 101}, 34, [&] { emblem::openLetter(brush); });
    for (const Point at : {Point{36, 96}, Point{41, 91}}) stand(brush, at, 22, [&] { carving::letter(brush); });
    stand(brush, {104, 94}, 30, [&] { emblem::feather(brush); });
    candle(brush, {122, 86}, 12);
}

// Wall and fire come first, then the guests, then the table that they sit behind, then the meal.
// The front edge of the table comes last of all, so it has to begin at 93, below the lowest goblet
// at 89.
void table(Brush& brush) {
    wall(brush, 0x4a3440, 0x4a2c20);
    for (const float x : {-106.0f, -50.0f, 10.0f, 134.0f, 194.0f, 250.0f}) sconce(brush, {x, 44});
    constexpr std::array cloths{&kRuby, &kSapphire, &kEmerald, &kAmethyst, &kAmber};
    size_t next = 0;
    // Six banners share five colours, so the last one is ruby like the first. The counter starts
    // at none, and the rest of the division keeps it inside the list.
    for (const float x : {-78.0f, -22.0f, 34.0f, 110.0f, 166.0f, 222.0f})
        prop::banner(brush, {x, 2}, 16, 34, *cloths[next++ % cloths.size()]);
    // Three lines on one outline, 8, 5 and 1 wide. Of the dark one 1.5 units stay visible on both
    // sides of the stone, and the narrow one makes a bright edge in its middle.
    arch(brush, kMiddle, 21, 14, 76).fillDown(0x140a08, 0x5a1c0a).line(0x241a18, 8).line(0x9a8878, 5).line(0xd0bca4, 1);
    glow(brush, {kMiddle, 58}, 74, 0xff8a3a, 0.55f);
    light::fire(brush, {kMiddle, 74}, 24, 40);
    struct Guest {
        float x;
        int hero;
    };
    // The outer two come first, so the inner two sit in front where their squares of 50 units
    // overlap. Each is lit from the side of the fire in the middle, which is why the gleam changes
    // its sign with `isLeft`.
    for (const Guest& one : {Guest{22, 11016}, Guest{122, 11001}, Guest{45, 11017}, Guest{99, 11013}}) {
        constexpr float kSize = 50;
        const bool isLeft = one.x < kMiddle;
        brush.lit(
            [&] {
                brush.within({one.x - kSize / 2, 22, kSize, kSize}, [&] { people::guest(brush, one.hero, isLeft); });
            },
            [&] {
                brush.gleam({isLeft ? 0.9f : -0.9f, -0.3f}, kFirelight, 0.8f);
            });
    }
    tableTop(brush, 80);
    brush.box({kLeft, 80, kWidth, 5}).fillDown(0x1a0a04, 0x1a0a04, 0.25f);
    // A runner of cloth, and on it the meal, before those who eat it. Then the table ends.
    brush.polygon({{12, 82}, {132, 82}, {140, 93}, {4, 93}}).fillDown(kWine.light, kWine.middle).line(kWine.dark, 0.8f);
    brush.path({{10, 84}, {134, 84}}).line(kGold.middle, 0.8f, 0.8f);
    platter(brush, {kMiddle, 86}, 15);
    for (const Point at : {Point{66, 87.4f}, Point{78, 87.4f}, Point{72, 89}})
        stand(brush, at, 12, [&] { emblem::bread(brush); });
    prop::fruit(brush, {36, 87}, 9, kRuby);
    prop::fruit(brush, {108, 87}, 9, kEmerald);
    for (const Point at : {Point{22, 89}, Point{52, 89}, Point{92, 89}, Point{122, 89}}) goblet(brush, at);
    for (const float x : {-96.0f, -30.0f, 8.0f, 136.0f, 178.0f, 236.0f}) candle(brush, {x, 87}, 11);
    brush.box({kLeft, 93, kWidth, kPageFoot - 93}).fillDown(0x3c2014, 0x140a08).lay(grain::wood(), 0.35f);
    // The runner hangs over the edge here. It goes from 4 to 140, the same as the near end of the
    // cloth on the table above, so the two must be changed together.
    brush.box({4, 93, 136, 5}).fillDown(kWine.middle, kWine.dark);
    brush.path({{4, 97.4f}, {140, 97.4f}}).line(kGold.middle, 1);
    brush.box({kLeft, 92.4f, kWidth, 1.2f}).fill(0xe0a060, 0.5f);
}

void gate(Brush& brush) {
    sky(brush, 0x5f9ae0, 0xd8ecff, {24, 14}, 0xfff8d8);
    wall(brush, 0xb8a68c, 0x7a6a5c);
    for (const float x : {20.0f, 102.0f}) {
        brush.box({x, -2, 24, 84}).fillDown(0xc8b69c, 0x83705f).lay(grain::stone(), 0.3f).line(0x3a2c24, 1);
        brush.box({x, -2, 5, 84}).fill(0xfff0d0, 0.25f);
        banner(brush, x < 50 ? 37 : 108, 8, 25, x < 50 ? kSapphire : kRuby);
    }
    arch(brush, 73, 26, 12, 82).fillDown(0xffd890, 0xffefc8).line(0x4a3a30, 5).line(0xd8c8b0, 2.4f);
    // The town lies far behind it.
    arch(brush, 73, 26, 12, 82).inside([&] {
        // The country is a backdrop of its own, brought to 62 units. Its left edge is chosen so
        // that its own `kMiddle` falls on 73, the middle of the arch. It begins at 86 - 62 = 24,
        // but the arch at 12, so the box before it fills the sky above with the same noon.
        constexpr float kSize = 62;
        brush.box({46, 10, 54, 76}).fill(table::kNoon.middle);
        brush.within({73 - kSize * kMiddle / 100, 86 - kSize, kSize, kSize}, [&] {
            scenery::country(
                brush, [](Brush& castle) { building::castle(castle, kRuby); }, table::kNoon, 3);
        });
        // The grating is drawn up: its bars end at 30, far above the heads of those who come
        // through.
        for (const float x : steps(50, 100, 7)) brush.path({{x, 0}, {x, 30}}).line(0x2a2018, 1.8f);
        for (const float y : {18.0f, 26.0f}) brush.path({{46, y}, {100, y}}).line(0x2a2018, 1.4f);
    });
    moat(brush, 80);
    // The bridge's shadow on the water, painted before the bridge and wider than it, so that a
    // dark strip stays visible on both sides.
    brush.polygon({{44, 82}, {102, 82}, {126, 104}, {22, 104}}).fill(0x0c1c2a, 0.45f);
    brush.polygon({{48, 80}, {98, 80}, {118, 102}, {28, 102}}).fillDown(0xb07a46, 0x6a4020).line(0x2a1608, 1);
    brush.inside([&] {
        brush.box({20, 80, 110, 22}).lay(grain::wood(), 0.4f);
        for (const float y : {84.0f, 89.0f, 95.0f}) brush.path({{20, y}, {130, y}}).line(0x2a1608, 0.8f);
    });
    // It hangs on its chains.
    for (const float side : {-1.0f, 1.0f}) {
        // One chain on each side, from 44 and 102 on the wall to 32 and 114 beside the bridge. The
        // foot of a chain goes with the slanting edge of the bridge, which at 96 lies at about 33
        // and 113.
        const Point top{73 + side * 29, 44};
        const Point foot{73 + side * 41, 96};
        brush.path({top, foot}).line(kIron.dark, 2).line(kIron.light, 0.8f);
        for (const Point end : {top, foot}) brush.circle(end, 1.5f).shade(kIron, 0.6f);
    }
    company(brush, {0x3a2c5a, 0.08f, 0xfff4d0, 1}, {{{52, 97}, 38, 300'126'100, Banner}});
    // Whoever wants to come in waves.
    constexpr float kHigh = 43;
    // The point 50, 93 of the caller's square is put on 92, 98 of this picture: half of the 43
    // units to the left, and 0.93 of them up.
    brush.within({92 - kHigh / 2, 98 - 0.93f * kHigh, kHigh, kHigh}, [&] { people::caller(brush); });
}

void wilds(Brush& brush) {
    nightLand(brush);
    glow(brush, {kMiddle, 66}, 70, 0xff9a4a, 0.4f);
    brush.ellipse({kMiddle, 88}, 54, 9).fillOut(0x06040a, 0x06040a, 0.7f, 0);
}

void stockade(Brush& brush) {
    byMoonlight(brush, building::rebelCamp, 0xff7a2a);
    company(brush, {0x1a1440, 0.3f, kFirelight, 1},
            {{{36, 101}, 34, kRebel}, {{112, 100}, 32, kRebel + 2'000'000, Torch, true}});
}

void ruins(Brush& brush) {
    byMoonlight(brush, building::ruin, 0xa8b8ff);
}

void tomb(Brush& brush) {
    byMoonlight(brush, building::tomb, 0x6fe8dc);
}

void den(Brush& brush) {
    byMoonlight(brush, building::hideout, 0xff9a3a);
    // Two calls because the light lies between the two men: the hour ends in 1 for the one on the
    // left and in -1 for the one on the right. `camp` does the same around its fire.
    company(brush, {0x1a1440, 0.25f, kFirelight, 1}, {{{38, 98}, 38, kRebel + 4'000'000}});
    company(brush, {0x1a1440, 0.25f, kFirelight, -1}, {{{108, 99}, 38, kRebel + 1'000'000, Stands, true}});
}

void battlement(Brush& brush) {
    sky(brush, 0x2b2a66, 0xff9a58, {56, 56}, 0xffe09a);
    brush.circle({56, 52}, 8).fill(0xfff3c4);
    stars(brush, 40, 26);
    mountains(brush, 9, 72, 30, 0xa85a78, 0xd0705a);
    mountains(brush, 21, 76, 17, 0x5a3560, 0x6a3a50);
    masonry::tower(brush, {112, 92}, 15, 62, kStone);
    masonry::cone(brush, {112, 30}, 19, 24, kSapphire);
    brush.box({109, 44, 5, 9}, 2.4f).fill(0xffe08a);
    glow(brush, {111, 48}, 12, 0xffc25a, 0.6f);
    company(brush, {0x3a1c4a, 0.25f, 0xffe09a, 1}, {{{36, 98}, 46, kGuard}, {{82, 99}, 46, kArcher + 2'000'000}});
    // It has to be the last call. The archer and the guard stand down to 98 and 99, and the wall
    // covers them from 87 on in the gaps and from 74 on behind a tooth, so they look out over it.
    parapet(brush, 74, 0x7a5a58, 0x2a1c26);
}

void camp(Brush& brush) {
    sky(brush, 0x0f1c4a, 0x3f5a86, {30, 18}, 0xd0e0ff);
    stars(brush, 120, 60);
    brush.circle({30, 18}, 5).fill(0xf4f8ff);
    mountains(brush, 17, 66, 30, 0x34487c, 0x2a3a5c);
    ground(brush, 62, 2, 0x34505a, 0x16242c);
    Dice dice(9);
    // The farthest are only outlines with a light in them.
    for (const float x : scattered(9, 13, 18)) {
        const Point top{x, 53 + dice.between(0, 2)};
        glow(brush, top + Point{0, 9}, 9, kFirelight, 0.5f);
        brush.polygon({top, top + Point{7, 14}, top + Point{-7, 14}}).fillDown(0xd8a468, 0x7a4a3a);
    }
    // Two rows of tents, the nearer one with 33 units instead of 24 and 7.5 lower. The distance in
    // a row is 1.7 times the size, so about 41 and 56. The draw for a tent is made before the test
    // whether it is reached, so leaving one out does not move the others.
    for (int row = 0; row < 2; ++row) {
        const float size = 24 + 9 * static_cast<float>(row);
        for (const float x : steps(kLeft + 9 * static_cast<float>(row), kRight, size * 1.7f)) {
            const Point foot{x + dice.between(-2, 2), 76 + 7.5f * static_cast<float>(row)};
            if (!brush.reaches({foot.x - size, foot.y - size * 1.5f, size * 2, size * 2})) continue;
            glow(brush, foot - Point{0, size * 0.4f}, size * 0.8f, kFirelight, 0.4f);
            building::marquee(brush, foot, size, kCloth, row == 0 ? kGold : kBronze);
        }
    }
    ground(brush, 89, 1, 0x24343a, 0x0a1014);
    glow(brush, {kMiddle, 90}, 50, 0xff8a3a, 0.7f);
    light::fire(brush, {kMiddle, 97}, 13, 23);
    // They have laid down their arms.
    company(brush, {0x101c4a, 0.24f, kFirelight, 1}, {{{36, 98}, 35, 4}, {{53, 101}, 34, 2, Cheers}});
    company(brush, {0x101c4a, 0.24f, kFirelight, -1},
            {{{109, 98}, 34, 0, Stands, true}, {{92, 101}, 34, 3, Stands, true}});
}

void muster(Brush& brush) {
    homestead::land(brush, "camp");
}

void volunteers(Brush& brush, int house) {
    muster(brush);
    constexpr int kNext = 1'000'000;
    std::array men{Figure{{20, 84}, 33, kGuard + kNext}, Figure{{124, 84}, 33, kArcher + 3 * kNext, Stands, true},
                   Figure{{104, 88}, 36, kAxeman + kNext, Cheers, true}, Figure{{40, 89}, 36, kArcher, Cheers},
                   Figure{{72, 93}, 42, kAxeman + 2 * kNext, people::Pose::Banner}};
    // The list holds men of no certain house, and here each is changed to one of `house`. That is
    // why it can't be constant. They stand in it from the farthest to the nearest, and the drummer
    // before them all follows later. `house` also picks his colour from `kHouseInks`, so it has to
    // be a valid place in that list.
    for (Figure& man : men) man.who = ofHouse(man.who, house);
    company(brush, {0x2c3c60, 0.08f, 0xfff0c0}, men);
    stand(brush, {54, 97}, 40, [&] { people::drummer(brush, *kHouseInks[house], true); });
}

namespace {

/// The teeth of the wall on which one walks, and where the low sun stands behind them.
struct Rampart {
    // Half the length of the wall in the units of its blocks. `kLarge` turns those into units of
    // the picture, so it spans 96 * 2 * 1.7, about 326.
    static constexpr float kHalf = 96;
    static constexpr float kLarge = 1.7f;
    static constexpr diorama::Place kTooth{10, 4, 7};
    // In units of the picture, unlike the tooth above. The shadows run away from this point, so it
    // has to lie higher than where they start, 3 units under `foot`.
    static constexpr Point kSun{30, 42};
    float foot;
    std::vector<float> teeth = steps(-kHalf, kHalf, 18);
};

void paint(Brush& brush, const Rampart& rampart) {
    using architecture::kLimestone;
    using architecture::kTrim;
    constexpr diorama::Place kTooth = Rampart::kTooth;
    constexpr float kSill = 6;
    diorama::Diorama art;
    art.block({}, {2 * Rampart::kHalf, kTooth.near, kSill}, kLimestone);
    art.block({0, 0, kSill}, {2 * Rampart::kHalf, kTooth.near + 1, 0.8f}, kTrim);
    for (const float x : rampart.teeth) {
        // A block is put down by its middle, here at `x`. `throwShadow` counts on this when it
        // takes half a tooth off for the left edge, and it uses the same middle and `kLarge` as
        // the call below.
        art.block({x, 0, kSill}, kTooth, kLimestone);
        art.block({x, 0, kSill + kTooth.up}, {kTooth.x + 1, kTooth.near + 1, 0.9f}, kTrim);
    }
    room::show(brush, art, {{kMiddle, rampart.foot - 2}, Rampart::kLarge}, {0xd8ccd4});
}

/// It falls towards us, over the stones on which one walks.
void throwShadow(Brush& brush, const Rampart& rampart) {
    constexpr float kEnd = 101;
    const float start = rampart.foot + 3;
    const auto thrown = [&](float x) {
        // Draws the line from the sun through a point at the wall's foot down to the edge of the
        // picture. With the foot at 76 the shadow starts at 79, so the factor is 59 / 37, about
        // 1.6: an edge at 100 is 70 right of the sun and ends at about 142. So shadows spread as
        // they come nearer.
        const float far = (kEnd - Rampart::kSun.y) / (start - Rampart::kSun.y);
        return Point{Rampart::kSun.x + (x - Rampart::kSun.x) * far, kEnd};
    };
    // Gathered into one shape before it is filled. The fill is half transparent, and shadows
    // painted one by one would be darker where they overlap each other or the strip of the wall.
    brush
        .gather([&] {
            brush.box({kLeft, rampart.foot, kWidth, 3});
            for (const float x : rampart.teeth) {
                const float left = kMiddle + Rampart::kLarge * (x - Rampart::kTooth.x / 2);
                const float right = left + Rampart::kLarge * Rampart::kTooth.x;
                brush.polygon({{left, start}, {right, start}, thrown(right), thrown(left)});
            }
        })
        .fillAlong({0, rampart.foot}, 0x281c3c, {0, kEnd}, 0x281c3c, 0.55f, 0.2f);
}

}  // namespace

void wallWalk(Brush& brush) {
    const Rampart rampart{76};
    homestead::land(brush, "moor");
    pavement(brush, rampart.foot, 0xe8d4ac, 0x8c7868);
    paint(brush, rampart);
    // Last, because it darkens the stones that `pavement` has laid and starts right at the foot of
    // the wall.
    throwShadow(brush, rampart);
}

void glacis(Brush& brush) {
    fairDay(brush, 50);
    parapet(brush, 36, 0xd2c4ac, 0x84745f);
    // Courses of blocks, 10 by 5, with every second row moved by half a block. The last row ends
    // at 71, and the ground painted next begins at 70 and hides its lower edge.
    for (int row = 0; row < 4; ++row) {
        const float y = 51 + 5 * static_cast<float>(row);
        for (const float x : steps(kLeft + (row % 2 == 0 ? 0 : 5), kRight, 10))
            brush.box({x, y, 10, 5}).line(0x4a3c30, 0.6f, 0.45f);
    }
    ground(brush, 70, 1.5f, 0x9ac06a, 0x4a7a38);
    brush.box({kLeft, 70, kWidth, 5}).fillDown(0x24381c, 0x24381c, 0.25f);
    brush.ellipse({kMiddle, 92}, 52, 8).fillDown(0xc9a878, 0x8a6a44);
}

void houses(Brush& brush) {
    wall(brush, 0x4a4468, 0x2c2434);
    glow(brush, {kMiddle, 40}, 90, 0xffd890, 0.55f);
    floor(brush, 84, 0x6a4a44, 0x241820);
    struct House {
        float x;
        const Ink& cloth;
        emblem::Beast beast;
        const Ink& metal;
    };
    for (const House& one : {House{26, kCorvane, emblem::eagle, kCloth}, House{118, kSidrath, emblem::lion, kGold},
                             House{kMiddle, kAmbrel, emblem::stag, kGold}}) {
        const float x = one.x;
        brush.box({x - 22, 5, 44, 3.4f}, 1.6f).shade(kGold, 0.8f);
        for (const float end : {-22.0f, 22.0f}) brush.circle({x + end, 6.7f}, 3).shade(kGold, 0.8f);
        // The outline of the cloth, drawn in by `in` on all sides but the upper one. With 2.6 the
        // half width is 16.4 instead of 19 and the point rises from 90 to about 86.4, which makes
        // room for a gold border that follows the edge.
        const auto cloth = [&](float in) -> Brush& {
            return brush.polygon({{x - 19 + in, 8},
                                  {x + 19 - in, 8},
                                  {x + 19 - in, 76 - in},
                                  {x, 90 - 1.4f * in},
                                  {x - 19 + in, 76 - in}});
        };
        cloth(0)
            .shadow(2, 0.5f)
            .fillDown(one.cloth.light, one.cloth.middle)
            .fillDown(one.cloth.middle, one.cloth.dark, 0.6f);
        cloth(0).lay(grain::cloth(), 0.25f).line(one.cloth.dark, 1.2f);
        cloth(2.6f).line(kGold.middle, 1.1f);
        brush.within({x - 15, 24, 30, 30}, [&] { one.beast(brush, one.metal); });
    }
}

// The castle stands between two fires: those painted before it burn behind its walls, and the
// small one after it on them. The second ground begins at 82 and covers the castle's foot at 85.
// The catapult and the men come after that and share one light, so that they belong together.
void siege(Brush& brush, int house) {
    // Its land lies far behind the smoke.
    brush.soft(1.6f, [&] {
        sky(brush, 0x2a1a48, 0xe8683a, {100, 50}, 0xffb05a);
        mountains(brush, 23, 72, 20, 0x7a3c50, 0x8a4040);
    });
    ground(brush, 68, 3, 0x6a3c38, 0x2a1a1c);
    // It burns behind the walls.
    glow(brush, {104, 46}, 66, 0xff8a3a, 0.8f);
    for (const Point at : {Point{92, 40}, Point{112, 34}, Point{126, 46}}) {
        // Smoke goes up in four puffs that grow and drift to the right. The first, 6 up, has a
        // half width of about 7, and the last, 38 up, about 18, and has drifted 17.
        for (const float up : {6.0f, 15.0f, 26.0f, 38.0f})
            brush.ellipse(at + Point{up * 0.45f, -up}, 5 + up * 0.34f, 5 + up * 0.24f)
                .fillOut(0x2a1a24, 0x2a1a24, 0.75f, 0);
    }
    light::fire(brush, {93, 60}, 11, 28);
    light::fire(brush, {116, 60}, 13, 34);
    brush.lit(
        [&] {
            stand(brush, {106, 85}, 84, [&] { building::castle(brush, kSlate); });
        },
        [&] {
            brush.box({kLeft, 0, kWidth, 100}).fillDown(0x4a1a3a, 0x2a1230, 0.3f);
            brush.gleam({0.2f, -1}, 0xffb05a, 0.8f);
        });
    light::fire(brush, {130, 62}, 5, 10);
    ground(brush, 82, 2, 0x8c5444, 0x2c181c);
    constexpr Hour kBeforeFire{0x2c1030, 0.16f, 0xffb860, 1};
    brush.lit(
        [&] {
            brush.within({-6, 44, 42, 42}, [&] { engine::thrownCatapult(brush, kWood); });
        },
        [&] {
            brush.box({-20, 20, 70, 80}).fill(kBeforeFire.shade, kBeforeFire.depth);
            brush.gleam({0.8f, -0.3f}, kBeforeFire.light, 0.8f);
        });
    // A burning stone is on its way.
    constexpr Point kStone{66, 18};
    // The trail begins at the stone and ends at 20, 47, over the catapult that threw it. It is
    // painted softly and before the stone, which stays sharp at its end.
    brush.soft(1.2f, [&] { brush.sweep({kStone, {48, 17}, {29, 29}, {20, 47}}, 5, 1).fill(0xff8a30, 0.6f); });
    glow(brush, kStone, 16, 0xffa040, 0.9f);
    brush.circle(kStone, 3.2f).fillOut(0xfff4c0, 0xff8020);
    company(brush, kBeforeFire,
            {{{50, 90}, 21, backdrop::ofHouse(kGuard + 1'000'000, house), Banner},
             {{38, 93}, 22, backdrop::ofHouse(kAxeman, house), Strikes},
             {{62, 93}, 22, backdrop::ofHouse(kGuard, house), Strikes},
             {{74, 91}, 21, backdrop::ofHouse(kArcher + 2'000'000, house), Stands}});
}
// For whoever has no certain house in mind: `kAnyHouse` goes to `ofHouse` in place of one.
void siege(Brush& brush) {
    siege(brush, backdrop::kAnyHouse);
}

void council(Brush& brush) {
    wall(brush, 0x34405c, 0x2a2434);
    constexpr Point kRose{kMiddle, 27};
    glow(brush, kRose, 74, 0xbfd8ff, 0.4f);
    for (const float x : {-64.0f, 8.0f, 136.0f, 208.0f}) {
        prop::banner(brush, {x, 8}, 20, 44, x < kMiddle ? kNavy : kWine);
    }
    brush.circle(kRose, 27).shade(kStone, 1).lay(grain::stone(), 0.3f);
    brush.circle(kRose, 24).fill(0x10131c).line(kStone.dark, 1);
    constexpr std::array panes{&kRuby, &kAmber, &kEmerald, &kSapphire, &kAmethyst, &kTurquoise};
    // Twelve petals, 30 degrees apart, so the six colours go round twice. The small panes stand
    // half a step further, between the petals, and take the colour two places on: the fifth petal
    // is amethyst and the pane after it ruby. The rest of the division brings that number back to
    // the start of the list.
    for (size_t i = 0; i < 12; ++i) {
        const Ink& pane = *panes[i % panes.size()];
        const Ink& other = *panes[(i + 2) % panes.size()];
        brush.turned(kRose, 30 * static_cast<float>(i), [&] {
            brush
                .curve({kRose + Point{0, -9}, kRose + Point{0, -9}, kRose + Point{-4, -16}, kRose + Point{0, -19.5f},
                        kRose + Point{4, -16}})
                .fillOut(mixed(pane.light, 0xffffff, 0.3f), pane.middle)
                .line(kStone.dark, 0.5f);
            brush.path({kRose + Point{0, -9}, kRose + Point{0, -19}}).line(0x10131c, 0.5f, 0.7f);
        });
        brush.turned(kRose, 30 * static_cast<float>(i) + 15, [&] {
            brush.circle(kRose + Point{0, -20}, 2.7f).fillOut(mixed(other.light, 0xffffff, 0.3f), other.middle);
        });
    }
    brush.circle(kRose, 7.8f).shade(kStone, 0.8f);
    brush.circle(kRose, 6.4f).fillOut(0xfff6d0, kGold.middle);
    brush.star(kRose, 6, 6, 2.6f).fill(0xfffbe8, 0.9f).line(kGold.dark, 0.4f);
    floor(brush, 68, 0x4a3a3c, 0x1c1418);
    // Three beams fall from the window, red to the left, blue to the right and yellow between
    // them. They spread from 10 wide at 30 to 20 wide at 100. The spots of colour on the table
    // keep the same order.
    for (const float x : {-30.0f, 0.0f, 30.0f})
        brush
            .polygon({{kMiddle + x * 0.4f - 5, 30},
                      {kMiddle + x * 0.4f + 5, 30},
                      {kMiddle + x + 16, 100},
                      {kMiddle + x - 4, 100}})
            .fill(x < 0   ? 0xff9a8a
                  : x > 0 ? 0x9ac8ff
                          : 0xffe6a0,
                  0.12f);
    constexpr std::array seats{Point{26, 82}, Point{42, 74},  Point{61, 71},
                               Point{83, 71}, Point{102, 74}, Point{118, 82}};
    // One chair for each of the six colours of the window. `panes` is read with the number of the
    // seat, so more seats would need more colours.
    for (size_t i = 0; i < seats.size(); ++i) throne(brush, seats[i], *panes[i]);
    // The table's edge shows below its top.
    brush.ellipse({kMiddle, 95}, 60, 12).fill(0, 0.5f);
    brush.ellipse({kMiddle, 90}, 56, 14).fillDown(0x5c3016, 0x241006).line(0x1c0c04, 1);
    brush.ellipse({kMiddle, 86}, 57, 14).fillDown(0xa86a3a, 0xc88a54).lay(grain::wood(), 0.45f).line(0x2c1508, 1);
    brush.ellipse({kMiddle, 86}, 55, 13).line(0xffdca8, 0.7f, 0.6f);
    brush.ellipse({kMiddle, 86}, 45, 10.5f).line(kGold.dark, 1.6f).line(kGold.middle, 0.9f);
    // Colours of the window lie on it.
    brush.ellipse({kMiddle, 86}, 57, 14);
    brush.inside([&] {
        for (const auto& [x, color] : {std::pair{44.0f, 0xff8a7a}, {72.0f, 0xffe6a0}, {100.0f, 0x8ab8ff}})
            brush.ellipse({x, 85}, 17, 8).fillOut(color, color, 0.4f, 0);
    });
    for (const Point at : {Point{31, 86}, Point{56, 81}, Point{88, 81}}) goblet(brush, at);
    stand(brush, {kMiddle, 91}, 17, [&] { carving::crown(brush); });
    stand(brush, {44, 90}, 12, [&] { carving::scroll(brush); });
    candle(brush, {100, 88}, 8);
}

void noticeBoard(Brush& brush) {
    sky(brush, 0x23245c, 0xd87a6a, {100, 52}, 0xffc890);
    stars(brush, 50, 34);
    townAtNight(brush, 76, 0x4a3a66);
    ground(brush, 75, 1, 0x9a7a6c, 0x4a3438);
    cobbles(brush, 77, 0xd8b49a, 0x2a1a20);
    // Shadows on the ground: the outer two belong to the people, 15 to each side at 95, and the
    // inner two to the posts, 6 to each side at 93 where the posts end. They come first, as posts
    // and people stand on them.
    for (const float x : {32.0f, 39.5f, 105.5f, 116.0f})
        brush.ellipse({x, x < 35 || x > 110 ? 95.0f : 93.0f}, x < 35 || x > 110 ? 15.0f : 6.0f, 2.4f)
            .fill(0x1c1018, 0.5f);
    for (const float x : {37.0f, 103.0f}) brush.box({x, 14, 5, 79}, 1).shade(kWood, 0.9f);
    const auto roof = [&]() -> Brush& {
        return brush.polygon({{26, 24}, {34, 7}, {111, 7}, {119, 24}, {119, 26}, {26, 26}});
    };
    roof().shade(kTiles, 1);
    brush.inside([&] {
        // Rows of tiles from the top down, 4.6 apart but 6 high, so each row covers the lower part
        // of the one before. The last begins at 20.8 and reaches past the eaves at 26. Odd rows
        // are moved by half a tile, and the colour darkens row by row.
        for (int row = 0; row < 4; ++row) {
            const float y = 7 + 4.6f * static_cast<float>(row);
            for (const float x : steps(22 + (row % 2 == 0 ? 0 : 3), 124, 6))
                brush.box({x, y, 6, 6}, 2.4f)
                    .fillDown(mixed(kTiles.light, kTiles.middle, 0.25f * static_cast<float>(row)), kTiles.middle)
                    .line(kTiles.dark, 0.5f, 0.8f);
        }
    });
    roof().line(kTiles.dark, 1.2f);
    brush.box({34, 25, 77, 48}, 1).fillDown(0x9a6438, 0x5a3218).lay(grain::wood(), 0.6f).line(0x24120a, 1.6f);
    struct Note {
        Point at;
        float size;
        float turn;
    };
    for (const Note& note : {Note{{48, 38}, 17, -5}, Note{{68, 37}, 14, 4}, Note{{90, 40}, 20, 3},
                             Note{{54, 60}, 19, 3}, Note{{76, 58}, 17, -4}, Note{{97, 63}, 13, -6}})
        brush.turned(note.at, note.turn, [&] { pinnedNote(brush, note.at, note.size); });
    // A lamp hangs from the roof.
    brush.path({{114, 25}, {114, 32}}).line(kIron.dark, 0.9f);
    glow(brush, {114, 37}, 30, kFirelight, 0.6f);
    brush.box({110.5f, 32, 7, 10}, 1.5f).fillDown(0xfff0b0, 0xffa040).line(kIron.dark, 1.2f);
    brush.polygon({{109, 33}, {114, 29}, {119, 33}}).shade(kIron, 0.7f);
    company(brush, {0x2a1c4a, 0.25f, kFirelight, 1}, {{{32, 95}, 42, 0}, {{116, 95}, 42, 1, Stands, true}});
}

void mapRoom(Brush& brush) {
    wall(brush, 0x3a3048, 0x3a2420);
    // Whoever could be joined hangs there.
    for (size_t i = 0; i < 4; ++i) {
        const float x = 16 + 27 * static_cast<float>(i);
        brush.within({x, i % 2 == 0 ? 14.0f : 24.0f, 24, 24}, [&] { crest(brush, i); });
    }
    shelf(brush, {-126, 6, 132, 60});
    sconce(brush, {134, 34});
    glow(brush, {kMiddle, 66}, 80, kFirelight, 0.35f);
    tableTop(brush, 68);
    brush.polygon({{30, 72}, {114, 72}, {128, 100}, {14, 100}}).fillDown(0xfff0cc, 0xd8b87c).line(0x7a5430, 1);
    brush.inside([&] {
        // It lies flat before us.
        const auto lying = [](Point at) {
            const float near = (at.y - 20) / 60;
            return Point{71 + (at.x - 50) * (0.92f + 0.3f * near), 71 + 29 * near};
        };
        brush.bent(lying, [&] { chart(brush); });
    });
    struct Flag {
        Point foot;
        const Ink& cloth;
    };
    // From the farthest to the nearest, as a flag may stand in front of the one behind it.
    for (const Flag& flag :
         {Flag{{74, 80}, kSapphire}, Flag{{95, 85}, kEmerald}, Flag{{61, 88}, kRuby}, Flag{{109, 90}, kAmethyst}})
        stand(brush, flag.foot, 13, [&] { carving::flag(brush, flag.cloth); });
    candle(brush, {20, 84}, 12);
    stand(brush, {124, 92}, 22, [&] { emblem::magnifier(brush); });
}

void herald(Brush& brush) {
    sky(brush, 0x7a8ad8, 0xffd890, {100, 46}, 0xfff4c8);
    brush.star({100, 46}, 16, 130, 22).fill(0xfff6d8, 0.16f);
    brush.circle({100, 46}, 8).fill(0xfffbe8);
    mountains(brush, 27, 66, 24, 0xc8a8c8, 0xe8b89a);
    ground(brush, 62, 4, 0xd0c07a, 0x8a9a52);
    stand(brush, {110, 68}, 28, [&] { building::castle(brush, kSapphire); });
    // The road starts under our feet and narrows to the castle's foot at 68. The ground painted
    // next begins at 92 and covers its near end, so the rider stands on grass in front of it.
    brush.curve({{34, 104}, {62, 86}, {104, 78}, {96, 68}, {106, 68}, {120, 78}, {94, 92}, {92, 104}})
        .fill(0xf0d8a0, 0.9f);
    ground(brush, 92, 2, 0x6a8a44, 0x2c4422);
    brush.ellipse({60, 97}, 26, 4).fill(0x1c2a10, 0.5f);
    company(brush, {0x3a2c5a, 0.04f, 0xfff4c8, 1}, {{{60, 99}, 58, kRider}});
    for (const Point at : {Point{30, 24}, Point{46, 14}}) dove(brush, at, 12);
    stand(brush, {6, 97}, 42, [&] { plant::tree(brush); });
    stand(brush, {152, 99}, 38, [&] { plant::tree(brush, kOlive); });
    for (const float x : {-62.0f, 214.0f}) stand(brush, {x, 94}, 34, [&] { plant::pine(brush); });
    for (const float x : {-28.0f, 18.0f, 134.0f, 186.0f}) stand(brush, {x, 100}, 12, [&] { plant::bush(brush); });
    prop::fence(brush, {112, 93}, {146, 96});
    prop::flowers(brush, {{92, 99}, {120, 99}, {30, 100}});
}

void stalls(Brush& brush) {
    sky(brush, 0x4f96e6, 0xdff2ff, {20, 10}, 0xfffbe0);
    Dice dice(8);
    constexpr std::array roofs{&kTiles, &kSlate, &kThatch};
    float left = kLeft;
    // House stands beside house until the right end is passed, and the last may go beyond it. A
    // width is at least 25, so the loop ends. The draws for width, height and roof are made one
    // after the other in this order, and to change it would change the whole street.
    for (size_t i = 0; left < kRight; ++i) {
        const float width = dice.between(25, 36);
        const float top = dice.between(24, 34);
        houseFront(brush, {left, top, width, 72 - top}, *roofs[i % roofs.size()], dice.share() < 0.6f);
        left += width;
    }
    // The air between makes them paler.
    brush.box({kLeft, 0, kWidth, 74}).fillDown(0xdff2ff, 0xffe8c0, 0.24f);
    ground(brush, 70, 0.6f, 0xe0c898, 0x8a6a44);
    cobbles(brush, 73, 0xf4e0b8, 0x5c4228);
    // The one in the middle comes last, as it is the nearest: its foot is at 93 instead of 88 or
    // 89 and it is larger. So it lies over its neighbours where they meet.
    for (const Stall& one :
         {Stall{-94, 88, 0.92f, kAmethyst, emblem::bread, 4}, Stall{-39, 88, 0.92f, kAmber, carving::purseOfCoins, 3},
          Stall{16, 89, 0.94f, kEmerald, emblem::bread, 2}, Stall{129, 89, 0.94f, kSapphire, carving::fewIngots, 4},
          Stall{185, 88, 0.92f, kAmber, emblem::potion, 5}, Stall{241, 88, 0.92f, kRuby, carving::bag, 0},
          Stall{kMiddle, 93, 1.08f, kRuby, carving::grainSack, 5}})
        stall(brush, one);
    prop::barrels(brush, {{-10, 95}, {156, 95}, {164, 97}});
    prop::crates(brush, {{-22, 96}, {212, 96}});
    prop::sacks(brush, {{100, 97}, {110, 99}, {42, 97}});
    company(brush, {0x3a2c5a, 0.06f, 0xfff4d0, -1}, {{{33, 100}, 34, 1}, {{121, 100}, 35, 0, Stands, true}});
    beams(brush, {-20, -20}, 0xfff6d0, 0.08f);
}

void brightHall(Brush& brush) {
    brush.box({kLeft, 0, kWidth, 100}).fillDown(0x34447a, 0x9a8aa4);
    relief::stones(brush, {kLeft, 0, kWidth, 80}, 7);
    // Windows every 61 units, counted so that the third stands right in the middle. The pillars
    // further down start 30.5 later with the same step, so each stands halfway between two
    // windows. Whoever changes one distance has to change both.
    for (const float x : steps(kMiddle - 122, kRight, 61)) {
        arch(brush, x, 17, 10, 76).fillDown(0x7a9ae0, 0xffdcb0);
        brush.inside([&] {
            mountains(brush, 13, 72, 22, 0x9a9ad0, 0xe8b8a8);
            for (const float line : {-6.0f, 6.0f}) brush.path({{x + line, 8}, {x + line, 76}}).line(0x2c3048, 1);
            for (const float y : {30.0f, 50.0f}) brush.path({{x - 17, y}, {x + 17, y}}).line(0x2c3048, 1);
        });
        arch(brush, x, 17, 10, 76).line(0x2c3048, 4).line(0xb8b0c4, 2.2f);
    }
    for (const float x : steps(kMiddle - 91.5f, kRight, 61)) {
        brush.box({x - 7, 0, 14, 80}).shade({0xfffaf0, 0xd0ccd8, 0x5a5a78}, 0.8f);
        for (const float line : {-3.5f, 0.0f, 3.5f})
            brush.path({{x + line, 4}, {x + line, 76}}).line(0x5a5a78, 0.6f, 0.5f);
        brush.box({x - 10, 76, 20, 7}, 1).shade({0xfffaf0, 0xd0ccd8, 0x5a5a78}, 0.8f);
        prop::banner(brush, {x, 14}, 13, 36, x < kMiddle ? kSapphire : kRuby);
    }
    pavement(brush, 80, 0xd0c0c8, 0x5a5068);
    brush.polygon({{56, 80}, {88, 80}, {112, 102}, {32, 102}}).fillDown(0xd0402e, 0x7a1a12).line(kGold.middle, 1);
    glow(brush, {kMiddle, 40}, 52, 0xfff0b8, 0.9f);
    // A shaft of light, faint enough to see the hall through it. It comes after the carpet and
    // lies over it, but before all that a caller puts into the hall.
    brush.polygon({{62, -2}, {82, -2}, {108, 92}, {36, 92}}).fill(0xfff6d0, 0.2f);
}

void hallOfFame(Brush& brush) {
    brightHall(brush);
    struct Step {
        float x;
        float top;
        const Ink& metal;
        const char* rank;
    };
    constexpr Ink kMarble{0xf4e8d4, 0xc0ac94, 0x4a3c3c};
    brush.ellipse({kMiddle, 95}, 50, 4).fill(0x1c1020, 0.5f);
    // The first place comes last, so its step stands before the other two. The steps end together
    // at 95, which makes them 26, 18 and 14 high.
    for (const Step& step : {Step{44, 77, kSilver, "2"}, Step{100, 81, kBronze, "3"}, Step{kMiddle, 69, kGold, "1"}}) {
        const float x = step.x;
        const float top = step.top;
        brush.box({x - 13.5f, top, 27, 95 - top}).shade(kMarble, 0.9f).lay(grain::stone(), 0.25f);
        brush.box({x - 10.5f, top + 5.5f, 21, 86.5f - top}, 1).fill(0x6a5458, 0.3f).line(kMarble.dark, 0.5f, 0.7f);
        brush.box({x - 15, top - 1, 30, 4.4f}, 1).shade(step.metal, 0.8f);
        brush.text(step.rank, {x, (top + 96) / 2 + 1}, x == kMiddle ? 13.0f : 8.5f, 16, step.metal);
        // The comparison is exact, which works as the step holds the very same `kMiddle`. It alone
        // gets the trophy and a larger number, the others an urn of their metal.
        if (x == kMiddle)
            stand(brush, {x, top + 1}, 40, [&] { carving::trophy(brush); });
        else
            urn(brush, {x, top}, 22, step.metal);
    }
    for (const Point at : {Point{50, 22}, Point{95, 26}, Point{86, 12}})
        stand(brush, at, 8, [&] { emblem::sparkle(brush); });
}

void storey(Brush& brush, const Ink& cloth) {
    constexpr float kHero = 71;
    wall(brush, 0xd8b08c, 0x94694c, 74);
    arch(brush, 14, 12, 12, 52).inside([&] {
        sky(brush, 0x4f8ad8, 0xffd8a0, {14, 46}, 0xfff0c8);
        mountains(brush, 11, 54, 14, 0x8a9ac8, 0xd0b8b0);
    });
    brush.line(0x5a3c2c, 4).line(0xecd2b0, 2);
    // The torch hangs 27 to the left of the place where the hero stands, so it goes along when
    // `kHero` is changed, as the cloth behind him does.
    constexpr float kTorch = kHero - 27;
    glow(brush, {kTorch, 30}, 50, kFirelight, 0.75f);
    brush.box({kTorch - 1.4f, 34, 2.8f, 14}, 1).shade(kWood, 0.6f);
    flame(brush, {kTorch, 36}, 14);
    // Whoever waits here stands before his own cloth.
    brush.polygon({{kHero - 16, 7}, {kHero + 16, 7}, {kHero + 16, 66}, {kHero, 58}, {kHero - 16, 66}}).shade(cloth, 1);
    brush.box({kHero - 19, 5, 38, 3.4f}, 1.7f).shade(kGold, 0.7f);
    floor(brush, 74, 0xd09c70, 0x7a4c34);
}

void redStorey(Brush& brush) {
    storey(brush, kRuby);
}

void blueStorey(Brush& brush) {
    storey(brush, kSapphire);
}

void outpost(Brush& brush) {
    scenery::openLand(brush, table::kHarvest, 3);
    // The sine only makes the row uneven: the feet lie between 80 and 84, and the tree at 8 stands
    // at almost 84. No dice are needed, and the same trees come out each time.
    for (const float x : {8.0f, 26.0f, 124.0f, 142.0f, 166.0f, 196.0f})
        stand(brush, {x, 82 + 2 * std::sin(x)}, 22, [&] { plant::pine(brush); });
    stand(brush, {66, 95}, 84, [&] { building::tower(brush); });
    // He looks out for whoever comes.
    company(brush, {0x3a2c5a, 0.12f, 0xffe8b0, 1}, {{{104, 98}, 24, 4, Stands}});
}

void lookout(Brush& brush) {
    constexpr int kScout = kGuard + 100;
    scenery::openLand(brush, table::kHarvest, 3);
    stand(brush, {104, 74}, 40, [&] { building::castle(brush, kRuby); });
    for (const float x : {8.0f, 26.0f, 124.0f, 142.0f, 166.0f, 196.0f})
        stand(brush, {x, 82 + 2 * std::sin(x)}, 22, [&] { plant::pine(brush); });
    // His feet are at 118, below the picture, so he is seen from the waist or so. The bushes must
    // come after him, as they stand in front and hide him.
    company(brush, {0x3a2c5a, 0.12f, 0xffe8b0, -1}, {{{54, 118}, 66, kScout}});
    // Nobody over there sees him.
    for (const auto& [x, size] : {std::pair{34.0f, 52.0f}, {78.0f, 52.0f}, {56.0f, 46.0f}})
        stand(brush, {x, 104}, size, [&] { plant::bush(brush); });
}

void lordship(Brush& brush, int house) {
    sky(brush, 0x28408a, 0xffb870, {72, 50}, 0xffe6a0);
    clouds(brush, 5, 0xffd0a0, 0x5a5aa0);
    mountains(brush, 9, 72, 26, 0x8a7cb8, 0xd8988c);
    ground(brush, 70, 2.4f, 0xa6a458, 0x4c5c30);
    glow(brush, {72, 52}, 60, 0xffe0a0, 0.6f);
    constexpr Hour kHour{0x3a2450, 0.14f, 0xffd890, 1};
    brush.lit(
        [&] {
            // The castle takes its colour from the place `house` has in `kHouseInks`, so the
            // number must be a valid one. The men get theirs from the same number through
            // `ofHouse`.
            stand(brush, {116, 86}, 64, [&] { building::castle(brush, *kHouseInks[house]); });
        },
        [&] {
            brush.gleam({-0.6f, -0.4f}, 0xffd890, 0.7f);
        });
    company(brush, kHour,
            {{{10, 86}, 38, backdrop::ofHouse(backdrop::kGuard, house) + 1'000'000, Banner},
             {{28, 90}, 42, backdrop::ofHouse(backdrop::kGuard, house), Banner}});
    for (const float x : {-8.0f, 44.0f, 98.0f, 146.0f}) stand(brush, {x, 95}, 12, [&] { plant::bush(brush); });
    grass(brush, 0x2c3a1c);
}

void skirmish(Brush& brush, int house) {
    const int axeman = backdrop::ofHouse(kAxeman, house);
    redStorey(brush);
    // The man at the back has a call of his own because more of the shade lies on him, 0.1 instead
    // of 0.06. The rebel of the second call belongs to no house and is turned the other way,
    // towards the axeman who comes last and nearest.
    company(brush, {0x2a1c3a, 0.1f, 0xffc070, -1}, {{{20, 92}, 52, axeman + 1'000'000, Strikes}});
    company(brush, {0x2a1c3a, 0.06f, 0xffc070, -1},
            {{{110, 95}, 64, kRebel, Strikes, true}, {{54, 97}, 66, axeman, Strikes}});
}

void skirmish(Brush& brush) {
    skirmish(brush, backdrop::kAnyHouse);
}

void archery(Brush& brush, int house) {
    const int archer = backdrop::ofHouse(kArcher, house);
    glacis(brush);
    // The target is put at 50, 100 of its own units, which is the middle of the foot, so it
    // touches the ground at 122, 90. With 170 it is drawn 1.7 times as large as in a picture of
    // its own. The archers come later, as they stand nearer.
    stand(brush, {122, 90}, 170, [&] { prop::target(brush, {50, 100}); });
    company(brush, {0x24406a, 0.04f, 0xffe6b0, -1},
            {{{74, 88}, 50, archer + 1'000'000, Strikes}, {{38, 96}, 62, archer, Strikes}});
}

void archery(Brush& brush) {
    archery(brush, backdrop::kAnyHouse);
}

void ridersAtDawn(Brush& brush) {
    // No castle is handed over here, unlike in `gate`, so the land stays open behind the riders.
    // The smaller one is painted first, as he is farther away.
    scenery::country(brush, nullptr, table::kHarvest, 1);
    company(brush, {0x24406a, 0.04f, 0xffe6b0, -1},
            {{{116, 86}, 46, kRider + 1'000'000}, {{60, 97}, 64, kRider, Strikes}});
}

}  // namespace place
