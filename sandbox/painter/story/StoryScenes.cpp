/*
 * Paints the story's pictures onto one brush, from the far sky to the near people, so what is
 * painted later covers what came before. letterScene picks the picture for a letter by its number;
 * townOfLevel lays a town and folkOfLevel sets its people on the same square, so the town must be
 * painted first. The remaining pictures show riders and recruits, and share rideHome, throughGate
 * and nightfall. Some things are placed in canvas points, about 768 across, and others in boxes of
 * 100 units that brush.within stretches over it. Scattered things take their places from strewn or
 * from dice with a fixed seed, so a picture does not change between two paintings.
 */
#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>
#include <span>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Dice.h"
#include "sandbox/painter/Glow.h"
#include "sandbox/painter/Grain.h"
#include "sandbox/painter/battle/SiegeScene.h"
#include "sandbox/painter/battle/Soldiers.h"
#include "sandbox/painter/battle/Steeds.h"
#include "sandbox/painter/buildings/Buildings.h"
#include "sandbox/painter/buildings/DioramaParts.h"
#include "sandbox/painter/buildings/Props.h"
#include "sandbox/painter/emblems/Emblems.h"
#include "sandbox/painter/outdoors/Backdrop.h"
#include "sandbox/painter/outdoors/Panorama.h"
#include "sandbox/painter/outdoors/Plants.h"
#include "sandbox/painter/outdoors/Scenery.h"
#include "sandbox/painter/people/People.h"
#include "sandbox/painter/story/DawnSun.h"
#include "sandbox/painter/story/LetterWriters.h"
#include "sandbox/painter/story/VarnsRide.h"

using namespace ink;

namespace siege {

using backdrop::Tool;

namespace {

/// From 0 to 1, the same each time.
float strewn(int i, int what) {
    // The sine is blown up so far that only its fraction matters, and neighbouring values of i
    // land far apart. A different what gives another series for the same i, as for the x and the y
    // of one cloud.
    const float wave = std::sin(static_cast<float>(i) * 12.9898f + static_cast<float>(what) * 78.233f) * 43758.547f;
    // Taking off the floor rather than cutting off the digits keeps negative waves in range too:
    // -3.2 gives 0.8.
    return wave - std::floor(wave);
}

/// Long clouds that the light catches from below.
void streaks(Brush& brush, int seed, uint32_t lit, uint32_t dark) {
    // It uses the four series from seed to seed + 3, so two calls need seeds at least four apart
    // to share none.
    brush.soft(0.9f, [&] {
        for (int i = 0; i < 13; ++i) {
            const Point at{110 * strewn(i, seed), 9 + 32 * strewn(i, seed + 1)};
            const float half = 7 + 10 * strewn(i, seed + 2);
            brush.ellipse(at, half, 0.8f + 1.1f * strewn(i, seed + 3)).fill(dark, 0.5f);
            // y grows downwards, so this narrower, brighter ellipse shows at the lower edge of the
            // dark one.
            brush.ellipse(at + Point{-0.1f * half, 0.7f}, half * 0.8f, 0.6f).fill(lit, 0.7f);
        }
    });
}

/// Heaps of smoke that lean with the wind, each larger and paler than the one below.
void smoke(Brush& brush, Point from, float size, float lean, uint32_t lit, uint32_t dark) {
    brush.soft(size * 0.06f, [&] {
        for (int i = 0; i < 22; ++i) {
            // It runs from exactly 0 at the fire to exactly 1 for the last of the 22 puffs.
            const float up = static_cast<float>(i) / 21;
            // The lean grows with the square of the height: halfway up, the column has moved only
            // a quarter of it, so it starts upright and bends over. A negative lean sends it to
            // the left.
            const Point at = from + Point{lean * up * up + size * 0.24f * (strewn(i, 3) - 0.5f), -size * 2.2f * up};
            // It grows from 0.13 to 0.47 of the size, and then each puff is up to a fifth smaller
            // or larger.
            const float radius = size * (0.13f + 0.34f * up) * (0.8f + 0.4f * strewn(i, 4));
            // The glow from the fire is gone at 0.625 of the height, where the share reaches 1;
            // min holds it there for the puffs above. Meanwhile the cover thins from 0.62 to 0.2.
            brush.circle(at, radius).fill(mixed(lit, dark, std::min(1.0f, up * 1.6f)), 0.62f - 0.42f * up);
            brush.circle(at + Point{-0.24f, 0.2f} * radius, radius * 0.6f).fill(lit, 0.3f * (1 - up));
        }
    });
}

/// His men in rows, the nearest ones the largest. They come with spears, axes and his red cloth.
void rows(Brush& brush, float top, float foot, float least, float most, uint32_t rim) {
    // The list is uneven on purpose of the count: of seven men, four have spears, two have axes
    // and one has the banner.
    constexpr Tool kTools[] = {Tool::Spear, Tool::Spear, Tool::Axe, Tool::Spear, Tool::Banner, Tool::Spear, Tool::Axe};
    constexpr int kRows = 6;
    int who = 0;
    for (int row = 0; row < kRows; ++row) {
        // 0 is the farthest row and 1 the nearest; the division needs at least two rows. Going
        // from far to near lets the men in front cover those behind.
        const float near = static_cast<float>(row) / (kRows - 1);
        // With the square, the growth is saved for the front. From 5 to 14, the fourth row has
        // near 0.6 and is 5 + 9 * 0.36 = 8.24 high.
        const float high = least + (most - least) * near * near;
        // Rows lie closer together in the distance: at near 0.6 only 0.48 of the way from top to
        // foot is done.
        const float y = top + (foot - top) * near * (0.5f + 0.5f * near);
        // Odd rows start 0.3 of a man's height further right, about half the spacing of 0.62, so
        // their men look through the gaps of the row behind.
        for (float x = 8 + high * 0.3f * static_cast<float>(row % 2); x < 94; x += high * 0.62f) {
            // Counts on through the rows instead of starting again, so that rows do not repeat
            // each other's shifts and tools.
            ++who;
            const Point at{x + high * 0.2f * (strewn(who, 7) - 0.5f), y + high * 0.16f * strewn(who, 8)};
            // 5 and 7 have no common divisor, so seven men in a row get seven different entries of
            // the list: 5, 3, 1, 6, 4, 2, 0. A list whose length is a multiple of 5 would lose
            // that.
            backdrop::shadowOf(brush, at, high * (0.92f + 0.16f * strewn(who, 9)),
                               kTools[static_cast<size_t>(who) * 5 % std::size(kTools)], rim, kRuby);
        }
    }
}

/// He has tied it there like a sack.
void sunAtSaddle(Brush& brush, Point at) {
    // Both ends are offsets from the sun's place, so the ropes move with it. The thinner light
    // line over the dark one leaves a dark edge on both sides.
    for (const auto& [knot, end] : {std::pair{Point{-12, -70}, Point{-26, -32}}, {Point{-6, -72}, Point{20, -38}}})
        brush.path({at + knot, at + end}).line(0x24140c, 6).line(0xd8b070, 3.4f);
    // Comes after the ropes, so that it covers their lower ends where they meet it.
    dawn::paintSun(brush, at, 54, dawn::Sun::Broken);
}

/// The player's small castle far below, and on the cliff above it a rider with a crown, dark before the sun.
void ridge(Brush& brush, const Ink& house) {
    // Glow, clouds, mountains and firs are all given this one point, so their light agrees; move
    // the sun here and nowhere else.
    constexpr Point kSun{470, 262};
    brush.box({0, 0, 768, 240}).fillDown(0x1c123c, 0x8a3a54);
    // Starts one point above the end of the box before it and with the same colour, so no seam
    // shows between them.
    brush.box({0, 239, 768, 211}).fillDown(0x8a3a54, 0xffa858);
    light::glow(brush, kSun, 480, 0xff8a40, 0.8f);
    // Raised before each cloud, so no two in this picture have the same seed.
    unsigned seed = 60;
    for (const auto& [foot, size] : {std::pair{Point{110, 190}, 180.0f},
                                     {Point{720, 160}, 170.0f},
                                     {Point{60, 330}, 130.0f},
                                     {Point{760, 320}, 120.0f}})
        panorama::cloud(brush, kSun, ++seed, foot, size, {0xffb070, 0x6a2c54});
    brush.circle(kSun, 122).fillOut(0xfffae0, 0xffc058);
    panorama::range(brush, kSun,
                    {.peaks = {{-20, 390}, {90, 350}, {210, 420}, {330, 400}, {470, 430}, {790, 370}},
                     .foot = 460,
                     .light = {0xffb080, 0x8a4468},
                     .air = 0xffa060});
    panorama::meadow(brush, {{{0, 446}, {768, 446}}, 0xf0a060, 0x2c1838, 200});
    // Runs from the near end at y 590 to the far one at 452, while its width goes from 26 to 1, so
    // it narrows with the distance.
    brush
        .sweep(
            {{-40, 590}, {60, 566}, {196, 546}, {230, 526}, {130, 508}, {40, 496}, {80, 482}, {240, 468}, {330, 452}},
            26, 1)
        .fillDown(0xfff0b8, 0xe88050);
    light::glow(brush, {150, 420}, 130, 0xffe0a0, 0.7f);
    // The first function paints, the second lays shade and light over what the first has painted,
    // and not over the land around it.
    brush.lit(
        [&] {
            brush.within({60, 330, 180, 180}, [&] { building::hall(brush, 1, house); });
        },
        [&] {
            brush.graded({240, 400}, 0xd8a080, {60, 470}, 0x584468);
            brush.gleam({1.2f, -0.4f}, 0xfff0c0, 0.8f);
        });
    // They come in the order of their feet, so nearer firs cover farther ones. The first stands at
    // 478 and is about 15 high, the last at 609 and about 62.
    for (int i = 0; i < 70; ++i) {
        const Point foot{340 * strewn(i, 1), 478 + 1.9f * static_cast<float>(i)};
        panorama::fir(brush, kSun, foot, 12 + 0.36f * (foot.y - 470), {0xe09060, 0x2c1838});
    }
    // He has come up a hill.
    panorama::meadow(brush,
                     {{{0, 800}, {200, 690}, {300, 540}, {400, 476}, {560, 466}, {768, 452}}, 0xc87050, 0x1c0e24, 170});
    // Darkens the hill towards the bottom before the riders are painted, so that it does not lie
    // over them.
    brush.box({0, 560, 768, 470}).fillAlong({0, 560}, 0x140a1c, {0, 760}, 0x140a1c, 0, 0.95f);
    varnsRiders(brush, {{{742, 462}, 130}, {{668, 466}, 150}}, 0xffa060);
    varnRides(brush, {476, 474}, 320, 0xffd080);
    // Its place is 60 to the right of the rider's foot and 122 above it, so it has to be moved
    // whenever he is.
    sunAtSaddle(brush, {536, 352});
}

/// Lord Varn's tents burn in the morning, and the player's men cheer between them.
void lostCamp(Brush& brush, int house) {
    panorama::morning(brush);
    panorama::meadow(brush, {{{0, 440}, {260, 432}, {520, 436}, {768, 428}}, 0xd8cc84, 0x4c5c34, 260});
    // For each tent the order is glow, smoke, tent, flames: the smoke then rises from behind the
    // cloth and the flames stand before it.
    for (const auto& [foot, size] : {std::pair{Point{80, 450}, 190.0f}, {Point{690, 446}, 210.0f}}) {
        light::glow(brush, foot - Point{0, 0.5f * size}, size, 0xff8a30, 0.8f);
        smoke(brush, foot - Point{0, 0.6f * size}, 0.5f * size, 0.4f * size, 0xb06a50, 0x3a3038);
        // The black at 0.45 chars the tent alone, since it is the second function of lit. Size and
        // foot get names of their own for the functions inside.
        brush.lit([&, at = foot, large = size] { building::marquee(brush, at, large, kRuby, kCoal); },
                  [&] { brush.box(brush.all()).fill(0x180a10, 0.45f); });
        // Places and sizes are shares of the tent, so flames grow with it: the middle one at the
        // tent of 190 is 57 wide and about 137 high.
        for (const auto& [x, wide] : {std::pair{-0.3f, 0.2f}, {0.02f, 0.3f}, {0.32f, 0.2f}})
            light::fire(brush, foot + Point{x, -0.1f} * size, wide * size, 2.4f * wide * size);
    }
    // One unit is 10.34 points here, and 50 falls on the middle of the canvas at 384. The man at
    // 19, 43 so stands near 63, 445, and is about 114 points high.
    brush.within({-133, 0, 1034, 1034}, [&] {
        std::vector<backdrop::Figure> men;
        // Listed from the farthest to the nearest by their y, the order that folkOfLevel sorts its
        // people into.
        for (const auto& [x, y, pose] : {std::tuple{19.0f, 43.0f, people::Pose::Cheers},
                                         {28.0f, 43.5f, people::Pose::Cheers},
                                         {23.0f, 45.0f, people::Pose::Banner}})
            men.push_back({{x, y}, 11, backdrop::ofHouse(backdrop::kAxeman, house), pose});
        backdrop::company(brush, {0x2a3a5a, 0.06f, 0xfff0c0, -1}, men);
    });
}

/// On a table that was saved from the fire, with what he reads there.
void sunAtBedside(Brush& brush, Point foot) {
    using diorama::Place;
    diorama::Diorama art;
    art.lookDown(14);
    constexpr diorama::Matter kOak{{0xe0a868, 0x94592c, 0x3c2010}, diorama::Kind::Planks};
    // The legs end at 34, where the table top begins.
    for (const float x : {-22.0f, 22.0f}) art.round({x, 0, 0}, 3, {x, 0, 34}, 3, kOak);
    art.block({0, 0, 34}, {60, 26, 5}, kOak);
    // Lies on the table: the top begins at 34 and is 5 thick, which makes 39. Change either and
    // this must follow.
    art.block({-12, 4, 39}, {22, 14, 5}, {kRuby}, 12);
    // The box is 180 wide and has the foot in its middle, so 50, 50 within it is just that foot.
    brush.within({foot.x - 90, foot.y - 90, 180, 180}, [&] { art.paint(brush, {50, 50}); });
    dawn::paintSun(brush, foot - Point{0, 122}, 64, dawn::Sun::Broken);
}

/// It strikes the mountains, and branches on its way.
void lightning(Brush& brush) {
    // The first way is the trunk. The others start at points of it, 30.7, 7 and 28.3, 16 and 25,
    // 22, and would hang in the air if those points moved alone. The number behind each way is its
    // share of the width.
    const std::pair<std::vector<Point>, float> kBranches[] = {
        {{{32, -2}, {29.6f, 4}, {30.7f, 7}, {27.2f, 13}, {28.3f, 16}, {25, 22}, {26.1f, 25}, {23.4f, 30}, {24, 36}}, 1},
        {{{30.7f, 7}, {33, 12}, {32.4f, 15}, {35, 21}}, 0.5f},
        {{{28.3f, 16}, {31, 22}, {30.6f, 26}, {32.4f, 30}}, 0.6f},
        {{{25, 22}, {21.6f, 26}, {21.9f, 29}, {19.6f, 33}}, 0.5f}};
    // From a wide blue haze to a thin white core. Each pass draws the whole bolt before the next
    // begins, so the haze of one branch cannot cover the core of another.
    for (const auto& [reach, color, width] :
         {std::tuple{1.6f, 0x6a90ffu, 2.2f}, {0.4f, 0xb8d0ffu, 0.8f}, {0.05f, 0xffffffu, 0.34f}})
        brush.soft(reach, [&] {
            for (const auto& [way, share] : kBranches) brush.path(way).line(color, width * share);
        });
}

/// He laughs in the storm, beside what he means to knock with.
void storm(Brush& brush) {
    brush.within({-133, 0, 1034, 1034}, [&] {
        backdrop::sky(brush, 0x0c1030, 0x5a6a9a, {26, 30}, 0xb8d0ff);
        streaks(brush, 17, 0x8a9cd0, 0x141838);
        smoke(brush, {70, 40}, 16, -20, 0x3a4470, 0x10142c);
        // The mountains follow, so they hide the end of the bolt wherever they reach over it.
        lightning(brush);
        backdrop::glow(brush, {26, 22}, 30, 0xa8c8ff, 0.5f);
        backdrop::mountains(brush, 27, 43, 14, 0x38406c, 0x242a50);
        backdrop::ground(brush, 42, 1, 0x4a3c50, 0x140c18);
        rows(brush, 45, 70, 5, 14, 0xff9a50);
        for (const Point at : {Point{14, 44}, {36, 46}, {84, 45}, {78, 52}}) light::fire(brush, at, 2, 4);
    });
    // Stands between two boxes of the same size because he is painted straight on the canvas; the
    // box is opened again for the rain, which thus falls in front of him.
    varnBringsRam(brush);
    brush.within({-133, 0, 1034, 1034}, [&] {
        // Drops start anywhere from 8 to 92 across and down to 66, and each slants a little to the
        // left, 0.7 for 3 down.
        for (int i = 0; i < 150; ++i) {
            const Point drop{8 + 84 * strewn(i, 31), 66 * strewn(i, 32)};
            brush.path({drop, drop + Point{-0.7f, 3}}).line(0xc8d8ff, 0.14f, 0.5f);
        }
    });
    // Hides the rain as well: the dark begins at 740 and is full at 880.
    brush.box({0, 740, 768, 284}).fillAlong({0, 740}, 0x0c0a18, {0, 880}, 0x0c0a18, 0, 1);
}

/// His captain has come with his riders, and laughs at us.
void captainDares(Brush& brush) {
    using steed::Rider;
    constexpr int kKell = 11069;
    constexpr Point kSun{150, 330};
    brush.box({0, 0, 768, 240}).fillDown(0x243070, 0xb05c78);
    brush.box({0, 239, 768, 240}).fillDown(0xb05c78, 0xffc070);
    light::glow(brush, kSun, 420, 0xffb050, 0.9f);
    unsigned seed = 140;
    for (const auto& [foot, size] :
         {std::pair{Point{640, 230}, 210.0f}, {Point{90, 220}, 170.0f}, {Point{740, 360}, 130.0f}})
        panorama::cloud(brush, kSun, ++seed, foot, size, {0xffc890, 0x84506c});
    brush.circle(kSun, 70).fillOut(0xfffae0, 0xffc860);
    panorama::range(brush, kSun,
                    {.peaks = {{-20, 380}, {110, 410}, {300, 390}, {520, 410}, {660, 330}, {790, 370}},
                     .foot = 470,
                     .light = {0xffc090, 0x805068},
                     .air = 0xffa868});
    panorama::meadow(brush, {{{0, 452}, {300, 460}, {768, 448}}, 0xe8b868, 0x4c5030, 260});
    for (const auto& [foot, size, who] : {std::tuple{Point{90, 520}, 150.0f, 1},
                                          {Point{690, 516}, 150.0f, 2},
                                          {Point{590, 560}, 190.0f, 0},
                                          {Point{160, 580}, 210.0f, 3}}) {
        // Dust comes before its rider, so he stands out against it.
        brush.soft(6, [&, at = foot, large = size] {
            // The riders here are mirrored and head left, so the dust trails to the right: from
            // 0.2 of the size before the foot to 0.8 behind it.
            for (int i = 0; i < 9; ++i)
                brush.circle(at + Point{(strewn(i, 3) - 0.2f) * large, -0.1f * large * strewn(i, 4)}, 0.09f * large)
                    .fill(0xf0d0a0, 0.5f);
        });
        // The foot lies at 94 of the 100 units down this box, and halfway across, so the rider can
        // be mirrored around 50 without moving.
        brush.within({foot.x - size / 2, foot.y - 0.94f * size, size, size}, [&, rider = who] {
            const Rider look{.cloth = kRuby, .tool = Rider::Spear, .pace = Rider::Pace::Gallops, .neighbour = rider};
            brush.mirrored(50, [&] { steed::ride(brush, look); });
        });
    }
    // Painted last among the riders, so he stands in front of his men.
    brush.lit(
        [&] {
            brush.within({110, 66, 470, 470}, [&] { people::hero(brush, kKell, people::Spirit::Triumphant); });
        },
        [&] {
            brush.gleam({-4, -2}, 0xffd890, 0.8f);
        });
}

}  // namespace

// Numbers below 2 show the ridge, 2 to 4 the pictures of the list, 6 the captain, and 5 or
// anything above 6 the burnt camp. The house is used as an index for the ridge without a check, so
// it must be a valid one.
void letterScene(Brush& brush, int number, int house) {
    constexpr void (*kOthers[])(Brush&) = {varnWaitsForSupper, captainDrinks, storm};
    if (number < 2) {
        ridge(brush, *kHouseInks[house]);
    } else if (number == 6) {
        // Has to be asked before the test for more than 4, which would take 6 as well.
        captainDares(brush);
    } else if (number > 4) {
        lostCamp(brush, house);
        sunAtBedside(brush, {186, 560});
        varnInHisNightshirt(brush);
    } else {
        // Only 2, 3 and 4 get here, which makes the index 0 to 2. A longer list needs the bound of
        // 4 above raised with it.
        kOthers[number - 2](brush);
    }
    // Laid over whichever picture was chosen, so it must stay behind the last branch.
    dusk(brush);
}

}  // namespace siege

namespace scenery {

namespace {

using people::Pose;

// One look of the town. Where there are two colours, the first is the lighter one and the second
// the darker one.
struct Day {
    uint32_t sky;
    uint32_t horizon;
    // In units of the 100-wide box, not in points of the canvas; skyOf converts it.
    Point sun;
    uint32_t light;
    uint32_t far[2];
    uint32_t meadow[2];
    uint32_t square[2];
    /// What lies over houses and people.
    uint32_t shade;
    // How strongly the shade covers, from 0, which leaves the colours as they are, up to 0.42 at
    // night.
    float depth;
};
// The order is a rule for several places: the names and kBeside in townOfLevel and the rows of
// kWho in folkOfLevel follow it. A new day needs an entry in each.
constexpr Day kDays[] = {
    {0x2f7fd0, 0xffeeb4, {50, 33}, 0xffe890, {0xc4d4d8, 0x86a6b4}, {0xb8d070, 0x5f9440}, {0x9cc058, 0x1c3a24}, 0, 0},
    {0x3a4a9a,
     0xffb45c,
     {60, 34},
     0xffd070,
     {0xd89a90, 0x9a6c8c},
     {0xa8cc54, 0x5c9440},
     {0xa0c050, 0x24401c},
     0xff9a40,
     0.04f},
    {0x3468c0,
     0xffd888,
     {56, 34},
     0xffe08a,
     {0xe0b890, 0x9a8098},
     {0xc0d060, 0x6c9c40},
     {0xb0c058, 0x24401c},
     0xffb050,
     0.03f},
    {0x080c2c,
     0x3c4c90,
     {50, 32},
     0xc8dcff,
     {0x38487c, 0x243260},
     {0x3c6058, 0x1c3a3c},
     {0x6a5a44, 0x141420},
     0x14184c,
     0.42f},
    {0x5a86d8,
     0xffc0b0,
     {50, 36},
     0xffe0b0,
     {0xc8a8c8, 0x9a88b0},
     {0xa8cc80, 0x5a9458},
     {0xb8c078, 0x24442c},
     0xffa890,
     0.06f},
};

/// Little flags on a line between two poles.
void garland(Brush& brush, Point from, Point to, float slack) {
    constexpr const Ink* kCloths[] = {&kRuby, &kGold, &kSapphire, &kCloth, &kEmerald};
    constexpr int kFlags = 11;
    // The sag is 0 at both ends and largest in the middle, where 4 * 0.5 * 0.5 is 1: with a slack
    // of 4 the line hangs 4 below the straight way.
    const auto at = [&](float share) { return from + (to - from) * share + Point{0, slack * 4 * share * (1 - share)}; };
    std::vector<Point> line;
    // The end is a little more than 1, so that the last point, at the second pole, is not lost to
    // rounding.
    for (const float share : steps(0, 1.01f, 0.1f)) line.push_back(at(share));
    brush.path(line).line(0x4a2c1c, 0.35f);
    for (int i = 0; i < kFlags; ++i) {
        // Each flag hangs in the middle of its eleventh of the line, from 0.045 to 0.955, so none
        // touches a pole.
        const Point top = at((static_cast<float>(i) + 0.5f) / kFlags);
        // After five flags the colours begin again, so the sixth is ruby like the first.
        brush.polygon({top + Point{-1.1f, 0}, top + Point{1.1f, 0}, top + Point{0.1f, 3.2f}})
            .shade(*kCloths[static_cast<size_t>(i) % std::size(kCloths)], 0.2f);
    }
}

// The top is high above the foot; whoever hangs a garland on it must work out that height for its
// ends.
void pole(Brush& brush, Point foot, float high) {
    brush.path({foot, foot - Point{0, high}}).line(kWood.dark, 0.8f).line(kWood.light, 0.4f);
    brush.circle(foot - Point{0, high}, 0.7f).shade(kGold, 0.2f);
}

// What stands at both sides of the hall: each day brings something else. Narrow screens show it from 22 to 78.

void besideMorning(Brush& brush) {
    backdrop::stand(brush, {27, 58}, 40, [&] { prop::sacks(brush, {{48, 91}, {57, 93}, {52, 86}}); });
    backdrop::stand(brush, {72, 58}, 40, [&] { prop::barrels(brush, {{45, 91}, {57, 93}}); });
}

// Serves two days, the feast and the parade; stalls and poles are added by townOfLevel, since the
// parade has no stalls.
void besideFeast(Brush& brush) {
    for (const float x : {28.0f, 72.0f}) light::glow(brush, {x, 50}, 12, 0xffc060, 0.5f);
}

/// Paper lanterns rise into the night, the nearest ones the largest.
void besideTorches(Brush& brush) {
    for (const auto& [at, size] : {std::pair{Point{18, 52}, 7.0f},
                                   {Point{82, 48}, 8.0f},
                                   {Point{26, 38}, 5.0f},
                                   {Point{74, 34}, 5.0f},
                                   {Point{16, 30}, 3.6f},
                                   {Point{84, 25}, 3.6f},
                                   {Point{29, 25}, 2.6f},
                                   {Point{71, 22}, 2.6f},
                                   {Point{22, 20}, 2},
                                   {Point{79, 19}, 2}}) {
        // The glow goes first and reaches 2.2 times the size, so the paper stays crisp upon it.
        light::glow(brush, at, size * 2.2f, 0xffa040, 0.7f);
        // Corners are given as shares of the size from the middle, so one outline serves lanterns
        // from 2 to 8.
        const auto to = [&](float x, float y) { return at + Point{x, y} * size; };
        brush
            .curve({to(-0.3f, 0.6f), to(-0.3f, 0.6f), to(-0.5f, -0.1f), to(-0.3f, -0.6f), to(0.3f, -0.6f),
                    to(0.5f, -0.1f), to(0.3f, 0.6f), to(0.3f, 0.6f)})
            .fillDown(0xff8a30, 0xfff2b0)
            .line(0xa8481c, size * 0.04f);
    }
}

/// With the mountains behind the town.
void skyOf(Brush& brush, const Day& now, bool isNight, unsigned seed) {
    // Must match the box that townOfLevel opens for the square, with its corner at -133, -64 and
    // 10.34 points to the unit. A sun at 50, 33 comes to 384, about 277.
    const Point sun = Point{-133, -64} + now.sun * 10.34f;
    // Ends the upper half of the sky and begins the lower one, so the two meet without an edge.
    const uint32_t between = mixed(now.sky, now.horizon, 0.5f);
    brush.box({0, 0, 768, 210}).fillDown(now.sky, between);
    brush.box({0, 209, 768, 230}).fillDown(between, now.horizon);
    light::glow(brush, sun, 460, now.light, 0.8f);
    // Stars come before clouds and mountains, which may then hide some of them.
    if (isNight) {
        for (int i = 0; i < 160; ++i)
            brush.circle({768 * siege::strewn(i, 5), 330 * siege::strewn(i, 6)}, 0.6f + 1.4f * siege::strewn(i, 7))
                .fill(0xffffff, 0.9f);
    }
    // By night only a tenth of white is mixed in, otherwise the clouds would shine as by day.
    const panorama::Light clouds{mixed(now.horizon, 0xffffff, isNight ? 0.1f : 0.6f), between};
    for (const auto& [foot, size] : {std::pair{Point{70, 250}, 170.0f},
                                     {Point{710, 230}, 180.0f},
                                     {Point{30, 350}, 120.0f},
                                     {Point{750, 340}, 120.0f}})
        panorama::cloud(brush, sun, ++seed, foot, size, clouds);
    brush.soft(8, [&] { brush.star(sun, 15, 820, 60, 5).fillOut(now.light, now.light, 0.35f, 0); });
    brush.circle(sun, 104).fillOut(mixed(now.light, 0xffffff, 0.7f), now.light);
    panorama::range(brush, sun,
                    {.peaks = {{-20, 330}, {90, 270}, {220, 390}, {384, 400}, {540, 390}, {650, 260}, {790, 340}},
                     .foot = 430,
                     .light = {mixed(now.far[0], now.light, 0.4f), now.far[1]},
                     .air = now.horizon});
}

/// People build around the hall, the first ones next to it; with each stage there are more of them.
void settleHomes(Brush& brush, int growth) {
    struct Home {
        Point foot;
        float size;
    };
    // The order is the order of building, in pairs left and right, and not that of the distance.
    // Adding a home in the middle changes what the stages after it look like.
    constexpr Home kHomes[] = {{{128, 462}, 216}, {{640, 462}, 216}, {{232, 418}, 150}, {{540, 418}, 150},
                               {{62, 420}, 150},  {{706, 420}, 150}, {{150, 402}, 130}, {{620, 402}, 130},
                               {{268, 396}, 110}, {{500, 396}, 110}, {{80, 392}, 120},  {{690, 392}, 120},
                               {{206, 388}, 104}, {{560, 388}, 104}, {{318, 386}, 90},  {{450, 386}, 90}};
    // Four homes for each stage: 1 gives four, 4 gives sixteen, and higher stages stay at sixteen
    // because the list ends there. At 0 there are none. Growth must not be negative.
    const size_t count = std::min(std::size(kHomes), 4 * static_cast<size_t>(growth));
    std::vector<Home> homes(kHomes, kHomes + count);
    // Sorts the farthest to the front, so nearer homes cover them. It has to follow the cut above:
    // sorted first, the town would begin with its farthest homes.
    std::ranges::sort(homes, {}, [](const Home& home) { return home.foot.y; });
    for (const auto& [foot, size] : homes)
        brush.within({foot.x - size / 2, foot.y - 0.92f * size, size, size},
                     [&] { building::cottage(brush, static_cast<int>(foot.x), foot.x > 384); });
}

/// The hall stands in its middle.
void paveSquare(Brush& brush, const Day& now) {
    constexpr int kStones = 90;
    const Point middle{50, 52.5f};
    // Fades to nothing at the rim, so the paving passes into the grass without an edge.
    brush.ellipse(middle, 27, 8).fillOut(mixed(kCobbles.light, now.square[0], 0.4f), now.square[0], 1, 0);
    for (int i = 0; i < kStones; ++i) {
        // 2.4 is close to the golden angle in radians, so the stones do not line up in spokes.
        const float turn = static_cast<float>(i) * 2.4f;
        // The root spreads them evenly: a quarter of the stones lies within half the way out.
        // Without it they would crowd in the middle.
        const float out = std::sqrt(static_cast<float>(i) / kStones);
        // Stones stay within 23 by 6.4 on a paving of 27 by 8, and fade from 0.36 in the middle to
        // about 0.06 outside.
        brush.ellipse(middle + Point{std::cos(turn) * 23, std::sin(turn) * 6.4f} * out, 0.9f, 0.36f)
            .fill(mixed(kCobbles.dark, now.square[1], 0.3f), 0.3f * (1.2f - out));
    }
}

}  // namespace

// Goes from sky and meadow over trees and paving to the homes, and then to what stands before
// them. Only what differs between the days is asked for by name; the colours come from the table.
void townOfLevel(Brush& brush, int growth, int day) {
    using backdrop::stand;
    // A day past the last keeps the last look, so 7 shows the fifth, and a negative one shows the
    // morning. The indices below rely on it.
    const int which = std::clamp(day, 0, static_cast<int>(std::size(kDays)) - 1);
    enum { Morning, Feast, Parade, Torches, Friends };
    const Day& now = kDays[which];
    const auto shaded = [&](const std::function<void()>& paint) {
        brush.lit(paint, [&] { brush.box({-50, -50, 250, 250}).fill(now.shade, now.depth); });
    };
    skyOf(brush, now, which == Torches, static_cast<unsigned>(which));
    const uint32_t near = mixed(now.square[0], now.square[1], 0.55f);
    panorama::meadow(brush, {{{0, 372}, {200, 380}, {384, 388}, {560, 380}, {768, 370}}, now.meadow[0], near, 330});
    brush.within({-133, -64, 1034, 1034}, [&] {
        shaded([&] {
            for (int i = 0; i < 18; ++i) {
                const auto x = static_cast<float>(i);
                // Leaves a gap between 34 and 67.6 for the hall in the middle.
                if (i > 5 && i < 12) continue;
                // The remainders shift the feet by up to 1.2 and vary the heights from 7 to 9, so
                // the trees form no straight row; each third one is a pine.
                stand(brush, {10 + 4.8f * x, 42.6f + static_cast<float>(i * 7 % 5) * 0.3f},
                      7 + static_cast<float>(i % 3), [&] { i % 3 == 0 ? plant::pine(brush) : plant::tree(brush); });
            }
        });
        paveSquare(brush, now);
    });
    // Homes are placed in points of the canvas, so the box is closed before them and opened again
    // afterwards.
    shaded([&] { settleHomes(brush, growth); });
    brush.within({-133, -64, 1034, 1034}, [&] {
        if (which == Feast || which == Parade) {
            // Those beside the hall stand behind the crowd.
            for (const auto& [foot, high] : {std::pair{Point{17, 57}, 24.0f},
                                             {Point{83, 57}, 24.0f},
                                             {Point{34, 48}, 19.0f},
                                             {Point{66, 48}, 19.0f}})
                pole(brush, foot, high);
            // Tied one unit below the tops of the poles: the one at 17, 57 is 24 high and ends at
            // 33, the one at 34, 48 is 19 high and ends at 29. Move poles and garlands together.
            garland(brush, {17, 34}, {34, 30}, 4);
            garland(brush, {66, 30}, {83, 34}, 4);
        }
        if (which == Feast) {
            stand(brush, {20, 60}, 36, [&] { building::stall(brush, {50, 92}, kRuby, kGold); });
            stand(brush, {81, 60}, 36, [&] { building::stall(brush, {50, 92}, kSapphire, kAmber); });
        }
        // One entry for each name of the enum, in its order.
        constexpr void (*kBeside[])(Brush&) = {besideMorning, besideFeast, besideFeast, besideTorches, besideMorning};
        kBeside[which](brush);
    });
    // Where it is told what the level brings.
    brush.box(brush.all()).fillAlong({0, 600}, 0x0c1030, {0, 960}, 0x0c1030, 0, 0.7f);
}

void folkOfLevel(Brush& brush, int day, int house) {
    // Past the last day the last one stays, as in the town below, so that people and colours fit
    // together.
    const size_t which = std::min(static_cast<size_t>(day), std::size(kDays) - 1);
    const Day& now = kDays[which];
    constexpr int kPeople = 6;
    // Nobody stands where only an arm of his would be seen beside the lord.
    constexpr int kNobody = -1;
    // One row for each day and one column for each place of kPlaces. Numbers are turned into the
    // player's people by ofHouse further down.
    constexpr int kWho[][kPeople] = {
        {kNobody, kNobody, 0, 3, 4, 2},
        {3, 6, 1, 5, 2, 0},
        {kNobody, kNobody, kNobody, kNobody, kNobody, backdrop::kAxeman},
        {5, 2, 3, 1, 6, 4},
        {kNobody, 1, backdrop::kGuard, 5, 3, 0},
    };
    // They look up to their lord, who stands on the left.
    constexpr Point kPlaces[] = {{47, 51}, {53, 52.6f}, {59, 51.4f}, {65, 52.8f}, {71, 51.2f}, {76, 52.4f}};
    std::vector<backdrop::Figure> folk;
    for (size_t i = 0; i < kPeople; ++i) {
        // Must come before ofHouse, since kNobody is a mark and no figure.
        if (kWho[which][i] == kNobody) continue;
        const int who = backdrop::ofHouse(kWho[which][i], house);
        // No two soldiers are alike.
        folk.push_back({kPlaces[i], 0.8f * kPlaces[i].y - 30.2f,
                        who < people::kNeighbour ? who : who + static_cast<int>(i) * people::kNeighbour, Pose::Cheers,
                        true});
    }
    // The places zigzag, so without this someone farther away could cover a nearer neighbour.
    std::ranges::sort(folk, {}, [](const backdrop::Figure& one) { return one.foot.y; });
    // The same box as in townOfLevel, which keeps their feet on its paving.
    brush.within({-133, -64, 1034, 1034}, [&] {
        backdrop::company(brush, {now.shade, now.depth, now.light, -1}, folk);
    });
}

namespace {

/// Below those who have come it grows darker, for the words.
void nightfall(Brush& brush) {
    // Uses shares of the height, so the dark sits at the bottom on screens of any length; it
    // begins at 0.74 and is full at 0.9.
    const float height = brush.height();
    brush.box(brush.all()).fillAlong({0, 0.74f * height}, 0x1c1420, {0, 0.9f * height}, 0x1c1420, 0, 0.62f);
}

}  // namespace

namespace {

/// A rider of the player's, with the dawn behind him.
void rideHome(Brush& brush, Point foot, float size, const steed::Rider& rider, bool isMirrored = false) {
    const auto paint = [&] {
        // The foot is the middle of the lower edge, and the whole rider fits into the size above
        // it.
        brush.within({foot.x - size / 2, foot.y - size, size, size}, [&] { steed::ride(brush, rider); });
    };
    // Only its hind legs touch the ground, unless it stands.
    const bool stands = rider.pace == steed::Rider::Pace::Stands;
    // Riders look to the right, so the hind legs are a quarter of the size to the left, and to the
    // right when mirrored.
    const float behind = stands ? 0 : isMirrored ? 0.25f : -0.25f;
    const float up = stands ? -0.02f : -0.055f;
    // A wide faint shadow and a narrow dark one within it. For a size of 470 the wide one reaches
    // about 160 to each side and 22 up and down. They are laid before the rider, who covers them.
    for (const auto& [at, wide, depth] : {std::tuple{Point{0, up}, 0.34f, 0.55f}, {Point{behind, up}, 0.17f, 0.7f}})
        brush.soft(0.012f * size, [&, middle = foot + at * size, half = wide * size, dark = depth] {
            brush.ellipse(middle, half, 0.14f * half).fill(0x2a1830, dark);
        });
    // Turned around its own foot, so a mirrored rider stays where he was put. The gleam is added
    // afterwards and falls on both kinds from the same side.
    brush.lit([&] { isMirrored ? brush.mirrored(foot.x, paint) : paint(); },
              [&] {
                  brush.gleam(Point{0.01f, -0.01f} * size, 0xffe0a0, 0.8f);
              });
}

}  // namespace

namespace {

/// The way into the player's castle, from within: its arch stands in the shade, and what would bar the way is drawn up.
void openGate(Brush& brush) {
    using diorama::Kind;
    constexpr diorama::Matter kStones{{0xd8b49c, 0x7c6470, 0x241c34}, Kind::Stones};
    constexpr diorama::Matter kHewn{kStones.ink};
    constexpr diorama::Matter kBars{{0xb0b4c4, 0x545868, 0x181824}, Kind::Metal};
    // Half the width of the opening; the arch begins at the height kSpring, and the wall is built
    // from upright strips as wide as kStone.
    constexpr float kHalf = 37;
    constexpr float kSpring = 56;
    constexpr float kStone = 4;
    // Gives the height of the arch above the ground: about 90 in the middle and 56 at the sides.
    // max keeps the root from a negative number beyond the opening.
    const auto archAt = [](float x) { return kSpring + 0.92f * std::sqrt(std::max(kHalf * kHalf - x * x, 0.0f)); };
    diorama::Diorama art;
    art.lookDown(5);
    // Strips within the opening begin at the arch and those beside it at the ground; both end at
    // 108.
    for (const float x : steps(-52, 54, kStone)) {
        // The hewn stones hide where it ends.
        const float from = std::abs(x) < kHalf ? archAt(std::abs(x) - kStone / 2) : 0;
        // A little wider than the distance between them, so that no light shows through the
        // joints.
        art.block({x, 0, from}, {1.02f * kStone, 12, 108 - from}, kStones);
    }
    constexpr int kWedges = 17;
    // Both ends count, which makes eighteen stones over the half circle, one at each foot of the
    // arch.
    for (int i = 0; i <= kWedges; ++i) {
        const float turn = std::numbers::pi_v<float> * static_cast<float>(i) / kWedges;
        // Flattened by 0.92 just like archAt; with another number the ring would leave the edge of
        // the wall.
        const diorama::Place out{std::cos(turn), 0, 0.92f * std::sin(turn)};
        const diorama::Place from = diorama::Place{0, 6.4f, kSpring} + out * kHalf;
        // The third value stands at a right angle to the way out, so each stone points away from
        // the middle of the arch.
        art.board(from, from + out * 8, diorama::Place{-out.up, 0, out.x} * 3.9f, 2, kHewn);
    }
    // Stones are 8 high with their middles at 4, 12 and so on, and fill the sides from the ground
    // to 56, where the ring takes over.
    for (const float up : steps(0, kSpring, 8))
        for (const float side : {-1.0f, 1.0f})
            art.board({side * kHalf, 6.4f, up + 4}, {side * (kHalf + 8), 6.4f, up + 4}, {0, 0, 3.9f}, 2, kHewn);
    // The bars hang from 108 down to here, and their points taper for 4 more, which still leaves
    // 72 free above the ground.
    constexpr float kBarsEnd = 76;
    for (const float x : steps(-30, 31, 6)) {
        art.round({x, 0, kBarsEnd}, 0.9f, {x, 0, 108}, 0.9f, kBars);
        art.round({x, 0, kBarsEnd - 4}, 0.1f, {x, 0, kBarsEnd}, 1.4f, kBars);
    }
    // They are as wide as the gate, although the arch is narrower at this height; what is too long
    // lies within the depth of the wall and is hidden by it.
    for (const float up : {kBarsEnd + 1, kBarsEnd + 7, kBarsEnd + 13})
        art.block({0, 0.6f, up}, {2 * kHalf, 1, 1.3f}, kBars);
    brush.box({0, 0, panorama::kWidth, 12}).fill(kStones.ink.middle);
    brush.within({0, 36, panorama::kWidth, panorama::kWidth}, [&] { art.paint(brush, {50, 100}); });
}

}  // namespace

namespace {

/// Those who ride through the open gate, up to the one in front.
void throughGate(Brush& brush, const Ink& cloth, steed::Rider::Tool tool) {
    using steed::Rider;
    const auto rider = [&cloth](int neighbour) {
        return Rider{.cloth = cloth, .tool = Rider::Spear, .pace = Rider::Pace::Gallops, .neighbour = neighbour};
    };
    panorama::morning(brush);
    panorama::meadow(brush, {{{0, 470}, {380, 462}, {768, 474}}, 0xe4d884, 0x6c8c44, 260});
    // The outline of the road; the second meadow is painted only inside it and so becomes its
    // sand.
    brush.curve({{350, 466}, {420, 466}, {470, 540}, {860, 800}, {900, 1030}, {-130, 1030}, {-90, 800}, {300, 540}})
        .inside([&] {
            panorama::meadow(brush, {{{0, 462}, {768, 462}}, 0xfff0c0, 0xa07850, 330});
        });
    // From far to near, with sizes growing as the feet come lower.
    for (const auto& [foot, size, isMirrored] :
         {std::tuple{Point{315, 520}, 90.0f, true}, {Point{464, 528}, 100.0f, false}, {Point{372, 574}, 150.0f, false}})
        rideHome(brush, foot, size, rider(isMirrored ? 1 : 0), isMirrored);
    rideHome(brush, {592, 690}, 270, {.cloth = cloth, .tool = tool, .pace = Rider::Pace::Gallops, .neighbour = 1},
             true);
    rideHome(brush, {232, 704}, 280, rider(2));
    // The gate follows these riders and covers them where they overlap, so they are still in it or
    // beyond it. The callers add the one in front afterwards, and he is already through.
    brush.lit([&] { openGate(brush); },
              [&] {
                  brush.graded({384, 300}, 0xa88478, {384, 900}, 0x3c3450);
                  brush.gleam({0, 1.4f}, 0xffe0a0, 0.5f);
              });
    // The two fires are equally far from the middle: 44 and 724 add up to 768.
    for (const float x : {44.0f, 724.0f}) {
        light::glow(brush, {x, 330}, 150, 0xffa040, 0.7f);
        light::fire(brush, {x, 360}, 40, 96);
    }
}

}  // namespace

// The one in front bears the banner here, so the gate gets a spear for the rider behind him. The
// house must be a valid index of kHouseInks.
void ridersArrive(Brush& brush, int house) {
    using steed::Rider;
    const Ink& cloth = *kHouseInks[house];
    throughGate(brush, cloth, Rider::Spear);
    rideHome(brush, {384, 805}, 470, {.cloth = cloth, .tool = Rider::Banner, .pace = Rider::Pace::Gallops});
    nightfall(brush);
}

// The hero holds a spear, so the banner goes to the rider behind him, and there is again just one
// in the picture.
void captainLeads(Brush& brush, int hero, int house) {
    using steed::Rider;
    const Ink& cloth = *kHouseInks[house];
    throughGate(brush, cloth, Rider::Banner);
    rideHome(brush, {400, 815}, 560, {.cloth = cloth, .tool = Rider::Spear, .hero = hero, .pace = Rider::Pace::Rears});
    // Comes last, so that it also darkens the ground and the legs of the one in front, where the
    // words go.
    nightfall(brush);
}

void homecoming(Brush& brush) {
    using steed::Rider;
    constexpr int kLord = 11001;
    panorama::morning(brush);
    panorama::meadow(brush, {{{0, 470}, {240, 478}, {540, 462}, {768, 452}}, 0xd0dc80, 0x4c8c44, 420});
    panorama::citadel(brush, {570, 486}, 236, kSapphire, kGold);
    brush
        .curve({{530, 484},
                {556, 486},
                {520, 512},
                {470, 536},
                {360, 580},
                {-60, 624},
                {-60, 624},
                {-60, 536},
                {-60, 536},
                {300, 528},
                {460, 508}})
        .inside([&] {
            panorama::meadow(brush, {{{0, 480}, {768, 480}}, 0xfff0c8, 0xb08c58, 200});
        });
    // A size over 40 makes a tree and a smaller one a bush, so changing a size can change the
    // plant.
    for (const auto& [foot, size] : {std::pair{Point{448, 490}, 44.0f},
                                     {Point{410, 496}, 50.0f},
                                     {Point{700, 496}, 58.0f},
                                     {Point{742, 506}, 74.0f},
                                     {Point{472, 503}, 26.0f},
                                     {Point{660, 510}, 30.0f},
                                     {Point{716, 560}, 110.0f},
                                     {Point{650, 572}, 60.0f}})
        backdrop::stand(brush, foot, size,
                        [&, isTall = size > 40] { isTall ? plant::tree(brush) : plant::bush(brush); });
    rideHome(brush, {166, 562}, 250, {.cloth = kSapphire, .tool = Rider::Spear, .hero = kLord});
    brush.box({0, 600, panorama::kWidth, 800}).fillAlong({0, 600}, 0x10283c, {0, 1000}, 0x10283c, 0, 0.7f);
}

void recruitsFollow(Brush& brush, int house, int level) {
    panorama::morning(brush);
    panorama::meadow(brush, {{{0, 470}, {240, 478}, {540, 462}, {768, 452}}, 0xd0dc80, 0x5c9444, 300});
    brush.within({370, 130, 370, 370}, [&] { building::hallFromBelow(brush, level, *kHouseInks[house]); });
    // They come down from the hall in a long column.
    brush.curve({{484, 494}, {512, 496}, {470, 560}, {768, 700}, {768, 1024}, {-60, 1024}, {60, 700}, {400, 560}})
        .inside([&] {
            panorama::meadow(brush, {{{0, 490}, {768, 490}}, 0xfff0c0, 0xa88050, 300});
        });
    // A larger scale than in the town, 11.5 points to the unit, but 50 still falls on 384: -191 +
    // 575.
    brush.within({-191, 0, 1150, 1150}, [&] {
        std::vector<backdrop::Figure> column;
        // From the hall towards us, so the nearer rows cover the farther ones without any sorting.
        for (int row = 0; row < 6; ++row) {
            const auto near = static_cast<float>(row);
            // Grows with the square, from 5 in the first row to 23.75 in the last, while the feet
            // go from 46 to 68.5.
            const float high = 5 + 0.75f * near * near;
            for (int i = 0; i < 4; ++i) {
                // Four men around the middle of the column, at -1.5, -0.5, 0.5 and 1.5 spacings.
                // The middle moves from 68 to 51 on the way down, and the spacing grows with the
                // men.
                const float x = 68 - 3.4f * near + (static_cast<float>(i) - 1.5f) * high * 0.63f;
                // Guards and archers take turns across a row. The sum of place and row changes the
                // look, so men side by side or behind each other differ. The second man bears the
                // banner in each other row, three in all.
                column.push_back({{x, 46 + 0.9f * near * near},
                                  high,
                                  backdrop::ofHouse(i % 2 == 0 ? backdrop::kGuard : backdrop::kArcher, house) +
                                      (i + row) % 5 * people::kNeighbour,
                                  i == 1 && row % 2 == 1 ? Pose::Banner : Pose::Stands,
                                  true});
            }
        }
        backdrop::company(brush, {0x2a3a5a, 0.06f, 0xfff0c0, -1}, column);
    });
    nightfall(brush);
}

void starlight(Brush& brush) {
    constexpr Point kStar{384, 110};
    brush.box({0, 0, panorama::kWidth, 330}).fillDown(0x2a1c78, 0x8a4cb8);
    brush.box({0, 329, panorama::kWidth, 300}).fillDown(0x8a4cb8, 0xffc080);
    light::glow(brush, kStar, 620, 0xffd070, 0.9f);
    // Its rays come before clouds, mountains and meadow, so they shine from behind them.
    brush.soft(8, [&] { brush.star(kStar, 17, 1100, 60, 5).fillOut(0xfff4c0, 0xffe090, 0.7f, 0); });
    unsigned seed = 120;
    for (const auto& [foot, size] : {std::pair{Point{70, 330}, 190.0f},
                                     {Point{710, 300}, 200.0f},
                                     {Point{40, 480}, 170.0f},
                                     {Point{740, 470}, 180.0f}})
        panorama::cloud(brush, kStar, ++seed, foot, size, {0xfff0c0, 0x8a50b0});
    panorama::range(brush, kStar,
                    {.peaks = {{-20, 430}, {90, 400}, {230, 520}, {384, 560}, {560, 520}, {680, 390}, {790, 440}},
                     .foot = 620,
                     .light = {0xffd8a0, 0x6a4098},
                     .air = 0xf0a090});
    panorama::meadow(brush, {{{0, 590}, {200, 600}, {384, 612}, {560, 600}, {768, 586}}, 0xc8d070, 0x2c2458, 260});
    // A fixed seed gives the same sparks each time. The draws depend on their order, so one more
    // in the loop would move the sparks that follow.
    Dice dice(19);
    // They are painted last and reach down to 640, so they also float before the clouds, the
    // mountains and the upper meadow.
    for (int i = 0; i < 120; ++i) {
        const Point at{dice.between(0, panorama::kWidth), dice.between(20, 640)};
        brush.star(at, 4, dice.between(2, 7), 1).fill(0xfff8d0, dice.between(0.4f, 0.95f));
    }
}

}  // namespace scenery
