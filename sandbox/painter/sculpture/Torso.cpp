#include "sandbox/painter/sculpture/Wardrobe.h"

namespace sculpture {

namespace {

constexpr Ink kWolf{0xcfc0ad, 0x7d6a5a, 0x2e2420};

}  // namespace

void torso(Sculpture& sculpture, const Bones& bones, const Looks& looks) {
    using Wear = void (*)(Sculpture&, const Bones&, const Looks&);
    /// In the order of what chests wear.
    constexpr std::array<Wear, 5> kWears{plateArmour, scaleArmour, jerkin, robe, apron};
    kWears[static_cast<size_t>(looks.chest)](sculpture, bones, looks);
    // Kings wear ermine.
    if (looks.hasFur()) fur(sculpture, bones, looks.headgear == Looks::Headgear::Crown ? ink::kCloth : kWolf);
}

}  // namespace sculpture
