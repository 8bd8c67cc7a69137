/*
 * Dresses a figure in armour with a cloth panel over it and a wide pleated skirt. uniform shapes
 * the trunk and lets one dye paint panel, edging and print onto it, then adds skirt, belt and,
 * where wanted, pauldrons. wideSkirt builds cloth around the hips and both legs, cuts it off at
 * the hem and pleats the result.
 */
#include "sandbox/painter/sculpture/Print.h"
#include "sandbox/painter/sculpture/Wardrobe.h"

namespace sculpture {

namespace {

/// Pleated, with a seam of gold or of his lord's colour, and blown backwards by the wind.
void wideSkirt(Sculpture& sculpture, const Bones& bones, const Looks& looks) {
    constexpr float kLong = 28;
    const Vector hips = bones.hips.origin();
    // It leaves the boots free, however low he stoops.
    constexpr float kLowest = 22;
    // Hips at 45 give a length of 23, hips at 90 the full 28.
    const float high = std::min(kLong, hips.y - kLowest);
    // The body's place lies at the hem, so that y counts upwards from there in the cut, the border
    // and the pleats.
    const Place hem = Place::along(hips - bones.hips.up() * high, bones.hips.up()).at({}, {.lean = 9});
    Body& body = sculpture.add(hem, clothOf(looks.coat()));
    const float wide = bones.frame.leg;
    Chisel(body, bones.hips).ball({0, 4, 0}, {bones.frame.hips + 2, 11, 13});
    // Legs are told in the numbers of space, not in those of the hem.
    const Chisel chisel(body, Place());
    float upright = 1;
    for (const Bones::Leg& leg : bones.legs) {
        // It slides back from a raised knee, and falls closely from one that isn't.
        const float own = hanging(bones, leg);
        const Vector last = leg.hip.towards(leg.knee, between(0.66f, 1, own));
        const Vector end = last - Vector{0, between(3, 16, own), 0};
        chisel.add(6)
            .limb(leg.hip, last, 1.2f * wide, between(1.02f, 1.12f, own) * wide)
            .limb(last, end, between(0.9f, 1.12f, own) * wide, between(0.8f, 1.4f, own) * wide);
        // One raised knee is enough to take the swing out of the whole skirt.
        upright = std::min(upright, own);
    }
    // Where he stands it swings wide.
    chisel.add(7).limb(hips, bones.hips.out({0, -30, -19 * upright}), 11, between(8, 15, upright));
    chisel.add(7).limb(hips, bones.hips.out({0, -30, 6 * upright}), 11, between(8, 17, upright));
    // Takes away all below the hem, and so must follow everything that is added.
    Chisel(body).carve(0.6f).slab({0, -40, 0}, {80, 40, 80}, 0);
    const auto pleats = [](const Vector& at) {
        // Nine folds, deep at the hem and gone towards the waist. Dye and relief share them, so
        // that light and shape agree.
        return std::sin(9 * std::atan2(at.x, at.z)) * smooth(kLong + 4, 4, at.y);
    };
    const Stuff border = looks.tunic != nullptr ? clothOf(*looks.cloth) : metalOf(ink::kGold);
    body.dye = [=](const Vector& at, Stuff& own) {
        own.colour = own.colour * (0.85f + 0.35f * pleats(at));
        // Replaces the pleated colour, so the border is not shaded by the folds.
        if (at.y < 4.2f && at.y > 0.8f) own = border;
    };
    body.relief = [pleats](const Vector& at) { return 2.4f * pleats(at); };
}

}  // namespace

void uniform(Sculpture& sculpture, const Bones& bones, const Looks& looks) {
    const bool isLeather = looks.chest == Looks::Chest::Jerkin;
    const Stuff armour = isLeather ? leatherOf(ink::kLeather) : metalOf(*looks.metal);
    const Stuff edging = metalOf(isLeather ? ink::kBronze : edgingOf(*looks.metal));
    Body& body = sculpture.add(bones.chest, armour);
    trunk(body, bones, looks, 1.5f);
    const Print print(beastOf(looks), looks.tunic != nullptr ? *looks.cloth : printOn(*looks.cloth));
    const float wide = 0.72f * bones.frame.chest;
    body.dye = [=, cloth = clothOf(looks.coat())](const Vector& at, Stuff& own) {
        // How far a point lies within the panel; beyond it the armour stays. For a chest of 20 the
        // panel ends at 14.4 and its edging starts at 12.6.
        const float inside = wide - std::abs(at.x);
        if (inside < 0) return;
        own = inside < 1.8f ? edging : cloth;
        // The print knows only x and y, so without this it would show on the back too.
        if (at.z > 0) print.lay({at.x, at.y + 14}, 1.75f * wide, own);
    };
    wideSkirt(sculpture, bones, looks);
    belt(sculpture, bones, looks, leatherOf(ink::kLeather));
    if (looks.hasOwnPauldrons()) pauldrons(sculpture, bones, armour, edging, 1.1f);
}

}  // namespace sculpture
