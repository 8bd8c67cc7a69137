/*
 * Paints the town on the day that belongs to each level, the people who cheer there, and a sky lit
 * by one star. One row of kDays gives townOfLevel and folkOfLevel their colours, so both have to
 * be called with the same day to match. Sky and houses are laid out in the picture's own measure,
 * 768 wide; square, crowd and decorations in hundredths of a box of 1034 that starts at (-133,
 * -64).
 */
#include <algorithm>
#include <cmath>
#include <functional>
#include <utility>
#include <vector>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Dice.h"
#include "sandbox/painter/Glow.h"
#include "sandbox/painter/Numbers.h"
#include "sandbox/painter/battle/Soldiers.h"
#include "sandbox/painter/battle/Turf.h"
#include "sandbox/painter/buildings/Buildings.h"
#include "sandbox/painter/buildings/Props.h"
#include "sandbox/painter/outdoors/Backdrop.h"
#include "sandbox/painter/outdoors/Panorama.h"
#include "sandbox/painter/outdoors/Plants.h"
#include "sandbox/painter/outdoors/Scenery.h"
#include "sandbox/painter/people/People.h"

using namespace ink;

namespace scenery {

namespace {

using people::Pose;

// The colours and the light of one day. In each pair the first colour is the light or far one, the
// second the dark or near one.
struct Day {
    uint32_t sky;
    uint32_t horizon;
    // In hundredths of the box of 1034: (50, 33) lies at x = 384, the middle of the picture.
    Point sun;
    uint32_t light;
    uint32_t far[2];
    uint32_t meadow[2];
    uint32_t square[2];
    /// What lies over houses and people.
    uint32_t shade;
    // Opacity of the shade, from 0, which changes nothing, to 0.42 by night.
    float depth;
};
// The rows stand in the order of the enum in townOfLevel, and of kBeside and kWho; a new day needs
// an entry in each of them.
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
    {0x38a0dc, 0xfff0d8, {54, 34}, 0xfff4c8, {0xd0d8f0, 0x90a4d0}, {0xc0dc80, 0x66a44c}, {0xa8cc68, 0x24442c}, 0, 0},
    {0x4878b8,
     0xffe0a0,
     {58, 36},
     0xffd880,
     {0xe0b088, 0xa87c74},
     {0xc8cc60, 0x70983c},
     {0xb8b858, 0x28401c},
     0xffa040,
     0.05f},
    {0x2c8c9c,
     0xfff0b0,
     {50, 33},
     0xfff0a0,
     {0xb8d8c8, 0x6ca09c},
     {0xb0d468, 0x549848},
     {0xa0c458, 0x1c4028},
     0xffe070,
     0.03f},
};

/// Little flags on a line between two poles.
void garland(Brush& brush, Point from, Point to) {
    // share * (1 - share) is at most a quarter, so half way the line hangs 4 below the straight
    // way between its ends.
    constexpr float kSlack = 16;
    constexpr const Ink* kCloths[] = {&kRuby, &kGold, &kSapphire, &kCloth, &kEmerald};
    constexpr int kFlags = 11;
    const auto at = [&](float share) { return from + (to - from) * share + Point{0, kSlack * share * (1 - share)}; };
    std::vector<Point> line;
    // The end lies a little above 1, so that rounding can't lose the last point at the pole.
    for (const float share : steps(0, 1.01f, 0.1f)) line.push_back(at(share));
    brush.path(line).line(0x4a2c1c, 0.35f);
    for (int i = 0; i < kFlags; ++i) {
        // The half puts each flag into the middle of its eleventh, so none hangs at a pole.
        const Point top = at((static_cast<float>(i) + 0.5f) / kFlags);
        brush.polygon({top + Point{-1.1f, 0}, top + Point{1.1f, 0}, top + Point{0.1f, 3.2f}})
            .shade(*kCloths[static_cast<size_t>(i) % std::size(kCloths)], 0.2f);
    }
    const float top = std::min(from.y, to.y);
    // The first end has to lie left of the second, as the width is their difference.
    brush.stir(Stir::Kind::Cloth, {from.x, top, to.x - from.x, std::max(from.y, to.y) + kSlack / 4 - top}, from);
}

void pole(Brush& brush, Point foot, float high) {
    brush.path({foot, foot - Point{0, high}}).line(kWood.dark, 0.8f).line(kWood.light, 0.4f);
    brush.circle(foot - Point{0, high}, 0.7f).shade(kGold, 0.2f);
}

// What stands at both sides of the hall: each day brings something else. Narrow screens show it from 22 to 78.

void besideMorning(Brush& brush) {
    backdrop::stand(brush, {27, 58}, 40, [&] { prop::sacks(brush, {{48, 91}, {57, 93}, {52, 86}}); });
    backdrop::stand(brush, {72, 58}, 40, [&] { prop::barrels(brush, {{45, 91}, {57, 93}}); });
}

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
        // The glow comes first, so that the lantern lies bright upon it.
        light::glow(brush, at, size * 2.2f, 0xffa040, 0.7f);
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
    // 10.34 is a hundredth of 1034, as the sky is painted outside of that box.
    const Point sun = Point{-133, -64} + now.sun * 10.34f;
    const uint32_t between = mixed(now.sky, now.horizon, 0.5f);
    brush.box({0, 0, 768, 210}).fillDown(now.sky, between);
    // Begins one row above the end of the first box and in its last colour, so no seam shows.
    brush.box({0, 209, 768, 230}).fillDown(between, now.horizon);
    light::glow(brush, sun, 460, now.light, 0.8f);
    if (isNight) {
        for (int i = 0; i < 160; ++i)
            brush.circle({768 * strewn(i, 5), 330 * strewn(i, 6)}, 0.6f + 1.4f * strewn(i, 7)).fill(0xffffff, 0.9f);
    }
    const panorama::Light clouds{mixed(now.horizon, 0xffffff, isNight ? 0.1f : 0.6f), between};
    // seed is counted up before its use, so day 0 takes 1 to 4, and each cloud gets a number of
    // its own.
    for (const auto& [foot, size] : {std::pair{Point{70, 250}, 170.0f},
                                     {Point{710, 230}, 180.0f},
                                     {Point{30, 350}, 120.0f},
                                     {Point{750, 340}, 120.0f}})
        panorama::cloud(brush, sun, ++seed, foot, size, clouds);
    light::sunbeams(brush, {sun, now.light, now.light, 0.35f, 280, 15, 820, !isNight});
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
    // In the order in which they are built, not in that of their depth.
    constexpr Home kHomes[] = {{{128, 462}, 216}, {{640, 462}, 216}, {{232, 418}, 150}, {{540, 418}, 150},
                               {{62, 420}, 150},  {{706, 420}, 150}, {{150, 402}, 130}, {{620, 402}, 130},
                               {{268, 396}, 110}, {{500, 396}, 110}, {{80, 392}, 120},  {{690, 392}, 120},
                               {{206, 388}, 104}, {{560, 388}, 104}, {{318, 386}, 90},  {{450, 386}, 90}};
    // Four more with each stage: growth 2 gives 8, and from 4 on all 16 stand.
    const size_t count = std::min(std::size(kHomes), 4 * static_cast<size_t>(growth));
    std::vector<Home> homes(kHomes, kHomes + count);
    // The lower a foot, the nearer its house: farther ones must be painted first, or they would
    // cover the near ones.
    std::ranges::sort(homes, {}, [](const Home& home) { return home.foot.y; });
    // foot.x is different for each house and doesn't change as the town grows, so a cottage is
    // painted with the same number at each stage. The last argument tells those right of the
    // middle, 384, from the others.
    for (const auto& [foot, size] : homes)
        brush.within({foot.x - size / 2, foot.y - 0.92f * size, size, size},
                     [&] { building::cottageFromBelow(brush, static_cast<int>(foot.x), foot.x > 384); });
}

/// The hall stands in its middle.
void paveSquare(Brush& brush, const Day& now) {
    constexpr int kStones = 90;
    const Point middle{50, 52.5f};
    brush.ellipse(middle, 27, 8).fillOut(mixed(kCobbles.light, now.square[0], 0.4f), now.square[0], 1, 0);
    for (int i = 0; i < kStones; ++i) {
        // 2.4 is nearly the golden angle in radians, which keeps the stones from forming rows; the
        // root below spreads them evenly instead of crowding them in the middle.
        const float turn = static_cast<float>(i) * 2.4f;
        const float out = std::sqrt(static_cast<float>(i) / kStones);
        brush.ellipse(middle + Point{std::cos(turn) * 23, std::sin(turn) * 6.4f} * out, 0.9f, 0.36f)
            .fill(mixed(kCobbles.dark, now.square[1], 0.3f), 0.3f * (1.2f - out));
    }
}

}  // namespace

void townOfLevel(Brush& brush, int growth, int day) {
    using backdrop::stand;
    // Day -1 gives the first row and day 12 the last, so the index stays inside the tables below.
    const int which = std::clamp(day, 0, static_cast<int>(std::size(kDays)) - 1);
    enum { Morning, Feast, Parade, Torches, Friends, Cake, Ride, Statue };
    const Day& now = kDays[which];
    const auto shaded = [&](const std::function<void()>& paint) {
        brush.lit(paint, [&] { brush.box({-50, -50, 250, 250}).fill(now.shade, now.depth); });
    };
    skyOf(brush, now, which == Torches, static_cast<unsigned>(which));
    const uint32_t near = mixed(now.meadow[0], now.meadow[1], which == Torches ? 0.2f : 0.75f);
    panorama::meadow(brush, {{{0, 372}, {200, 380}, {384, 388}, {560, 380}, {768, 370}}, now.meadow[0], near, 330});
    brush.within({-133, -64, 1034, 1034}, [&] {
        shaded([&] {
            for (int i = 0; i < 18; ++i) {
                const auto x = static_cast<float>(i);
                // Leaves out 6 to 11, which is a gap from about 34 to 68 for the hall.
                if (i > 5 && i < 12) continue;
                stand(brush, {10 + 4.8f * x, 42.6f + static_cast<float>(i * 7 % 5) * 0.3f},
                      7 + static_cast<float>(i % 3), [&] { i % 3 == 0 ? plant::pine(brush) : plant::tree(brush); });
            }
        });
        paveSquare(brush, now);
    });
    // After trees and square, so the houses stand in front of them, and outside of the box, as
    // their feet are given in the picture's measure.
    shaded([&] { settleHomes(brush, growth); });
    brush.within({-133, -64, 1034, 1034}, [&] {
        if (which == Feast || which == Parade || which == Cake || which == Statue) {
            // Those beside the hall stand behind the crowd.
            for (const auto& [foot, high] :
                 {std::pair{Point{17, 57}, 24.0f}, {Point{83, 57}, 24.0f}, {Point{34, 48}, 19.0f}})
                pole(brush, foot, high);
            // Tied 1 below the tips of the poles, which are at 57 - 24 = 33 and 48 - 19 = 29.
            garland(brush, {17, 34}, {34, 30});
            // This one is tied to the hall.
            garland(brush, {66, 38}, {83, 34});
        }
        if (which == Feast) {
            stand(brush, {20, 60}, 36, [&] { building::stall(brush, {50, 92}, kRuby, kGold); });
            stand(brush, {81, 60}, 36, [&] { building::stall(brush, {50, 92}, kSapphire, kAmber); });
        }
        constexpr void (*kBeside[])(Brush&) = {besideMorning, besideFeast,   besideFeast, besideTorches,
                                               besideMorning, besideMorning, besideFeast, besideFeast};
        kBeside[which](brush);
    });
    // What the level brings stands there.
    const Ink grass{mixed(now.meadow[0], 0xffffff, 0.15f), near, mixed(near, 0x0c1030, 0.36f)};
    turf::lay(brush, {0, 560, 768, 464}, {.horizon = 380, .ink = grass, .isNight = which == Torches, .groups = 34});
}

void folkOfLevel(Brush& brush, int day, int house) {
    const size_t which = std::min(static_cast<size_t>(day), std::size(kDays) - 1);
    const Day& now = kDays[which];
    constexpr int kPeople = 6;
    // Nobody stands where only an arm of his would be seen beside the lord.
    constexpr int kNobody = -1;
    constexpr int kWho[][kPeople] = {
        {kNobody, kNobody, 0, 3, 4, 2},
        {3, 6, 1, 5, 2, 0},
        {kNobody, kNobody, kNobody, kNobody, kNobody, backdrop::kAxeman},
        {5, 2, 3, 1, 6, 4},
        {kNobody, 1, backdrop::kGuard, 5, 3, 0},
        {kNobody, kNobody, 6, 2, backdrop::kArcher, 4},
        {kNobody, kNobody, kNobody, backdrop::kAxeman, 1, 5},
        {kNobody, kNobody, 3, backdrop::kGuard, 0, 6},
    };
    // They look up to their lord, who stands on the left.
    constexpr Point kPlaces[] = {{47, 51}, {53, 52.6f}, {59, 51.4f}, {65, 52.8f}, {71, 51.2f}, {76, 52.4f}};
    std::vector<backdrop::Figure> folk;
    // Who stands lower is nearer and gets larger: 10.6 high at a foot of 51, 12.04 at 52.8.
    for (size_t i = 0; i < kPeople; ++i) {
        if (kWho[which][i] == kNobody) continue;
        // kNeighbour is also the step between variants: a number below it is left as it is, and
        // from it on the place is added, three steps at place 3.
        const int who = backdrop::ofHouse(kWho[which][i], house);
        // No two soldiers are alike.
        folk.push_back({kPlaces[i], 0.8f * kPlaces[i].y - 30.2f,
                        who < people::kNeighbour ? who : who + static_cast<int>(i) * people::kNeighbour, Pose::Cheers,
                        true});
    }
    // The places go up and down by turns, so they have to be sorted by depth before they are
    // painted.
    std::ranges::sort(folk, {}, [](const backdrop::Figure& one) { return one.foot.y; });
    brush.within({-133, -64, 1034, 1034}, [&] {
        backdrop::company(brush, {now.shade, now.depth, now.light, -1}, folk);
    });
}

void starlight(Brush& brush) {
    constexpr Point kStar{384, 110};
    brush.box({0, 0, panorama::kWidth, 330}).fillDown(0x2a1c78, 0x8a4cb8);
    brush.box({0, 329, panorama::kWidth, 300}).fillDown(0x8a4cb8, 0xffc080);
    light::glow(brush, kStar, 620, 0xffd070, 0.9f);
    light::sunbeams(brush, {kStar, 0xfff4c0, 0xffe090, 0.7f, 420, 17, 1100, false});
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
    // A fixed seed gives the same sparks each time. The numbers are drawn in a fixed order, x, y,
    // size and opacity; another draw in between would move the sparks that follow.
    Dice dice(19);
    for (int i = 0; i < 120; ++i) {
        const Point at{dice.between(0, panorama::kWidth), dice.between(20, 640)};
        brush.star(at, 4, dice.between(2, 7), 1).fill(0xfff8d0, dice.between(0.4f, 0.95f));
    }
}

}  // namespace scenery
