/*
 * Paints what surrounds a building: sky, hills, woods and neighbours behind it, a road, and people
 * at work beside it. The start of a kind's name picks a row in one constant table, which names the
 * functions and road colours to use. Scenes are built from far to near, since later layers cover
 * earlier ones, so the order of calls decides what is hidden. Nothing is kept between calls, and
 * the dice get their seeds from constants or arguments, so a scene is scattered alike each time.
 */
#include "sandbox/painter/places/Homesteads.h"

#include <cmath>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Dice.h"
#include "sandbox/painter/buildings/Architecture.h"
#include "sandbox/painter/buildings/Buildings.h"
#include "sandbox/painter/buildings/Props.h"
#include "sandbox/painter/outdoors/Backdrop.h"
#include "sandbox/painter/outdoors/Foliage.h"
#include "sandbox/painter/outdoors/Outdoors.h"
#include "sandbox/painter/outdoors/Scenery.h"
#include "sandbox/painter/places/Rooms.h"

namespace homestead {

namespace {

using namespace ink;
using backdrop::company;
using backdrop::glow;
using backdrop::kLeft;
using backdrop::kMiddle;
using backdrop::kRight;
using backdrop::stand;
using foliage::Form;
using outdoors::Air;
using people::Pose;
using Spot = diorama::Place;

constexpr float kWidth = kRight - kLeft;

/// The sky down to the land, with clouds so large in two colours.
struct Weather {
    Air air;
    uint32_t sunny;
    uint32_t shady;
    float clouds;
};

// Bare braces after the brush choose this overload: their first item is a list, from which the
// leading float of a Slope cannot be made. Calls for land therefore name Slope.
void paint(Brush& brush, const Weather& weather) {
    const Air& air = weather.air;
    brush.box({kLeft, 0, kWidth, 70}).fillDown(air.top, air.horizon);
    // This number and the clouds' one come from the sky's colours, so a scene gets the same ones
    // each time. For the town 0x2468d0 is 2386128, which leaves 38 when divided by 89.
    outdoors::veil(brush, {kLeft, 0, kWidth, 52}, air, air.top % 89);
    glow(brush, air.sun, 80, air.light, 0.55f);
    glow(brush, air.sun, 22, mixed(air.light, 0xffffff, 0.6f), 0.9f);
    outdoors::clouds(brush, {kLeft, 2, kWidth, 34}, {weather.shady, weather.shady, air.sun, weather.sunny},
                     air.horizon % 83, weather.clouds);
}

/// In winter snow lies on the ground and on trees; the hour still shows in its colour.
uint32_t inSeason(const Brush& brush, uint32_t color) {
    if (!brush.isWinter()) return color;
    // A weighted mean from 0 to 255 in which green counts most. For 0x9cc058 it is (312 + 576 +
    // 88) / 6 = 162, so the snow lies 162 / 190 = 0.85 of the way from dark blue to white; from
    // 190 on it is as white as it gets.
    const uint32_t bright = (2 * (color >> 16 & 0xff) + 3 * (color >> 8 & 0xff) + (color & 0xff)) / 6;
    return mixed(mixed(0x34406c, 0xfafcff, std::min(static_cast<float>(bright) / 190, 1.0f)), color, 0.06f);
}

void wood(Brush& brush, const Rect& area, outdoors::Wood trees) {
    if (brush.isWinter()) {
        // A little darker than the snow behind them.
        constexpr uint32_t kFrost = 0x8098c4;
        trees.light = mixed(inSeason(brush, trees.light), kFrost, 0.3f);
        trees.haze = mixed(inSeason(brush, trees.haze), kFrost, 0.5f);
    }
    outdoors::wood(brush, area, trees);
}

/// Land from its crest on, in the colours of its far and its near side.
struct Slope {
    float crest;
    float wave;
    uint32_t far;
    uint32_t near;
    float depth = 30;

    // The second wave has 0.3 of the first one's height, so the line stays within 1.3 * wave of
    // the crest. The crest also shifts the first wave, so that hills behind each other do not run
    // in parallel.
    float at(float x) const { return crest + wave * std::sin(x * 0.034f + crest) + 0.3f * wave * std::sin(x * 0.09f); }
};

void paint(Brush& brush, const Slope& slope) {
    // Has to lie above the highest point of the line: with a crest of 61 and a wave of 2 that is
    // 58.4, and the area begins at 58.2. A larger swing in at needs a larger factor here.
    const float top = slope.crest - 1.4f * slope.wave;
    outdoors::soil(brush, {kLeft - 20, top, kWidth + 40, 130 - top},
                   {inSeason(brush, slope.far), inSeason(brush, slope.near), [&](float x) { return slope.at(x); },
                    slope.depth, kMiddle});
}

struct Tree {
    Point foot;
    float high;
};
// Colours are dealt out in turn: of two colours and four trees, the first and third tree get the
// first colour, as long as stand calls its function once for each. The leaves must not be empty,
// since their number is the divisor.
void grow(Brush& brush, Form form, std::initializer_list<Ink> leaves, std::initializer_list<Tree> trees) {
    size_t next = 0;
    for (const auto& [foot, high] : trees) {
        brush.ellipse(foot + Point{0.22f * high, 0}, 0.5f * high, 0.1f * high).fillOut(0x14201c, 0x14201c, 0.5f, 0);
        stand(brush, foot, high, [&] { foliage::grow(brush, form, leaves.begin()[next++ % leaves.size()]); });
    }
}

constexpr Ink kLeaves{0xc8d870, 0x6a9c3c, 0x204c28};
constexpr Ink kGolden{0xffe078, 0xe09830, 0x7c3c18};
constexpr Ink kCopper{0xffa868, 0xc8502c, 0x602018};

/// Cottages of neighbours, each with its garden, from one place to another.
void street(Brush& brush, float from, float to, float foot, float size) {
    // The start may be negative, so 900 lifts it above zero before it becomes unsigned: -60 with a
    // size of 15 gives 990, and the town's next row gets 1034.
    Dice dice(static_cast<unsigned>(from + 900 + 10 * size));
    // The step is shorter than the size, 10.8 to 14.25 for 15, so cottages stand close. A size of
    // zero would never reach the end.
    for (float x = from; x < to; x += size * dice.between(0.72f, 0.95f)) {
        const int number = static_cast<int>(100 * dice.share());
        const Point at{x, foot + dice.between(-0.1f, 0.1f) * size};
        // Comes after this house's throws, so one that is skipped uses as many as one that is
        // painted, and the rest of the row looks the same in every part of the picture.
        if (!brush.reaches({at.x - size, at.y - size, 2 * size, 1.2f * size})) continue;
        stand(brush, at, size, [&] { building::cottage(brush, number, x > kMiddle); });
    }
}

/// A gorge below dark rocks, in the last light.
void gorge(Brush& brush) {
    paint(brush, {{0x2a2058, 0xff9c5c, {22, 40}, 0xffd08c}, 0xffb088, 0x6a4470, 36});
    // The function is 0.3 at 66 and 1 from 78 units off on; at 105 it is 0.3 + 0.7 * 39 / 78 =
    // 0.65. Low between high sides, that makes the gorge.
    outdoors::range(brush, {kLeft, 14, kWidth, 50}, {31, 0xe09c80, 0x57375c, [](float x) {
                                                         return 0.3f + 0.7f * std::min(std::abs(x - 66) / 78, 1.0f);
                                                     }});
    brush.box({kLeft, 40, kWidth, 26}).fillAlong({0, 40}, 0xff8c50, {0, 64}, 0xff8c50, 0, 0.4f);
    paint(brush, Slope{61, 2, 0x8c5c4c, 0x4c3430});
    wood(brush, {kLeft, 62, kWidth, 9},
         {.seed = 4, .light = 0x8c7050, .dark = 0x221c2c, .haze = 0xa4604c, .high = 17, .count = 130, .areFirs = true});
    paint(brush, Slope{71, 1.4f, 0x8c6450, 0x3c2a2a});
}

/// Corn on all hills, in the late sun.
void cornfields(Brush& brush) {
    paint(brush, {{0x2c7cd4, 0xffeab8, {24, 18}, 0xfff4c8}, 0xfffaf0, 0xa4b4d8, 50});
    // From the farthest hill to the nearest. The crest is also the seed of the hill's trees and
    // sets their height: 5 at 48, 6.8 at 54, 8.9 at 61.
    for (const Slope& slope :
         {Slope{48, 3, 0xb8cca0, 0x8cb478}, Slope{54, 3.4f, 0xe8cc84, 0xd0a850}, Slope{61, 3, 0xa8c060, 0x78a040}}) {
        paint(brush, slope);
        wood(brush, {kLeft, slope.crest + 1, kWidth, 3},
             {.seed = static_cast<unsigned>(slope.crest),
              .light = 0xb4c868,
              .dark = 0x3c6c38,
              .haze = 0xd8dcb0,
              .high = 5 + 0.3f * (slope.crest - 48),
              .count = 46});
    }
    paint(brush, Slope{67, 2.4f, 0xf4cc68, 0xc88c2c});
    // Planted before the last slope, which begins at about 80 and covers the feet of the outer
    // trees at 80 and 82; the inner ones stand free on the corn.
    grow(brush, Form::Broad, {kLeaves}, {{{-24, 80}, 26}, {{2, 74}, 17}, {{146, 75}, 19}, {{170, 82}, 29}});
    paint(brush, Slope{80, 1, 0xb4c050, 0x5c8430});
}

/// Where ships bring what the city needs.
void harbour(Brush& brush) {
    const Air air{0x3c90d0, 0xfff0d0, {30, 30}, 0xffe8b0};
    paint(brush, {air, 0xffffff, 0xa8c4dc, 40});
    outdoors::range(brush, {kLeft, 38, kWidth, 15},
                    {8, 0xdce8e8, 0x94b8cc, [](float x) { return std::min(std::abs(x - 40) / 90, 0.9f); }});
    outdoors::water(brush, {kLeft, 51, kWidth, 24}, air, 0x1c6c94);
    // Only the first entry names its type, from which the others take theirs, so it has to stay
    // written out.
    for (const auto& [x, foot, size] : {std::tuple{-22.0f, 66.0f, 24.0f},
                                        {8.0f, 62.0f, 15.0f},
                                        {132.0f, 63.0f, 18.0f},
                                        {164.0f, 69.0f, 28.0f},
                                        {206.0f, 64.0f, 20.0f}})
        stand(brush, {x, foot}, size, [&] { building::boat(brush); });
    // The shore's line stays between 69.96 and 72.04, and the water reaches down to 75, so no gap
    // opens between them.
    paint(brush, Slope{71, 0.8f, 0xf0d8a4, 0xb48c5c});
}

/// The town around its hall, on a clear day.
void town(Brush& brush) {
    paint(brush, {{0x2468d0, 0xd8ecfc, {26, 16}, 0xfffae0}, 0xffffff, 0xa0b4dc, 44});
    paint(brush, Slope{50, 3, 0xa4ccac, 0x7cb06c});
    street(brush, -60, 220, 60, 15);
    street(brush, -66, 226, 67, 20);
    paint(brush, Slope{67, 1, 0xb0d070, 0x6c9c40});
    // The two nearest rows leave the middle free for the building: on the left no foot stands at
    // 30 or beyond, on the right they begin at 126.
    street(brush, -62, 30, 78, 27);
    street(brush, 126, 220, 78, 27);
    paint(brush, Slope{80, 0.8f, 0x9cc058, 0x588c34});
}

/// A village whose lamps are lit, and the sky is still rosy.
void villageAtDusk(Brush& brush) {
    paint(brush, {{0x4c50a8, 0xffc4a8, {20, 44}, 0xffe0b8}, 0xffd8cc, 0x9480b8, 40});
    wood(brush, {kLeft, 55, kWidth, 6},
         {.seed = 12, .light = 0x9c9c78, .dark = 0x4c5068, .haze = 0xd0a8a8, .high = 14, .count = 90});
    paint(brush, Slope{60, 2, 0xa0a468, 0x68804c});
    street(brush, -60, 26, 72, 24);
    street(brush, 116, 220, 71, 24);
    paint(brush, Slope{74, 1, 0x98a854, 0x486c3c});
    grow(brush, Form::Broad, {kLeaves, kGolden}, {{{-12, 84}, 27}, {{156, 84}, 25}});
}

/// The square on a market day.
void townSquare(Brush& brush) {
    paint(brush, {{0x1c84c8, 0xf8f0cc, {28, 14}, 0xfff6d0}, 0xffffff, 0xa8c0d4, 42});
    paint(brush, Slope{52, 2, 0xb4c88c, 0x8cac60});
    street(brush, -64, 220, 62, 21);
    street(brush, -70, 226, 72, 29);
    paint(brush, Slope{71, 0.5f, 0xf4dcac, 0xc49c68});
}

/// A lake among trees in their autumn's colours, early in the day.
void autumnLake(Brush& brush) {
    const Air air{0x6c8cc8, 0xffe4c4, {24, 34}, 0xfff0c8};
    paint(brush, {air, 0xfff6ec, 0xb4b4d4, 34});
    outdoors::range(brush, {kLeft, 26, kWidth, 27}, {14, 0xe8e0e8, 0x9ca4cc});
    for (const auto& [top, seed, light, dark] : {std::tuple{50.0f, 5u, 0xf0b860u, 0xa4603cu},
                                                 {52.0f, 9u, 0xe88c50u, 0x84402cu},
                                                 {53.0f, 3u, 0xd8c468u, 0x687840u}})
        wood(brush, {kLeft, top, kWidth, 3},
             {.seed = seed, .light = light, .dark = dark, .haze = 0xf4d4bc, .high = 11, .count = 70});
    outdoors::water(brush, {kLeft, 54, kWidth, 16}, air, 0x4c7098);
    brush.box({kLeft, 46, kWidth, 14}).fillAlong({0, 46}, 0xfff0dc, {0, 54}, 0xfff0dc, 0, 0.5f);
    paint(brush, Slope{68, 1.6f, 0xd8c070, 0x84803c});
    grow(brush, Form::Broad, {kGolden, kCopper}, {{{-22, 82}, 31}, {{4, 76}, 21}, {{142, 77}, 23}, {{166, 84}, 33}});
}

/// A quiet clearing after the rain.
void clearing(Brush& brush) {
    paint(brush, {{0x6c9cc0, 0xecf4e4, {22, 18}, 0xfffce8}, 0xffffff, 0xa0b4c4, 46});
    constexpr uint32_t kBow[] = {0xf08080, 0xf8c070, 0xf4f090, 0x90dc90, 0x80b8f0, 0xb090e0};
    brush.soft(0.8f, [&] {
        float radius = 74;
        // The radius shrinks before a band is drawn, so they go from 72.5 down to 65. A width of
        // 1.7 at a step of 1.5 lets neighbours overlap by 0.2, and no sky shows between them. Wood
        // and meadow then cover the circles' lower part.
        for (const uint32_t color : kBow) brush.circle({112, 84}, radius -= 1.5f).line(color, 1.7f, 0.42f);
    });
    wood(
        brush, {kLeft, 54, kWidth, 12},
        {.seed = 21, .light = 0x8cc08c, .dark = 0x1c5048, .haze = 0xb4d0c8, .high = 25, .count = 150, .areFirs = true});
    paint(brush, Slope{66, 1.6f, 0xb4d87c, 0x509444});
    // What is to be seen in winter too must be painted before this line.
    if (brush.isWinter()) return;
    Dice dice(8);
    for (int i = 0; i < 40; ++i) {
        const float x = dice.between(-60, 210);
        if (std::abs(x - kMiddle) > 44) prop::flowers(brush, {{x, dice.between(74, 96)}});
    }
}

/// Tents in rows on a meadow, early on a bright day.
void drillField(Brush& brush) {
    paint(brush, {{0x2c74cc, 0xe4f0f4, {24, 30}, 0xfff4d0}, 0xffffff, 0xa8bce0, 40});
    outdoors::range(brush, {kLeft, 34, kWidth, 24}, {17, 0xf0ecf0, 0x8ca4cc});
    paint(brush, Slope{56, 2, 0xa8cc78, 0x74a850});
    wood(brush, {kLeft, 57, kWidth, 4},
         {.seed = 15, .light = 0x84b06c, .dark = 0x2c5c48, .haze = 0xc4dcc0, .high = 10, .count = 70, .areFirs = true});
    Dice dice(22);
    constexpr const Ink* kTrims[] = {&kRuby, &kGold, &kCloth, &kWine, &kBronze};
    for (const auto& [foot, size] : {std::pair{62.0f, 11.0f}, {67.0f, 15.0f}, {73.0f, 20.0f}}) {
        for (float x = -66; x < 230; x += size * dice.between(1.15f, 2)) {
            const Point at{x, foot + dice.between(-1, 1)};
            brush.ellipse(at + Point{0.25f * size, 0}, 0.6f * size, 0.1f * size).fillOut(0x1c2c1c, 0x1c2c1c, 0.6f, 0);
            building::marquee(brush, at, size, {0xfff4e0, 0xe8d0b0, 0x7c6458}, *dice.pick(kTrims));
        }
    }
    paint(brush, Slope{77, 1, 0x9cc85c, 0x4c8434});
}

/// The enemy may come from here: a moor below a storm that the sun breaks through.
void moor(Brush& brush) {
    paint(brush, {{0x34405c, 0xf4c088, {30, 42}, 0xffe4a8}, 0xf0c0a0, 0x4c5070, 62});
    brush.soft(4, [&] { backdrop::beams(brush, {30, 0}, 0xffe0a0, 0.3f); });
    paint(brush, Slope{44, 5, 0xd8b0a0, 0x9c98a0});
    paint(brush, Slope{50, 4, 0xc0a480, 0x848c70});
    paint(brush, Slope{56, 3, 0xb09858, 0x68703c});
    paint(brush, Slope{62, 2.4f, 0x98944c, 0x505c34});
    wood(brush, {kLeft, 63, kWidth, 5},
         {.seed = 6, .light = 0xa4984c, .dark = 0x303c30, .haze = 0xb09870, .high = 10, .count = 50});
    paint(brush, Slope{71, 1.4f, 0xa89c50, 0x404c2c});
}

/// The city's wall goes on to both sides of its gate.
void wallOnMoor(Brush& brush) {
    constexpr Spot kFar{160, 0, 0};
    moor(brush);
    diorama::Diorama art;
    const Spot size{2 * kFar.x, 7, 20};
    art.block({}, size, architecture::kLimestone);
    art.block({0, 0, size.up}, {size.x, size.near + 1, 1.2f}, architecture::kTrim);
    // The teeth stand on the trim, at 20 + 1.2. They are 4 long and follow each other every 7,
    // which leaves gaps of 3.
    for (float x = -kFar.x; x < kFar.x; x += 7)
        art.block({x, 2.4f, size.up + 1.2f}, {4, 2.4f, 4}, architecture::kLimestone);
    for (const float x : {-128.0f, -66.0f, 66.0f, 128.0f}) {
        diorama::bastion(art, {x, 2, 0}, 9, 30, architecture::kLimestone);
        diorama::banner(art, {x, 2, 30}, 15, kRuby);
    }
    room::show(brush, art, {{kMiddle, 80}, 1}, {0xf4e8e0});
}

void night(Brush& brush) {
    paint(brush, {{0x10183c, 0x54508c, {118, 16}, 0xdce4ff}, 0x7c80b8, 0x2c3060, 38});
    backdrop::stars(brush, 70, 40);
    // The same place as the sun's in the weather above, whose glow surrounds this disc, so both
    // have to move together.
    brush.circle({118, 16}, 5).fillOut(0xffffff, 0xf0f0dc);
    paint(brush, Slope{56, 2, 0x3c4c6c, 0x2c3c50});
    street(brush, -60, 220, 66, 22);
    brush.box({kLeft, 36, kWidth, 34}).fillAlong({0, 36}, 0x1c2050, {0, 58}, 0x1c2050, 0, 0.45f);
    paint(brush, Slope{70, 1, 0x4c5c5c, 0x1c2c34});
    glow(brush, {kMiddle, 88}, 60, 0xffa850, 0.5f);
}

/// How the hour lies on those who are there, and how high they are: they stand nearer to us than the building's door.
constexpr backdrop::Hour kDaylight{0x3a2a4a, 0.05f, 0xfff0c0, -1};
constexpr float kHigh = 26;

void smelt(Brush& brush) {
    glow(brush, {58, 92}, 40, 0xff8830, 0.25f);
    prop::logs(brush, {12, 92});
    prop::cart(brush, {132, 92}, kIron);
    company(brush, kDaylight, {{{30, 91.5f}, kHigh, 6}, {{100, 91.5f}, kHigh, 0, Pose::Strikes, true}});
}

void harvest(Brush& brush) {
    prop::hay(brush, {{6, 91}, {14, 93}});
    prop::cow(brush, {127, 88});
    prop::cow(brush, {140, 93});
    company(brush, kDaylight, {{{30, 91.5f}, kHigh, 6, Pose::Strikes}, {{110, 91.5f}, kHigh, 1, Pose::Stands, true}});
}

void unload(Brush& brush) {
    prop::cart(brush, {12, 91}, kThatch);
    prop::sacks(brush, {{122, 89}, {129, 90}, {125, 92}});
    prop::crates(brush, {{138, 89}, {145, 92}});
    company(brush, kDaylight, {{{31, 91.5f}, kHigh, 6}, {{111, 91.5f}, kHigh, 3, Pose::Stands, true}});
}

void meetNeighbours(Brush& brush) {
    prop::flowers(brush, {{8, 90}, {15, 93}, {136, 92}});
    company(brush, kDaylight,
            {{{30, 91.5f}, kHigh, 1}, {{104, 91}, kHigh, 2}, {{121, 92}, kHigh, 5, Pose::Stands, true}});
}

void drill(Brush& brush, int house) {
    prop::target(brush, {16, 92});
    prop::spears(brush, {128, 92});
    company(brush, kDaylight,
            {{{34, 92}, kHigh, backdrop::ofHouse(backdrop::kAxeman, house), Pose::Stands, true},
             {{110, 92}, kHigh, backdrop::ofHouse(backdrop::kGuard, house)}});
}

void keepWatch(Brush& brush, int house) {
    const int watch = backdrop::ofHouse(backdrop::kGuard, house);
    company(brush, kDaylight, {{{48, 93}, kHigh, watch, Pose::Banner}, {{96, 93}, kHigh, watch, Pose::Stands, true}});
}

void shop(Brush& brush) {
    company(brush, kDaylight,
            {{{23, 90}, kHigh, 3},
             {{39, 92}, kHigh, 1},
             {{105, 92}, kHigh, 4, Pose::Stands, true},
             {{121, 90}, kHigh, 0, Pose::Stands, true}});
}

void study(Brush& brush) {
    company(brush, kDaylight, {{{28, 92}, kHigh, 4}, {{114, 92}, kHigh, 5, Pose::Stands, true}});
    // They have come to learn.
    for (const auto& [foot, who] : {std::pair{Point{13, 94}, 0}, {{42, 95}, 1}, {{99, 95}, 2}})
        stand(brush, foot, 1.15f * kHigh, [&] { people::child(brush, who); });
}

// Defaults of the table, so that paint can call both functions of a row without asking for null.
void nothing(Brush&) {}
void nobody(Brush&, int) {}

struct Homestead {
    std::string_view kind;
    void (*land)(Brush&);
    /// Of its road, near and far.
    uint32_t road;
    uint32_t dust;
    void (*work)(Brush&) = nothing;
    /// Soldiers of a house.
    void (*serve)(Brush&, int house) = nobody;
};
/// Of the sun on a building.
constexpr Ink kDay{0xdcecfc, 0x5c9cf0, 0x3c8c2c};
// Unknown kinds get the first row, so the hall has to stay there. Elsewhere the order matters only
// where one name begins with another: the longer one must then come first.
constexpr Homestead kHomesteads[] = {
    {"hall", town, 0xe8d4a8, 0xb89868},
    {"smelter", gorge, 0xa47c60, 0x5c4038, smelt},
    {"farm", cornfields, 0xf0d89c, 0xb89058, harvest},
    {"storage", harbour, 0xf8e8c0, 0xc8a878, unload},
    {"house", villageAtDusk, 0xd8c094, 0x90785c, meetNeighbours},
    {"market", townSquare, 0xfff0cc, 0xd8b884, shop},
    {"seminary", autumnLake, 0xf0dcac, 0xac9060, study},
    {"infirmary", clearing, 0xecdcb0, 0xb09c70},
    {"camp", drillField, 0xd4d498, 0x88985c, nothing, drill},
    {"wall", wallOnMoor, 0xd8bc88, 0x7c684c, nothing, keepWatch},
    {"moor", moor, 0xd8bc88, 0x7c684c},
    {"tavern", night, 0x8c7c78, 0x4c4450},
};

// Takes the first row whose name begins the kind, so farm3 finds farm. Without a match it is the
// hall, and as the table is constant, the reference stays valid.
const Homestead& find(std::string_view kind) {
    for (const Homestead& one : kHomesteads) {
        if (kind.starts_with(one.kind)) return one;
    }
    return kHomesteads[0];
}

}  // namespace

void land(Brush& brush, std::string_view kind) {
    scenery::atEyeLevel(brush, [&] { find(kind).land(brush); });
}

void settle(Brush& brush, std::string_view kind, const std::function<void(Brush&)>& building) {
    const Homestead& home = find(kind);
    land(brush, kind);
    scenery::road(brush, home.road, home.dust);
    scenery::settle(brush, building, kDay);
}

// People are painted after the building, so they stand before it. Both functions are called for
// each kind; the house matters only to the camp and the wall, as the other rows leave serve to
// nobody.
void paint(Brush& brush, std::string_view kind, const std::function<void(Brush&)>& building, int house) {
    settle(brush, kind, building);
    find(kind).work(brush);
    find(kind).serve(brush, house);
}

}  // namespace homestead
