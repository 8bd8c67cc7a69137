#include "sandbox/painter/sculpture/Wardrobe.h"

namespace sculpture {

namespace {

/// How far a place of the breastplate is within its upper part: less than 0 on the plate below, which ends in a point.
float aboveWaistPlate(const Vector& at) {
    const float x = std::abs(at.x);
    return at.y + 15.5f + 0.55f * x + 2.2f * rise(4, 0, x);
}

/// The edges of a breastplate: at the neck, at the arms and of the plate at the waist.
float breastEdges(const Vector& at, float wide) {
    const float x = std::abs(at.x);
    const float neck = std::sqrt(at.x * at.x / 1.35f + (at.y - 4) * (at.y - 4));
    const float arms = x - 0.8f * wide + 0.012f * (at.y + 13) * (at.y + 13);
    return std::max({line(neck, 8.6f, 1.5f), line(arms, 0, 1.5f), line(aboveWaistPlate(at), 0.2f, 1.5f)});
}

/// Collar of plates around the neck.
void gorget(Sculpture& sculpture, const Bones& bones, const Stuff& metal, const Stuff& edging) {
    const float wide = bones.frame.neck + 3.6f;
    Body& body = sculpture.add(bones.chest, metal);
    Chisel(body)
        .cone({0, 1.5f, -1.5f}, {wide + 3, 2.2f, wide + 2}, 0.8f, 0.5f)
        .cone({0, 4, -1.8f}, {wide + 0.7f, 2.4f, wide + 0.2f}, 0.88f, 0.5f);
    Body& edge = sculpture.add(bones.chest, edging);
    Chisel(edge).ring({0, 6.3f, -1.8f}, {0.88f * wide + 0.5f, 0.7f, 0.88f * wide}, 0.6f);
}

/// Plates from the belt down to the thighs, with cloth between them.
void faulds(Sculpture& sculpture, const Bones& bones, const Stuff& metal, const Stuff& edging) {
    const Frame& frame = bones.frame;
    Body& body = sculpture.add(bones.hips, metal);
    const Chisel chisel(body);
    for (int i = 0; i < 3; ++i) {
        const auto step = static_cast<float>(i);
        chisel.cone({0, 8.5f - 3.6f * step, 0}, {frame.hips + 1.2f + 0.9f * step, 2.6f, 11.2f + 0.8f * step}, 0.93f,
                    0.4f);
    }
    body.relief = wear;
    for (const Side side : kSides) {
        const Bones::Leg& leg = bones.leg(side);
        const Place thigh = Place::along(leg.hip, leg.hip - leg.knee, bones.hips.front());
        Body& tasset = sculpture.add(thigh, metal);
        Chisel(tasset).cone({sign(side) * 1.5f, -11, 0}, {frame.leg + 3.4f, 8, frame.leg + 4}, 0.92f, 0.5f);
        const Vector gold = edging.colour;
        tasset.dye = [gold](const Vector& at, Stuff& stuff) {
            if (at.y < -17.2f) stuff.colour = gold;
        };
        tasset.relief = [](const Vector& at) {
            return 0.3f * rise(-17, -17.4f, at.y) + 0.3f * rise(-10, -10.4f, at.y) + wear(at);
        };
    }
}

}  // namespace

void plateArmour(Sculpture& sculpture, const Bones& bones, const Looks& looks) {
    const Stuff metal = metalOf(*looks.metal);
    const Stuff edging = metalOf(edgingOf(*looks.metal));
    Body& body = sculpture.add(bones.chest, metal);
    trunk(body, bones, looks, 1.3f);
    Chisel(body).add(5).limb({0, -5, 11.5f}, {0, -24, 11.5f}, 1.6f, 1.2f);
    const float wide = bones.frame.chest;
    body.dye = [wide, gold = edging.colour](const Vector& at, Stuff& stuff) {
        stuff.colour = stuff.colour.towards(gold, breastEdges(at, wide));
    };
    body.relief = [wide](const Vector& at) {
        return 0.35f * breastEdges(at, wide) + 0.5f * rise(0.3f, -0.3f, aboveWaistPlate(at)) + wear(at);
    };
    gorget(sculpture, bones, metal, edging);
    faulds(sculpture, bones, metal, edging);
    belt(sculpture, bones, looks, leatherOf(ink::kLeather));
    if (!looks.hasFur()) pauldrons(sculpture, bones, metal, edging, 1.12f);
}

void scaleArmour(Sculpture& sculpture, const Bones& bones, const Looks& looks) {
    Body& body = sculpture.add(bones.chest, metalOf(*looks.metal));
    trunk(body, bones, looks, 1);
    belt(sculpture, bones, looks, leatherOf(ink::kLeather));
    if (!looks.hasFur()) pauldrons(sculpture, bones, leatherOf(ink::kLeather), metalOf(edgingOf(*looks.metal)), 1);
}

}  // namespace sculpture
