#include "sandbox/painter/sculpture/Hand.h"

namespace sculpture {

void arm(Sculpture& sculpture, const Bones& bones, const Looks& looks, Side side) {
    const Bones::Arm& arm = bones.arm(side);
    const float thick = bones.frame.arm;
    Body& sleeve = sculpture.add(Place(), {.kind = Stuff::Kind::Cloth, .colour = colour(looks.cloth->middle)});
    const Vector wrist = arm.hand.out({0, 0, -7 * bones.frame.hand});
    Chisel(sleeve).limb(arm.shoulder, arm.elbow, thick * 1.2f, thick).limb(arm.elbow, wrist, thick, 0.7f * thick);
    hand(sculpture, bones, looks, side);
}

}  // namespace sculpture
