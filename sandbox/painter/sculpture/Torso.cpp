#include "sandbox/painter/Rows.h"
#include "sandbox/painter/sculpture/Wardrobe.h"

namespace sculpture {

namespace {

constexpr Ink kWolf{0xd6c6b0, 0x84705e, 0x241a16};

}  // namespace

void torso(Sculpture& sculpture, const Bones& bones, const Looks& looks) {
    using Wear = void (*)(Sculpture&, const Bones&, const Looks&);
    /// In the order of what chests wear.
    constexpr std::array<Wear, 9> kWears{plateArmour, scaleArmour, jerkin,   robe,      apron,
                                         nightshirt,  surcoat,     gambeson, brigandine};
    const bool isUniform = looks.isAfar && looks.chest != Looks::Chest::Robe;
    (isUniform ? uniform : rowFor(kWears, looks.chest))(sculpture, bones, looks);
    // Kings wear ermine. Whoever is given a warm cloak changes his fur.
    const bool isErmine = (looks.headgear == Looks::Headgear::Crown) != (looks.honour >= Looks::Honour::Cloak);
    // Golden shoulders look out from below a smaller one.
    const auto wearFur = looks.honour >= Looks::Honour::Shoulders ? furCollar : fur;
    if (looks.hasFur()) wearFur(sculpture, bones, isErmine ? ink::kCloth : kWolf);
}

}  // namespace sculpture
