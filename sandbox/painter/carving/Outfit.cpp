/*
 * Shows single pieces of armour by posing the bones of a default figure and carving just the torso
 * or one arm from them. The pose must be set before the part is carved.
 */
#include "sandbox/painter/carving/Outfit.h"

#include "sandbox/painter/carving/Table.h"
#include "sandbox/painter/figures/Looks.h"
#include "sandbox/painter/sculpture/Parts.h"

namespace carving {

using sculpture::Bones;

void cuirass(Brush& brush) {
    Looks looks;
    Bones bones(looks, sculpture::Extent::Half);
    bones.moveTo(Place().at({}, {.aside = -24}));
    Sculpture things;
    sculpture::torso(things, bones, looks);
    constexpr float kScale = 1.14f;
    constexpr float kMiddle = 103;
    // Moves the height of 103 on the figure to the middle of the picture, at 50.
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

}  // namespace carving
