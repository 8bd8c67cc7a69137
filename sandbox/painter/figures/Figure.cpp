#include "sandbox/painter/figures/Figure.h"

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Matter.h"
#include "sandbox/painter/sculpture/Parts.h"
#include "sandbox/painter/sculpture/Stonework.h"

namespace figure {

namespace {

using sculpture::Bones;
using sculpture::Extent;
using sculpture::Sculpture;
using sculpture::Side;

// A centimetre has so many units, and the ground lies far below the picture.
constexpr float kScale = 1.4f;
constexpr Point kGround{50, 268};
// The same of somebody who is seen as a whole, above what he stands on.
constexpr float kOnWallScale = 0.62f;
constexpr Point kOnWall{50, 122};

}  // namespace

void paint(Brush& brush, const Looks& looks, const sculpture::Light& light) {
    // Large pictures are painted in bands, and most show only a part of him.
    if (!brush.reaches({-60, -60, 220, 260})) return;
    brush.keepPlain();
    Sculpture sculpture(light);
    const Bones bones = sculpture::poseOf(looks);
    sculpture::somebody(sculpture, bones, looks, Extent::Half);
    if (looks.spell != nullptr) sculpture.add(sculpture::spellLight(bones, looks));
    sculpture.paint(brush, kGround, kScale);
}

void whole(Brush& brush, const Looks& looks) {
    if (!brush.reaches({-60, -60, 220, 280})) return;
    brush.ellipse({50, 147}, 34, 4).fillOut(0, 0, 0.6f, 0);
    brush.keepPlain();
    Sculpture sculpture;
    sculpture::somebody(sculpture, sculpture::poseOf(looks), looks, Extent::Whole);
    sculpture.paint(brush, {50, 147}, 0.7f);
}

void onWall(Brush& brush, const Looks& looks, const sculpture::Light& light) {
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
    constexpr float kCourse = 11;
    const Place ground = Place().at({}, {.aside = -11 * side});
    if (looks.scene == Looks::Scene::Tavern) {
        // On the floor, with a foot on a chest.
        sculpture::Body& wood = sculpture.add(ground, matter::leather(matter::kWood));
        wood.dye = matter::boards(kCourse);
        Chisel(wood).slab({0, -8 * kCourse, 0}, {150, 8 * kCourse, 34}, 1);
        Chisel(wood).slab({side * 26, kStep - kCourse, 14}, {24, kCourse, 18}, 2);
        return sculpture.paint(brush, kOnWall, kOnWallScale);
    }
    const Chisel wall(sculpture::stonework(sculpture, ground, ink::kStone.middle, kCourse));
    wall.slab({0, -8 * kCourse, 0}, {150, 8 * kCourse, 34}, 1);
    for (const float x : {26.0f, 110.0f, -58.0f, -142.0f})
        wall.slab({side * x, kStep - kCourse, 14}, {19, kCourse, 18}, 1);
    sculpture.paint(brush, kOnWall, kOnWallScale);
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

void conjure(Brush& brush, const Looks& looks) {
    Sculpture sculpture;
    sculpture::spell(sculpture, sculpture::poseOf(looks), looks);
    sculpture.paint(brush, kGround, kScale);
}

}  // namespace figure
