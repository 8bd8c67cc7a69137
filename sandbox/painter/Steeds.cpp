#include "sandbox/painter/Steeds.h"

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/sculpture/Warrior.h"

using namespace ink;

namespace steed {

void ride(Brush& brush, const Rider& who) {
    Looks looks;
    looks.cloth = &who.cloth;
    looks.cape = &who.cloth;
    looks.plume = &who.cloth;
    looks.headgear = who.isCrowned ? Looks::Headgear::Crown : Looks::Headgear::Helmet;
    looks.gear = who.isCrowned ? &kGold : &kSteel;
    looks.hair = Looks::Hair::Long;
    looks.hairInk = &kWood;
    const auto pose = who.tool == Rider::Banner ? people::Pose::Banner : people::Pose::Stands;
    sculpture::Sculpture sculpture;
    sculpture::warrior(sculpture, {.looks = looks, .calling = sculpture::Calling::Lancer, .pose = pose});
    sculpture.paint(brush, {46, 99}, 0.46f);
}

}  // namespace steed
