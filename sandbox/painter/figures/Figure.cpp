#include "sandbox/painter/figures/Figure.h"

#include <cmath>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/sculpture/Parts.h"

namespace figure {

namespace {

using sculpture::Bones;
using sculpture::Extent;
using sculpture::Sculpture;
using sculpture::Side;

// A centimetre has so many units, and the ground lies far below the picture.
constexpr float kScale = 1.4f;
constexpr Point kGround{50, 268};

/// How far a stone stands out somewhere, from -1 to 1: smooth faces that meet in sharp hollows.
float roughness(sculpture::Vector at) {
    float sum = 0;
    for (const float part : {0.5f, 0.3f, 0.2f}) {
        sum += part * (2 * std::abs(std::sin(at.x + 1.3f * std::sin(at.y + 0.6f * at.z))) - 1);
        at = sculpture::Vector{at.y + 0.4f * at.x, at.z - 0.5f * at.y, at.x + 0.3f * at.z} * 1.9f;
    }
    return sum;
}

}  // namespace

void paint(Brush& brush, const Looks& looks, const sculpture::Light& light) {
    // Large pictures are painted in bands, and most show only a part of him.
    if (!brush.reaches({-60, -60, 220, 260})) return;
    Sculpture sculpture(light);
    const Bones bones = sculpture::poseOf(looks);
    sculpture::somebody(sculpture, bones, looks, Extent::Half);
    if (looks.spell != nullptr) sculpture.add(sculpture::spellLight(bones, looks));
    sculpture.paint(brush, kGround, kScale);
}

void whole(Brush& brush, const Looks& looks) {
    if (!brush.reaches({-60, -60, 220, 280})) return;
    brush.ellipse({50, 147}, 34, 4).fillOut(0, 0, 0.6f, 0);
    Sculpture sculpture;
    sculpture::somebody(sculpture, sculpture::poseOf(looks), looks, Extent::Whole);
    sculpture.paint(brush, {50, 147}, 0.7f);
}

void onRock(Brush& brush, const Looks& looks, const sculpture::Light& light) {
    using sculpture::Chisel;
    using sculpture::Place;
    using sculpture::Vector;
    if (!brush.reaches({-60, -60, 220, 260})) return;
    Sculpture sculpture(light);
    Bones bones = sculpture::poseOf(looks);
    const Side ahead = looks.isTurnedRound() ? Side::Right : Side::Left;
    const float side = sculpture::sign(ahead);
    constexpr float kStep = 22;
    bones.step(ahead, Place({side * 20, kStep, 16}).at({}, {.aside = side * 24}));
    sculpture::somebody(sculpture, bones, looks, Extent::Whole);
    if (looks.spell != nullptr) sculpture.add(sculpture::spellLight(bones, looks));
    sculpture::Body& rock = sculpture.add(
        Place(), {.kind = sculpture::Stuff::Kind::Cloth, .colour = sculpture::colour(ink::kStone.middle)});
    Chisel(rock)
        .add(7)
        .slab({0, -26, 0}, {44, 25, 32}, 5, {.aside = 8, .lean = 3 * side})
        .slab({side * 24, kStep / 2 - 12, 15}, {17, kStep / 2 + 11, 18}, 4, {.aside = 24, .lean = 2 * side})
        .slab({side * 48, -34, 4}, {24, 24, 24}, 5, {.aside = -30, .nod = 6, .lean = -16 * side})
        .slab({-side * 46, -40, 8}, {30, 24, 26}, 5, {.aside = 34, .nod = 9, .lean = 18 * side})
        .slab({-side * 8, -50, 34}, {40, 28, 20}, 5, {.aside = -16, .nod = 20, .lean = -6})
        .ball({0, -80, 0}, {92, 40, 50});
    rock.relief = [](const Vector& at) { return 1.4f * roughness(at * 0.11f) + 0.5f * roughness(at * 0.37f); };
    rock.dye = [](const Vector& at, sculpture::Stuff& stuff) {
        // Moss grows in its hollows.
        const float rough = roughness(at * 0.11f);
        stuff.colour = (stuff.colour * (0.95f + 0.25f * rough))
                           .towards(sculpture::colour(0x6c7c3c), 0.5f * sculpture::rise(0.1f, -0.5f, rough));
    };
    sculpture.paint(brush, {50, 122}, 0.62f);
}

void bannerman(Brush& brush, const Looks& looks) {
    Sculpture sculpture;
    const Bones bones = sculpture::poseOf(looks);
    Looks withPole = looks;
    withPole.tool = Looks::Tool::Unarmed;
    sculpture::somebody(sculpture, bones, withPole, Extent::Half);
    sculpture::Body& pole =
        sculpture.add(bones.arm(Side::Right).hand,
                      {.kind = sculpture::Stuff::Kind::Leather, .colour = sculpture::colour(ink::kWood.middle)});
    sculpture::Chisel(pole).limb({0, -100, 0}, {0, 150, 0}, 1.7f, 1.7f);
    sculpture.paint(brush, kGround, kScale);
}

void head(Brush& brush, const Looks& looks) {
    Sculpture sculpture;
    Bones bones(looks);
    constexpr std::array kAside{34.0f, 20.0f, 4.0f};
    const float gaze = looks.gaze == Looks::Gaze::Left ? -1.0f : 1.0f;
    bones.head = sculpture::Place().at({}, {gaze * kAside[static_cast<size_t>(looks.pose)], looks.nod, looks.tilt});
    // His neck reaches down from there.
    bones.chest = sculpture::Place({0, -22, -2.5f});
    sculpture::head(sculpture, bones, looks);
    sculpture::hair(sculpture, bones, looks);
    sculpture::beard(sculpture, bones, looks);
    sculpture::headgear(sculpture, bones, looks);
    sculpture.paint(brush, {50, 56}, 3.7f);
}

void conjure(Brush& brush, const Looks& looks) {
    Sculpture sculpture;
    sculpture::spell(sculpture, sculpture::poseOf(looks), looks);
    sculpture.paint(brush, kGround, kScale);
}

}  // namespace figure
