#include "sandbox/painter/figures/Figure.h"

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
