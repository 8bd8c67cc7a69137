#include "sandbox/painter/sculpture/Parts.h"

namespace sculpture {

void somebody(Sculpture& sculpture, const Bones& bones, const Looks& looks, Extent extent) {
    if (looks.cape != nullptr) cape(sculpture, bones, *looks.cape);
    if (extent == Extent::Whole) legs(sculpture, bones, looks);
    torso(sculpture, bones, looks);
    for (const Side side : kSides) arm(sculpture, bones, looks, side);
    head(sculpture, bones, looks);
    hair(sculpture, bones, looks);
    beard(sculpture, bones, looks);
    headgear(sculpture, bones, looks);
    tool(sculpture, bones, looks);
}

}  // namespace sculpture
