#include "sandbox/painter/sculpture/Warrior.h"

#include <algorithm>

#include "sandbox/painter/Rows.h"
#include "sandbox/painter/sculpture/Acts.h"
#include "sandbox/painter/sculpture/Horse.h"
#include "sandbox/painter/sculpture/Print.h"

namespace sculpture {

namespace {

using people::Pose;

/// How long his legs are beside the usual ones.
float legsOf(const Bones& bones) {
    constexpr float kUsual = 36;
    return bones.frame.bone / kUsual;
}

/// How far his hips must sink so that both feet reach the ground.
float sunkFor(const Bones& bones, const Act& act) {
    float sunk = act.sunk * legsOf(bones);
    for (const Side side : kSides) {
        const Vector hip = bones.leg(side).hip + Vector{0, 0, act.ahead};
        const Vector way = act.feet[static_cast<size_t>(side)] * legsOf(bones) - hip;
        const float wide = std::hypot(way.x, way.z);
        const float length = 1.96f * bones.frame.bone;
        const float high = std::sqrt(std::max(0.0f, length * length - wide * wide));
        sunk = std::max(sunk, hip.y - 8 - high);
    }
    return sunk;
}

void step(Bones& bones, const Act& act) {
    bones.moveTo(Place({0, -sunkFor(bones, act), act.ahead}));
    for (const Side side : kSides) {
        const auto which = static_cast<size_t>(side);
        const Vector foot = act.feet[which] * legsOf(bones) + Vector{0, 0.16f * act.heels[which], 0};
        bones.step(side, Place(foot).at({}, {.aside = sign(side) * act.toes, .nod = act.heels[which]}));
    }
}

/// Astride a horse.
void ride(Bones& bones) {
    const float high = bones.frame.high() - 4;
    bones.moveTo(Place({0, -high, 0}));
    for (const Side side : kSides)
        bones.step(side, Place({sign(side) * 36, -56 * legsOf(bones), 18}).at({}, {.aside = sign(side) * 26}));
    bones.moveTo(Place({0, high, 0}));
}

/// The farther hand holds the same shaft, so far above the nearer one.
void help(Bones& bones, float above) {
    const Place& holds = bones.arm(Side::Left).hand;
    const Vector hand = holds.out({0, above, 0});
    const Vector knuckles = hand - bones.arm(Side::Right).shoulder;
    bones.reach(Side::Right, Place::along(hand, holds.up(), knuckles), {1, -0.8f, 0});
}

void reach(Bones& bones, const Act& act) {
    constexpr float kUsualHips = 80;
    const Vector by{0, bones.hips.origin().y - kUsualHips + 0.5f * act.sunk, 0.5f * act.ahead};
    for (const Side side : kSides) {
        const Deed& deed = act.hands[static_cast<size_t>(side)];
        // Knuckles point away from the shoulder.
        const Vector hand = deed.hand + by;
        bones.reach(side, Place::along(hand, deed.way, hand - bones.arm(side).shoulder), deed.elbow);
    }
    if (act.helps != 0) help(bones, act.helps);
}

bool isVarns(const Looks& looks) {
    return looks.cloth == &ink::kRuby || looks.cloth == &ink::kCoal;
}

/// On his horse's cloth: those without a house ride for the king, or for Varn.
emblem::Beast animalOf(const Looks& looks) {
    const emblem::Beast own = beastOf(looks);
    if (own != nullptr) return own;
    if (isVarns(looks)) return emblem::wolf;
    return emblem::lion;
}

/// He looks at his foe, wherever his chest is turned.
Turn lookOf(Pose pose) {
    constexpr float kToFoe = -10;
    switch (pose) {
        case Pose::Sits:
            return {.aside = kToFoe, .nod = 30};
        case Pose::Laughs:
            return {.aside = kToFoe, .nod = -16};
        default:
            return {.aside = kToFoe, .nod = 2};
    }
}

/// Heroes and banners are seen from afar on pale horses, and all others ride dark ones; Varn's own are black.
Horse::Coat coatOf(const Warrior& warrior) {
    using enum Horse::Coat;
    /// In the order of the steeds, after the usual one.
    constexpr std::array kChosen{Slate, White, Golden, Black};
    if (warrior.looks.steed != Looks::Steed::Usual) return rowFor(kChosen, warrior.looks.steed, Looks::Steed::Slate);
    if (isVarns(warrior.looks)) return Black;
    if (warrior.calling == Calling::Hero || warrior.pose == Pose::Banner) return Grey;
    constexpr std::array kCoats{Bay, Black};
    return kCoats[static_cast<size_t>(warrior.way) % kCoats.size()];
}

Horse::Gait gaitOf(const Warrior& warrior) {
    using enum Horse::Gait;
    if (warrior.isInStep) return Gathers;
    if (warrior.pose == Pose::Runs || warrior.pose == Pose::Swings) return Leaps;
    // It shies.
    if (warrior.pose == Pose::Parries) return Rears;
    if (warrior.pose == Pose::Strikes) return warrior.way == 1 ? Walks : Leaps;
    // Some paw the ground.
    return warrior.gait == Stands && warrior.way != 0 ? Walks : warrior.gait;
}

/// Some blows are struck with the farther hand, whoever he is.
bool holdsNear(const Warrior& warrior) {
    constexpr std::array kFarther{Pose::Crosses, Pose::Smites,   Pose::Stoops,
                                  Pose::Blocks,  Pose::Flinches, Pose::Disarms};
    return isNear(warrior.calling) && std::ranges::find(kFarther, warrior.pose) == kFarther.end();
}

}  // namespace

Looks::Tool toolOf(const Warrior& warrior) {
    using enum Looks::Tool;
    constexpr std::array kEmptyHanded{Pose::Sits, Pose::Rests, Pose::Reels, Pose::Tumbles, Pose::Horn};
    if (std::ranges::find(kEmptyHanded, warrior.pose) != kEmptyHanded.end()) return Unarmed;
    if (warrior.pose == Pose::Banner) return Banner;
    if (warrior.pose == Pose::Torch) return Torch;
    if (warrior.hasOwnTool) return warrior.looks.tool;
    switch (warrior.calling) {
        case Calling::Axeman:
            return Axe;
        case Calling::Spearman:
        case Calling::ShieldRider:
            return Shield;
        case Calling::Archer:
        case Calling::ShieldArcher:
            return Bow;
        case Calling::Mage:
        case Calling::RuneMage:
            return Staff;
        case Calling::Lancer:
            return Spear;
        case Calling::Scout:
            return Sword;
        case Calling::Hero:
            return warrior.looks.tool;
        case Calling::Townsman:
            break;
    }
    return Unarmed;
}

void steedOf(Sculpture& sculpture, const Place& ground, const Warrior& warrior) {
    horse(sculpture, ground,
          {.gait = gaitOf(warrior),
           .coat = coatOf(warrior),
           .cloth = warrior.looks.cloth,
           .beast = animalOf(warrior.looks)});
}

Bones warrior(Sculpture& sculpture, const Warrior& warrior) {
    const bool rides = warrior.rides();
    const Act act = actOf(warrior);
    Looks looks = warrior.looks;
    looks.tool = toolOf(warrior);
    const bool isCarried = warrior.pose == Pose::Banner || warrior.pose == Pose::Torch;
    const bool isInNearHand = isCarried || holdsNear(warrior);
    looks.hand = isInNearHand ? Looks::Hand::Other : Looks::Hand::Main;
    Bones bones(looks);
    rides ? ride(bones) : step(bones, act);
    bones.turnChest(act.chest);
    reach(bones, act);
    // Who wants nobody harm shows it.
    if (looks.tool == Looks::Tool::Unarmed && warrior.pose != Pose::Trembles)
        for (Bones::Arm& arm : bones.arms) arm.grasp = warrior.pose == Pose::Sits ? Grasp::Loose : Grasp::Open;
    bones.look(lookOf(warrior.pose));
    // Whoever lies is seen from above.
    const float above = warrior.pose == Pose::Lies ? 24.0f : 0.0f;
    const Place ground = Place().at({}, {.nod = above}).at({}, {.aside = warrior.aside});
    if (rides) {
        steedOf(sculpture, ground, warrior);
        // He sits on what lies below his hips.
        bones.moveTo(saddleOf(ground, gaitOf(warrior)).at({0, -bones.hips.origin().y + 6, 0}));
    } else {
        const float toMiddle = act.thrown < 0 ? 58.0f : -58.0f;
        bones.moveTo(act.thrown != 0 ? ground.at({0, 12, toMiddle}, {.nod = act.thrown}) : ground);
    }
    somebody(sculpture, bones, looks, Extent::Whole);
    return bones;
}

}  // namespace sculpture
