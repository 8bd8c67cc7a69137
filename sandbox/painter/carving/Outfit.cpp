#include "sandbox/painter/carving/Outfit.h"

#include "sandbox/painter/carving/Table.h"
#include "sandbox/painter/sculpture/Hand.h"
#include "sandbox/painter/sculpture/Tools.h"

namespace carving {

namespace {

using sculpture::Bones;
using sculpture::Holder;

/// Its head up on the right, with so much of its handle that the head is large.
void tool(Brush& brush, void (*make)(Sculpture&, const Holder&), float turn, Point hand, float scale) {
    Looks looks;
    looks.spell = &ink::kTurquoise;
    const Bones bones(looks, sculpture::Extent::Half);
    const Place grip = Place().at({}, {.lean = 38}).at({}, {.aside = turn});
    Sculpture things;
    make(things, {.bones = bones, .looks = looks, .side = sculpture::Side::Right, .grip = grip});
    present(brush, things, hand, scale);
}

}  // namespace

void cuirass(Brush& brush) {
    Looks looks;
    Bones bones(looks, sculpture::Extent::Half);
    bones.moveTo(Place().at({}, {.aside = -24}));
    Sculpture things;
    sculpture::torso(things, bones, looks);
    constexpr float kScale = 1.14f;
    constexpr float kMiddle = 103;
    present(brush, things, {50, 50 + kScale * kMiddle}, kScale);
}

void gauntlet(Brush& brush) {
    Looks looks;
    Bones bones(looks, sculpture::Extent::Half);
    bones.reach(sculpture::Side::Right, Place::along({27, 174, 8}, {1, 0, 0.4f}, {0, 1, 0.1f}), {1, -1, 0});
    Sculpture things;
    sculpture::arm(things, bones, looks, sculpture::Side::Right);
    constexpr float kScale = 2.4f;
    present(brush, things, Point{50, 50} + Point{-30, 164} * kScale, kScale);
}

void battleAxe(Brush& brush) {
    tool(brush, sculpture::axe, 72, {11, 84}, 1.95f);
}

void mageStaff(Brush& brush) {
    tool(brush, sculpture::staff, 0, {8, 98}, 1.65f);
}

}  // namespace carving
