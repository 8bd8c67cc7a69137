#include "sandbox/painter/sculpture/Parts.h"

namespace sculpture {

Bones poseOf(const Looks& looks) {
    Bones bones(looks);
    // The chest is turned away from what he holds.
    bones.turnChest({.aside = looks.isTurnedRound() ? 22.0f : -22.0f});
    const float gaze = looks.gaze == Looks::Gaze::Left ? -1.0f : 1.0f;
    constexpr std::array kAside{34.0f, 20.0f, 4.0f};
    bones.head =
        Place(bones.head.origin())
            .at({}, {.aside = gaze * kAside[static_cast<size_t>(looks.pose)], .nod = looks.nod, .lean = looks.tilt});
    if (looks.tool == Looks::Tool::Unarmed) return bones;
    const Side side = looks.isTurnedRound() ? Side::Left : Side::Right;
    bones.reach(side, Place::along({sign(side) * 24, 102, 20}, {0, 1, 0}, {sign(side) * -0.5f, 0, 1}),
                {sign(side), -1, -0.3f});
    return bones;
}

}  // namespace sculpture
