#include "sandbox/painter/sculpture/Parts.h"

namespace sculpture {

void legs(Sculpture& sculpture, const Bones& bones, const Looks& looks) {
    Body& body = sculpture.add(bones.hips, {.kind = Stuff::Kind::Cloth, .colour = colour(looks.cloth->dark)});
    for (const Side side : kSides) {
        const Bones::Leg& leg = bones.leg(side);
        const float thick = bones.frame.leg;
        const Chisel chisel(body, Place());
        chisel.limb(leg.hip, leg.knee, thick, 0.72f * thick)
            .limb(leg.knee, leg.foot.out({0, 8, 0}), 0.72f * thick, 0.48f * thick);
        chisel.limb(leg.foot.out({0, 4, 0}), leg.foot.out({0, 3, 14}), 4, 3);
    }
}

}  // namespace sculpture
