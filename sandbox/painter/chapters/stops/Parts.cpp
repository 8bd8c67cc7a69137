/*
 * Builds the pieces that several stops share, and finds where a place of a diorama ends up in the
 * picture. Most functions only add bodies to a Diorama or Plot, and the caller turns and paints it
 * afterwards. burn is different: it draws on the Brush at once, through seenAt, so it belongs
 * after the diorama has been painted.
 */
#include "sandbox/painter/chapters/stops/Parts.h"

#include <tuple>

using namespace ink;
using namespace diorama;

namespace stops {

Point seenAt(Place at) {
    // Depth moves a point down the picture and height moves it up: {10, 20, 10} lands 10 to the
    // right of kFoot and 10.6 - 8.48 = 2.12 below it. No turn is applied, so after art.turn the
    // place must go through turned first. It also holds only for a diorama painted at kFoot.
    return kFoot + Point{at.x, 0.53f * at.near - 0.848f * at.up};
}

void burn(Brush& brush, Place at, float size) {
    const Point foot = seenAt(at);
    // The glow goes first, so that the flames stand on top of it, and its middle is half a size
    // above their foot.
    light::glow(brush, foot - Point{0, 0.5f * size}, 2.4f * size, 0xff8a2a, 0.6f);
    light::fire(brush, foot, size, 1.5f * size);
}

void wheel(Diorama& art, Place hub, float radius) {
    ring(12, [&](int i, float turn) {
        // The ring is worked out lying on the ground, then its depth is used as height, which
        // stands the wheel up. A piece ends where the next begins, a twelfth of a turn on, so the
        // rim closes.
        const Place from = around(turn, radius, 0);
        const Place to = around(turn + 1.0f / 12, radius, 0);
        art.round(hub + Place{from.x, 0, from.near}, 0.13f * radius, hub + Place{to.x, 0, to.near}, 0.13f * radius,
                  kTimber);
        // Every second piece gets a spoke, which makes six.
        if (i % 2 == 0) art.round(hub, 0.09f * radius, hub + Place{from.x, 0, from.near}, 0.08f * radius, kTimber);
    });
    art.ball(hub, Place{0.24f, 0.3f, 0.24f} * radius, kBrass);
}

void barrel(Diorama& art, Place foot, float size) {
    // Two cones meet at the belly. Size is the full height: 10 gives ends of radius 4.2, a belly
    // of 5, and a hoop of 5.4 that stands out from the wood.
    art.round(foot, 0.42f * size, foot + Place{0, 0, 0.5f * size}, 0.5f * size, kPlanks);
    art.round(foot + Place{0, 0, 0.5f * size}, 0.5f * size, foot + Place{0, 0, size}, 0.42f * size, kPlanks);
    art.round(foot + Place{0, 0, 0.46f * size}, 0.54f * size, foot + Place{0, 0, 0.56f * size}, 0.54f * size,
              kIronwork);
}

void brokenCart(Diorama& art) {
    // Its floor leans towards the lost wheel.
    art.board({-28, 0, 20}, {26, 0, 7}, {0, 15, 0}, 2.4f, kPlanks);
    for (const float near : {-15.0f, 15.0f}) art.board({-28, near, 26}, {26, near, 13}, {1.4f, 0, 6}, 1.6f, kPlanks);
    art.board({-29, 0, 26}, {-28, 0, 26}, {0, 15, 0}, 12, kPlanks);
    wheel(art, {-15, 18, 13}, 13);
    art.round({26, 6, 7}, 1.2f, {47, 12, 1}, 1, kTimber);
    art.round({26, -6, 7}, 1.2f, {47, -4, 1}, 1, kTimber);
    // The other one lies in the grass.
    ring(12, [&](int, float turn) {
        const Place hub{18, 29, 1.4f};
        art.round(hub + around(turn, 12, 0), 1.6f, hub + around(turn + 1.0f / 12, 12, 0), 1.6f, kTimber);
        art.round(hub, 1, hub + around(turn, 12, 0), 0.8f, kTimber);
    });
    // The sacks sink in a little, so that they seem to lie heavily: at size 8 the middle is 4.8
    // above the foot but the half height is 7.2.
    for (const auto& [foot, size] : Sizes{{{-14, 0, 19}, 8}, {{-3, 3, 16}, 7}, {{8, -4, 14}, 7}})
        art.ball(foot + Place{0, 0, 0.6f * size}, Place{0.8f, 0.7f, 0.9f} * size, {kThatch});
}

void signpost(Diorama& art) {
    art.round({0, 0, 0}, 2.4f, {0, 0, 54}, 2, kTimber);
    art.board({-2, 3, 46}, {30, 5, 48}, {0, 0, 5}, 2, kPlanks);
    art.board({2, 3, 33}, {-26, 5, 34}, {0, 0, 5}, 2, kPlanks);
    for (const auto& [foot, size] : Sizes{{{-9, 6, 0}, 10}, {{8, 8, 0}, 12}, {{1, 13, 0}, 8}})
        art.block(foot, {1.2f * size, size, 0.7f * size}, kCrag, 7 * size, 0.6f, 0.6f);
}

void ribs(Diorama& art, int count, float size) {
    const float middle = 0.5f * static_cast<float>(count - 1);
    for (int i = 0; i < count; ++i) {
        const float off = static_cast<float>(i) - middle;
        // Ribs get lower towards both ends. Five of size 46 are 36.8, 43.7, 46, 43.7 and 36.8
        // high. With ten or more the outermost height would fall below zero, so nine is the most;
        // a count of zero draws nothing.
        const float high = size * (1 - 0.05f * off * off);
        const float x = 0.3f * size * off;
        for (const float side : {-1.0f, 1.0f}) {
            const Place low{x, side * 0.42f * size, 0};
            const Place bend{x - 1, side * 0.5f * size, 0.6f * high};
            art.round(low, 0.05f * size, bend, 0.055f * size, kBone);
            art.round(bend, 0.055f * size, {x - 2, side * 0.1f * size, high}, 0.025f * size, kBone);
        }
    }
}

void brazier(Diorama& art, Place foot) {
    constexpr float kHigh = 13;
    ring(3, [&](int, float turn) {
        // The legs meet at 10.4, hidden in the bowl, which begins at 9.62. Flames are left to the
        // caller, who lights them at height 13.
        art.round(foot + around(turn, 0.24f * kHigh, 0), 0.8f, foot + Place{0, 0, 0.8f * kHigh}, 0.8f, kIronwork);
    });
    art.round(foot + Place{0, 0, 0.74f * kHigh}, 0.14f * kHigh, foot + Place{0, 0, kHigh}, 0.3f * kHigh, kBrass);
    art.ball(foot + Place{0, 0, kHigh}, Place{0.24f, 0.24f, 0.12f} * kHigh, kEmbers);
}

void gatehouse(const architecture::Plot& plot, const Matter& walls, const Matter& roof) {
    using architecture::Side;
    for (const float along : {-17.0f, 17.0f}) plot.spire({along, 8, 0}, 6.6f, 33, roof);
    const architecture::Hall gate{{0, 6, 0}, {30, 17, 31}, 13};
    plot.raise(gate, walls, roof);
    plot.windows(gate, Side::Long, {-6, 0, 6}, 22, {2.6f, 4});
    // Plate and disc make a round arch, first as trim, then as a dark opening. The opening is 2
    // narrower on either side and stands further out, or the trim would cover it.
    for (const auto& [width, out, matter] : {std::tuple{15.0f, 2.6f, architecture::kTrim}, {11.0f, 3.0f, kHollow}}) {
        plot.plate({0, 14, 0}, Side::Long, {width, out, 11}, matter);
        plot.disc({0, 14, 11}, Side::Long, width / 2, out / 2, matter);
    }
    for (const float along : {-30.0f, 30.0f}) {
        // The wall begins 23 from the middle, while the towers reach to 23.6, so no gap shows
        // between them.
        plot.block({along, 6, 0}, {14, 7, 17}, walls);
        plot.parapet({along - 7, 8, 17}, {along + 7, 8, 17}, 1.4f, walls);
    }
}

void person(Diorama& art, Place foot, const Ink& coat) {
    // Places are given from the feet, so the whole figure moves with foot. It is 12.4 high with
    // its hat.
    const auto at = [&](float x, float near, float up) { return foot + Place{x, near, up}; };
    for (const float side : {-0.9f, 0.9f}) art.round(at(side, 0, 0), 0.8f, at(side, 0, 4.4f), 0.8f, {kLeather});
    art.round(at(0, 0, 3.2f), 2.3f, at(0, 0, 8), 1.7f, {coat});
    for (const float side : {-1.0f, 1.0f})
        art.round(at(side * 1.9f, 0, 7.6f), 0.8f, at(side * 2.7f, 0.9f, 4.4f), 0.6f, {coat});
    art.ball(at(0, 0, 10), {1.5f, 1.5f, 1.7f}, {kSkin});
    art.round(at(0, 0, 10.7f), 1.7f, at(0, -0.2f, 12.4f), 0.7f, {kLeather});
}

}  // namespace stops
