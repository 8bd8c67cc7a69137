/*
 * Builds a trotting sheep with helmet and scarf; z runs from its tail to its muzzle, y upwards
 * from the ground. bewitchedSoldier() hands one place to the helpers, and each of them adds its
 * own bodies, with a separate one for each material. Wool, legs, face and scarf share the ground's
 * coordinates, so their numbers can be compared directly. The helmet has axes of its own, set from
 * kPoll.
 */
#include "sandbox/painter/sculpture/Sheep.h"

#include <cmath>

#include "sandbox/painter/sculpture/Locks.h"
#include "sandbox/painter/sculpture/Patterns.h"

using namespace ink;

namespace sculpture {

namespace {

/// Between its ears.
constexpr Vector kPoll{0, 82, 42};

void sheepsWool(Sculpture& sculpture, const Place& ground) {
    Body& wool = sculpture.add(ground, {.kind = Stuff::Kind::Hair, .colour = colour(0xf4ead6), .gloss = -0.5f});
    const Chisel chisel(wool);
    chisel.ball({0, 54, 0}, {25, 26, 38});
    chisel.add(6).ball({0, 62, 28}, {20, 22, 18}).ball({0, 58, -28}, {22, 22, 17});
    chisel.add(4).limb({0, 70, 34}, {0, 80, 40}, 15, 12).ball({0, 62, -46}, {6, 8, 7});
    // A tuft on its brow, below the helmet.
    chisel.add(3).ball(kPoll + Vector{0, 1, 6}, {9, 6, 7});
    // Three crossing waves part the fleece into curls. The root lets each rise steeply from its
    // edge: a product of 0.04 already gives 1.4, and 1 gives 7.
    wool.relief = [](const Vector& at) {
        const float curls = std::sin(0.42f * at.x + 0.2f * at.z) *
                            std::sin(0.46f * at.y + 0.9f * std::sin(0.2f * at.z)) *
                            std::sin(0.4f * at.z + 0.12f * at.y);
        return 7 * std::sqrt(std::abs(curls));
    };
    // Darkens it towards the belly: full colour from a height of 62 upwards, 0.66 of it at 30 and
    // below.
    wool.dye = [](const Vector& at, Stuff& stuff) {
        stuff.colour = stuff.colour * between(0.66f, 1, smooth(30, 62, at.y));
    };
}

// One front leg and the hind leg across from it are lifted, with hoofs at 12 and 14 instead of 5.
void sheepsLegs(Sculpture& sculpture, const Place& ground) {
    struct Leg {
        Vector knee;
        Vector hoof;
    };
    /// At a trot.
    constexpr Leg kLegs[] = {{{-12, 26, 36}, {-12, 12, 30}},
                             {{12, 24, 20}, {12, 5, 14}},
                             {{-12, 24, -22}, {-12, 5, -30}},
                             {{12, 28, -34}, {12, 14, -46}}};
    Body& body = sculpture.add(ground, {.kind = Stuff::Kind::Hair, .colour = colour(0x3c2e2a)});
    for (const Leg& leg : kLegs) {
        // Starts inside the wool, so that the upper end of the leg stays hidden; the sign of the
        // knee's z tells front legs from hind ones.
        const Vector top{leg.knee.x, 44, leg.knee.z > 0 ? 24.0f : -26.0f};
        Chisel(body)
            .add(2)
            .limb(top, leg.knee, 5.4f, 3.8f)
            .limb(leg.knee, leg.hoof, 3.7f, 3)
            .ball(leg.hoof, {4, 3.8f, 5});
    }
}

/// It can't believe it.
void sheepsFace(Sculpture& sculpture, const Place& ground) {
    Body& body = sculpture.add(ground, {.kind = Stuff::Kind::Hair, .colour = colour(0x4a3a34)});
    Chisel(body).add(4).limb({0, 78, 46}, {0, 66, 62}, 10.5f, 7.4f).limb({0, 72, 48}, {0, 62, 60}, 9, 6);
    for (const float side : kBothSides)
        Chisel(body).add(2).ball({side * 17, 74, 42}, {9, 3.4f, 5}, {.lean = side * 18});
    Body& eyes = sculpture.add(ground, {.kind = Stuff::Kind::Eye, .colour = colour(0xfffdf4)});
    for (const float side : kBothSides) Chisel(eyes).ball({side * 7.4f, 78, 55}, 4.6f);
    eyes.dye = [](const Vector& at, Stuff& stuff) {
        // Dropping the sign of x serves both eyes. The pupil's centre is 3.2 outwards and 3
        // forwards from the eye's, 4.4 in all, just below the surface at 4.6.
        const Vector off = Vector{std::abs(at.x), at.y, at.z} - Vector{10.6f, 78, 58};
        if (off.length() < 2.6f) stuff.colour = colour(0x14100c);
    };
    Body& mouth = sculpture.add(ground, {.kind = Stuff::Kind::Skin, .colour = colour(0xe08a84)});
    Chisel(mouth).ball({0, 60, 64}, {4.2f, 2.8f, 3.4f});
}

void sheepsHelmet(Sculpture& sculpture, const Place& ground, bool hasHorns) {
    const Place head = ground.at(kPoll + Vector{0, 7, 1}, {.nod = 10});
    Body& steel = sculpture.add(head, {.kind = Stuff::Kind::Metal, .colour = colour(0xaeb8c8)});
    Chisel(steel).ball({0, 1, 0}, {13, 11, 14});
    // Carving acts on the shapes before it, so it has to follow the ball. It takes away what is
    // below -3, and the rim around -2.5 covers the cut.
    Chisel(steel).carve(0.5f).slab({0, -12, 0}, {20, 9, 20}, 1);
    steel.relief = wear;
    Body& rim = sculpture.add(head, {.kind = Stuff::Kind::Metal, .colour = colour(hasHorns ? 0x8a6a3a : 0x96a2b4)});
    Chisel(rim).cone({0, -2.5f, 0}, {hasHorns ? 14.5f : 20.0f, 1.6f, hasHorns ? 15.5f : 21.0f}, 0.8f, 0.8f);
    if (!hasHorns) return;
    Body& horns = sculpture.add(head, {.kind = Stuff::Kind::Leather, .colour = colour(0xe8d8b4), .gloss = 1});
    for (const float side : kBothSides)
        Chisel(horns).lock({{side * 12, 3, 0}, {side * 22, 5, 0}, {side * 26, 14, 1}, {side * 22, 22, 3}}, 4.2f, 0.6f);
}

}  // namespace

void bewitchedSoldier(Sculpture& sculpture, const Place& ground, const Ink& scarf, bool hasHorns) {
    sheepsWool(sculpture, ground);
    sheepsLegs(sculpture, ground);
    sheepsFace(sculpture, ground);
    sheepsHelmet(sculpture, ground, hasHorns);
    Body& cloth = sculpture.add(ground, {.kind = Stuff::Kind::Cloth, .colour = colour(scarf.middle)});
    Chisel(cloth).ring({0, 70, 36}, {18, 4, 17}, 2.4f, {.nod = 52});
    Chisel(cloth).lock({{-14, 62, 46}, {-20, 54, 44}, {-24, 42, 38}}, 4.4f, 3);
}

}  // namespace sculpture
