/*
 * Paints the six stops of a marsh and hands them out as one list. A painter lays flat ground or
 * water straight onto the Brush, gathers bodies in a Diorama, through a Plot where there are
 * houses, and then paints that Diorama; what is painted later covers what is there already, so the
 * order of calls matters. lostVillage only fills a Plot, and the built template turns it into a
 * painter. listMarsh is the one way in from outside, as the rest sits in an unnamed namespace.
 */
#include <array>
#include <tuple>

#include "sandbox/painter/chapters/stops/Parts.h"
#include "sandbox/painter/chapters/stops/Stops.h"

using namespace ink;
using namespace diorama;
using architecture::Hall;
using architecture::kBeam;
using architecture::Plot;
using architecture::Side;

/// A marsh, and the few who live there.
namespace stops {

namespace {

constexpr Matter kMossyReed{{0xb4b874, 0x74803c, 0x2c3818}, Kind::Straw};
constexpr Matter kGreyWood{{0xc4a880, 0x80684c, 0x2c2018}, Kind::Planks};

/// The marsh's own water comes up here.
void pool(Brush& brush, Point middle, float half) {
    // The outline is the same for bank and water; more pushes it outwards. With a half of 24, the
    // left end lies 24 from the middle for water and 26 for the bank. The return type is spelled
    // out because a lambda would otherwise return a copy of the Brush.
    const auto shape = [&](float more) -> Brush& {
        return brush.curve({middle + Point{-half - more, 0}, middle + Point{-0.5f * half, -0.3f * half - more},
                            middle + Point{0.45f * half, -0.26f * half - more},
                            middle + Point{half + more, 0.06f * half}, middle + Point{0.4f * half, 0.34f * half + more},
                            middle + Point{-0.55f * half, 0.28f * half + more}});
    };
    // The bank goes first and the water over it, so only a rim of 2 stays visible.
    shape(2).fill(0xa8985c);
    shape(0).fillDown(0x3c8c8c, 0x7cc8b4);
    for (const float y : {-0.1f, 0.12f})
        brush.path({middle + Point{-0.6f, y} * half, middle + Point{-0.25f, y} * half}).line(0xd8f4e4, 0.7f, 0.7f);
}

void ferryHouse(Brush& brush) {
    trodden(brush, 0x9c9058);
    Diorama art;
    const Plot plot(art);
    const Hall house{{-6, -9, 0}, {38, 26, 15}, 19};
    plot.frame(house, kMossyReed);
    plot.windows(house, Side::Long, {-12, 12}, 5, {4, 4.6f});
    plot.door(house.on(Side::Long, 0, 0), Side::Long, {5.4f, 6.6f});
    plot.windows(house, Side::Gable, {-6, 6}, 5, {4, 4.6f});
    plot.windows(house, Side::Gable, {0}, 18, {3.4f, 3.4f});
    plot.chimney({-15, -13, 16}, 21);
    plot.barrels({{18, 10, 0}, {22, 6, 0}});
    plot.lantern({4, 14, 0});
    plot.art().paint(brush, kPlotFoot);
    // It waits for the next one who wants to cross.
    pool(brush, {66, 93}, 24);
    // The boat needs a Diorama of its own: the pool goes straight onto the brush after the house
    // is painted, and a boat among the house's bodies would end up under the water.
    Diorama boat;
    hull(boat, {17, 6, 5}, 1);
    boat.paint(brush, {66, 96});
    light::glow(brush, kPlotFoot + Point{-6, -1}, 12, 0xffb84a, 0.6f);
}

/// Each year the ground rises a little, or its houses sink.
void lostVillage(const Plot& plot) {
    // The street is a parameter, so that the same steps serve houses of either lie. The chimney is
    // placed from the foot and sinks together with its house.
    const auto raise = [](const Plot& street, Place foot, bool isTall) {
        const Hall house{foot, {24, 18, isTall ? 17.0f : 13.0f}, 15};
        street.frame(house, kMossyReed);
        street.windows(house, Side::Long, {-6, 6}, 7, {3.4f, 4});
        street.windows(house, Side::Gable, {0}, 7, {3.4f, 4});
        street.chimney(foot + Place{-5, -2, 12}, 17);
    };
    // A second Plot over the same Diorama: its houses show their gable side, yet are painted
    // together with the others.
    const Plot across(plot.art(), Plot::Lie::GableSide);
    // A foot below zero is what sinks a house: 2, 4 and 3 units here.
    raise(plot, {-14, -20, -2}, true);
    raise(across, {-14, 18, -4}, false);
    raise(plot, {-20, 14, -3}, false);
    // Of the fourth one only walls are left.
    for (const auto& [foot, size] : {std::pair{Place{16, 16, 0}, Place{22, 3, 7}}, {{27, 8, 0}, {3, 18, 11}}})
        plot.block(foot, size, kWall, 0.9f);
    plot.bushes({{{14, 7, 0}, 4}, {{-3, 25, 0}, 3}, {{32, -16, 0}, 3}}, kGreens);
    plot.trees({{{2, 0, 0}, 20}});
}

/// A skiff between black reeds.
void blackReeds(Brush& brush) {
    pool(brush, {50, 84}, 38);
    Diorama art;
    constexpr Matter kStalks{{0x7c8c5c, 0x3c4c34, 0x10180e}};
    hull(art, {25, 8, 7}, 2);
    ring(34, [&](int i, float turn) {
        // Distance runs through 30, 35, 40, 45 and height through 26, 35, 44. Cycles of four and
        // three repeat together only after twelve stalks, so the reeds look uneven without any
        // chance in it.
        const float out = 30 + 5 * static_cast<float>(i % 4);
        const Place foot = around(turn, out, 0, 0.55f);
        const float high = 26 + 9 * static_cast<float>(i % 3);
        // Leaves a gap in front, or the reeds would hide the skiff. The test comes before the
        // final turn, so the gap turns along with the boat.
        if (foot.near > 6 && std::abs(foot.x) < 26) return;
        const Place tip = foot + Place{0.08f * foot.x, 0, high};
        art.round(foot, 0.8f, tip, 0.6f, kStalks);
        art.ball(tip, {1.7f, 1.7f, 5}, {kWood});
    });
    art.turn(kAskew);
    art.paint(brush, kFoot);
}

/// A ring of stones around an old tree.
void willowCircle(Brush& brush) {
    constexpr Matter kWillow{{0xd4dc74, 0x84a848, 0x2c5030}, Kind::Leaves};
    trodden(brush, 0x9cb060);
    Diorama art;
    art.round({0, -4, 0}, 5, {2, -4, 34}, 3.4f, kTimber);
    art.crown({2, -4, 50}, {26, 20, 19}, kWillow);
    ring(7, [&](int, float turn) {
        const Place hanging = around(turn, 24, 36, 0.8f);
        art.crown({hanging.x + 2, hanging.near - 4, hanging.up}, {7, 7, 14}, kWillow);
    });
    ring(9, [&](int i, float turn) {
        // Stones 0, 3 and 6 are 22 high, the others 15. The share of a full turn becomes degrees,
        // so a stone turns with its place in the ring.
        art.block(around(turn, 42, 0, 0.62f), {8, 6, i % 3 == 0 ? 22.0f : 15.0f}, kCrag, 360 * turn, 0.7f, 0.8f);
    });
    art.paint(brush, kFoot);
}

/// Of one who knows herbs: it stands on posts in the marsh, and something boils before it.
void hut(Brush& brush) {
    constexpr Matter kKettle{{0x7c8490, 0x3c424c, 0x10141a}, Kind::Metal};
    constexpr Matter kBrew{{0xd4ff90, 0x7cdc4c, 0x2c6c20}, Kind::Plain, 0.7f};
    constexpr Point kMiddle{55, 82};
    // Posts, platform and house hang on this height. The platform starts at 10, one unit below the
    // posts' tops, and is 2.4 thick, so its upper side is at 12.4, just where the house has its
    // foot.
    constexpr float kFloor = 11;
    trodden(brush, 0x687850);
    Diorama art;
    const Plot plot(art);
    for (const float x : {-22.0f, 0.0f, 22.0f}) {
        for (const float near : {-17.0f, 0.0f, 17.0f}) plot.post({x, near, 0}, 1.5f, kFloor, kTimber);
    }
    plot.block({0, 0, kFloor - 1}, {50, 40, 2.4f}, kGreyWood);
    const Hall home{{-2, -5, kFloor + 1.4f}, {34, 24, 17}, 22};
    plot.raise(home, kGreyWood, kMossyReed);
    plot.windows(home, Side::Long, {-10}, 5, {5, 5});
    plot.door(home.on(Side::Long, 5, 0), Side::Long, {5.4f, 7});
    plot.dormer(home.on(Side::Long, -3, 20) - Place{0, 3, 0}, 6, kGreyWood, kMossyReed);
    plot.windows(home, Side::Gable, {-5, 5}, 5, {4, 5});
    plot.windows(home, Side::Gable, {0}, 19, {3.6f, 4});
    plot.chimney({-12, -9, 30}, 26);
    // Herbs dry below the eaves.
    for (const float along : {-15.0f, -4.0f, 11.0f, 14.0f})
        art.ball(plot.at(home.on(Side::Long, along, 13) + Place{0, 1.4f, 0}), {1.1f, 1.1f, 2.4f}, kGreens);
    // Five loose treads climb from near 32 on the ground to near 20.8 at height 8.8, where the
    // platform's edge is at 20. They rise by 2.2 but are 1.4 thick, which leaves gaps between
    // them.
    for (int i = 0; i < 5; ++i) {
        const auto step = static_cast<float>(i);
        plot.block({4, 32 - 2.8f * step, 2.2f * step}, {10, 3.4f, 1.4f}, kTimber);
    }
    const Place fire{40, 17, 0};
    ring(8, [&](int, float turn) { art.ball(plot.at(fire) + around(turn, 6.6f, 0), {1.8f, 1.8f, 1.6f}, kCrag); });
    art.ball(plot.at(fire) + Place{0, 0, 6.4f}, {6, 6, 5.4f}, kKettle);
    art.round(plot.at(fire) + Place{0, 0, 10}, 5, plot.at(fire) + Place{0, 0, 11}, 5, kBrew);
    plot.lantern({17, 29, 0});
    tree(art, plot.at({-30, -22, 0}), 46);
    plot.bushes({{{-27, 17, 0}, 3.4f}, {{30, -16, 0}, 3.4f}}, kGreens);
    art.paint(brush, kMiddle);
    // seenAt would measure from kFoot, but this scene is painted at kMiddle, so the same 0.53 for
    // depth is applied by hand. The 9 lifts the glow to about the brew's height.
    const Place brew = plot.at(fire);
    light::glow(brush, kMiddle + Point{brew.x, 0.53f * brew.near - 9}, 15, 0x9cf060, 0.6f);
}

}  // namespace

std::span<const Thing> listMarsh() {
    // The span only points at the array, so the array must be static to outlive the call. Keep the
    // count in step with the entries: too few would still compile and leave empty ones at the end.
    static constexpr std::array<Thing, 6> kStops{raised<signpost>,   ferryHouse,   blackReeds,
                                                 built<lostVillage>, willowCircle, hut};
    return kStops;
}

}  // namespace stops
