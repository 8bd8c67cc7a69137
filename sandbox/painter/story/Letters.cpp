/*
 * Paints the picture that goes with a letter, chosen by the letter's number. letterScene picks one
 * scene, lets it paint from the sky forwards to the people, and then lays dusk over the result.
 * Later strokes cover earlier ones, so the order of calls inside a scene is its depth. Within a
 * scene, clouds and mountains take the same sun point, so that their light agrees. Several scenes
 * end with darkenFoot, which has to follow the figures whose legs it hides.
 */
#include <algorithm>
#include <iterator>
#include <tuple>
#include <utility>
#include <vector>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Glow.h"
#include "sandbox/painter/Numbers.h"
#include "sandbox/painter/battle/SiegeScene.h"
#include "sandbox/painter/battle/Steeds.h"
#include "sandbox/painter/buildings/Buildings.h"
#include "sandbox/painter/buildings/DioramaParts.h"
#include "sandbox/painter/figures/Figure.h"
#include "sandbox/painter/outdoors/Backdrop.h"
#include "sandbox/painter/outdoors/Panorama.h"
#include "sandbox/painter/people/Bearing.h"
#include "sandbox/painter/story/DawnSun.h"
#include "sandbox/painter/story/Host.h"
#include "sandbox/painter/story/LetterWriters.h"
#include "sandbox/painter/story/VarnsRide.h"
#include "sandbox/painter/story/VarnsSiege.h"

using namespace ink;

namespace siege {

using backdrop::Tool;

namespace {

/// Long clouds that the light catches from below.
void streaks(Brush& brush, int seed, uint32_t lit, uint32_t dark) {
    // Four neighbouring seeds drive the place across, the place down, the length and the
    // thickness, so these vary independently. The lit ellipse is a fifth shorter and lies 0.7
    // lower, which leaves the dark one showing above it.
    brush.soft(0.9f, [&] {
        for (int i = 0; i < 13; ++i) {
            const Point at{110 * strewn(i, seed), 9 + 32 * strewn(i, seed + 1)};
            const float half = 7 + 10 * strewn(i, seed + 2);
            brush.ellipse(at, half, 0.8f + 1.1f * strewn(i, seed + 3)).fill(dark, 0.5f);
            brush.ellipse(at + Point{-0.1f * half, 0.7f}, half * 0.8f, 0.6f).fill(lit, 0.7f);
        }
    });
}

/// Heaps of smoke that lean with the wind, each larger and paler than the one below.
void smoke(Brush& brush, Point from, float size, float lean, uint32_t lit, uint32_t dark) {
    brush.soft(size * 0.06f, [&] {
        for (int i = 0; i < 22; ++i) {
            // Runs from 0 at the first heap to exactly 1 at the twenty-second. Its square drives
            // the lean, so the column starts upright and bends more the higher it climbs.
            const float up = static_cast<float>(i) / 21;
            const Point at = from + Point{lean * up * up + size * 0.24f * (strewn(i, 3) - 0.5f), -size * 2.2f * up};
            const float radius = size * (0.13f + 0.34f * up) * (0.8f + 0.4f * strewn(i, 4));
            // The colour has changed fully once up reaches 0.625, while the opacity falls from
            // 0.62 to 0.2, so the smoke thins out towards its top.
            brush.circle(at, radius).fill(mixed(lit, dark, std::min(1.0f, up * 1.6f)), 0.62f - 0.42f * up);
            brush.circle(at + Point{-0.24f, 0.2f} * radius, radius * 0.6f).fill(lit, 0.3f * (1 - up));
        }
    });
}

/// He has tied it there like a sack.
void sunAtSaddle(Brush& brush, Point at) {
    // Each rope is stroked twice, and the narrower pale line leaves 1.3 of the dark one as an edge
    // on both sides. The sun follows afterwards, so it lies over the ropes.
    for (const auto& [knot, end] : {std::pair{Point{-12, -70}, Point{-26, -32}}, {Point{-6, -72}, Point{20, -38}}})
        brush.path({at + knot, at + end}).line(0x24140c, 6).line(0xd8b070, 3.4f);
    dawn::paintSun(brush, at, 54, dawn::Sun::Broken);
}

/// The player's small castle far below, and on the cliff above it a rider with a crown, dark before the sun.
void ridge(Brush& brush, const Ink& house, int hallLevel) {
    constexpr Point kSun{470, 262};
    // The halves of the sky overlap by one unit and share the colour at the join, so no seam shows
    // between them.
    brush.box({0, 0, 768, 240}).fillDown(0x1c123c, 0x8a3a54);
    brush.box({0, 239, 768, 211}).fillDown(0x8a3a54, 0xffa858);
    light::glow(brush, kSun, 480, 0xff8a40, 0.8f);
    // Raised before each use, it hands the four clouds the numbers 61 to 64, so that no two are
    // made from the same one.
    unsigned seed = 60;
    for (const auto& [foot, size] : {std::pair{Point{110, 190}, 180.0f},
                                     {Point{720, 160}, 170.0f},
                                     {Point{60, 330}, 130.0f},
                                     {Point{760, 320}, 120.0f}})
        panorama::cloud(brush, kSun, ++seed, foot, size, {0xffb070, 0x6a2c54});
    // The disc lies over the clouds, and the mountains that follow stand before it.
    brush.circle(kSun, 122).fillOut(0xfffae0, 0xffc058);
    panorama::range(brush, kSun,
                    {.peaks = {{-20, 390}, {90, 350}, {210, 420}, {330, 400}, {470, 430}, {790, 370}},
                     .foot = 460,
                     .light = {0xffb080, 0x8a4468},
                     .air = 0xffa060});
    panorama::meadow(brush, {{{0, 446}, {768, 446}}, 0xc8b45c, 0x1e382c, 200});
    // The band narrows from 26 at the near end to 1 at the far one, so it seems to run away into
    // the distance.
    brush
        .sweep(
            {{-40, 590}, {60, 566}, {196, 546}, {230, 526}, {130, 508}, {40, 496}, {80, 482}, {240, 468}, {330, 452}},
            26, 1)
        .fillDown(0xfff0b8, 0xe88050);
    light::glow(brush, {150, 420}, 130, 0xffe0a0, 0.7f);
    // The first step paints the hall, the second puts the light on it: warm on the right, where
    // the sun stands, and dusky on the left.
    brush.lit(
        [&] {
            brush.within({60, 330, 180, 180}, [&] { building::hallFromBelow(brush, hallLevel, house); });
        },
        [&] {
            brush.graded({240, 400}, 0xd8a080, {60, 470}, 0x584468);
            brush.gleam({1.2f, -0.4f}, 0xfff0c0, 0.8f);
        });
    // The trees come row by row from far to near, so nearer ones cover those behind. The first
    // stands at 478 and is 12 + 0.36 * 8 = 14.9 in size, the last at 609 and about 62.
    for (int i = 0; i < 70; ++i) {
        const Point foot{340 * strewn(i, 1), 478 + 1.9f * static_cast<float>(i)};
        panorama::fir(brush, kSun, foot, 12 + 0.36f * (foot.y - 470), {0xe09060, 0x2c1838});
    }
    // He has come up a hill.
    panorama::meadow(brush,
                     {{{0, 800}, {200, 690}, {300, 540}, {400, 476}, {560, 466}, {768, 452}}, 0xc87050, 0x1c0e24, 170});
    // The ground darkens from clear at 560 to 0.95 at 760, higher up than darkenFoot would do it.
    // It comes before the riders, so they are not dimmed.
    brush.box({0, 560, 768, 470}).fillAlong({0, 560}, 0x140a1c, {0, 760}, 0x140a1c, 0, 0.95f);
    varnsRiders(brush, {{{742, 462}, 130}, {{668, 466}, 150}}, 0xffa060);
    varnRides(brush, {476, 474}, 320, 0xffd080);
    // This point belongs to the rider's place in the call before, 60 to the right and 122 up.
    // Whoever moves him must move it as well.
    sunAtSaddle(brush, {536, 352});
}

/// Lord Varn's tents burn in the morning.
void lostCamp(Brush& brush) {
    panorama::morning(brush);
    panorama::meadow(brush, {{{0, 440}, {260, 432}, {520, 436}, {768, 428}}, 0xd8cc84, 0x4c5c34, 260});
    // Glow and smoke come before the tent and so rise behind it, while the fires come after and
    // burn in front. All are measured by the tent's size: at 190 the middle fire is 57 wide and
    // 137 high.
    for (const auto& [foot, size] : {std::pair{Point{80, 450}, 190.0f}, {Point{690, 446}, 210.0f}}) {
        light::glow(brush, foot - Point{0, 0.5f * size}, size, 0xff8a30, 0.8f);
        smoke(brush, foot - Point{0, 0.6f * size}, 0.5f * size, 0.4f * size, 0xb06a50, 0x3a3038);
        brush.lit([&, at = foot, large = size] { building::marquee(brush, at, large, kRuby, kCoal); },
                  [&] { brush.box(brush.all()).fill(0x180a10, 0.45f); });
        for (const auto& [x, wide] : {std::pair{-0.3f, 0.2f}, {0.02f, 0.3f}, {0.32f, 0.2f}})
            light::fire(brush, foot + Point{x, -0.1f} * size, wide * size, 2.4f * wide * size);
    }
}

/// Below the letter lies the dark: no legs stick out there.
void darkenFoot(Brush& brush, uint32_t dark) {
    // From 780 down nothing painted earlier shows through, so a scene calls this after its
    // figures.
    brush.box({0, 660, 768, 364}).fillAlong({0, 660}, dark, {0, 780}, dark, 0, 1);
}

/// It leans on a table that was saved from the fire.
void sunAtBedside(Brush& brush, Point foot) {
    using diorama::Place;
    diorama::Diorama art;
    // The table is built upwards: the legs end at 34, the top is 5 thick, and the red block
    // therefore starts at 39.
    art.lookDown(14);
    constexpr diorama::Matter kOak{{0xe0a868, 0x94592c, 0x3c2010}, diorama::Kind::Planks};
    for (const float x : {-22.0f, 22.0f}) art.round({x, 0, 0}, 3, {x, 0, 34}, 3, kOak);
    art.block({0, 0, 34}, {60, 26, 5}, kOak);
    art.block({-12, 4, 39}, {22, 14, 5}, {kRuby}, 12);
    // The table is so far only described, and appears with art.paint. That is why the sun, painted
    // here, ends up behind it.
    dawn::paintSun(brush, foot - Point{0, 108}, 64, dawn::Sun::Broken);
    // The place is centred on foot, so the middle {50, 50} puts the table's foot exactly there.
    brush.within({foot.x - 90, foot.y - 90, 180, 180}, [&] { art.paint(brush, {50, 50}); });
}

/// It strikes the mountains, and branches on its way.
void lightning(Brush& brush) {
    // Each side branch begins at a point of the main stroke, such as {30.7, 7}. If that stroke is
    // moved, the starts must move too, or the branches hang loose. The second value is the share
    // of the full width.
    const std::pair<std::vector<Point>, float> kBranches[] = {
        {{{32, -2}, {29.6f, 4}, {30.7f, 7}, {27.2f, 13}, {28.3f, 16}, {25, 22}, {26.1f, 25}, {23.4f, 30}, {24, 36}}, 1},
        {{{30.7f, 7}, {33, 12}, {32.4f, 15}, {35, 21}}, 0.5f},
        {{{28.3f, 16}, {31, 22}, {30.6f, 26}, {32.4f, 30}}, 0.6f},
        {{{25, 22}, {21.6f, 26}, {21.9f, 29}, {19.6f, 33}}, 0.5f}};
    // Three passes lie on one another, from a wide blue haze to a thin white core. In the first, a
    // branch with share 0.5 is 1.1 wide instead of 2.2.
    for (const auto& [reach, color, width] :
         {std::tuple{1.6f, 0x6a90ffu, 2.2f}, {0.4f, 0xb8d0ffu, 0.8f}, {0.05f, 0xffffffu, 0.34f}})
        brush.soft(reach, [&] {
            for (const auto& [way, share] : kBranches) brush.path(way).line(color, width * share);
        });
}

/// He laughs in the storm, beside what he means to knock with.
void storm(Brush& brush) {
    // The square is wider than the picture and centred on it, as -133 + 1034 / 2 = 384. One unit
    // in it is 10.34 of the picture, so about 13 units are cut off on either side.
    brush.within({-133, 0, 1034, 1034}, [&] {
        backdrop::sky(brush, 0x0c1030, 0x5a6a9a, {26, 30}, 0xb8d0ff);
        streaks(brush, 17, 0x8a9cd0, 0x141838);
        smoke(brush, {70, 40}, 16, -20, 0x3a4470, 0x10142c);
        lightning(brush);
        backdrop::glow(brush, {26, 22}, 30, 0xa8c8ff, 0.5f);
        backdrop::mountains(brush, 27, 43, 14, 0x38406c, 0x242a50);
        backdrop::ground(brush, 42, 1, 0x4a3c50, 0x140c18);
    });
    // The host and the ram are placed in units of the whole picture, so they stand outside the
    // square.
    host(brush, {.top = 462, .foot = 650, .least = 14, .most = 84, .far = 0x4c3448, .near = 0x100a18, .rim = 0xff9a50});
    varnBringsRam(brush);
    // The rain needs the same square again, and comes after Lord Varn so that it falls in front of
    // him, too.
    brush.within({-133, 0, 1034, 1034}, [&] {
        for (int i = 0; i < 150; ++i) {
            const Point drop{8 + 84 * strewn(i, 31), 66 * strewn(i, 32)};
            brush.path({drop, drop + Point{-0.7f, 3}}).line(0xc8d8ff, 0.14f, 0.5f);
        }
    });
    // Drops can reach below 660, where the letter begins, so the dark has to cover the rain as
    // well.
    darkenFoot(brush, 0x0c0a18);
}

/// His captain has come with his riders, and laughs at us.
void captainDares(Brush& brush) {
    using steed::Rider;
    // In Lord Varn's colours, as long as he serves him.
    Looks kell = people::inSpirit(people::looksOfHero(82 * people::kInLivery + 11069), people::Spirit::Triumphant);
    kell.cape = nullptr;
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
    // The farther riders are smaller and come first. The last number picks the neighbour whose
    // looks the rider gets.
    for (const auto& [foot, size, who] : {std::tuple{Point{90, 520}, 150.0f, 1},
                                          {Point{690, 516}, 150.0f, 2},
                                          {Point{590, 560}, 190.0f, 0},
                                          {Point{160, 580}, 210.0f, 3}}) {
        // The dust lies under the horse, because it is painted first, and grows with the rider's
        // size.
        brush.soft(6, [&, at = foot, large = size] {
            for (int i = 0; i < 9; ++i)
                brush.circle(at + Point{(strewn(i, 3) - 0.2f) * large, -0.1f * large * strewn(i, 4)}, 0.09f * large)
                    .fill(0xf0d0a0, 0.5f);
        });
        // The hooves stand at 94 of the place's 100 units. For the first rider the place is {15,
        // 379, 150, 150}. Mirroring about 50 turns him round without shifting him off his foot.
        brush.within({foot.x - size / 2, foot.y - 0.94f * size, size, size}, [&, rider = who] {
            const Rider look{.cloth = kRuby, .tool = Rider::Spear, .pace = Rider::Pace::Gallops, .neighbour = rider};
            brush.mirrored(50, [&] { steed::ride(brush, look); });
        });
    }
    brush.lit(
        [&] {
            // This place reaches down to 883, so the captain's lower part sinks into the dark
            // foot.
            brush.within({-125, -57, 940, 940}, [&] { figure::whole(brush, kell); });
        },
        [&] {
            brush.gleam({-4, -2}, 0xffd890, 0.8f);
        });
    darkenFoot(brush, 0x181410);
}

/// He has fled in the evening. Where he lives now stands behind him in the snow.
void refuge(Brush& brush, int wonder) {
    panorama::sky(brush, panorama::Hour::Evening);
    panorama::meadow(brush, {{{0, 470}, {200, 452}, {480, 470}, {768, 440}}, 0xffe0d8, 0x5c6ca0, 300});
    const auto landmarks = building::landmarks();
    // The wonders are counted from 1, and wonder must not be less, because the subtraction would
    // turn 0 into a huge index. Numbers beyond the last landmark start again at the first.
    brush.within({-6, 84, 430, 430}, [&] { landmarks[static_cast<size_t>(wonder - 1) % landmarks.size()](brush); });
    constexpr std::pair<int, Saved> kSaved[] = {
        {1, Saved::Pillow}, {4, Saved::Hat}, {5, Saved::Bucket}, {2, Saved::Nightcap}, {6, Saved::Broom}};
    // The table is searched with the wonder as it came, before it is wrapped. A wonder without an
    // entry, such as 3, gets the pillow.
    const auto* saved = std::ranges::find(kSaved, wonder, &std::pair<int, Saved>::first);
    varnInHisNightshirt(brush, saved != std::end(kSaved) ? saved->second : Saved::Pillow);
    darkenFoot(brush, 0x10142c);
}

}  // namespace

// Below 2 comes the ridge, 2 to 4 are taken from kOthers, 5 is the lost camp and 6 the captain.
// From 7 to 20 the picture is a wall, counted from 0, and from 21 on a refuge, counted from 1:
// letter 24 shows the fourth landmark and the hat. The house and hallLevel matter to the ridge
// alone, and house must be a valid index there.
void letterScene(Brush& brush, int number, int house, int hallLevel) {
    constexpr void (*kOthers[])(Brush&) = {varnWaitsForSupper, captainDrinks, storm};
    constexpr int kBeforeWall = 7;
    constexpr int kBeforeWonders = 20;
    if (number > kBeforeWonders) {
        refuge(brush, number - kBeforeWonders);
    } else if (number >= kBeforeWall) {
        // The adviser lifts the letter.
        brush.within({0, -130, 100, 100}, [&] { beforeWall(brush, number - kBeforeWall); });
        darkenFoot(brush, 0x101a14);
    } else if (number < 2) {
        ridge(brush, *kHouseInks[house], hallLevel);
    } else if (number == 6) {
        // This has to be asked before the test for more than 4, which would take 6 as well.
        captainDares(brush);
    } else if (number > 4) {
        lostCamp(brush);
        sunAtBedside(brush, {186, 560});
        varnInHisNightshirt(brush);
        // The lost camp has no dark foot of its own, since the bedside and Lord Varn are still to
        // come after it.
        darkenFoot(brush, 0x141e14);
    } else {
        kOthers[number - 2](brush);
    }
    dusk(brush);
}

}  // namespace siege
