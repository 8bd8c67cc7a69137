/*
 * Paints the separate pieces of a journey in which a house's hall is pulled across the land: the
 * country passed, its trees and bushes, the hall on its wagon, a wheel, the mammoth and those who
 * run beside it. Nothing is moved here; each function paints one still piece for its caller to
 * place. The land's number goes through countryOf in all three passed functions, so that ground
 * and plants match.
 */
#include <cmath>
#include <numbers>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/buildings/Buildings.h"
#include "sandbox/painter/buildings/DioramaParts.h"
#include "sandbox/painter/chapters/ChapterThings.h"
#include "sandbox/painter/chapters/stops/Parts.h"
#include "sandbox/painter/figures/Figure.h"
#include "sandbox/painter/outdoors/Backdrop.h"
#include "sandbox/painter/outdoors/Panorama.h"
#include "sandbox/painter/outdoors/Plants.h"
#include "sandbox/painter/outdoors/Scenery.h"
#include "sandbox/painter/people/People.h"

using namespace ink;

namespace scenery {

namespace {

// The countries below are filled in by position. Three colours and two functions of like type
// stand side by side, so a swapped pair would still compile.
struct Country {
    uint32_t far;
    uint32_t near;
    /// Where wheels have rolled.
    uint32_t track;
    void (*tree)(Brush& brush);
    void (*bush)(Brush& brush);
};
constexpr Country kSnowLand{0xf4f8ff, 0xa4c0e4, 0x6c88b4, plant::snowyPine, plant::bareTree};
constexpr Country kMeadows{0xa8d878, 0x4c9440, 0x7c6438, plant::pine, plant::bush};
constexpr Country kSands{0xfce4a8, 0xd09450, 0x9c6434, chapters::palm, plant::cactus};

const Country& countryOf(int land) {
    // Land 1 is snow and 3 is sand; any other number, 2 included, gives meadows.
    return land == 1 ? kSnowLand : land == 3 ? kSands : kMeadows;
}

/// Of thick planks, 100 units long; its wheels turn by themselves.
void wagon(Brush& brush) {
    using namespace diorama;
    Diorama art;
    art.lookDown(9);
    for (const float x : {-36.0f, -12.0f, 12.0f, 36.0f}) art.round({x, -16, 9}, 1.6f, {x, 18, 9}, 1.6f, kTimber);
    // The floor reaches from 12 to 17, just above the axles, and the rails lie along its top
    // edges.
    art.block({0, 0, 12}, {98, 32, 5}, stops::kPlanks);
    for (const float near : {-15.0f, 16.0f}) art.round({-49, near, 17}, 1, {49, near, 17}, 1, kTimber);
    art.paint(brush, kFoot);
}

}  // namespace

void passedLand(Brush& brush, int land) {
    const Country& country = countryOf(land);
    panorama::sky(brush, panorama::Hour::Noon);
    panorama::meadow(brush, {{{0, 470}, {240, 478}, {540, 462}, {768, 452}}, country.far, country.near, 300});
    // Others have come this way before.
    brush.soft(5, [&] {
        // Both tracks run past the picture's sides and keep one width, so no ends are seen.
        for (const float row : {682.0f, 656.0f})
            brush.sweep({{-40, row - 4}, {300, row}, {800, row + 2}}, 11, 11).fill(country.track, 0.5f);
    });
}

void passedTree(Brush& brush, int land) {
    countryOf(land).tree(brush);
}

void passedBush(Brush& brush, int land) {
    countryOf(land).bush(brush);
}

// The wagon comes first, so that the hall stands on it. The ropes reach to 489, beyond the wagon's
// square of 460, so the caller must leave room on the right.
void hallOnWagon(Brush& brush, int house, int level) {
    brush.within({0, 0, 460, 460}, [&] { wagon(brush); });
    brush.within({57, -3, 336, 336}, [&] { building::hallFromBelow(brush, level, *kHouseInks[house]); });
    // The ropes by which it is pulled.
    for (const float sag : {0.0f, 10.0f})
        brush.bend({{435, 356}, {460, 366 + sag}, {489, 348 + sag}})
            .line(diorama::kTimber.ink.dark, 5)
            .line(0xe8c890, 2.5f);
}

void rollingWheel(Brush& brush) {
    const Ink& wood = diorama::kTimber.ink;
    constexpr int kSpokes = 8;
    // The spokes are 45 degrees apart; the second ends at about {78.3, 78.3}. They stop at 40,
    // under the rim, which covers 34.5 to 49.5.
    for (int i = 0; i < kSpokes; ++i) {
        const float turn = 2 * std::numbers::pi_v<float> * static_cast<float>(i) / kSpokes;
        brush.path({{50, 50}, Point{50, 50} + Point{std::cos(turn), std::sin(turn)} * 40})
            .line(wood.dark, 11)
            .line(wood.middle, 7);
    }
    // Everything is centred on {50, 50}, so the wheel does not wobble when it is turned about the
    // middle of its place.
    brush.circle({50, 50}, 42).line(wood.dark, 15).line(wood.middle, 10).line(wood.light, 2.5f);
    brush.circle({50, 50}, 11).fill(kGold.middle).line(wood.dark, 3);
}

void pullingMammoth(Brush& brush, int house, bool isOtherFoot) {
    using sculpture::MammothPose;
    brush.within({8, 12, 82, 82}, [&] {
        // The two poses are meant to alternate as it walks.
        figure::mammoth(brush, kHouseInks[house], isOtherFoot ? MammothPose::Steps : MammothPose::Trumpets);
    });
}

void whoRunsAlong(Brush& brush, int who, int house) {
    constexpr int kChildren = 3;
    // Numbers below 3 are children, for whom house has no effect; from 3 on it is a guard in the
    // house's colours.
    if (who < kChildren) return people::child(brush, who);
    people::fighter(brush, backdrop::ofHouse(backdrop::kGuard, house), people::Pose::Runs);
}

}  // namespace scenery
