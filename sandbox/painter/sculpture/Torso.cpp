/*
 * Dresses the chest. looks.chest picks a garment from a table, unless somebody afar wears a
 * uniform instead; fur goes on after it, in a colour that furOf picks.
 */
#include "sandbox/painter/Rows.h"
#include "sandbox/painter/sculpture/Wardrobe.h"

namespace sculpture {

namespace {

constexpr Ink kWolf{0xd6c6b0, 0x84705e, 0x241a16};
constexpr Ink kBear{0x9c6a48, 0x5c3820, 0x1c0e08};
constexpr Ink kFox{0xf0a468, 0xa85424, 0x40180a};

}  // namespace

const Ink& furOf(const Looks& looks) {
    // True for a crown or a high honour alone, not for both: somebody crowned who also has a cloak
    // gets the plain fur.
    const bool isPrecious = (looks.headgear == Looks::Headgear::Crown) != (looks.honour >= Looks::Honour::Cloak);
    // Compares addresses, so a copy of the grey ink wouldn't count.
    if (looks.hairInk == &ink::kGrey) return isPrecious ? kFox : kBear;
    return isPrecious ? ink::kCloth : kWolf;
}

void torso(Sculpture& sculpture, const Bones& bones, const Looks& looks) {
    using Wear = void (*)(Sculpture&, const Bones&, const Looks&);
    /// In the order of what chests wear.
    constexpr std::array<Wear, 9> kWears{plateArmour, scaleArmour, jerkin,   robe,      apron,
                                         nightshirt,  surcoat,     gambeson, brigandine};
    // A robe is kept even afar.
    const bool isUniform = looks.isAfar && looks.chest != Looks::Chest::Robe;
    (isUniform ? uniform : rowFor(kWears, looks.chest))(sculpture, bones, looks);
    // Golden shoulders look out from below a smaller one.
    const auto wearFur = looks.honour >= Looks::Honour::Shoulders ? furCollar : fur;
    if (looks.hasFur()) wearFur(sculpture, bones, furOf(looks));
}

}  // namespace sculpture
