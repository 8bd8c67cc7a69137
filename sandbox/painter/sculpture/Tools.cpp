#include "sandbox/painter/sculpture/Tools.h"

#include "sandbox/painter/Rows.h"

namespace sculpture {

void tool(Sculpture& sculpture, const Bones& bones, const Looks& looks) {
    if (looks.tool == Looks::Tool::Unarmed) return;
    using Make = void (*)(Sculpture&, const Holder&);
    /// In the order of the tools.
    constexpr std::array<Make, 15> kMakes{sword, spear,  shield, banner, axe,   hammer, staff, bow,
                                          book,  potion, falcon, sun,    torch, quill,  mug};
    const Side side = looks.isTurnedRound() ? Side::Left : Side::Right;
    const Place& hand = bones.arm(side).hand;
    // What rests on the ground stands on its head, and an edge looks away from whose shoulder it lies on.
    Turn turn;
    if (looks.hold == Looks::Hold::Rested) turn.lean = 180;
    if (looks.hold == Looks::Hold::Shouldered) turn.aside = 180;
    const Place grip = hand.at({}, turn);
    const size_t first = sculpture.count();
    rowFor(kMakes, looks.tool, Looks::Tool::Sword)(sculpture,
                                                   {.bones = bones, .looks = looks, .side = side, .grip = grip});
    using enum Looks::Tool;
    const bool isShort = looks.tool == Sword || looks.tool == Axe || looks.tool == Hammer;
    if (isShort) sculpture.enlarge(first, grip.origin(), bones.frame.gear);
}

}  // namespace sculpture
