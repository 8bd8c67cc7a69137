/*
 * Shapes both legs of a figure from its bones and from what its Looks say it wears. For each side
 * a Limb first turns the bones into places and sizes, and trousers, boot and greave shape by
 * these. Heights on a shin count down from the knee, those on a foot up from the ground below it.
 */
#include "sandbox/painter/sculpture/Wardrobe.h"

namespace sculpture {

namespace {

constexpr float kAnkle = 8;

/// One leg of somebody, with places that follow its bones.
struct Limb {
    // The shin's place starts at the knee and points up from the ankle, so its heights go from 0
    // to -length. A leg thicker than 7.6 gets a larger foot, at 9.12 by 1.2. The members are made
    // in the order of their declaration and use earlier ones, so that order must stay.
    Limb(const Bones& bones, Side side)
        : leg(bones.leg(side)),
          thick(bones.frame.leg),
          large(bones.frame.boot * std::max(1.0f, thick / 7.6f)),
          ankle(leg.foot.out({0, kAnkle, 0})),
          shin(Place::along(leg.knee, leg.knee - ankle, leg.foot.front())),
          length((leg.knee - ankle).length()) {}

    const Bones::Leg& leg;
    float thick;
    /// How large his foot is.
    float large;
    Vector ankle;
    Place shin;
    float length;
};

void trousers(Body& body, const Limb& limb) {
    const float thick = limb.thick;
    // Hip, knee and ankle are in the numbers of the whole figure, hence the plain Place; the calf
    // is told in those of the shin.
    const Chisel chisel(body, Place());
    chisel.limb(limb.leg.hip, limb.leg.knee, 1.12f * thick, 0.8f * thick);
    chisel.add(2).limb(limb.leg.knee, limb.ankle, 0.74f * thick, 0.55f * thick);
    Chisel(body, limb.shin).add(3).ball({0, -10, -2.2f}, {0.72f * thick, 9, 0.72f * thick});
}

void boot(Sculpture& sculpture, const Limb& limb, const Stuff& leather, float high) {
    const float wide = 0.66f * limb.thick + 1;
    Body& body = sculpture.add(limb.shin, leather);
    // The boot begins 2 below the ankle, and its height counts from there: with a length of 40 and
    // a height of 26 it goes from -42 to -16.
    const float from = -limb.length - 2;
    Chisel(body).cone({0, from + high / 2, -0.6f}, {0.86f * wide, high / 2, wide}, 1.22f, 0.8f);
    // Slippers, and boots under greaves, are just kAnkle high and so get no cuff.
    if (high > kAnkle)
        Chisel(body).add(0.6f).cone({0, from + high - 2, -0.6f}, {1.32f * wide, 2.2f, 1.42f * wide}, 1.08f, 0.9f);
    const Chisel foot(body, limb.leg.foot);
    const float large = limb.large;
    foot.add(2.5f).ball({0, 4.5f, -1}, Vector{4.5f, 5.5f, 6.2f} * large);
    foot.add(3).ball({0, 3.2f * large, 9 * large}, Vector{4.9f, 4, 8.2f} * large);
    // Cuts the foot flat at -9.2 + 10 = 0.8. The sole begins at 0 and reaches 1.8 or more, so it
    // covers the cut.
    foot.carve(0.5f).slab({0, -9.2f, 4}, {12, 10, 24}, 0);
    Body& sole = sculpture.add(limb.leg.foot, leatherOf(ink::kCoal));
    Chisel(sole)
        .cone({0, 0.9f, 8.8f * large}, {4.5f * large, 0.9f, 7.9f * large}, 0.98f, 0.5f)
        .cone({0, 1.4f, -1.4f * large}, {4.1f * large, 1.4f, 5.2f * large}, 0.98f, 0.5f);
}

/// Plates on shins and knees.
void greave(Sculpture& sculpture, const Limb& limb, const Stuff& metal, const Stuff& edging) {
    const float wide = 0.8f * limb.thick;
    const float length = limb.length;
    Body& body = sculpture.add(limb.shin, metal);
    const Chisel chisel(body);
    chisel.cone({0, -0.54f * length, 0}, {0.86f * wide + 1.3f, 0.4f * length, 0.95f * wide + 1.5f}, 1.16f, 0.8f);
    chisel.add(4).ball({0, -0.34f * length, -2.2f}, {wide + 0.8f, 0.24f * length, wide + 1});
    chisel.add(2).limb({0, -0.16f * length, wide + 1.6f}, {0, -0.88f * length, 0.9f * wide + 1}, 1, 0.8f);
    chisel.add(0.3f).ball({0, 0.5f, 1.8f}, {wide + 1.8f, 5.4f, wide + 1.6f});
    const float hem = -0.9f * length;
    // Shares hem and width with the relief, so that the gold lies on the raised rim. Both copy
    // their values, since the limb is gone after its turn of the loop in legs.
    body.dye = [hem, gold = edging.colour](const Vector& at, Stuff& stuff) {
        stuff.colour = stuff.colour.towards(gold, line(at.y, hem, 1.8f));
    };
    body.relief = [hem](const Vector& at) {
        // Its two halves are riveted at the side.
        return 0.3f * line(at.y, hem, 1.8f) + rivets(at.y, at.z + 1.5f, 5) + wear(at);
    };
    Chisel(sculpture.add(limb.shin, edging))
        .ring({0, -4.4f, 1}, {1.1f * wide + 1.2f, 0.9f, 1.15f * wide + 1.5f}, 0.6f)
        .ball({0, 1, wide + 3.2f}, {1.6f, 2, 0.9f});
}

}  // namespace

void legs(Sculpture& sculpture, const Bones& bones, const Looks& looks) {
    const bool isArmoured = looks.chest == Looks::Chest::Plate || looks.hasMail();
    const Stuff leather = leatherOf(ink::kLeather);
    // looks.trousers must be set unless a jerkin is worn, and looks.metal wherever there is plate
    // or mail.
    Body& body = sculpture.add(Place(), clothOf(looks.chest == Looks::Chest::Jerkin ? ink::kEarth : *looks.trousers));
    for (const Side side : kSides) {
        const Limb limb(bones, side);
        if (looks.chest == Looks::Chest::Robe) {
            // Slippers of the same cloth: boots would show through it at a bent knee.
            if (!kneels(bones)) boot(sculpture, limb, clothOf(looks.coat()), kAnkle);
            continue;
        }
        trousers(body, limb);
        if (looks.isAfar) {
            // One boot over 0.9 of the shin takes the place of boot and greave, in metal for the
            // armoured.
            boot(sculpture, limb, isArmoured ? metalOf(*looks.metal) : leather, 0.9f * limb.length);
            continue;
        }
        boot(sculpture, limb, leather, isArmoured ? kAnkle : 26.0f);
        if (isArmoured) greave(sculpture, limb, metalOf(*looks.metal), metalOf(edgingOf(*looks.metal)));
    }
}

}  // namespace sculpture
