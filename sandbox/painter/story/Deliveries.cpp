/*
 * Shapes a pillow, a silver lid and a boulder out of simple solids and paints them. A chisel
 * joins, carves or cuts down the solids of a body; a relief can then roughen its surface and a dye
 * colour it point by point. Sizes are in the sculpture's own units and are scaled to the width of
 * the picture at the end. The pillow can also be added to a sculpture that somebody else paints.
 */
#include "sandbox/painter/story/Deliveries.h"

#include <cmath>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Numbers.h"
#include "sandbox/painter/sculpture/Patterns.h"
#include "sandbox/painter/sculpture/Wardrobe.h"

using namespace ink;

namespace siege {

using sculpture::Body;
using sculpture::Chisel;
using sculpture::colour;
using sculpture::Place;
using sculpture::Sculpture;
using sculpture::Stuff;
using sculpture::Vector;

namespace {

/// From -0.5 to 0.5, without a pattern, and as deep as it is wide.
float roughness(const Vector& at) {
    // Rounds down rather than towards 0, or the cells on both sides of 0 would become one: -0.3
    // lies in cell -1.
    const auto cell = [](float along) { return static_cast<int>(std::floor(along)); };
    const int x = cell(at.x);
    const int y = cell(at.y);
    const int z = cell(at.z);
    const auto share = [](float along) { return smooth(0, 1, along - std::floor(along)); };
    const auto alongX = [&](int row, int layer) {
        // Neighbouring cells share the values at their corners, so there is no jump from one to
        // the next.
        return std::lerp(chance(x, row, layer), chance(x + 1, row, layer), share(at.x));
    };
    const auto alongY = [&](int layer) { return std::lerp(alongX(y, layer), alongX(y + 1, layer), share(at.y)); };
    return std::lerp(alongY(z), alongY(z + 1), share(at.z)) - 0.5f;
}

}  // namespace

void pillow(Sculpture& sculpture, const Place& middle) {
    Body& pillow = sculpture.add(middle, sculpture::clothOf(kCloth));
    // Its corners stick out, and creases run from them into its middle.
    const auto seam = [](const Vector& at) { return sculpture::bell(at.z, 0, 0.9f); };
    Chisel(pillow)
        .ball({}, {19, 13, 15})
        .add(5)
        .plate({}, {{-22, -17}, {0, -12}, {22, -17}, {17, 0}, {22, 17}, {0, 12}, {-22, 17}, {-17, 0}}, 1.2f, 1.2f);
    pillow.relief = [](const Vector& at) {
        // 0 on both middle lines and 1 at (20, 15), so the creases fade out towards the middle.
        const float out = std::abs(at.x) / 20 * std::abs(at.y) / 15;
        return 1.6f * out * std::sin(9 * std::atan2(std::abs(at.y), std::abs(at.x)));
    };
    pillow.dye = [seam](const Vector& at, Stuff& own) {
        // Distance to the nearest multiple of 9, in units of 9: a stripe is about 1 wide and 9
        // from the next.
        const float stripe = std::abs(at.x / 9 - std::round(at.x / 9));
        own.colour =
            own.colour.towards(colour(0x6c9cd8), 1 - smooth(0.05f, 0.08f, stripe)).towards(colour(0xb83028), seam(at));
    };
}

void thrownPillow(Brush& brush) {
    Sculpture sculpture({.towardsSun = Vector{-0.5f, 0.6f, 0.6f}.unit()});
    pillow(sculpture, Place().at({}, {.aside = -10, .nod = -8}));
    sculpture.paint(brush, {brush.width() / 2, brush.height() / 2}, brush.width() / 50);
}

void lid(Brush& brush) {
    Sculpture sculpture({.towardsSun = Vector{-0.5f, 0.6f, 0.6f}.unit(), .rim = {2, 1.3f, 0.7f}});
    const Place foot = Place().at({}, {.nod = 14});
    const Chisel silver(sculpture.add(foot, sculpture::metalOf(kSilver)));
    // The slab reaches up to y = 0 and takes away the lower half of the ball, leaving a dome.
    silver.ball({}, {46, 34, 46}).carve().slab({0, -40, 0}, {60, 40, 60}, 0);
    silver.add().ring({0, 1, 0}, {48, 2, 48}, 1.6f);
    const Chisel gold(sculpture.add(foot, sculpture::metalOf(kGold)));
    gold.ring({0, 4, 0}, {46.4f, 1, 46.4f}, 0.8f).limb({0, 33, 0}, {0, 39, 0}, 2, 2).ball({0, 42, 0}, 4.6f);
    sculpture.paint(brush, {brush.width() / 2, 0.765f * brush.height()}, brush.width() / 104);
}

void boulder(Brush& brush) {
    Sculpture sculpture({.towardsSun = Vector{-0.5f, 0.65f, 0.55f}.unit(), .rim = {1.6f, 1.2f, 0.9f}});
    Body& rock = sculpture.add(Place().at({}, {.aside = 20, .nod = 16, .lean = 8}),
                               {.kind = Stuff::Kind::Cloth, .colour = colour(0x8a817c)});
    // Broken out of a mountain.
    const Chisel chisel(rock);
    chisel.slab({}, {42, 38, 40}, 6);
    constexpr float kEdge = 3;
    // keep leaves what lies in the block and the turned slab alike, so the slabs cut off its
    // corners.
    for (const auto& [turn, size] : {std::pair{sculpture::Turn{0, 0, 42}, Vector{46, 42, 60}},
                                     {{38, 0, 16}, {44, 60, 47}},
                                     {{-20, 44, 0}, {60, 44, 43}},
                                     {{64, 24, -30}, {48, 45, 44}}})
        chisel.keep(kEdge).slab({2, -1, 0}, size, 4, turn);
    rock.relief = [](const Vector& at) { return 7 * roughness(at * 0.07f) + 3 * roughness(at * 0.19f); };
    // Asks for the same noise as the relief, so the dark falls where the surface sinks.
    rock.dye = [](const Vector& at, Stuff& own) {
        // Its hollows are dark, and grains glitter in it.
        const float hollow = smooth(0, -0.35f, roughness(at * 0.07f) + 0.4f * roughness(at * 0.19f));
        const float grain = roughness(at * 0.9f);
        own.colour = own.colour.towards(colour(0x4a403e), 0.6f * hollow) * (1 + 0.35f * grain);
    };
    sculpture.paint(brush, {brush.width() / 2, brush.height() / 2}, brush.width() / 104);
}

}  // namespace siege
