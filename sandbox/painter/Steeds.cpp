/*
 * Paints a mounted warrior: the rider's looks are chosen first, then dressed in his cloth, and the
 * sculpture built from them is painted at a fixed place and scale.
 */
#include "sandbox/painter/Steeds.h"

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/People.h"
#include "sandbox/painter/sculpture/Warrior.h"

using namespace ink;

namespace steed {

namespace {

// The looks keep the address of the plume, so it must outlive them; ride hands over who.cloth,
// which lasts until the painting is done.
Looks soldier(const Ink& plume) {
    Looks looks;
    looks.plume = &plume;
    looks.headgear = Looks::Headgear::Helmet;
    looks.gear = &kSteel;
    looks.hair = Looks::Hair::Long;
    looks.hairInk = &kWood;
    return looks;
}

}  // namespace

void ride(Brush& brush, const Rider& who) {
    Looks looks = who.hero != 0 ? people::looksOfHero(who.hero) : soldier(who.cloth);
    looks.cloth = &who.cloth;
    looks.cape = &who.cloth;
    looks.spell = nullptr;
    const auto pose = who.tool == Rider::Banner ? people::Pose::Banner : people::Pose::Stands;
    sculpture::Sculpture sculpture;
    sculpture::warrior(sculpture, {.looks = looks,
                                   .calling = sculpture::Calling::Lancer,
                                   .pose = pose,
                                   .gait = who.rears ? sculpture::Horse::Gait::Rears : sculpture::Horse::Gait::Stands});
    sculpture.paint(brush, {46, 99}, 0.46f);
}

}  // namespace steed
