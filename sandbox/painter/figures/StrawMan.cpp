/*
 * Builds a straw man for archers out of separate bodies and paints him in one go. Each helper adds
 * its body to the shared Sculpture and shapes it; strawMan() calls them all before it paints. They
 * share no measures but repeat the same coordinates, with lower y further down, so moving an arm
 * or the waist means changing sacks, ropes and sheaves together.
 */
#include "sandbox/painter/Brush.h"
#include "sandbox/painter/figures/Figure.h"
#include "sandbox/painter/sculpture/Patterns.h"
#include "sandbox/painter/sculpture/Wardrobe.h"

using namespace ink;

namespace figure {

namespace {

using sculpture::Body;
using sculpture::Chisel;
using sculpture::Sculpture;
using sculpture::Stuff;
using sculpture::Vector;

constexpr Ink kSack{0xe4c794, 0xa5814e, 0x442c16};
constexpr Ink kStraw{0xffe08a, 0xc08634, 0x56300e};
constexpr uint32_t kOldRed = 0x8c2e24;
const sculpture::Place kMan;

/// What is left of the rings to aim at, on coarse linen.
void dyeSack(const Vector& at, Stuff& own) {
    // The rings are centred on the big ball of putSacks(), at -61. The sine shifts their edges by
    // up to 0.6, so they look hand-painted: 10 from the middle is red, 6 is bare.
    const float far = std::hypot(at.x, at.y + 61) + 0.6f * std::sin(at.x * 0.7f + at.y * 0.5f);
    if (at.z > 0 && (far < 4 || (far > 8 && far < 11.5f))) own.colour = sculpture::colour(kOldRed);
    own.colour = own.colour * (0.92f + 0.08f * std::sin(3 * at.x) * std::sin(3 * at.y));
}

// The crossbar is 7 lower on the left, and the sleeves slope the same way.
void putPole(Sculpture& man) {
    Body& wood = man.add(kMan, sculpture::leatherOf(kWood));
    Chisel(wood).limb({0, -30, -10}, {-1, -160, -10}, 3.6f, 4).limb({-46, -46, -6}, {46, -39, -6}, 3, 3);
}

/// Old sacks, full of straw.
void putSacks(Sculpture& man) {
    Body& sack = man.add(kMan, sculpture::clothOf(kSack));
    Chisel(sack)
        .ball({0, -61, 0}, {20, 29, 15})
        .ball({-1, -21, 3}, {11, 14, 11})
        .add(3)
        .limb({-12, -43.6f, 0}, {-32, -45, -2}, 7.6f, 5.4f)
        .limb({12, -41.6f, 0}, {32, -40, -2}, 7.6f, 5.4f);
    sack.relief = [](const Vector& at) {
        return 0.8f * std::sin(at.y * 0.5f + 2 * std::sin(at.x * 0.3f)) * std::sin(at.x * 0.42f + 1);
    };
    sack.dye = dyeSack;
}

// Neck, waist and both wrists; the wrist rings sit just inside the sleeves' ends at -32 and 32.
void putRopes(Sculpture& man) {
    Body& rope = man.add(kMan, sculpture::leatherOf(kThatch));
    Chisel(rope)
        .ring({0, -34, 2}, {9, 1.6f, 9}, 1.5f)
        .ring({0, -84, 0}, {13, 1.6f, 10}, 1.5f)
        .ring({-31, -45, -2}, {5.4f, 1.4f, 5.4f}, 1.3f, {.lean = 90})
        .ring({31, -40, -2}, {5.4f, 1.4f, 5.4f}, 1.3f, {.lean = 90});
    rope.relief = [](const Vector& at) { return 0.4f * std::sin(2.4f * (at.x + at.y) + 2 * at.z); };
}

/// Straw that looks out of an end.
void putSheaf(Sculpture& man, const Vector& from, const Vector& way, float wide) {
    const Chisel straw(man.add(kMan, {.kind = Stuff::Kind::Hair, .colour = sculpture::colour(kStraw.middle)}));
    constexpr int kStalks = 26;
    // Square to the way within the picture's plane. The way must not point straight along z, or no
    // such direction exists.
    const Vector across = way.cross({0, 0, 1}).unit();
    for (int i = 0; i < kStalks; ++i) {
        const Vector aside = across * (wide * (2 * strewn(i) - 1)) + Vector{0, 0, wide * (2 * strewn(i, 1) - 1)};
        // Stalks start at 0.6 of their offset and end at 1.5, so the sheaf fans out.
        straw.limb(from + aside * 0.6f, from + aside * 1.5f + way * (0.7f + 0.5f * strewn(i, 2)), 0.9f, 0.4f);
    }
}

/// An old one, with a dent in it.
void putHelmet(Sculpture& man) {
    // The slab's middle at -34 and its 18 make -16, the height at which the brim is set.
    Body& helmet = man.add(kMan, sculpture::metalOf(kSteel));
    Chisel(helmet)
        .ball({-1, -14, 3}, {14, 17, 15})
        .carve(0.5f)
        .slab({0, -34, 3}, {30, 18, 30}, 0)
        .carve(3)
        .ball({8, -3, 18}, 6)
        .add(0.5f)
        .cone({-1, -16, 3}, {17, 1.2f, 18}, 0.9f, 0.6f);
    helmet.relief = sculpture::wear;
}

}  // namespace

void strawMan(Brush& brush) {
    Sculpture man;
    putPole(man);
    putSacks(man);
    putRopes(man);
    putSheaf(man, {-34, -45, -2}, {-14, -6, 0}, 4);
    putSheaf(man, {34, -40, -2}, {14, -6, 0}, 4);
    putSheaf(man, {0, -86, 0}, {0, -18, 0}, 10);
    putHelmet(man);
    brush.keepPlain();
    man.paint(brush, {50, 0}, 1);
}

}  // namespace figure
