/*
 * Paints rooms seen from within: a study, a feast, a round table, a room of maps, a bright hall
 * with or without its winners' steps, and two storeys that differ only in their cloth. Scenes are
 * built from back to front in page units, with y growing downwards, so what comes later covers
 * what came before and the order of calls is part of the picture. Walls come first, then windows
 * and lights, then a floor or table top, and last what stands on it. Walls, arches, shelves and
 * floors are shared through PlaceParts.h. Nothing is kept between calls: a scene has only its
 * brush and the numbers written in it.
 */
#include "sandbox/painter/places/Places.h"

#include <array>
#include <cmath>
#include <utility>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Grain.h"
#include "sandbox/painter/Relief.h"
#include "sandbox/painter/battle/Engines.h"
#include "sandbox/painter/buildings/Architecture.h"
#include "sandbox/painter/buildings/Buildings.h"
#include "sandbox/painter/buildings/Props.h"
#include "sandbox/painter/carving/Arms.h"
#include "sandbox/painter/carving/Belongings.h"
#include "sandbox/painter/carving/Honours.h"
#include "sandbox/painter/carving/Regalia.h"
#include "sandbox/painter/emblems/Emblems.h"
#include "sandbox/painter/outdoors/Backdrop.h"
#include "sandbox/painter/outdoors/Scenery.h"
#include "sandbox/painter/people/People.h"
#include "sandbox/painter/places/PlaceParts.h"
#include "sandbox/painter/places/Rooms.h"

using namespace ink;
using namespace backdrop;
using prop::candle;
using prop::goblet;
using prop::platter;
using enum people::Pose;

namespace place {

namespace {

/// A slab of wood from one side to the other: the edge of a table, with what stands on it still to come.
void tableTop(Brush& brush, float top) {
    // The slab runs down to 101, one past a scene's 100, so that no gap shows at its foot: a top
    // of 70 gives a slab 31 high. Call this after whatever sits or hangs behind the table, since
    // it covers everything from `top` on.
    brush.box({kLeft, top, kWidth, 101 - top}).fillDown(0x9a5f34, 0x3a1d0d).lay(grain::wood(), 0.5f);
    brush.box({kLeft, top, kWidth, 1}).fill(0xffd9a0, 0.5f);
}

/// A coast with its hills, woods and roads, drawn in ink: 100 units wide, from 20 to 80 high.
void chart(Brush& brush) {
    constexpr uint32_t kInk = 0x5a3a22;
    brush.box({-10, 10, 120, 80}).fill(0x9cc4c0, 0.75f);
    for (const Point at : {Point{8, 30}, Point{14, 66}, Point{90, 72}, Point{94, 32}, Point{6, 48}})
        brush.bend({at, at + Point{2, -1.4f}, at + Point{4, 0}, at + Point{6, -1.4f}}).line(kInk, 0.6f, 0.6f);
    // The wide pale line goes down before the land is filled, so the fill takes back its inner
    // half and a rim of shallow water stays outside the coast. The thin ink line comes last and
    // remains whole.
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
    // Each peak is a full triangle with a darker one over its right part, from the tip down to one
    // unit right of the middle, so the light seems to come from the left.
    for (const Point at : {Point{30, 42}, Point{37, 39}, Point{34, 46}, Point{43, 35}, Point{50, 32}}) {
        brush.polygon({at + Point{-5, 3}, at + Point{0, -6}, at + Point{5, 3}}).fill(0xd0b48a).line(kInk, 0.8f);
        brush.polygon({at + Point{0, -6}, at + Point{5, 3}, at + Point{1, 3}}).fill(kInk, 0.35f);
    }
    for (const Point at : {Point{64, 34}, Point{69, 32}, Point{74, 35}, Point{67, 38}, Point{73, 40}, Point{32, 61},
                           Point{37, 64}, Point{38, 58}})
        brush
            .curve(
                {at + Point{0, -5}, at + Point{0, -5}, at + Point{2.6f, 1}, at + Point{0, 1.8f}, at + Point{-2.6f, 1}})
            .fill(0x6a9850)
            .line(kInk, 0.6f);
    // A dotted way across the land: `share` walks x from 32 to 70.4, while the sine lets y swing
    // by 6 at most around 54. A share of 0.16 gives x 38.4 and y 58.9, a share of 0.8 gives x 64
    // and y 48.
    for (const float share : {0.0f, 0.16f, 0.32f, 0.48f, 0.64f, 0.8f, 0.96f})
        brush.circle(Point{32, 54} + Point{40 * share, 6 * std::sin(share * 6)}, 0.7f).fill(kRuby.middle);
    // Houses follow the way, so that no dot runs across them: the one near 64, 48 would otherwise
    // lie on the wall of the house at 62, 48.
    for (const Point at : {Point{30, 53}, Point{62, 48}, Point{74, 56}}) {
        brush.box({at.x - 2.4f, at.y - 5, 4.8f, 6}).fill(0xfff4d8).line(kInk, 0.7f);
        brush.polygon({at + Point{-3.2f, -5}, at + Point{0, -9}, at + Point{3.2f, -5}})
            .fill(kRuby.middle)
            .line(kInk, 0.7f);
    }
}

/// A carved chair with a house's colour, behind a table.
void throne(Brush& brush, Point at, const Ink& house) {
    // The chair is placed 14 below `at`, and the middle of the shield lies 14 above it. Both hang
    // on the same point, so a seat can be moved without the arms sliding off its back.
    prop::chair(brush, at + Point{0, 14}, 44, house);
    brush.within({at.x - 5, at.y - 19, 10, 10}, [&] { emblem::houseShield(brush, house); });
}

/// A cup with two handles.
void urn(Brush& brush, Point foot, float high, const Ink& metal) {
    // The cup is drawn on a grid 30 units high with its foot at 0 and y negative upwards, then
    // scaled: at a height of 22 the rim at -29 lies 21.3 above the foot. Widths of lines are
    // shares of `high`, so they grow along with it.
    const auto to = [&](float x, float y) { return foot + Point{x, y} * (high / 30); };
    // The handles come before the body, which hides their ends. The dark line is wider than the
    // one laid over it, 2.64 against 1.54 at a height of 22, which leaves a dark edge of 0.55 on
    // either side.
    for (const float side : {-1.0f, 1.0f})
        brush.bend({to(side * 8, -25), to(side * 14.5f, -25), to(side * 13, -17), to(side * 6, -14)})
            .line(metal.dark, high * 0.12f)
            .line(metal.middle, high * 0.07f);
    // Points are given twice where the outline has to turn sharply, at the rim and at the foot.
    // The points between them stand once and stay round.
    brush
        .curve({to(-9.5f, -29), to(-9.5f, -29), to(-8.5f, -17), to(-2, -10), to(-1.8f, -5), to(-1.8f, -5), to(1.8f, -5),
                to(1.8f, -5), to(2, -10), to(8.5f, -17), to(9.5f, -29), to(9.5f, -29)})
        .shade(metal, 0.9f);
    brush.sweep({to(-6.4f, -27), to(-5.6f, -18), to(-2, -13)}, high * 0.09f).fill(0xffffff, 0.6f);
    brush.ellipse(to(0, -29), high * 0.33f, high * 0.06f).fill(metal.dark).line(metal.light, 0.8f);
    brush.star(to(0.6f, -20), 5, high * 0.14f, high * 0.06f).fill(metal.dark, 0.7f);
    brush.box({to(-7, -5).x, to(-7, -5).y, high * 14 / 30, high * 5 / 30}, 1).shade(kWood, 0.8f);
}

}  // namespace

void desk(Brush& brush) {
    wall(brush, 0x3d4a5c, 0x2a2732, 72);
    // The view is held within the arch, which spans x from 30 to 90. Sky, mountains, ground and
    // castle may therefore run past it, and the two bars need no exact ends.
    arch(brush, 60, 30, 2, 64).inside([&] {
        sky(brush, 0x6f9fe0, 0xffd0a8, {44, 36}, 0xfff0c0);
        mountains(brush, 12, 62, 26, 0xb9b4dc, 0xe0b0a8);
        ground(brush, 56, 2, 0x9fc07a, 0x5f8a4a);
        stand(brush, {47, 61}, 21, [&] { building::castle(brush, backdrop::ownCloth(brush)); });
        brush.path({{60, 0}, {60, 66}}).line(0x3a2418, 1.6f);
        brush.path({{28, 34}, {92, 34}}).line(0x3a2418, 1.6f);
    });
    // No new shape is named, so these lines follow the arch once more. Coming after the view, they
    // lie over its edge; the narrow light line on the wide dark one makes the frame.
    brush.line(0x241a1c, 5).line(0x8a7a70, 2.6f);
    // The sill covers the foot of the frame at 64 and stands out by 4 on either side of the
    // opening.
    brush.box({26, 63, 68, 4}, 1).shade(kStone, 0.8f);
    // Books stand on the left only, as texts may lie on the right.
    shelf(brush, {-122, 2, 142, 66});
    sconce(brush, {112, 34});
    sconce(brush, {160, 34});
    beams(brush, {34, 6}, 0xfff0c0, 0.1f);
    // The wall ends at 72 and the table begins at 70. These two units of overlap keep a gap from
    // opening between them, so move both together.
    tableTop(brush, 70);
    brush.ellipse({70, 92}, 30, 6).fill(0, 0.3f);
    stand(brush, {70, 101}, 34, [&] { emblem::openLetter(brush); });
    for (const Point at : {Point{36, 96}, Point{41, 91}}) stand(brush, at, 22, [&] { carving::letter(brush); });
    stand(brush, {113, 85}, 13, [&] { emblem::feather(brush); });
    candle(brush, {122, 86}, 12);
}

void table(Brush& brush) {
    wall(brush, 0x4a3440, 0x4a2c20);
    for (const float x : {-106.0f, -50.0f, 10.0f, 134.0f, 194.0f, 250.0f}) sconce(brush, {x, 44});
    constexpr std::array cloths{&kRuby, &kSapphire, &kEmerald, &kAmethyst, &kAmber};
    size_t next = 0;
    // Banners hang between the torches. There are six of them and five cloths, so the remainder
    // starts the row again: the last banner, at 222, has `next` at 5 and takes kRuby like the
    // first.
    for (const float x : {-78.0f, -22.0f, 34.0f, 110.0f, 166.0f, 222.0f})
        prop::banner(brush, {x, 2}, 16, 34, *cloths[next++ % cloths.size()]);
    arch(brush, kMiddle, 21, 14, 76).fillDown(0x140a08, 0x5a1c0a).line(0x241a18, 8).line(0x9a8878, 5).line(0xd0bca4, 1);
    // Glow and fire are painted before the guests, who thus sit in front of the hearth and may
    // cover part of it.
    glow(brush, {kMiddle, 58}, 74, 0xff8a3a, 0.55f);
    light::fire(brush, {kMiddle, 74}, 24, 40);
    // `x` is the middle of the guest's square, and `hero` is handed on unchanged to people::guest.
    struct Guest {
        float x;
        int hero;
    };
    // The outer two come first, because the squares overlap: the one around 22 reaches to 47, the
    // one around 45 begins at 20. The inner guests therefore sit in front of their neighbours.
    for (const Guest& one : {Guest{22, 11016}, Guest{122, 11001}, Guest{45, 11017}, Guest{99, 11013}}) {
        constexpr float kSize = 50;
        const bool isLeft = one.x < kMiddle;
        // The first function paints the guest, the second lays firelight on him. Its direction is
        // mirrored left and right of the middle, as the fire burns between them.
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
    // The two loaves at the back come before the one at 89, which lies nearer and covers part of
    // them.
    for (const Point at : {Point{66, 87.4f}, Point{78, 87.4f}, Point{72, 89}})
        stand(brush, at, 12, [&] { emblem::bread(brush); });
    prop::fruit(brush, {36, 87}, 9, kRuby);
    prop::fruit(brush, {108, 87}, 9, kEmerald);
    for (const Point at : {Point{22, 89}, Point{52, 89}, Point{92, 89}, Point{122, 89}}) goblet(brush, at);
    for (const float x : {-96.0f, -30.0f, 8.0f, 136.0f, 178.0f, 236.0f}) candle(brush, {x, 87}, 11);
    // This front covers the table top below 93, so whatever stands on the table must have its foot
    // above that line. The light edge at 92.4 comes last and hides the seam.
    brush.box({kLeft, 93, kWidth, kPageFoot - 93}).fillDown(0x3c2014, 0x140a08).lay(grain::wood(), 0.35f);
    brush.box({4, 93, 136, 5}).fillDown(kWine.middle, kWine.dark);
    brush.path({{4, 97.4f}, {140, 97.4f}}).line(kGold.middle, 1);
    brush.box({kLeft, 92.4f, kWidth, 1.2f}).fill(0xe0a060, 0.5f);
}

void council(Brush& brush) {
    wall(brush, 0x34405c, 0x2a2434);
    // Everything in the round window is measured from this point: petals from 9 to 19.5 away,
    // small panes around 20, the dark disc out to 24 and the stone ring to 27.
    constexpr Point kRose{kMiddle, 27};
    glow(brush, kRose, 74, 0xbfd8ff, 0.4f);
    for (const float x : {-64.0f, 8.0f, 136.0f, 208.0f}) {
        prop::banner(brush, {x, 8}, 20, 44, x < kMiddle ? kNavy : kWine);
    }
    brush.circle(kRose, 27).shade(kStone, 1).lay(grain::stone(), 0.3f);
    brush.circle(kRose, 24).fill(0x10131c).line(kStone.dark, 1);
    constexpr std::array panes{&kRuby, &kAmber, &kEmerald, &kSapphire, &kAmethyst, &kTurquoise};
    // Twelve petals, 30 degrees apart, share six colours, so petals that face each other are
    // alike: number 0 and number 6 are both ruby. The small pane beside a petal takes the colour
    // two further on, emerald beside ruby, and sits 15 degrees on, half way to the next petal.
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
    // The hub ends at 7.8 and the petals begin at 9, which leaves a dark ring between them.
    brush.circle(kRose, 7.8f).shade(kStone, 0.8f);
    brush.circle(kRose, 6.4f).fillOut(0xfff6d0, kGold.middle);
    brush.star(kRose, 6, 6, 2.6f).fill(0xfffbe8, 0.9f).line(kGold.dark, 0.4f);
    floor(brush, 68, 0x4a3a3c, 0x1c1418);
    // Three faint shafts of light fall from the window and spread: at the top they are 10 wide and
    // stand close together, at the bottom 20 wide and 30 apart. The sign of `x` picks the colour,
    // red on the left, pale gold in the middle, blue on the right.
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
    // Seats and colours are matched by number without a remainder, so there may not be more seats
    // than the six panes. The chairs come before the table, which hides their lower parts.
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

void mapRoom(Brush& brush) {
    wall(brush, 0x3a3048, 0x3a2420);
    // Whoever could be joined hangs there.
    for (int i = 0; i < 4; ++i) {
        const float x = 16 + 27 * static_cast<float>(i);
        brush.within({x, i % 2 == 0 ? 14.0f : 24.0f, 24, 24}, [&] { carving::armsOfAlliance(brush, i); });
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
    // The flags go from the farthest foot, 80, to the nearest, 90, so that a nearer one covers
    // those behind it. Keep them sorted by y when adding one.
    for (const Flag& flag :
         {Flag{{74, 80}, kSapphire}, Flag{{95, 85}, kEmerald}, Flag{{61, 88}, kRuby}, Flag{{109, 90}, kAmethyst}})
        stand(brush, flag.foot, 13, [&] { carving::flag(brush, flag.cloth); });
    candle(brush, {20, 84}, 12);
    stand(brush, {124, 92}, 22, [&] { emblem::magnifier(brush); });
}

void brightHall(Brush& brush) {
    brush.box({kLeft, 0, kWidth, 100}).fillDown(0x34447a, 0x9a8aa4);
    relief::stones(brush, {kLeft, 0, kWidth, 80}, 7);
    // Starting two steps of 61 left of the middle puts one window exactly on it. The pillars start
    // one and a half steps left and so stand half way between the windows: 27 units are free
    // there, and their widest part takes 20.
    for (const float x : steps(kMiddle - 122, kRight, 61)) {
        arch(brush, x, 17, 10, 76).fillDown(0x7a9ae0, 0xffdcb0);
        brush.inside([&] {
            mountains(brush, 13, 72, 22, 0x9a9ad0, 0xe8b8a8);
            for (const float line : {-6.0f, 6.0f}) brush.path({{x + line, 8}, {x + line, 76}}).line(0x2c3048, 1);
            for (const float y : {30.0f, 50.0f}) brush.path({{x - 17, y}, {x + 17, y}}).line(0x2c3048, 1);
        });
        // The frame comes after the view, so it covers the ends of the bars that run up to the
        // edge of the opening.
        arch(brush, x, 17, 10, 76).line(0x2c3048, 4).line(0xb8b0c4, 2.2f);
    }
    for (const float x : steps(kMiddle - 91.5f, kRight, 61)) {
        brush.box({x - 7, 0, 14, 80}).shade({0xfffaf0, 0xd0ccd8, 0x5a5a78}, 0.8f);
        for (const float line : {-3.5f, 0.0f, 3.5f})
            brush.path({{x + line, 4}, {x + line, 76}}).line(0x5a5a78, 0.6f, 0.5f);
        brush.box({x - 10, 76, 20, 7}, 1).shade({0xfffaf0, 0xd0ccd8, 0x5a5a78}, 0.8f);
        prop::banner(brush, {x, 14}, 13, 36, x < kMiddle ? kSapphire : kRuby);
    }
    // The floor starts at 80 and hides the last 3 units of the pillars' feet, which makes them
    // stand behind its edge.
    pavement(brush, 80, 0xd0c0c8, 0x5a5068);
    brush.polygon({{56, 80}, {88, 80}, {112, 102}, {32, 102}}).fillDown(0xd0402e, 0x7a1a12).line(kGold.middle, 1);
    glow(brush, {kMiddle, 40}, 52, 0xfff0b8, 0.9f);
    brush.polygon({{62, -2}, {82, -2}, {108, 92}, {36, 92}}).fill(0xfff6d0, 0.2f);
}

void hallOfFame(Brush& brush) {
    brightHall(brush);
    // `top` is a height on the page, so the smallest number is the highest step. Measured down to
    // 95, the first is 26 high, the second 18 and the third 14.
    struct Step {
        float x;
        float top;
        const Ink& metal;
        const char* rank;
    };
    constexpr Ink kMarble{0xf4e8d4, 0xc0ac94, 0x4a3c3c};
    brush.ellipse({kMiddle, 95}, 50, 4).fill(0x1c1020, 0.5f);
    for (const Step& step : {Step{44, 77, kSilver, "2"}, Step{100, 81, kBronze, "3"}, Step{kMiddle, 69, kGold, "1"}}) {
        const float x = step.x;
        const float top = step.top;
        brush.box({x - 13.5f, top, 27, 95 - top}).shade(kMarble, 0.9f).lay(grain::stone(), 0.25f);
        brush.box({x - 10.5f, top + 5.5f, 21, 86.5f - top}, 1).fill(0x6a5458, 0.3f).line(kMarble.dark, 0.5f, 0.7f);
        brush.box({x - 15, top - 1, 30, 4.4f}, 1).shade(step.metal, 0.8f);
        brush.text(step.rank, {x, (top + 96) / 2 + 1}, x == kMiddle ? 13.0f : 8.5f, 16, step.metal);
        // Comparing floats is exact here, because the winner's step gets its `x` from the same
        // constant. A step at any other place gets an urn in its own metal and a smaller number.
        if (x == kMiddle)
            stand(brush, {x, top + 1}, 40, [&] { carving::trophy(brush); });
        else
            urn(brush, {x, top}, 22, step.metal);
    }
    for (const Point at : {Point{50, 22}, Point{95, 26}, Point{86, 12}})
        stand(brush, at, 8, [&] { emblem::sparkle(brush); });
}

namespace {

void storey(Brush& brush, const Ink& cloth) {
    // The cloth and the torch are both placed from this line, the torch 27 to the left. The window
    // is not: it stays around 14.
    constexpr float kHero = 71;
    wall(brush, 0xd8b08c, 0x94694c, 74);
    arch(brush, 14, 12, 12, 52).inside([&] {
        sky(brush, 0x4f8ad8, 0xffd8a0, {14, 46}, 0xfff0c8);
        mountains(brush, 11, 54, 14, 0x8a9ac8, 0xd0b8b0);
    });
    brush.line(0x5a3c2c, 4).line(0xecd2b0, 2);
    constexpr float kTorch = kHero - 27;
    glow(brush, {kTorch, 30}, 50, kFirelight, 0.75f);
    brush.box({kTorch - 1.4f, 34, 2.8f, 14}, 1).shade(kWood, 0.6f);
    flame(brush, {kTorch, 36}, 14);
    // Whoever waits here stands before his own cloth.
    brush.polygon({{kHero - 16, 7}, {kHero + 16, 7}, {kHero + 16, 66}, {kHero, 58}, {kHero - 16, 66}}).shade(cloth, 1);
    brush.box({kHero - 19, 5, 38, 3.4f}, 1.7f).shade(kGold, 0.7f);
    floor(brush, 74, 0xd09c70, 0x7a4c34);
}

}  // namespace

void redStorey(Brush& brush) {
    storey(brush, kRuby);
}

void blueStorey(Brush& brush) {
    storey(brush, kSapphire);
}

}  // namespace place
