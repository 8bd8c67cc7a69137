#include "sandbox/painter/sculpture/Parts.h"

namespace sculpture {

void tool(Sculpture& sculpture, const Bones& bones, const Looks& looks) {
    if (looks.tool == Looks::Tool::Unarmed) return;
    const Side side = looks.isTurnedRound() ? Side::Left : Side::Right;
    Body& body =
        sculpture.add(bones.arm(side).hand, {.kind = Stuff::Kind::Leather, .colour = colour(ink::kWood.middle)});
    Chisel(body).limb({0, -40, 0}, {0, 60, 0}, 1.4f, 1.4f);
}

}  // namespace sculpture
