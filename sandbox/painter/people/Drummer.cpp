/*
 * Poses a drummer with one stick on the drum and the other raised, and paints him; calling it
 * again with strikesLeft flipped gives the opposite beat. The bones are posed first, the sticks
 * are built around the hands, then body and drum join the same sculpture, which is painted last,
 * over a soft dark ellipse.
 */
#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Matter.h"
#include "sandbox/painter/people/People.h"
#include "sandbox/painter/sculpture/Parts.h"

using namespace ink;

namespace people {

Looks looksOfDrummer(const Ink& house) {
    using namespace traits;
    Looks looks{{Man, Child, Smile, Slight, &kFair, Freckles, Boyish, Watching},
                {Short, &kRed, KettleHat, &kSteel},
                {&house, &kSteel, Gambeson}};
    looks.loose = 1.45f;
    looks.slips = -8;
    return looks;
}

void drummer(Brush& brush, const Ink& house, bool strikesLeft) {
    using namespace sculpture;
    using sculpture::Place;
    Looks looks = looksOfDrummer(house);
    looks.isAfar = true;
    looks.mood = Looks::Mood::Laugh;
    Bones bones(looks);
    // Drum and hands are measured from the hips, so they move along when other looks make him
    // taller or shorter.
    const float high = bones.hips.origin().y;
    Sculpture sculpture;
    const Place drum = Place({0, high + 4, 30}).at({}, {.nod = 24});
    Body& sticks = sculpture.add(Place(), matter::leather(0xd8a868));
    for (const Side side : kSides) {
        // True for just one hand: with strikesLeft false, the left compares true with false and is
        // raised, the right false with false and strikes.
        const bool strikes = (side == Side::Left) == strikesLeft;
        const Vector hand{sign(side) * 23, high + (strikes ? 27.0f : 56.0f), 34};
        const Vector tip = strikes ? drum.out({sign(side) * 6, 15, 3}) : hand + Vector{-sign(side) * 10, 26, 4};
        const Vector way = (tip - hand).unit();
        bones.lead(side, hand, way, {sign(side), -0.5f, -0.3f});
        // Read back after lead, so that the stick runs through the hand where the bones have it.
        const Vector held = bones.arm(side).hand.origin();
        Chisel(sticks).limb(held - way * 7, held + way * 27, 1.5f, 1.2f).ball(held + way * 28, 2.6f);
        bones.step(side, Place({sign(side) * 12, 0, 0}).at({}, {.aside = sign(side) * 22}));
    }
    bones.head = bones.head.at({}, {.aside = -8, .nod = 4, .lean = strikesLeft ? -7.0f : 7.0f});
    somebody(sculpture, bones, looks, Extent::Whole);
    Chisel(sculpture.add(drum, matter::leather(house.middle))).cone({}, {19, 12, 19}, 1, 1);
    Chisel(sculpture.add(drum, matter::cloth(0xfff0d8))).cone({0, 12.4f, 0}, {17.6f, 1, 17.6f}, 1, 0.6f);
    Body& rims = sculpture.add(drum, matter::metal(matter::kGold));
    for (const float edge : {-11.0f, 11.0f}) Chisel(rims).ring({0, edge, 0}, {19.4f, 1.8f, 19.4f}, 0.9f);
    brush.ellipse({50, 95}, 22, 3.4f).fillOut(0x0c0a18, 0x0c0a18, 0.6f, 0);
    sculpture.paint(brush, {50, 95}, 0.5f);
}

}  // namespace people
