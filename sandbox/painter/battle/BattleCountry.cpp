/*
 * Paints the land of a battle, either as one outlook wider than high, or as two upright halves of
 * a shared field, or as dark grass for the foreground. A ground number picks a palette with its
 * light and a Land row with its trees, road and things. The country is laid from far to near,
 * because later strokes cover earlier ones, then comes mist at night, then what a side has built.
 * Nothing is kept between calls: horizon, road and scattered things follow from the brush and from
 * fixed dice numbers, so halves painted apart can meet at the seam.
 */
#include <cmath>
#include <functional>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Dice.h"
#include "sandbox/painter/PictureKinds.h"
#include "sandbox/painter/battle/Battlefields.h"
#include "sandbox/painter/battle/Sides.h"
#include "sandbox/painter/battle/Turf.h"
#include "sandbox/painter/buildings/Buildings.h"
#include "sandbox/painter/buildings/DioramaParts.h"
#include "sandbox/painter/buildings/Props.h"
#include "sandbox/painter/outdoors/Outdoors.h"

using namespace ink;
using diorama::Diorama;
using diorama::Matter;
using diorama::Place;

// The country in which two sides meet. Its left half belongs to those who attack, its right half to those who defend.

namespace kind {

namespace {

using battlefield::Ground;

/// Before a fight one looks across its field, and something else will stand there. All others look down on a battle.
bool isOutlook(const Brush& brush) {
    // A square brush counts as a battle, not as an outlook.
    return brush.width() > brush.height();
}

/// Where sky and ground meet.
float horizonOf(const Brush& brush) {
    // Measured from the top: at a height of 1000 the ground begins at 640 in an outlook and at 380
    // in a battle. All the painters here ask for it anew, so a change moves them together.
    return brush.height() * (isOutlook(brush) ? 0.64f : 0.38f);
}

// The backdrop and the water both take their view from here, so that the water gets its air from
// the same sky.
battlefield::View viewOf(const Brush& brush, const Ground& ground) {
    return {ground, horizonOf(brush), 0.42f * brush.width()};
}

/// What tells the ground of a battle from all others.
struct Land {
    // River makes country() paint water behind the armies and foreground() paint the near bank.
    enum class Lies : uint8_t { Grass, River };
    /// Trees below the mountains.
    int trees = 0;
    // Firs also make the wood higher, 74 instead of 52.
    bool areFirs = false;
    /// One of the things that stand about.
    void (*stands)(Diorama& art, int number) = nullptr;
    Lies lies = Lies::Grass;
    // Zero means none. Any other colour goes to the things that stand about, and also brightens
    // the wood, turns the turf to snow and pales the road.
    uint32_t snow = 0;
    /// Far away.
    void (*landmark)(Brush&) = nullptr;
    /// A whole camp of walls and gates, larger than what stands in other wilds, hides the ground there.
    bool isFortified = false;
    /// Groups of them, and of high grass.
    int flowers = 0;
    /// Its road ends so far to the left of where it begins, and is as wide as others, or not.
    float roadsWay = 0.42f;
    // A factor on the road's half width, which roadAt() works out.
    float roadsWidth = 1;
};

constexpr Matter kRock{{0xccc0b0, 0x80786e, 0x302e30}, diorama::Kind::Rock};

// Balls with an even index keep their full size and odd ones shrink to 0.8, so heights of 6.4 and
// 5.12 alternate and the bush looks uneven.
void bush(Diorama& art, int number) {
    for (int i = 0; i < 4; ++i) {
        const Place at = diorama::around(0.25f * static_cast<float>(i + number), 6, 4, 0.6f);
        art.ball(at, Place{8, 7, 6.4f} * (i % 2 == 0 ? 1.0f : 0.8f), diorama::kGreens);
    }
}

/// Some of them have fallen.
void column(Diorama& art, int number) {
    art.block({0, 0, 0}, {17, 17, 3}, diorama::kMarble, 20);
    // Every third column is broken at half its height: with numbers 0 to 5 these are 0 and 3. Its
    // missing part then lies beside it, while a whole one gets a capital at 44, exactly where its
    // shaft ends.
    art.round({0, 0, 3}, 6, {0, 0, number % 3 == 0 ? 22.0f : 44.0f}, 5.4f, diorama::kMarble);
    if (number % 3 == 0)
        art.round({9, 12, 5}, 5.4f, {34, 8, 5}, 5, diorama::kMarble);
    else
        art.block({0, 0, 44}, {15, 15, 4}, diorama::kMarble, 20);
}

void gravestone(Diorama& art, int number) {
    // Gives a tilt from -15 to 14 that looks random but stays the same for a number: 0 gives -15,
    // 1 gives 2, 2 gives -11.
    const auto turn = static_cast<float>(number * 17 % 30 - 15);
    art.block({0, 0, 0}, {20, 5, 18}, diorama::kCrag, turn);
    art.ball({0, 0, 18}, {10, 2.6f, 9}, diorama::kCrag);
    art.block({2, 12, 0}, {18, 22, 1.6f}, {{0x7a6c5c, 0x4c4238, 0x1e1a1a}}, turn);
}

void stump(Diorama& art, int number) {
    constexpr Matter kCut{{0xf0d8a0, 0xc09c64, 0x5c4020}};
    art.round({0, 0, 0}, 9, {0, 0, 9}, 7, diorama::kTimber);
    art.round({0, 0, 9}, 6.6f, {0, 0, 9.6f}, 6.6f, kCut);
    // Four roots run from the trunk down to the ground and thin from 3 to 1.
    for (int i = 0; i < 4; ++i)
        art.round({0, 0, 4}, 3, diorama::around(0.25f * static_cast<float>(i) + 0.1f, 14, 0), 1, diorama::kTimber);
    // Every second stump has a log beside it. Its axis lies as high as its thick end's radius,
    // 3.6, so that it rests on the ground.
    if (number % 2 == 0) art.round({-18, 12, 3.6f}, 3.6f, {12, 16, 3.6f}, 3.4f, diorama::kTimber);
}

void boulders(Diorama& art, int number) {
    // Neighbours should not look alike: numbers 0 to 3 turn by 0, 47, 4 and 51.
    const auto turn = static_cast<float>(number * 47 % 90);
    art.block({0, 0, 0}, {26, 20, 26}, kRock, turn, 0.45f, 0.5f);
    art.block({-14, 8, 0}, {16, 14, 12}, kRock, turn + 30, 0.6f, 0.6f);
    art.ball({16, 10, 2}, {7, 6, 6}, kRock);
}

// Needs no number, but keeps the parameter because Land::stands holds all such functions under one
// signature.
void stook(Diorama& art, int) {
    constexpr Matter kCorn{{0xffe89a, 0xd8a848, 0x6c4818}, diorama::Kind::Straw};
    art.round({0, 0, 0}, 10, {0, 0, 16}, 4, kCorn);
    art.round({0, 0, 16}, 4, {0, 0, 26}, 9, kCorn);
    // The band hides the waist where both cones meet. At its ends, 14.5 and 17.5, the corn is
    // about 4.56 and 4.75 thick, so a radius below 4.8 would let it show through.
    art.round({0, 0, 14.5f}, 4.8f, {0, 0, 17.5f}, 4.8f, {kRuby});
}

void fir(Diorama& art, int number) {
    // The remainder is 0 for even numbers and 7 for odd ones, so firs are 52 or 59 high.
    diorama::firs(art, {{{0, 0, 0}, 52.0f + static_cast<float>(number * 7 % 14)}});
}

void cactus(Diorama& art, int number) {
    constexpr Matter kFlesh{{0xa8cc74, 0x548a48, 0x1c4028}};
    // The ball at the end rounds the tip and also closes the elbow where the next limb starts from
    // the same point.
    const auto limb = [&](Place from, Place to, float thick) {
        art.round(from, thick, to, thick, kFlesh);
        art.ball(to, Place{1, 1, 1} * thick, kFlesh);
    };
    // Odd numbers are mirrored, so the longer arm changes sides.
    const float side = number % 2 == 0 ? 1.0f : -1.0f;
    limb({0, 0, 0}, {0, 0, 40}, 4.4f);
    limb({0, 0, 14}, {12 * side, 0, 14}, 3.2f);
    limb({12 * side, 0, 14}, {12 * side, 0, 28}, 3.2f);
    limb({0, 0, 20}, {-10 * side, 0, 20}, 3);
    limb({-10 * side, 0, 20}, {-10 * side, 0, 31}, 3);
}

/// In the order of the grounds.
constexpr Land kLands[] = {
    {.trees = 60, .stands = bush, .flowers = 60, .roadsWay = 0.74f, .roadsWidth = 0.7f},
    {.trees = 50, .stands = column, .landmark = building::ruin, .flowers = 60},
    {.trees = 40, .areFirs = true, .stands = gravestone, .flowers = 30},
    {.trees = 150, .areFirs = true, .stands = stump, .flowers = 30, .roadsWay = 0.2f, .roadsWidth = 0.45f},
    {.trees = 50, .areFirs = true, .stands = boulders, .flowers = 60, .roadsWidth = 0.7f},
    {.trees = 44, .stands = stook, .flowers = 36, .roadsWay = 0.12f, .roadsWidth = 1.3f},
    {.trees = 70, .stands = boulders, .flowers = 60, .roadsWay = 0.6f, .roadsWidth = 0.6f},
    {.trees = 60, .areFirs = true, .stands = boulders, .isFortified = true},
    {.trees = 60, .stands = bush, .lies = Land::Lies::River, .flowers = 60, .roadsWay = 0.3f},
    {.trees = 80, .areFirs = true, .stands = fir, .snow = diorama::kSnow, .roadsWay = 0.6f},
    {.stands = cactus, .roadsWay = 0.74f}};

// Numbers beyond the table start over: of its 11 rows, ground 11 takes row 0 and ground 25 takes
// row 3. The order of the rows matters, since nothing but the position ties a row to its ground.
const Land& landOf(int number) {
    return kLands[static_cast<size_t>(number) % std::size(kLands)];
}

/// Puts something on the ground, in its light; so many pixels make a unit.
void stand(Brush& brush, const Ground& ground, const Diorama& art, Point foot, float unit) {
    // A square of 100 units, shifted so that the diorama's own foot comes to lie on the given
    // point. A larger unit therefore lets things grow upwards from where they stand.
    const Rect place{foot.x - 50 * unit, foot.y - diorama::kFoot.y * unit, 100 * unit, 100 * unit};
    // Skips what lies outside the picture, with a margin of a fifth at the sides and below and
    // three tenths above for what reaches over the square. Each half of a battle paints the whole
    // country, so much of it can fall away here.
    if (!brush.reaches(
            {place.x - 0.2f * place.width, place.y - 0.3f * place.height, 1.4f * place.width, 1.5f * place.height}))
        return;
    brush.lit(
        [&] { brush.within(place, [&] { art.paint(brush, diorama::kFoot); }); },
        [&] {
            // The second step lays the air of the place over the thing, much thicker at night,
            // when there is also no gleam from the upper left.
            brush.box(brush.all()).fill(mixed(ground.hills[1], ground.sky[1], 0.3f), ground.isNight ? 0.6f : 0.16f);
            if (!ground.isNight) brush.gleam({-1, -1}, ground.light, 0.4f);
        });
}

/// Behind both armies, from one edge to the other: nobody fights on water.
void river(Brush& brush, const Ground& ground) {
    const float w = brush.width();
    const float top = horizonOf(brush) + 16;
    // The middle line of the river, which swings by 5 up and down. The stones use it too, so they
    // follow the bends.
    const auto shoreAt = [top](float x) { return top + 5 * std::sin(5 * x + 1); };
    const auto bed = [&](float wider) -> Brush& {
        constexpr int kSteps = 24;
        std::vector<Point> line;
        const auto shore = [&](int step, float side) {
            const float x = static_cast<float>(step) / kSteps;
            // With wider at 1 the water reaches 5 to 11 to either side of the middle line; at 1.5
            // the sand reaches 7.5 to 16.5.
            return Point{w * x, shoreAt(x) + side * wider * (8 + 3 * std::sin(9 * x))};
        };
        // Along the upper shore to the right and back along the lower one, so that the outline
        // closes without crossing itself.
        for (int i = 0; i <= kSteps; ++i) line.push_back(shore(i, -1));
        for (int i = kSteps; i >= 0; --i) line.push_back(shore(i, 1));
        return brush.polygon(line);
    };
    brush.soft(2, [&] { bed(1.5f).fillDown(0xd8cc94, 0x8c7c50, 0.8f); });
    // The box of water reaches 20 up and down from top, and the bed at most 5 + 11 = 16, so no
    // part of the bed stays dry. The sand has to come first, for only its rim may remain visible.
    bed(1).inside([&] { outdoors::water(brush, {0, top - 20, w, 40}, viewOf(brush, ground).getAir(), 0x16466c); });
    // A fixed number gives both halves of a field the same stones. The size is drawn before
    // stand() decides whether to skip a stone, so skipping one does not shift the dice for those
    // that follow.
    Dice dice(40);
    for (int i = 0; i < 26; ++i) {
        const float x = dice.share();
        Diorama art;
        art.ball({0, 0, 1}, {9, 7, 5}, diorama::kCrag);
        art.ball({11, 4, 0}, {5, 4, 3.4f}, diorama::kCrag);
        stand(brush, ground, art, {w * x, shoreAt(x) + 12}, dice.between(0.25f, 0.5f));
    }
}

/// Its other bank is here: reeds stand in the water before our feet, and nobody else does.
void bank(Brush& brush, const Ground& ground) {
    constexpr int kSteps = 24;
    const float w = brush.width();
    const float h = brush.height();
    // The waterline lies 21 to 39 above the lower edge, and a larger value for above lifts it.
    // Sand at 13 goes first and leaves a strip over the water.
    const auto shore = [&](float above) -> Brush& {
        std::vector<Point> line{{w, h}, {0, h}};
        for (int i = 0; i <= kSteps; ++i) {
            const float x = static_cast<float>(i) / kSteps;
            line.push_back({w * x, h - above - 30 - 6 * std::sin(5 * x + 2) - 3 * std::sin(17 * x)});
        }
        return brush.polygon(line);
    };
    brush.soft(3, [&] { shore(13).fillDown(0xd8cc94, 0x8c7c50, 0.85f); });
    shore(0).inside([&] { outdoors::water(brush, {0, h - 130, w, 130}, viewOf(brush, ground).getAir(), 0x16466c); });
    Dice dice(12);
    for (int i = 0; i < 46; ++i) {
        // Shares below a half are squeezed into the left quarter and the others into the right
        // one: 0.4 becomes 0.2 and 0.6 becomes 0.8.
        const float x = dice.share();
        // They leave the middle free.
        const Point foot{w * (x < 0.5f ? 0.5f * x : 1 - 0.5f * (1 - x)), h - dice.between(0, 60)};
        const float size = dice.between(50, 100);
        const Point tip = foot + Point{dice.between(-0.2f, 0.25f), -1} * size;
        brush.path({foot, tip}).line(mixed(ground.grass.dark, ground.grass.middle, dice.share()), 3.4f);
        // Every third reed bears a head, centred on its tip.
        if (i % 3 == 0) brush.ellipse(tip, 4.6f, 13).shade(kWood, 1);
    }
}

/// Men have trodden the ground between both sides.
void trodden(Brush& brush, const Ground& ground) {
    const float w = brush.width();
    const float top = horizonOf(brush);
    const uint32_t earth = mixed(mixed(0x8a6a4a, ground.far, 0.35f), ground.near, ground.isNight ? 0.6f : 0.25f);
    Dice dice(3);
    for (int i = 0; i < 40; ++i) {
        // Zero would be the horizon and 1 the lower edge. Patches grow with it, from about 0.07 to
        // 0.18 of the width, so that they lie flat in the distance.
        const float near = dice.between(0.12f, 0.8f);
        brush
            .ellipse({w * dice.share(), top + near * (brush.height() - top)}, w * (0.05f + 0.16f * near), 6 + 36 * near)
            .fillOut(earth, earth, 0.32f, 0);
    }
}

/// Clouds pass over the ground.
void passingClouds(Brush& brush, const Ground& ground) {
    struct Patch {
        Point at;
        float wide;
        bool isLight;
    };
    // Places are shares of the width and of the ground's depth below the horizon, and the third
    // value is a share of the width.
    constexpr Patch kPatches[] = {{{0.16f, 0.2f}, 0.3f, true},   {{0.8f, 0.14f}, 0.24f, false},
                                  {{0.46f, 0.42f}, 0.36f, true}, {{0.02f, 0.6f}, 0.4f, false},
                                  {{0.92f, 0.66f}, 0.44f, true}, {{0.5f, 0.9f}, 0.5f, false}};
    const float w = brush.width();
    const float top = horizonOf(brush);
    const float deep = brush.height() - top;
    for (const auto& [at, wide, isLight] : kPatches) {
        const uint32_t color = isLight ? ground.light : mixed(ground.near, 0x08101c, 0.5f);
        // Patches near the horizon are flatter: at 0.14 the factor is about 0.057 of the depth, at
        // 0.9 it is 0.148. Light ones fade with the ground's brightness, while shadows keep their
        // strength.
        brush.ellipse({w * at.x, top + deep * at.y}, w * wide, deep * (0.04f + 0.12f * at.y))
            .fillOut(color, color, isLight ? 0.26f * ground.brightness : 0.34f, 0);
    }
}

/// Where its middle is, and half of its width, so far towards our feet: as shares of the width.
std::pair<float, float> roadAt(const Land& land, float near) {
    // Near runs from 0 at the horizon to 1 at the lower edge and must not be negative because of
    // the root. With the default land the middle goes from 0.74 to about 0.37 and the half width
    // from 0.008 to 0.158. The root makes the road swing out most in the distance.
    return {0.74f - land.roadsWay * std::sqrt(near) + 0.07f * std::sin(7 * near),
            land.roadsWidth * (0.008f + 0.15f * near)};
}

/// It comes from what they fight for, and wheels have worn it.
void road(Brush& brush, const Ground& ground, const Land& land) {
    const bool isSnowy = land.snow != 0;
    const float w = brush.width();
    const float top = horizonOf(brush) + 6;
    const float deep = brush.height() - top;
    const auto at = [&](float share, float side) {
        // A side of -1 or 1 is an edge of the road and 0 its middle. Strips given in these shares
        // narrow with the road by themselves.
        const auto [middle, half] = roadAt(land, share);
        return Point{w * (middle + side * half), top + deep * share};
    };
    const auto strip = [&](float from, float to) -> Brush& {
        constexpr int kSteps = 24;
        std::vector<Point> line;
        for (int i = 0; i <= kSteps; ++i) line.push_back(at(static_cast<float>(i) / kSteps, from));
        for (int i = kSteps; i >= 0; --i) line.push_back(at(static_cast<float>(i) / kSteps, to));
        return brush.polygon(line);
    };
    const uint32_t light = mixed(0xd8b482, ground.far, ground.isNight ? 0.75f : isSnowy ? 0.6f : 0.3f);
    const uint32_t dark = mixed(0x7a5836, ground.near, ground.isNight ? 0.8f : isSnowy ? 0.6f : 0.3f);
    // The soft verge is wider than the road and goes below it; the soil is then cut to 0.9 of the
    // width, and the ruts come last, since the soil would cover them.
    brush.soft(7, [&] { strip(-1.12f, 1.12f).fillDown(light, dark, 0.7f); });
    strip(-0.9f, 0.9f).inside([&] {
        outdoors::soil(brush, {0, top - 4, w, deep + 4}, {light, dark, [top](float) { return top - 4; }, deep, w / 2});
    });
    brush.soft(3, [&] {
        for (const float rut : {-0.5f, 0.42f})
            strip(rut - 0.1f, rut + 0.1f).fillDown(dark, mixed(dark, 0x140c08, 0.4f), 0.5f);
    });
}

/// What both sides fight beside.
void addLandmark(Brush& brush, const Land& land) {
    constexpr float kSize = 190;
    // Its size is in pixels whatever the brush. The line at 0.86 of its height rests 34 below the
    // horizon, in the middle of the whole field.
    brush.within({0.5f * (brush.width() - kSize), horizonOf(brush) + 34 - 0.86f * kSize, kSize, kSize},
                 [&] { land.landmark(brush); });
}

/// All that both sides share.
void country(Brush& brush, int number) {
    // Palette and land must come from the same number, or the road and the wood would not suit the
    // hills behind them.
    const Ground& ground = battlefield::groundOf(number);
    const Land& land = landOf(number);
    const float w = brush.width();
    const float h = brush.height();
    const float top = horizonOf(brush);
    battlefield::paint(brush, viewOf(brush, ground));
    const uint32_t haze = mixed(ground.hills[0], ground.sky[2], 0.4f);
    // The wood starts 30 beyond either edge, so that it does not thin out at the sides.
    if (land.trees > 0)
        outdoors::wood(brush, {-30, top - 2, w + 60, 26},
                       {.seed = ground.near % 53,
                        .light = land.snow != 0 ? 0xe8f0fa : mixed(ground.grass.light, ground.light, 0.2f),
                        .dark = mixed(ground.grass.dark, ground.hills[1], 0.4f),
                        .haze = haze,
                        .high = land.areFirs ? 74.0f : 52.0f,
                        .count = land.trees,
                        .areFirs = land.areFirs});
    passingClouds(brush, ground);
    if (land.lies == Land::Lies::River) river(brush, ground);
    const float meadow = top + 0.06f * h;
    // Snow needs the turf even where no flowers grow. A land with neither, like the one with
    // cacti, keeps the bare ground of the backdrop.
    if (land.flowers > 0 || land.snow != 0)
        turf::lay(brush, {0, meadow, w, h - meadow},
                  {.horizon = top,
                   .ink = ground.grass,
                   .kind = land.snow != 0 ? turf::Kind::Snow : turf::Kind::Meadow,
                   .isNight = ground.isNight,
                   .groups = land.flowers});
    road(brush, ground, land);
    trodden(brush, ground);
    // A landmark is optional and has to be tested for. The function in stands is called below
    // without a test, so each row of the table must name one.
    if (land.landmark != nullptr && !isOutlook(brush)) addLandmark(brush, land);
    // Behind the soldiers: what stood before them would be cut by the window and by words.
    constexpr Point kSpots[] = {{0.35f, 0.06f}, {0.66f, 0.08f}, {0.06f, 0.13f},
                                {0.57f, 0.15f}, {0.94f, 0.2f},  {0.43f, 0.23f}};
    // The spots are sorted from far to near, so nearer things cover farther ones; a new spot must
    // keep this order. The index also chooses the variant. Sizes grow from about 0.58 at the first
    // spot to 0.96 at the last.
    for (int i = 0; i < static_cast<int>(std::size(kSpots)); ++i) {
        Diorama art(land.snow);
        land.stands(art, i);
        const Point spot = kSpots[i];
        stand(brush, ground, art, {w * spot.x, top + (h - top) * spot.y}, 0.45f + 2.2f * spot.y);
    }
}

/// Lies over the ground at night.
void mist(Brush& brush) {
    const float w = brush.width();
    Dice dice(5);
    for (int i = 0; i < 12; ++i) {
        // One cloud for each twelfth of the width, moved at random within it, so that no wide gap
        // can open. The braces fix the order of both draws, first across and then down.
        const Point at{w * (static_cast<float>(i) + dice.share()) / 12,
                       horizonOf(brush) + brush.height() * (0.02f + 0.2f * dice.share())};
        brush.ellipse(at, w * dice.between(0.14f, 0.24f), 26).fillOut(0xb8cce4, 0xb8cce4, 0.26f, 0);
    }
}

enum class BattleHalf : uint8_t { Left, Right };

/// One side of a field that goes on in the other one, and what stands there.
void halfOfField(Brush& brush, const Subject& subject, BattleHalf half,
                 const std::function<void(const Ground& ground)>& build) {
    // In battles the hundreds name the ground: 305 lies on ground 3. The outlook and the
    // foreground take their number as it is.
    const int number = subject.number / 100;
    const Ground& ground = battlefield::groundOf(number);
    const float w = brush.width();
    const auto whole = [&](const std::function<void()>& paint) {
        // Lays out a field twice as wide as this brush, which the right half enters at w. What
        // build paints afterwards is placed in the half's own width again.
        brush.spread(2 * w, half == BattleHalf::Left ? 0 : w, 1, paint);
    };
    whole([&] { country(brush, number); });
    // The mist comes before the buildings, so tents and walls stand clear of it.
    if (ground.isNight) whole([&] { mist(brush); });
    build(ground);
}

}  // namespace

void camp(Brush& brush, const Subject& subject) {
    const Ink& ink = sideOf(subject, kRuby);
    const float w = brush.width();
    const float ground = horizonOf(brush);
    halfOfField(brush, subject, BattleHalf::Left, [&](const Ground& look) {
        Diorama art;
        for (const auto& [at, size] : diorama::Sizes{{{-44, -16, 0}, 8},
                                                     {{-20, -20, 0}, 8},
                                                     {{4, -17, 0}, 8},
                                                     {{-33, 4, 0}, 10.5f},
                                                     {{-6, 6, 0}, 11},
                                                     {{24, -4, 0}, 8.4f}})
            diorama::pavilion(art, at, size, ink);
        // The stakes leave a gap from -24 to 8, in front of the middle tents.
        diorama::stakes(art, {-60, 22, 0}, {-24, 26, 0}, 7);
        diorama::stakes(art, {8, 25, 0}, {34, 17, 0}, 7);
        stand(brush, look, art, {0.43f * w, ground + 50}, 2.5f);
        prop::standard(brush, {0.09f * w, ground + 66}, 130, ink, beastOf(subject));
        prop::standard(brush, {0.62f * w, ground + 62}, 104, ink, beastOf(subject));
    });
}

void rampart(Brush& brush, const Subject& subject) {
    const float w = brush.width();
    const float ground = horizonOf(brush);
    halfOfField(brush, subject, BattleHalf::Right, [&](const Ground& look) {
        const float size = 0.94f * w;
        brush.lit(
            [&] {
                // The line at 0.82 of the castle's height rests 72 below the horizon. The box
                // leaves 0.02 of the width free on the left and 0.04 on the right.
                brush.within({0.02f * w, ground + 72 - 0.82f * size, size, size},
                             [&] { building::castle(brush, roofsOf(subject)); });
            },
            [&] { brush.box(brush.all()).fill(look.hills[1], look.isNight ? 0.5f : 0.12f); });
    });
}

void wilds(Brush& brush, const Subject& subject) {
    const float w = brush.width();
    const float ground = horizonOf(brush);
    halfOfField(brush, subject, BattleHalf::Right, [&](const Ground& look) {
        // The country is already painted by now, so a fortified ground still gets its half of the
        // field, only without tents and flags.
        if (landOf(subject.number / 100).isFortified) return;
        constexpr Ink kHides{0xc8a880, 0x86643c, 0x36220f};
        Diorama art;
        for (const auto& [at, size] : diorama::Sizes{{{-18, -12, 0}, 9}, {{10, -16, 0}, 8}, {{32, -8, 0}, 10}})
            diorama::tent(art, at, size, kHides);
        stand(brush, look, art, {0.52f * w, ground + 50}, 2.5f);
        wildFlags(brush, subject);
    });
}

void wildFlags(Brush& brush, const Subject& subject) {
    // Tested here as well, so that a call from elsewhere also leaves a fortified ground without
    // these standards.
    if (landOf(subject.number / 100).isFortified) return;
    const Ink& ink = sideOf(subject, kCoal);
    const float foot = horizonOf(brush) + 84;
    prop::standard(brush, {0.4f * brush.width(), foot}, 116, ink, beastOf(subject));
    prop::standard(brush, {0.68f * brush.width(), foot}, 100, ink, beastOf(subject));
}

void outlook(Brush& brush, const Subject& subject) {
    const Ground& ground = battlefield::groundOf(subject.number);
    country(brush, subject.number);
    if (ground.isNight) mist(brush);
    // Below the picture its last rows go on, which must be of one colour.
    constexpr float kEdge = 16;
    constexpr float kFading = 40;
    const float foot = brush.height() - kEdge;
    // Must follow the mist, which would otherwise tint the last rows. At a height of 600 the
    // colour grows from nothing at 544 to full at 584 and covers the 16 rows below.
    brush.box({0, foot - kFading, brush.width(), kFading + kEdge})
        .fillAlong({0, foot - kFading}, ground.near, {0, foot}, ground.near, 0, 1);
}

// Paints no country of its own, only the darkness, the blades and perhaps the bank along the lower
// edge.
void foreground(Brush& brush, const Subject& subject) {
    const Ground& ground = battlefield::groundOf(subject.number);
    const float w = brush.width();
    const float h = brush.height();
    // Of the grass.
    const float high = 150;
    const uint32_t dark = mixed(ground.near, 0x05070c, 0.55f);
    brush.box({0, h - high, w, high}).fillAlong({0, h - high}, dark, {0, h}, dark, 0, 0.8f);
    Dice dice(9);
    for (const float x : steps(-6, w + 6, 5)) {
        // The product of two waves of different length stays between 0 and 1 and makes the grass
        // rise and sink in irregular tufts. Blades are thus between 8 and about 55 high.
        const float near = 0.5f + 0.5f * std::sin(0.021f * x) * std::sin(0.053f * x + 1);
        const float size = (16 + 30 * near) * dice.between(0.5f, 1.2f);
        const float lean = dice.between(-0.5f, 0.6f) * size;
        // Roots lie 2 below the picture, so that no blade shows its lower end.
        const Point foot{x + dice.between(-4, 4), h + 2};
        brush.sweep({foot, foot + Point{0.25f * lean, -0.6f * size}, foot + Point{lean, -size}}, 4.4f, 1)
            .fill(mixed(dark, ground.grass.middle, dice.between(0, 0.45f)));
    }
    // Comes last, so that the water covers the feet of the grass and the reeds stand before it.
    if (landOf(subject.number).lies == Land::Lies::River) bank(brush, ground);
}

}  // namespace kind
