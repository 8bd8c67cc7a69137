/*
 * Paints buildings and other places, from camps and villages to a portal, mostly on a ground of
 * 100 by 100 units. What lies far back is painted first and what is near last, so the order of
 * calls decides what hides what. Solid things are blocks seen from above at a slant: a side of
 * length n goes n across and n / 2 up. As y runs down, higher things have smaller numbers. The
 * helpers at the beginning make parts that several places share, and inTheSun wraps a painter to
 * light its result.
 */
#include "sandbox/painter/Buildings.h"

#include <array>
#include <cmath>
#include <tuple>
#include <utility>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Emblems.h"
#include "sandbox/painter/LandModels.h"
#include "sandbox/painter/LandPieces.h"
#include "sandbox/painter/Masonry.h"
#include "sandbox/painter/Plants.h"
#include "sandbox/painter/Props.h"

using namespace ink;

namespace building {

namespace {

using masonry::Block;
using masonry::chimney;
using masonry::cone;
using masonry::cover;
using masonry::Fabric;
using masonry::flag;
using masonry::paint;
using masonry::Ridge;
using masonry::shadeBelow;
using masonry::tower;
using masonry::Wall;

// It stands on bottom, centred on x. Calls that pass a Wall get the door of masonry instead, which
// is found through that argument.
void door(Brush& brush, float x, float bottom, float width) {
    const float high = width * 1.5f;
    brush
        .curve({{x - width / 2, bottom},
                {x - width / 2, bottom - high * 0.7f},
                {x, bottom - high},
                {x + width / 2, bottom - high * 0.7f},
                {x + width / 2, bottom}})
        .shade(kWood, 1.2f);
}

// y is the middle of the round head, not of the window: a size of 5 at y 66 reaches from 63.5 to
// 70.5.
void window(Brush& brush, float x, float y, float size = 5) {
    brush.box({x - size / 2, y - size / 2, size, size * 1.4f}, size / 2).fillDown(0xffe38a, 0xe28b2a).line(0x2b1a0d, 1);
}

/// Rock with facets, lit from the left.
void crag(Brush& brush, Point at, float size, const Ink& ink) {
    // Both numbers count in sizes, and up becomes a smaller y. With size 12 at (22, 94),
    // place(-0.05, 0.84) is about (21.4, 83.9).
    const auto place = [&](float x, float up) { return at + Point{x, -up} * size; };
    brush.ellipse(at + Point{size * 0.1f, 0}, size * 0.53f, size * 0.13f).fill(0x1b2140, 0.28f);
    const std::array outline{place(-0.5f, 0),     place(-0.42f, 0.36f), place(-0.22f, 0.62f), place(-0.05f, 0.84f),
                             place(0.12f, 0.74f), place(0.3f, 0.46f),   place(0.44f, 0.24f),  place(0.52f, 0)};
    brush.polygon(outline).fillDown(mixed(ink.light, ink.middle, 0.4f), ink.middle);
    // The facets reuse corners of the outline, so they end exactly on its edge. The rim comes last
    // and covers where they meet it.
    brush
        .polygon({place(-0.42f, 0.36f), place(-0.22f, 0.62f), place(-0.05f, 0.84f), place(-0.1f, 0.45f),
                  place(-0.3f, 0.12f)})
        .fill(0xffffff, 0.3f);
    brush
        .polygon({place(-0.05f, 0.84f), place(0.12f, 0.74f), place(0.3f, 0.46f), place(0.44f, 0.24f), place(0.52f, 0),
                  place(0.16f, 0), place(0.08f, 0.4f)})
        .fill(ink.dark, 0.45f);
    brush.polygon({place(0.12f, 0.74f), place(0.3f, 0.46f), place(0.2f, 0.3f), place(0.08f, 0.4f)})
        .fill(0xffffff, 0.14f);
    brush.path({place(-0.3f, 0.12f), place(-0.1f, 0.45f), place(-0.05f, 0.84f)}).line(ink.dark, 0.8f, 0.5f);
    brush.polygon(outline).rim(ink.dark, 1.4f);
}

/// A mountain of the open country, into which something can be dug.
void mountain(Brush& brush, Point at, float size) {
    // The rock is built by the first call and kept for later ones, so nothing in it may depend on
    // at or size.
    static const Grain rock = [] {
        land::Climate climate = land::climateOf(2);
        climate.cap = climate.rock.light;
        return land::model::mountains(climate, {200, 190}, 12);
    }();
    // The picture reaches 0.18 of size below at. For (48, 88) and size 88 it begins at x -6.56 and
    // y 0 and is 109.12 by 103.84.
    const Rect place{at.x - 0.62f * size, at.y - size, 1.24f * size, 1.18f * size};
    brush.box(place).print(rock, place);
}

/// A way into the dark.
void mouth(Brush& brush, Point foot, float width, float height) {
    const float half = width / 2;
    // Both feet are doubled, so that curve turns a sharp corner on the ground while the top stays
    // round.
    brush
        .curve({foot + Point{-half, 0}, foot + Point{-half, 0}, foot + Point{-half, -height * 0.6f},
                foot - Point{0, height}, foot + Point{half, -height * 0.6f}, foot + Point{half, 0},
                foot + Point{half, 0}})
        .fillDown(0x0e0907, 0x3a2716);
}

/// Steps on all sides, the highest last.
Block terrace(Brush& brush, Block block, int steps, float inset, const Ink& ink) {
    shadeBelow(brush, block);
    for (int i = 0; i < steps; ++i) {
        paint(brush, block, ink, Fabric::Stone);
        cover(brush, block, ink);
        // The highest step is returned just as it was painted, so that callers can find its top
        // and build on it.
        if (i + 1 == steps) break;
        // Going in by inset on all sides lifts the near corner by inset and shortens each side by
        // twice as much. From y 99 with height 5, inset 3 and sides of 48, the next step has y 91
        // and sides of 42.
        block.corner = block.corner - Point{0, block.height + inset};
        block.left -= inset * 2;
        block.right -= inset * 2;
    }
    return block;
}

void pillar(Brush& brush, Point foot, float height, const Ink& ink) {
    tower(brush, foot, 2.6f, height, ink);
    // The head begins where the shaft ends and is one unit wider all round.
    masonry::tower(brush, foot - Point{0, height}, 3.6f, 1.6f, ink);
}

/// The houses of a village.
void homes(Brush& brush, const std::array<const Ink*, 4>& roofs, bool isSnowy) {
    // Sorted from far to near, so that later houses overlap earlier ones. The roofs follow the
    // same order.
    constexpr std::array kCorners{Point{54, 58}, Point{24, 76}, Point{78, 78}, Point{48, 96}};
    for (size_t i = 0; i < kCorners.size(); ++i) {
        const Ridge ridge = i % 2 == 0 ? Ridge::ToTheLeft : Ridge::ToTheRight;
        const Block walls{kCorners[i], 19, 19, 12};
        shadeBelow(brush, walls);
        paint(brush, walls, kParchment);
        gable(brush, walls, 13, ridge, *roofs[i], kParchment);
        // Snow lies on the gable, so it takes the same height and ridge and has to come after it.
        if (isSnowy) snow(brush, walls, 13, ridge);
        door(brush, walls.leftWall(), 10, 5, 8);
        window(brush, walls.rightWall(), 10, 4, 5, 5);
        if (i > 0) continue;
        // The bell of the village hangs above all roofs.
        tower(brush, {52, 66}, 6, 34, kParchment);
        // The tower rises 34 from y 66 to 32, and the cone is set just above. Both are painted
        // along with the first house, so the other three can stand in front of them.
        cone(brush, {52, 31}, 8, 19, *roofs[0]);
    }
}
// All three villages put their plants here, after the houses.
constexpr Rect kGardens[] = {{82, 34, 18, 24}, {2, 80, 16, 20}};

}  // namespace

// Painting and light share a surface of their own, so the light reads and changes only what paint
// has left there.
void inTheSun(Brush& brush, float shade, const std::function<void()>& paint) {
    const float width = brush.width();
    const float height = brush.height();
    brush.lit(paint, [&] {
        // A channel of 0x80 changes nothing, and 0xa4 at the upper left raises red 1.28 times.
        // With shade 0 the other end stays as painted. With shade 1 it keeps 52 / 128 of red and
        // green, about 0.41, but 0.875 of blue, which makes a cool shadow.
        brush.graded({width * 0.1f, height * 0.1f}, 0xa4937a, {width * 0.95f, height * 0.95f},
                     mixed(0x808080, 0x343470, shade));
        // This follows the grading, which would otherwise darken the bright edges again. Two
        // negative numbers point to the upper left.
        brush.gleam({-width * 0.008f, -height * 0.006f}, 0xfff2c0, 0.7f);
    });
}

void rebelCamp(Brush& brush) {
    prop::yard(brush, kEarth);
    prop::stakes(brush, {3, 74}, {48, 52}, 14);
    prop::stakes(brush, {50, 52}, {94, 73}, 14);
    marquee(brush, {30, 76}, 36, kLeather, kCoal);
    marquee(brush, {70, 77}, 40, kCoal, kRuby);
    // One path takes both strokes: 3 of dark and then 1.2 of light leave 0.9 of dark on either
    // side.
    brush.path({{50, 98}, {50, 66}}).line(kWood.dark, 3).line(kWood.light, 1.2f);
    brush.within({39, 48, 22, 22}, [&] { emblem::skull(brush); });
    prop::fire(brush, {24, 96}, 14);
    prop::spears(brush, {78, 97});
}

void beatenCamp(Brush& brush) {
    brush.ellipse({50, 78}, 50, 22).fillOut(0x14100e, 0x2a221c, 1, 0.25f);
    for (const Point at : {Point{24, 74}, Point{66, 88}, Point{40, 90}})
        brush.ellipse(at, 13, 5).fillOut(0xff8a2a, 0xc2400f, 0.75f, 0);
    // What is left of their stakes and tents.
    for (const float x : {6.0f, 13.0f, 20.0f, 80.0f, 87.0f, 94.0f}) {
        // Stakes further from the middle stand lower, as if nearer: x 6 gives 72.3 and x 20 gives
        // 68.4. The sine below varies their height between 5 and 13, in the same way at each
        // painting.
        const float foot = 60 + std::abs(x - 50) * 0.28f;
        const float high = 9 + 4 * std::sin(x);
        brush
            .polygon({{x - 2.6f, foot},
                      {x - 2, foot - high},
                      {x + 1, foot - high - 3},
                      {x + 2.6f, foot - high + 3},
                      {x + 2.6f, foot}})
            .shade(kCoal, 1);
    }
    for (const Point foot : {Point{27, 78}, Point{73, 80}}) {
        brush
            .polygon({foot + Point{-17, 3}, foot + Point{-9, -13}, foot + Point{-2, -7}, foot + Point{5, -17},
                      foot + Point{9, -5}, foot + Point{18, 4}})
            .shade(kLeather, 1.4f);
        brush.path({foot + Point{-15, 4}, foot + Point{7, -27}}).line(kCoal.dark, 4).line(kWood.dark, 2);
        brush.path({foot + Point{14, 4}, foot + Point{-4, -23}}).line(kCoal.dark, 4).line(kWood.dark, 2);
    }
    prop::smoke(brush, {28, 58}, 9);
    prop::smoke(brush, {76, 60}, 8);
    prop::standard(brush, {48, 92}, 74, kSapphire, nullptr);
    prop::spears(brush, {80, 98});
}

void mine(Brush& brush) {
    prop::yard(brush, kEarth);
    mountain(brush, {48, 88}, 88);
    mouth(brush, {40, 91}, 25, 29);
    for (const float x : {26.0f, 50.0f}) brush.box({x, 63, 4.6f, 29}, 1).shade(kWood, 1.1f);
    // The beam ends at 64.4 and the posts begin at 63, so it covers their upper ends without a
    // gap.
    brush.box({23, 59, 35, 5.4f}, 1).shade(kWood, 1.1f);
    prop::lantern(brush, {56, 92});
    // Rails lead out.
    for (const float x : {-3.0f, 5.0f}) brush.path({{40 + x, 86}, {56 + x, 101}}).line(kIron.dark, 1.3f);
    prop::cart(brush, {78, 98}, kSteel);
}

/// A hammer on a board: here one can build.
void signpost(Brush& brush, Point foot, float high) {
    brush.ellipse(foot + Point{5, 0}, 9, 3).fill(0x1b2140, 0.35f);
    brush.path({foot, foot - Point{0, high}}).line(kWood.dark, 5).line(kWood.light, 2.4f);
    // The board reaches 0.36 of high to either side of the post, and its upper edge lies level
    // with the post's end.
    const Rect board{foot.x - high * 0.36f, foot.y - high, high * 0.72f, high * 0.6f};
    brush.box(board, 3).shade(kParchment, 3);
    brush.within({board.x + 2, board.y + 1, board.width - 4, board.height - 2}, [&] { emblem::hammer(brush); });
}

void site(Brush& brush) {
    const std::array corners{Point{50, 98}, Point{6, 76}, Point{50, 54}, Point{94, 76}};
    brush.polygon(corners).fillDown(0xd8b578, 0xc79b5c).line(0x7a5630, 1.6f, 0.7f);
    // The pebbles are kept within the ground just painted, as their spiral reaches beyond its
    // slanting edges.
    brush.inside([&] {
        for (int i = 0; i < 40; ++i) {
            // 2.4 radians is close to the golden angle, and the root below keeps the density even,
            // so the pebbles form no rows. The last lies 7 * sqrt(39), about 43.7, from the
            // middle. Up and down is halved for the slant.
            const float turn = static_cast<float>(i) * 2.4f;
            const float way = 7 * std::sqrt(static_cast<float>(i));
            brush.ellipse({50 + std::cos(turn) * way, 76 + std::sin(turn) * way / 2}, 1.8f, 0.9f)
                .fill(i % 2 == 0 ? 0x8a6238 : 0xfff0c8, 0.4f);
        }
    });
    for (const Point at : corners) brush.path({at, at - Point{0, 9}}).line(kWood.dark, 3.4f).line(kWood.light, 1.6f);
    for (size_t i = 0; i < corners.size(); ++i) {
        const Point up{0, -7};
        const Point from = corners[i] + up;
        // The remainder leads the last rope back to the first post, so corners must go round in
        // order.
        const Point to = corners[(i + 1) % corners.size()] + up;
        // The middle point hangs 2.5 lower, which makes the rope sag.
        brush.bend({from, (from + to) / 2 + Point{0, 2.5f}, to}).line(0x6b4426, 1.8f).line(0xfff0c8, 1);
    }
    prop::logs(brush, {72, 82});
    signpost(brush, {42, 84}, 46);
}

void plot(Brush& brush) {
    // Cleared ground, and a sign that calls for a building.
    const std::array corners{Point{50, 96}, Point{10, 76}, Point{50, 56}, Point{90, 76}};
    // The soft ground comes first, so that the clear outline lies on top of its blurred edge.
    brush.soft(5, [&] { brush.polygon(corners).fill(0xdcc088, 0.85f); });
    brush.polygon(corners).line(kWood.dark, 3.4f, 0.6f).line(0xfff0c4, 2);
    for (const Point at : corners) brush.path({at, at - Point{0, 8}}).line(kWood.dark, 2.6f).line(kWood.light, 1.2f);
    brush.ellipse({56, 82}, 21, 7).fill(0x14202c, 0.4f);
    const Point sign{50, 62};
    brush.circle(sign, 24).shade(kGold, 2.4f);
    brush.circle(sign, 18.5f).shade(kEmerald, 1.6f);
    for (const Point half : {Point{11, 0}, Point{0, 11}})
        brush.path({sign - half, sign + half}).line(kEmerald.dark, 10.5f).line(0xffffff, 7);
}

void land(Brush& brush) {
    brush.curve({{-6, 78}, {16, 62}, {50, 56}, {84, 62}, {106, 78}, {84, 96}, {50, 101}, {16, 96}}).shade(kGrass, 2.5f);
    // Within land this hides the function of the same name, which takes a foot and a size.
    const auto mountain = [&](float x, float top, float half) {
        brush.polygon({{x - half, 74}, {x, top}, {x + half, 74}}).shade(kStone, 3);
        // Snow takes 0.36 of the height and of the half width alike, so its outer corners lie on
        // the slopes. For 74, 18 and 30 they are 10.8 to either side, at y 38.16.
        const float snow = (74 - top) * 0.36f;
        const float edge = half * 0.36f;
        brush
            .polygon({{x, top},
                      {x + edge, top + snow},
                      {x + edge * 0.3f, top + snow * 0.8f},
                      {x - edge * 0.2f, top + snow * 1.2f},
                      {x - edge, top + snow}})
            .fill(0xffffff);
    };
    // The lower mountain comes first, so the higher one stands in front of it.
    mountain(74, 18, 30);
    mountain(36, -2, 40);
    brush.within({-4, 62, 30, 30}, [&] { plant::pine(brush); });
    brush.within({14, 68, 30, 30}, [&] { plant::pine(brush); });
    brush.within({48, 50, 48, 48}, [&] { castle(brush, kRuby); });
}

void village(Brush& brush) {
    prop::yard(brush, kEarth);
    homes(brush, {&kTiles, &kThatch, &kSlate, &kTiles}, false);
    for (const Rect& at : kGardens) brush.within(at, [&] { plant::tree(brush); });
}

void snowyVillage(Brush& brush) {
    // Unlike village, this lays no yard, so what was painted before shows between the houses.
    homes(brush, {&kTiles, &kThatch, &kSlate, &kTiles}, true);
    for (const Rect& at : kGardens) brush.within(at, [&] { plant::snowyPine(brush); });
}

void desertVillage(Brush& brush) {
    homes(brush, {&kThatch, &kThatch, &kThatch, &kThatch}, false);
    for (const Rect& at : kGardens) brush.within(at, [&] { plant::cactus(brush); });
}

void ruin(Brush& brush) {
    constexpr Ink kOld{0xf0e6cc, 0xc9b993, 0x4f4531};
    prop::yard(brush, kStone);
    const Block floor{{50, 92}, 44, 44, 5};
    shadeBelow(brush, floor);
    paint(brush, floor, kOld, Fabric::Stone);
    cover(brush, floor, kOld);
    brush.polygon({{50, 82}, {17, 65.5f}, {50, 49}, {83, 65.5f}}).fill(0x8a9a5a, 0.45f);
    // The far wall still has its gate, and half of its gable.
    const Wall far{{10, 64}, 1, 38, 0};
    // Points of a wall are given as the way along it and the height above its foot. The -3 lets it
    // reach below its foot, so that no gap shows above the floor.
    brush
        .polygon({far.at(0, -3), far.at(0, 30), far.at(5, 33), far.at(8, 27), far.at(13, 36), far.at(18, 31),
                  far.at(23, 34), far.at(27, 20), far.at(31, 23), far.at(34, 8), far.at(34, -3)})
        .shade(kOld, 1.5f);
    // Above 18 the joints stop at 24, because the wall has crumbled further along.
    for (const float up : {6.0f, 13.0f, 20.0f, 26.0f})
        brush.path({far.at(1, up), far.at(up > 18 ? 24 : 31, up)}).line(kOld.dark, 0.6f, 0.45f);
    brush
        .polygon({far.at(9, -3), far.at(9, 13), far.at(11, 18), far.at(14, 20), far.at(17, 18), far.at(19, 13),
                  far.at(19, -3)})
        .fillDown(0x5f7f9a, 0x2c3a30)
        .rim(kOld.dark, 1.2f);
    // The shaft starts 2 up, hidden in a base of 2.4, and ends at height + 2. There it gets either
    // a head or a jagged break, which spans 3.3 to both sides just as the shaft does.
    const auto column = [&](Point foot, float height, bool isWhole) {
        tower(brush, foot, 4.8f, 2.4f, kOld);
        tower(brush, foot - Point{0, 2}, 3.3f, height, kOld);
        if (isWhole) return tower(brush, foot - Point{0, height + 2}, 4.8f, 2.4f, kOld);
        const Point top = foot - Point{0, height + 2};
        brush
            .polygon({top + Point{-3.3f, 1}, top + Point{-2, -4}, top + Point{0.5f, -1}, top + Point{3.3f, -3},
                      top + Point{3.3f, 1}})
            .shade(kOld, 0.9f);
    };
    column({66, 54}, 36, true);
    column({84, 63}, 36, true);
    // A beam still lies on these two.
    brush.polygon({{60, 14}, {62, 9}, {91, 23}, {90, 29}}).shade(kOld, 1.2f);
    column({15, 64}, 22, false);
    column({32, 73}, 12, false);
    column({50, 84}, 30, false);
    column({69, 74}, 8, false);
    brush.turned({74, 92}, 63, [&] { brush.box({71, 78, 7, 26}, 2).shade(kOld, 1.2f); });
    for (const Point at : {Point{22, 94}, Point{92, 80}, Point{40, 98}}) crag(brush, at, 12, kOld);
    prop::bushes(brush, {{10, 80}, {33, 92}, {90, 66}});
    // The first entry names the type, and the braces after it take the same one.
    for (const auto& [x, y, length] : {std::tuple{15.0f, 34.0f, 18.0f}, {22.0f, 30.0f, 11.0f}, {48.0f, 56.0f, 16.0f}}) {
        brush.bend({{x, y}, {x + 1.5f, y + length * 0.5f}, {x, y + length}}).line(0x2f5a2a, 1.8f);
        // Leaves follow every 3 units and stay short of the end: a length of 11 gets them at 1, 4,
        // 7 and 10.
        for (float down = 1; down < length; down += 3) brush.ellipse({x + 0.6f, y + down}, 2, 1.4f).fill(0x6f9a45);
    }
}

void burntTown(Brush& brush) {
    constexpr Ink kCharred{0x8a7f78, 0x4d4541, 0x15110f};
    brush.ellipse({50, 78}, 50, 23).fillOut(0x1f1a18, 0x2a2422, 0.85f, 0);
    for (const auto& [corner, size] :
         {std::pair{Point{52, 58}, 20.0f}, {Point{26, 77}, 19.0f}, {Point{77, 78}, 20.0f}, {Point{50, 97}, 21.0f}}) {
        const Block house{corner, size, size, 10};
        // This is the far upper corner: the two sides climb size / 2 each and the walls add 10.
        // For (52, 58) and size 20 it is (52, 28).
        const Point back = corner - Point{0, size + 10};
        // One looks into it past what is left of the roof.
        brush.polygon({house.leftWall().at(0, 10), house.leftWall().at(size, 10), back, house.rightWall().at(size, 10)})
            .fill(0x0b0807);
        // Glow, flame and rafters come before the walls, which then hide their lower ends, so the
        // fire seems to burn inside.
        brush.circle(corner - Point{0, size / 2 + 8}, size * 0.9f).fillOut(0xff8a2a, 0xd8400f, 0.75f, 0);
        brush.within({corner.x - 10, corner.y - size - 20, 20, 26}, [&] { emblem::flame(brush); });
        for (const float along : {0.2f, 0.55f, 0.9f})
            brush
                .path({house.leftWall().at(size * along, 9),
                       house.leftWall().at(size * along, 9) + Point{size * 0.45f, -size * 0.62f}})
                .line(0x0d0a08, 3)
                .line(kWood.dark, 1.4f);
        for (const Wall& wall : {house.leftWall(), house.rightWall()}) {
            // The broken edge goes up and down around the full height of 10, and shares of size
            // fit it to each house. The wall whose side is below zero gets the lighter colours.
            brush
                .polygon({wall.at(0, 0), wall.at(0, 10), wall.at(size * 0.2f, 13), wall.at(size * 0.35f, 8),
                          wall.at(size * 0.55f, 11), wall.at(size * 0.7f, 6), wall.at(size * 0.85f, 10),
                          wall.at(size, 7), wall.at(size, 0)})
                .fillDown(wall.side < 0 ? kCharred.light : kCharred.middle,
                          wall.side < 0 ? kCharred.middle : kCharred.dark)
                .rim(kCharred.dark, 1.1f);
            const Point hole = wall.at(size * 0.5f, 4);
            brush.ellipse(hole, 2, 2.6f).fill(0xff9a3a);
        }
    }
    for (const Point smoke : {Point{30, 44}, Point{56, 24}, Point{78, 46}}) prop::smoke(brush, smoke, 9);
}

void tomb(Brush& brush) {
    constexpr Ink kOldStone{0xb9b5a6, 0x7a776b, 0x24231f};
    brush.soft(6, [&] { brush.ellipse({50, 88}, 47, 12).fill(0x17150f, 0.6f); });
    // The tree comes before the barrow, which then hides its foot.
    brush.within({58, 10, 34, 46}, [&] { plant::deadTree(brush); });
    // Earth that has sunk and grown over.
    const std::array barrow{Point{2, 89},  Point{8, 68},  Point{20, 54}, Point{33, 42}, Point{50, 38}, Point{66, 41},
                            Point{82, 53}, Point{94, 71}, Point{98, 89}, Point{76, 96}, Point{50, 98}, Point{24, 96}};
    brush.curve(barrow).fillDown(0x8d9056, 0x35351f).rim(0x17150c, 1.7f);
    brush.inside([&] {
        brush.ellipse({50, 84}, 44, 34).fillOut(0x2a2117, 0x2a2117, 0.85f, 0);
        for (const auto& [at, size] : {std::pair{Point{16, 68}, 13.0f},
                                       {Point{30, 50}, 12.0f},
                                       {Point{74, 50}, 14.0f},
                                       {Point{88, 74}, 11.0f},
                                       {Point{50, 42}, 15.0f}})
            brush.ellipse(at, size, size * 0.42f).fillOut(0xa9aa66, 0xa9aa66, 0.5f, 0);
        for (int i = 0; i < 46; ++i) {
            // Steps of 37.7 and 23.3, wrapped at 96 and 50, scatter the grass without chance, so
            // each painting is alike. With i at 3 the blade stands at (19.1, 61.9).
            const float x = std::fmod(static_cast<float>(i) * 37.7f, 96.0f) + 2;
            const float y = 42 + std::fmod(static_cast<float>(i) * 23.3f, 50.0f);
            brush.path({{x, y}, {x + (i % 2 == 0 ? 1.2f : -1.2f), y - 4}})
                .line(i % 3 == 0 ? 0xb7b670 : 0x25240f, 0.9f, 0.6f);
        }
    });
    // The way down into the dark.
    brush.polygon({{37, 60}, {64, 60}, {69, 99}, {31, 99}}).fillDown(0x020201, 0x1a140e);
    // Each step is lower, wider and lighter than the one before, as it lies nearer to the day. The
    // front edge of a step is 1.5 wider on both sides than its back.
    for (const auto& [y, half, shade] :
         {std::tuple{84.0f, 12.5f, 0x2e2920u}, {89.5f, 14.5f, 0x4b4539u}, {95.0f, 17.0f, 0x6c6657u}})
        brush.polygon({{50.5f - half, y}, {50.5f + half, y}, {52 + half, y + 4.6f}, {49 - half, y + 4.6f}})
            .fill(shade)
            .rim(0x0b0a07, 0.9f);
    for (const float x : {46.4f, 55.2f}) {
        brush.circle({x, 71}, 5).fillOut(0xb9ff8a, 0x5fd64a, 0.55f, 0);
        brush.ellipse({x, 71}, 1.7f, 1.1f).fill(0xf2ffd0);
    }
    // Stones that nobody could lift today.
    brush.polygon({{26, 99}, {25, 76}, {28, 55}, {37, 54}, {39, 74}, {36, 99}}).shade(kOldStone, 1.6f);
    brush.polygon({{65, 99}, {62, 74}, {64, 54}, {73, 56}, {76, 78}, {75, 99}}).shade(kOldStone, 1.6f);
    // Four of these corners are those of the stone itself, so the shade ends on its outer edge.
    brush.polygon({{64, 54}, {73, 56}, {76, 78}, {75, 99}, {70, 99}, {69, 70}}).fill(kOldStone.dark, 0.4f);
    // The lintel comes after both standing stones and reaches down to 59, which hides their tops
    // at 54 to 56.
    brush.polygon({{22, 56}, {24, 47}, {38, 44}, {64, 43}, {77, 48}, {78, 56}, {60, 59}, {40, 59}})
        .shade(kOldStone, 1.7f);
    brush.polygon({{20, 56}, {40, 54}, {62, 54}, {80, 52}, {80, 56}, {60, 59}, {40, 59}}).fill(kOldStone.dark, 0.45f);
    for (const Point at : {Point{29, 70}, Point{68, 66}, Point{31, 49}, Point{70, 49}})
        brush.bend({at, at + Point{2, 4}, at + Point{0.5f, 9}}).line(kOldStone.dark, 0.9f, 0.7f);
    brush.within({42, 38, 18, 18}, [&] { emblem::skull(brush); });
    // Ivy hangs down, and mist creeps out.
    for (const auto& [x, length] : {std::pair{24.0f, 15.0f}, {28.0f, 9.0f}, {75.0f, 18.0f}, {71.0f, 10.0f}}) {
        brush.bend({{x, 50}, {x + 1.5f, 50 + length * 0.5f}, {x, 50 + length}}).line(0x2f4a24, 1.8f);
        // Leaves begin at 52, below the edge, and stop before the stem does: a length of 9 gets
        // them at 52, 55.4 and 58.8.
        for (float y = 52; y < 50 + length; y += 3.4f) brush.ellipse({x + 1, y}, 1.9f, 1.3f).fill(0x58773a);
    }
    // Painted after steps and stones, so the mist veils them. Both wisps are softened together, on
    // one surface.
    brush.soft(4, [&] {
        brush.ellipse({52, 97}, 26, 3.2f).fill(0xbfe6c4, 0.5f);
        brush.ellipse({44, 90}, 11, 2).fill(0xbfe6c4, 0.4f);
    });
    // Each stone is turned about the middle of its foot, so that it leans without leaving the
    // ground. The doubled feet in its outline give it sharp corners there.
    for (const auto& [at, lean] : {std::pair{Point{12, 95}, -12.0f}, {Point{89, 94}, 10.0f}})
        brush.turned(at, lean, [&] {
            brush
                .curve({at + Point{-5, 0}, at + Point{-5, 0}, at + Point{-5, -13}, at + Point{0, -18},
                        at + Point{5, -13}, at + Point{5, 0}, at + Point{5, 0}})
                .shade(kOldStone, 1.4f);
            brush.path({at - Point{0, 14}, at - Point{0, 6}}).line(kOldStone.dark, 1.2f);
            // Taking away a negative x gives the right end of the bar, at the same height as the
            // left one.
            brush.path({at - Point{2.6f, 11.5f}, at - Point{-2.6f, 11.5f}}).line(kOldStone.dark, 1.2f);
        });
}

void hideout(Brush& brush) {
    prop::yard(brush, kEarth);
    mountain(brush, {49, 90}, 94);
    // Somebody watches from a ledge.
    brush.polygon({{66, 42}, {88, 38}, {92, 44}, {70, 50}}).shade(kWood, 1.2f);
    brush.path({{72, 48}, {68, 62}}).line(kWood.dark, 2);
    brush.path({{88, 44}, {86, 58}}).line(kWood.dark, 2);
    prop::smith(brush, {79, 44}, kCoal);
    flag(brush, {90, 41}, kRuby);
    // A cave, with beams around it and a fire inside.
    mouth(brush, {46, 92}, 34, 36);
    // The glow comes before the beams, which then stand dark against it.
    brush.circle({46, 84}, 22).fillOut(0xff9a3a, 0xff7a1a, 0.55f, 0);
    brush.ellipse({46, 90}, 10, 3).fill(0xffc45a, 0.6f);
    brush.path({{28, 94}, {31, 60}}).line(kWood.dark, 6).line(kWood.middle, 3.6f);
    brush.path({{64, 94}, {62, 60}}).line(kWood.dark, 6).line(kWood.middle, 3.6f);
    brush.path({{24, 62}, {69, 58}}).line(kWood.dark, 6.4f).line(kWood.middle, 4);
    // These short strokes tie the crossbeam to the posts, so they have to follow both.
    for (const float x : {29.0f, 64.0f}) brush.path({{x - 3, 58}, {x + 3, 64}}).line(kThatch.light, 1.6f);
    brush.within({38, 50, 17, 17}, [&] { emblem::skull(brush); });
    prop::stakes(brush, {1, 90}, {23, 100}, 14);
    prop::lantern(brush, {70, 93});
    brush.within({70, 78, 24, 24}, [&] { emblem::openChest(brush); });
    prop::sacks(brush, {{60, 99}});
    prop::fire(brush, {30, 100}, 12);
}

void tower(Brush& brush) {
    // Each storey is a trial of its own, and light burns behind the last.
    brush.ellipse({56, 90}, 34, 9).fill(0, 0.28f);
    // Built from the ground up, so that each storey covers the top of the one below. The first
    // ends at 87 - 9 = 78, where the crown is set.
    masonry::tower(brush, {50, 87}, 25, 9, kStone);
    masonry::crown(brush, {50, 78}, 23, kStone);
    masonry::tower(brush, {50, 74}, 17, 20, kStone);
    masonry::tower(brush, {50, 55}, 19, 3, kSlate);
    masonry::tower(brush, {50, 51}, 15, 18, kStone);
    masonry::tower(brush, {50, 34}, 17, 3, kSlate);
    for (const auto& [x, y] : {std::pair{40.0f, 66.0f}, {54.0f, 68.0f}, {43.0f, 45.0f}, {55.0f, 46.0f}})
        window(brush, x, y, 5);
    brush.circle({50, 24}, 22).fillOut(0xe9b8ff, 0xa04be0, 0.6f, 0);
    masonry::tower(brush, {50, 30}, 11, 10, kAmethyst);
    // The middle window sits at 29 and the outer ones at about 26.3, as a row does on a round wall
    // seen from above.
    for (const float x : {42.0f, 50.0f, 58.0f}) window(brush, x, 26 + 3 * (1 - std::abs(x - 50) / 9), 4.4f);
    cone(brush, {50, 19}, 16, 20, kAmethyst);
    for (const float x : {33.0f, 66.0f}) prop::banner(brush, {x, 56}, 6, 15, kAmethyst);
    door(brush, 47, 98, 12);
    for (const float x : {32.0f, 64.0f}) prop::fire(brush, {x, 97}, 8);
}

void fortress(Brush& brush) {
    // The crown goes where the tower ends, so a bastion can be given by its foot alone.
    const auto bastion = [&](Point foot, float radius, float height) {
        masonry::tower(brush, foot, radius, height, kIron);
        masonry::crown(brush, foot - Point{0, height}, radius, kIron);
    };
    const Block walls{{50, 97}, 39, 38, 22};
    shadeBelow(brush, walls);
    bastion({50, 54}, 9, 28);
    // The floor of the court stays visible, since the outer walls are painted as two sides without
    // a cover.
    brush.polygon({{50, 90}, {8, 69}, {50, 48}, {92, 69}}).fill(kCoal.middle);
    const Block keep{{50, 80}, 24, 24, 34};
    paint(brush, keep, kIron, Fabric::Stone);
    cover(brush, keep, kIron);
    for (const Wall& wall : {keep.leftWall(), keep.rightWall()}) {
        masonry::teeth(brush, wall, kIron);
        masonry::window(brush, wall, 12, 18, 5, 8);
    }
    flag(brush, {50, 26}, kRuby);
    // The outer walls come after the keep, which stands behind them, and hide its foot.
    for (const Wall& wall : {walls.leftWall(), walls.rightWall()}) {
        paint(brush, wall, kIron, Fabric::Stone);
        masonry::teeth(brush, wall, kIron);
        prop::banner(brush, wall.at(32, 19), 8, 15, kRuby);
    }
    masonry::door(brush, walls.rightWall(), 20, 12, 17);
    brush.within({22, 68, 18, 18}, [&] { emblem::swords(brush); });
    // These feet lie close to the ends of the walls: the left wall ends at x 50 - 39 = 11 and y 97
    // - 19.5 = 77.5. They come last to cover the joints, while the far bastion had to come first.
    for (const Point foot : {Point{11, 77}, Point{88, 77}, Point{50, 98}}) bastion(foot, 9, 31);
}

void wonder(Brush& brush) {
    const Block base = terrace(brush, {{50, 99}, 48, 48, 5}, 3, 3, kStone);
    // From the near corner the middle of the top lies up by the height and by half a side. The
    // last step has y 83 and sides of 36, which gives 83 - 5 - 18 = 60.
    const Point middle = base.corner - Point{0, base.height + base.left / 2};
    masonry::tower(brush, middle + Point{0, 2}, 22, 3, kCloth);
    masonry::tower(brush, middle, 14, 22, kStone);
    // These turns all have a positive sine, so the pillars stand on the near half of their ring,
    // from left to right. 9.5 is half of 19 for the slant.
    for (const float turn : {3.0f, 2.4f, 1.85f, 1.3f, 0.75f, 0.15f})
        pillar(brush, middle + Point{std::cos(turn) * 19, std::sin(turn) * 9.5f}, 21, kCloth);
    masonry::tower(brush, middle - Point{0, 23}, 23, 4, kCloth);
    const Point dome = middle - Point{0, 29};
    brush.circle(dome - Point{0, 14}, 34).fillOut(0xffe69a, 0xffd060, 0.5f, 0);
    // The doubled ends make corners at the rim, and the single point 8 lower rounds the base
    // between them.
    brush
        .curve({dome + Point{-17, 0}, dome + Point{-17, 0}, dome + Point{-16, -12}, dome + Point{0, -23},
                dome + Point{16, -12}, dome + Point{17, 0}, dome + Point{17, 0}, dome + Point{0, 8}})
        .shade(kGold, 1.4f);
    // The ribs start together at the top and spread out. The outer ones swing 1.2 times as wide
    // halfway before they come in again, which makes the dome look round.
    for (const float x : {-9.0f, 0.0f, 9.0f})
        brush.bend(std::array{dome - Point{0, 23}, dome + Point{x * 1.2f, -10}, dome + Point{x, 6}})
            .line(kGold.dark, 0.8f, 0.6f);
    brush.circle(dome - Point{0, 24}, 2).shade(kGold, 0.8f);
}

void greatWonder(Brush& brush) {
    // Four steps with an inset of 4 leave the highest with y 60 and sides of 24, so the middle of
    // its top comes to 60 - 9 - 12 = 39.
    const Block top = terrace(brush, {{50, 99}, 48, 48, 9}, 4, 4, kParchment);
    // A stair leads up the side in the light.
    for (int i = 0; i < 18; ++i) {
        // Each step goes 1 to the right and 2.25 up, about its own height, so they join into one
        // stair from (26, 88) to (43, 49.75).
        const Point at = Point{26, 88} + Point{1, -2.25f} * static_cast<float>(i);
        brush.polygon({at, at + Point{8, 4}, at + Point{8, 1.8f}, at + Point{0, -2.2f}}).shade(kRuby, 0.6f);
    }
    const Point middle = top.corner - Point{0, top.height + top.left / 2};
    // The first and last turn have a slightly negative sine, so these two pillars stand just
    // behind the middle and the others in front.
    for (const float turn : {3.3f, 2.4f, 1.57f, 0.75f, -0.15f})
        pillar(brush, middle + Point{std::cos(turn) * 14, std::sin(turn) * 7}, 15, kCloth);
    masonry::cone(brush, middle - Point{0, 16}, 20, 20, kGold);
    for (const Point at : {Point{6, 76}, Point{94, 76}, Point{50, 98}}) prop::fire(brush, at, 14);
}

void throne(Brush& brush) {
    // The glow comes first, so that the castle stands before it.
    brush.circle({50, 46}, 52).fillOut(kGold.light, kGold.middle, 0.6f, 0);
    greatCastle(brush, kAmethyst);
    masonry::tower(brush, {49, 58}, 9, 34, kGold);
    cone(brush, {49, 24}, 12, 18, kAmethyst);
    brush.within({38, 28, 22, 22}, [&] { emblem::crown(brush); });
}

void portal(Brush& brush) {
    terrace(brush, {{50, 99}, 42, 42, 5}, 2, 5, kStone);
    brush.ellipse({50, 50}, 46, 48).fillOut(kAmethyst.light, kAmethyst.middle, 0.6f, 0);
    // The strokes share one ellipse and get narrower, which builds a ring: 13 under 10 leaves 1.5
    // of dark along both edges, and the thin one puts a light on its middle.
    brush.ellipse({50, 48}, 25, 34)
        .fillOut(0xffffff, kAmethyst.middle, 0.95f, 0.9f)
        .line(kStone.dark, 13)
        .line(kStone.middle, 10)
        .line(kStone.light, 2, 0.5f);
    // The arcs begin 120 degrees apart and span 80, which leaves gaps of 40 between them.
    for (const float turn : {20.0f, 140.0f, 260.0f}) brush.arc({50, 48}, 15, turn, turn + 80).line(0xffffff, 2, 0.7f);
    for (int i = 0; i < 9; ++i) {
        const float turn = 2.4f + static_cast<float>(i) * 0.785f;
        // The radii are those of the ring, so the stones sit on its middle line. 0.785 is about an
        // eighth of a turn.
        const Point at{50 + 25 * std::cos(turn), 48 + 34 * std::sin(turn)};
        brush.circle(at, 5).fillOut(0xa8fff4, 0x2bb0ad, 0.8f, 0);
        brush.circle(at, 2.6f).shade(kTurquoise, 0.8f);
    }
    for (const float x : {20.0f, 80.0f}) {
        const Block post{{x, 90}, 8, 8, 16};
        paint(brush, post, kStone, Fabric::Stone);
        cover(brush, post, kStone);
        // The near corner of the post's top is at 90 - 16 = 74, and there the fire stands.
        prop::fire(brush, {x, 74}, 11);
    }
}

}  // namespace building
