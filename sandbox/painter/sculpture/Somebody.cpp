#include "sandbox/painter/sculpture/Parts.h"

namespace sculpture {

namespace {

/// Faces tell most: they are larger than in life, and most of all on those who are seen from afar.
float headSize(const Looks& looks) {
    return looks.isAfar ? 1.24f : 1.14f;
}

/// As it sits on him.
void wear(Sculpture& sculpture, Bones bones, const Looks& looks) {
    bones.head = bones.head.at({}, {.nod = 30 * (looks.loose - 1), .lean = looks.slips});
    const size_t first = sculpture.count();
    headgear(sculpture, bones, looks);
    if (looks.loose != 1) sculpture.enlarge(first, bones.head.origin(), looks.loose);
}

}  // namespace

void somebody(Sculpture& sculpture, const Bones& bones, const Looks& looks, Extent extent) {
    if (looks.cape != nullptr) cape(sculpture, bones, *looks.cape);
    if (extent == Extent::Whole) legs(sculpture, bones, looks);
    torso(sculpture, bones, looks);
    for (const Side side : kSides) arm(sculpture, bones, looks, side);
    const size_t first = sculpture.count();
    head(sculpture, bones, looks);
    hair(sculpture, bones, looks);
    beard(sculpture, bones, looks);
    wear(sculpture, bones, looks);
    constexpr Vector kNeck{0, -15, -2};
    sculpture.enlarge(first, bones.head.out(kNeck), headSize(looks));
    tool(sculpture, bones, looks);
}

}  // namespace sculpture
