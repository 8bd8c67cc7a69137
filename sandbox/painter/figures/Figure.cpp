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
        .slab({0, -26, 0}, {44, 25, 32}, 3, {.aside = 8, .lean = 3 * side})
        .slab({side * 24, kStep / 2 - 12, 15}, {16, kStep / 2 + 11, 17}, 2.5f, {.aside = 24})
        .slab({side * 46, -30, 4}, {20, 22, 22}, 3, {.aside = -30, .nod = 6, .lean = -12 * side})
        .slab({-side * 44, -38, 8}, {26, 22, 24}, 3, {.aside = 34, .nod = 9, .lean = 14 * side})
        .slab({-side * 8, -44, 34}, {30, 26, 18}, 3, {.aside = -16, .nod = 14, .lean = -6});
    const auto cracks = [](const Vector& at) {
        return std::sin(0.9f * at.x + 2.1f * std::sin(0.5f * at.y + 0.3f * at.z)) *
               std::sin(0.8f * at.y + 1.7f * std::sin(0.7f * at.x + 0.4f * at.z));
    };
    rock.relief = [cracks](const Vector& at) { return 0.25f * cracks(at); };
    rock.dye = [cracks](const Vector& at, sculpture::Stuff& stuff) {
        stuff.colour = stuff.colour * (0.9f + 0.12f * cracks(at));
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
