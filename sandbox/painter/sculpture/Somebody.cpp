/*
 * Puts a figure together from its bones and looks. The order in somebody() matters: the bodies are
 * counted before the head is added, and the stretch then gives the head's proportions to all that
 * came since, hair, beard and headgear included. Tool, waving and honours follow later, so they
 * keep their own size. onHead() applies the same scaling to a single place.
 */
#include "sandbox/painter/sculpture/Face.h"
#include "sandbox/painter/sculpture/Tools.h"
#include "sandbox/painter/sculpture/Wardrobe.h"

namespace sculpture {

namespace {

/// From the neck on.
constexpr Vector kHeadFoot{0, -15, -2};
Vector headSize(const Bones& bones, const Looks& looks) {
    return featuresOf(looks).head * bones.frame.head;
}

/// As it sits on him.
void wear(Sculpture& sculpture, Bones bones, const Looks& looks) {
    // Works on a copy of the bones, so the tilt moves the headgear but not the face below it. A
    // loose of 1 fits; 1.2 nods it by 6 and makes it 1.2 times as large.
    bones.head = bones.head.at({}, {.nod = 30 * (looks.loose - 1), .lean = looks.slips});
    const size_t first = sculpture.count();
    headgear(sculpture, bones, looks);
    if (looks.loose != 1) sculpture.enlarge(first, bones.head.origin(), looks.loose);
}

/// Over all that he has on, and around his weapon.
void showHonour(Sculpture& sculpture, const Bones& bones, const Looks& looks) {
    using enum Looks::Honour;
    // Each honour includes the lower ones, which relies on the enumerators being in rising order.
    if (looks.honour >= Shoulders) goldenPlates(sculpture, bones);
    if (looks.honour >= Cloak && !looks.hasFur()) furCollar(sculpture, bones, furOf(looks));
    if (looks.honour >= Medal) medal(sculpture, bones);
    if (looks.honour < Weapon || looks.tool == Looks::Tool::Unarmed) return;
    constexpr uint32_t kShine = 0xffe090;
    const Side side = looks.isTurnedRound() ? Side::Left : Side::Right;
    using enum Looks::Tool;
    if (looks.tool == Sun) return sculpture.add(Lamp{.place = betweenHands(bones), .color = kShine, .reach = 24});
    if (looks.tool == Book || looks.tool == Potion || looks.tool == Falcon)
        return sculpture.add(Lamp{.place = onPalm(bones, side, 9), .color = kShine, .reach = 16});
    const Place& grip = bones.arm(side).hand;
    // Lamps 18 apart that reach 14 each overlap, so the light along the weapon has no gaps.
    for (const float along : {18.0f, 36.0f, 54.0f})
        sculpture.add(Lamp{.place = grip.out({0, along, 5}), .color = kShine, .reach = 14});
}

/// Whoever holds a hand above his shoulder waves with it, and with what he holds. What reaches far behind his hand
/// would bend there.
void wave(Sculpture& sculpture, const Bones& bones, const Looks& looks) {
    using enum Looks::Tool;
    const bool isLong = looks.tool == Sword || looks.tool == Axe || looks.tool == Hammer;
    const bool isPole = looks.tool == Spear || looks.tool == Shield || looks.tool == Banner || looks.tool == Staff;
    const Side toolSide = looks.isTurnedRound() ? Side::Left : Side::Right;
    for (const Side side : kSides) {
        const Bones::Arm& arm = bones.arm(side);
        // Both heights are taken in the chest's axes, so a leaning body doesn't count as a raised
        // hand.
        if (bones.chest.in(arm.hand.origin()).y < bones.chest.in(arm.shoulder).y || looks.tool == Bow) continue;
        if (side == toolSide && isPole) continue;
        const float reach = side == toolSide && isLong ? 70 * bones.frame.gear : 12;
        sculpture.stir({Stir::Kind::Arm, {arm.shoulder, arm.elbow, arm.hand.origin(), arm.hand.out({0, reach, 0})}});
    }
}

}  // namespace

// The foot of the head stays fixed while the rest grows away from it: with 1.2 upwards, a height
// of 5 becomes -15 + 20 * 1.2 = 9.
Vector onHead(const Bones& bones, const Looks& looks, const Vector& at) {
    return bones.head.out(kHeadFoot + (at - kHeadFoot) * headSize(bones, looks));
}

void somebody(Sculpture& sculpture, const Bones& bones, const Looks& looks, Extent extent) {
    if (looks.cape != nullptr) cape(sculpture, bones, *looks.cape, looks.isSheltered);
    if (extent == Extent::Whole) legs(sculpture, bones, looks);
    torso(sculpture, bones, looks);
    for (const Side side : kSides) arm(sculpture, bones, looks, side);
    const size_t first = sculpture.count();
    head(sculpture, bones, looks);
    hair(sculpture, bones, looks);
    beard(sculpture, bones, looks);
    wear(sculpture, bones, looks);
    sculpture.stretch(first, bones.head.at(kHeadFoot), headSize(bones, looks));
    tool(sculpture, bones, looks);
    wave(sculpture, bones, looks);
    showHonour(sculpture, bones, looks);
}

}  // namespace sculpture
