#include "sandbox/painter/story/Deliveries.h"

#include <cmath>

#include "sandbox/painter/Brush.h"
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

void pillow(Sculpture& sculpture, const Place& middle) {
    Body& pillow = sculpture.add(middle, sculpture::clothOf(kParchment));
    // Its corners stick out, and creases run from them into its middle.
    const auto seam = [](const Vector& at) { return sculpture::bell(at.z, 0, 0.9f); };
    Chisel(pillow)
        .ball({}, {18, 13, 11})
        .add(7)
        .plate({}, {{-23, -18}, {0, -14}, {23, -18}, {19, 0}, {23, 18}, {0, 14}, {-23, 18}, {-19, 0}}, 1.6f, 1.4f);
    pillow.relief = [](const Vector& at) {
        const float out = std::abs(at.x) / 20 * std::abs(at.y) / 15;
        return 0.9f * out * std::sin(9 * std::atan2(std::abs(at.y), std::abs(at.x)));
    };
    pillow.dye = [seam](const Vector& at, Stuff& own) {
        const float stripe = std::abs(at.x / 7 - std::round(at.x / 7));
        own.colour =
            own.colour.towards(colour(0x3c6cb8), 1 - smooth(0.12f, 0.16f, stripe)).towards(colour(0xb83028), seam(at));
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
    for (const auto& [turn, size] : {std::pair{sculpture::Turn{0, 0, 42}, Vector{46, 42, 60}},
                                     {{38, 0, 16}, {44, 60, 47}},
                                     {{-20, 44, 0}, {60, 44, 43}},
                                     {{64, 24, -30}, {48, 45, 44}}})
        chisel.keep(kEdge).slab({2, -1, 0}, size, 4, turn);
    const auto rough = [](const Vector& at) {
        const float warp = 0.9f * std::sin(0.11f * at.x + 0.17f * at.y) + 0.8f * std::sin(0.13f * at.z - 0.09f * at.x);
        return std::sin(0.23f * at.y + warp) * std::cos(0.17f * at.x - warp);
    };
    rock.relief = [rough](const Vector& at) { return 1.4f * rough(at) + 2 * sculpture::wear(at * 0.4f); };
    rock.dye = [rough](const Vector& at, Stuff& own) { own.colour = own.colour * (0.9f + 0.08f * rough(at)); };
    sculpture.paint(brush, {brush.width() / 2, brush.height() / 2}, brush.width() / 104);
}

}  // namespace siege
