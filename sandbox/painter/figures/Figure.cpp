/*
 * Turns descriptions of people and beasts into pictures by way of a short-lived solid model. Every
 * function fills a Sculpture of its own with bodies, then paints it onto the Brush with a ground
 * point and a scale, so nothing is kept between calls. For people the Bones from poseOf come
 * first, because the body, the light of a spell and a held pole are all placed by them.
 */
#include "sandbox/painter/figures/Figure.h"

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/sculpture/Dragon.h"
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
    brush.keepPlain();
    Sculpture sculpture(light);
    const Bones bones = sculpture::poseOf(looks);
    sculpture::somebody(sculpture, bones, looks, Extent::Half);
    // Goes in before the sculpture is painted, so that the glow can fall on the figure itself.
    if (looks.spell != nullptr) sculpture.add(sculpture::spellLight(bones, looks));
    sculpture.paint(brush, kGround, kScale);
}

void whole(Brush& brush, const Looks& looks) {
    if (!brush.reaches({-60, -60, 220, 280})) return;
    // The shadow is centred on {50, 147}, the point the sculpture stands on below; the two have to
    // move together.
    brush.ellipse({50, 147}, 34, 4).fillOut(0, 0, 0.6f, 0);
    brush.keepPlain();
    Sculpture sculpture;
    sculpture::somebody(sculpture, sculpture::poseOf(looks, Extent::Whole), looks, Extent::Whole);
    sculpture.paint(brush, {50, 147}, 0.7f);
}

void bannerman(Brush& brush, const Looks& looks) {
    Sculpture sculpture;
    // The pose comes from the unchanged looks and only the copy is disarmed, so the arm is still
    // held as for his tool while the hand is free for the pole.
    const Bones bones = sculpture::poseOf(looks);
    Looks withPole = looks;
    withPole.tool = Looks::Tool::Unarmed;
    sculpture::somebody(sculpture, bones, withPole, Extent::Half);
    sculpture::Body& pole =
        sculpture.add(bones.arm(Side::Right).hand,
                      {.kind = sculpture::Stuff::Kind::Leather, .colour = sculpture::colour(ink::kWood.middle)});
    sculpture::Chisel(pole).limb({0, -100, 0}, {0, 150, 0}, 1.7f, 1.7f);
    // However broad his shoulders are, the pole is where its flag begins.
    constexpr float kPole = 27.5f;
    // A hand at x 25 gives 2.5, and the picture moves 1.4 times that, 3.5 units, to the right.
    const float aside = kPole - bones.arm(Side::Right).hand.origin().x;
    sculpture.paint(brush, kGround + Point{kScale * aside, 0}, kScale);
}

void conjure(Brush& brush, const Looks& looks) {
    Sculpture sculpture;
    sculpture::spell(sculpture, sculpture::poseOf(looks), looks);
    sculpture.paint(brush, kGround, kScale);
}

void dragon(Brush& brush, const sculpture::Light& light) {
    Sculpture sculpture(light);
    sculpture::dragon(sculpture, sculpture::Place().at({}, {.aside = 52, .nod = 6, .lean = 4}));
    sculpture.paint(brush, {46, 44}, 0.92f);
}

void mammoth(Brush& brush, const Ink* cloth, sculpture::MammothPose pose) {
    brush.keepPlain();
    brush.ellipse({54, 95}, 50, 5).fillOut(0, 0, 0.6f, 0);
    Sculpture sculpture;
    sculpture::mammoth(sculpture, sculpture::Place().at({}, {.aside = 56}), cloth, pose);
    sculpture.paint(brush, {37, 97}, 0.315f);
}

}  // namespace figure
