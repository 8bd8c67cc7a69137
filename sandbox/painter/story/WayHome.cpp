/*
 * Paints a snowy evening from the horizon to the foreground, layer over layer, so that what is
 * nearer has to be painted later. The last function sets that order; glow, tower and trail share
 * the same fixed points and so meet in one place. The village is built as a small diorama and then
 * set into a square of the picture, while the firs are painted flat, bough by bough, with seeded
 * dice.
 */
#include "sandbox/painter/story/WayHome.h"

#include <cmath>
#include <vector>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Dice.h"
#include "sandbox/painter/Glow.h"
#include "sandbox/painter/battle/Battlefields.h"
#include "sandbox/painter/buildings/Architecture.h"
#include "sandbox/painter/outdoors/Outdoors.h"
#include "sandbox/painter/story/VarnsRide.h"

using namespace ink;
using diorama::Diorama;

namespace siege {

namespace {

constexpr float kSkyline = 400;
// The trail ends about here: its farthest print lies 400 / 14, or 29, below the skyline. If one of
// them moves, the other has to follow.
constexpr Point kTower{600, kSkyline + 24};
/// Of those who wait before the village.
constexpr Point kTorches{200, 660};

/// The sun has gone, and snow keeps the last of its light.
constexpr battlefield::Ground kSnowyEvening{
    {0x0e1434, 0x3a3468, 0xe09080}, 0xffb488, 0.7f, 0xb088a8, {0x7c6490, 0x2a2450}, 0xc8b4dc, 0x46549f,
    {0xe8e4ff, 0x7c88c0, 0x2c3470}, true};

/// Its windows are lit.
void village(Brush& brush) {
    using architecture::Hall;
    using architecture::Side;
    constexpr float kUnit = 3.9f;
    constexpr Point kSquare{206, 580};
    // A hundred units of the diorama are 390 wide here. Its origin is painted at {50, 62} of them,
    // and the room begins just as far to the left of the square and above it, so the origin falls
    // on {206, 580}.
    constexpr Rect kRoom{kSquare.x - 50 * kUnit, kSquare.y - 62 * kUnit, 100 * kUnit, 100 * kUnit};
    Diorama art(diorama::kSnow);
    // Whoever looks stands on a hill.
    art.standBefore(210, {30, 42});
    const architecture::Plot plot(art);
    const Hall chapel{{18, -16, 0}, {32, 20, 14}, 16};
    const Hall home{{-30, -2, 0}, {28, 20, 12}, 14};
    const Hall barn{{-14, -30, 0}, {24, 18, 11}, 13};
    const Hall stable{{-56, 16, 0}, {24, 18, 10}, 13};
    constexpr diorama::Place kSteeple{-6, -16, 0};
    plot.raise(chapel, architecture::kLimestone, architecture::kCrimson);
    plot.block(kSteeple, {13, 13, 36}, architecture::kLimestone);
    plot.pyramid(kSteeple + diorama::Place{0, 0, 36}, 15, 26, architecture::kCrimson);
    plot.plate(kSteeple + diorama::Place{0, 6.5f, 24}, Side::Long, {4, 0.8f, 7}, diorama::kWindow);
    plot.frame(home, architecture::kOchre);
    plot.frame(barn, architecture::kReed);
    plot.frame(stable, architecture::kReed);
    plot.chimney({-36, -4, 14}, 13);
    // The barn isn't among them: it stands farthest back and stays dark.
    for (const Hall& house : {chapel, home, stable}) {
        plot.windows(house, Side::Long, {-9, 9}, 4.6f, {4, 3.6f});
        plot.windows(house, Side::Gable, {-4, 4}, 4.6f, {3.4f, 3});
        plot.door(house.on(Side::Long, 0, 0), Side::Long, {5, 6});
    }
    // It shows them the way.
    for (const diorama::Place foot : {diorama::Place{-38, 24, 0}, {-6, 12, 0}, {40, 2, 0}}) plot.lantern(foot);
    plot.stakes({-30, 30, 0}, {2, 30, 0}, 5);
    brush.lit([&] { brush.within(kRoom, [&] {
                        art.paint(brush, {50, 62});
                    }); },
              [&] {
                  brush.box(kRoom).fill(0x28306c, 0.22f);
                  brush.gleam({1.4f, -1}, 0xffc890, 0.6f);
              });
}

/// Many feet have gone there: from the tower, and around to the village. The client's `WayHome` lets them walk on it.
void trail(Brush& brush) {
    brush.soft(2, [&] {
        brush.gather([&] {
            // Dividing by the distance moves a print up to the skyline and makes it smaller: at 14
            // it reaches 3 to each side, at 1.15 it reaches 35 and lies 348 below the skyline. The
            // steps shrink with the distance, so that the prints overlap all the way.
            for (float far = 14; far > 1.15f; far *= 0.985f) {
                // The cube keeps the trail at the tower for long and swings it to the left near
                // the end: its part is 0.2 at 14, but 394 at 1.15. The sine winds it in between,
                // and the last factor calms that close to us.
                const float bend = 600 / (far * far * far) - 70 * std::sin(1.7f * far) / far * (1 - 1 / far);
                brush.ellipse({kTower.x - bend, kSkyline + 400 / far}, 40 / far, 9 / far);
            }
        });
        // One fill for all prints together: filled one by one at half strength, they would grow
        // darker wherever they overlap.
        brush.fill(0x4c4c94, 0.5f);
    });
}

/// Dark needles hang from a bough, and snow lies on it.
void ladenBough(Brush& brush, Point root, Point tip, float thick, Dice& dice) {
    const Point way = tip - root;
    // Goes along the bough from 0 at the root to 1 at the tip, and down in units of its thickness.
    // The sine arches it, by half a thickness in the middle and hardly at all at the tip.
    const auto at = [&](float along, float down) {
        return root + way * along + Point{0, (down - 0.5f * std::sin(3 * along)) * thick};
    };
    constexpr int kTufts = 5;
    std::vector<Point> needles{at(0, -0.4f), at(0.5f, -0.5f), at(1, -0.1f), at(1.06f, 0.5f)};
    // The upper edge ran out to the tip, so the lower one has to come back to the root, or the
    // outline would cross itself. Each tuft is a notch and then a point: the first has them at
    // 0.97 and 0.9.
    for (int i = kTufts; i > 0; --i) {
        const float along = (static_cast<float>(i) - 0.5f) / kTufts;
        needles.push_back(at(along + 0.07f, 0.45f));
        needles.push_back(at(along, dice.between(0.9f, 1.5f)));
    }
    brush.tufts(needles).fillAlong(at(0.5f, -0.5f), 0x3c508c, at(0.5f, 1.3f), 0x141c48);
    // It has slid a little towards the tip.
    const Point snow[] = {at(0.22f, -0.3f), at(0.5f, -0.45f), at(0.82f, -0.2f), at(1.02f, 0.25f)};
    const float deep = thick * dice.between(0.6f, 0.95f);
    brush.sweep(snow, deep).fillAlong(at(0.5f, -0.9f), 0xece0fa, at(0.5f, 0.35f), 0x6c72c0);
}

// The order of the throws belongs to the look of a fir: one for a bough's reach, five for its
// tufts, one for its snow. One throw more changes all boughs after it.
void ladenFir(Brush& brush, Point foot, float high, unsigned seed) {
    constexpr int kTiers = 11;
    constexpr int kBoughs = 6;
    Dice dice(seed);
    brush.soft(0.02f * high, [&] { brush.ellipse(foot, 0.3f * high, 0.04f * high).fill(0x242860, 0.5f); });
    brush.box({foot.x - 0.025f * high, foot.y - 0.2f * high, 0.05f * high, 0.2f * high})
        .fillAlong(foot - Point{0.03f * high, 0}, 0x70506c, foot + Point{0.03f * high, 0}, 0x1c1430);
    for (int tier = 0; tier < kTiers; ++tier) {
        const float up = static_cast<float>(tier) / kTiers;
        // From 0.285 of the height at the lowest tier to about 0.05 at the highest; the small
        // addend keeps the top from having no boughs.
        const float wide = high * (0.27f * std::pow(1 - up, 0.85f) + 0.015f);
        const Point root = foot - Point{0, high * (0.17f + 0.8f * up)};
        // Those at the sides first: the ones that come towards us hang before them.
        for (int i = 0; i < kBoughs; ++i) {
            // Gives -1, 1, -0.58, 0.58, -0.16 and 0.16. With more than six boughs the factor would
            // fall below zero and the sides would change places.
            const float aside = (i % 2 == 0 ? -1.0f : 1.0f) * (1 - 0.42f * static_cast<float>(i / 2));
            const float reach = wide * dice.between(0.86f, 1.1f);
            const Point tip = root + Point{aside * reach, reach * (0.62f - 0.3f * std::abs(aside))};
            ladenBough(brush, root, tip, high * (0.05f - 0.028f * up), dice);
        }
    }
    brush
        .sweep({foot - Point{0, 0.9f * high}, foot - Point{0, 0.96f * high}, foot - Point{0, 1.02f * high}},
               0.02f * high, 1)
        .fillDown(0xece0fa, 0x8c90d4);
}

/// Near, and heavy with snow: the village lies between them.
void snowyFirs(Brush& brush) {
    brush.lit(
        [&] {
            // By their feet, the farthest first.
            ladenFir(brush, {676, 770}, 210, 3);
            ladenFir(brush, {748, 836}, 330, 5);
            ladenFir(brush, {22, 960}, 310, 8);
        },
        [&] {
            brush.gleam({0.2f, -2}, 0xffc8a0, 0.7f);
        });
}

}  // namespace

void wayHome(Brush& brush) {
    battlefield::paint(brush, {kSnowyEvening, kSkyline, 150});
    outdoors::wood(
        brush, {-30, kSkyline, 830, 34},
        {.seed = 9, .light = 0xb8a4d0, .dark = 0x28264e, .haze = 0x9478a0, .high = 74, .count = 70, .areFirs = true});
    // What they have left behind.
    light::glow(brush, kTower - Point{0, 44}, 150, 0xff7a30, 0.8f);
    towerInFlames(brush, kTower, 120);
    trail(brush);
    // Before the village, so that the light lies on the snow behind the houses and not over their
    // walls.
    light::glow(brush, kTorches, 300, 0xff9a40, 0.5f);
    village(brush);
    snowyFirs(brush);
    brush.stir(Stir::Kind::Snow, {0, 0, 768, 1000}, {384, 0});
}

}  // namespace siege
