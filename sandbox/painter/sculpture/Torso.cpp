#include "sandbox/painter/sculpture/Wardrobe.h"

namespace sculpture {

void torso(Sculpture& sculpture, const Bones& bones, const Looks& looks) {
    using Wear = void (*)(Sculpture&, const Bones&, const Looks&);
    /// In the order of what chests wear.
    constexpr std::array<Wear, 5> kWears{plateArmour, scaleArmour, jerkin, robe, apron};
    kWears[static_cast<size_t>(looks.chest)](sculpture, bones, looks);
    if (looks.hasFur()) fur(sculpture, bones, ink::kGrey);
}

}  // namespace sculpture
