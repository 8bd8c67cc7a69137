/*
 * Paints heroes after a battle and the faces of their soldiers, in units of which a picture is 100
 * wide. A hero gets his looks from looksAfter(), the scene changes them, and then his Bones are
 * posed, either from bare ones or from what poseOf() makes of the looks; somebody() adds him to a
 * Sculpture, which is painted last. In onBed() and onShield() the hero and what he is on go in
 * first, and carry() adds the bearers and does the painting. The medallions need no Sculpture:
 * they show a painted figure through a round opening.
 */
#include "sandbox/painter/people/Victors.h"

#include <array>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Matter.h"
#include "sandbox/painter/battle/Soldiers.h"
#include "sandbox/painter/carving/Finds.h"
#include "sandbox/painter/figures/Figure.h"
#include "sandbox/painter/people/People.h"
#include "sandbox/painter/sculpture/Parts.h"

namespace victors {

namespace {

using sculpture::Bones;
using sculpture::Extent;
using sculpture::Grasp;
using sculpture::Place;
using sculpture::Sculpture;
using sculpture::Side;
using sculpture::Vector;
using Tool = Looks::Tool;

// Half figures are as large as all others.
constexpr float kScale = 1.4f;
// Where the ground of a half figure lies, far below the picture: at a scale of 1.4, what is 120
// high comes to 268 - 168 = 100.
constexpr Point kGround{50, 268};

// Whoever fought with a shield gets a spear here, so the scenes don't meet a shield, and weary()
// lets him lean on the spear.
Looks looksAfter(int hero, Looks::Mood mood) {
    Looks looks = people::looksOfHero(hero);
    looks.mood = mood;
    looks.pose = Looks::Pose::Watching;
    looks.spell = nullptr;
    // One arm is free.
    if (looks.tool == Tool::Shield) looks.tool = Tool::Spear;
    return looks;
}

// The side of the arm that holds nothing, which changes when he is turned round.
Side freeSideOf(const Looks& looks) {
    return looks.isTurnedRound() ? Side::Right : Side::Left;
}

/// The smallest of those who ride for the same lord.
Looks boyOf(const Looks& hero) {
    Looks boy;
    boy.age = Looks::Age::Young;
    boy.mood = Looks::Mood::Laugh;
    boy.build = Looks::Build::Slight;
    boy.mark = Looks::Mark::Freckles;
    boy.cast = Looks::Cast::Boyish;
    boy.pose = Looks::Pose::Watching;
    boy.hairInk = &ink::kRed;
    boy.chest = Looks::Chest::Surcoat;
    boy.cloth = hero.cloth;
    boy.beast = hero.beast;
    return boy;
}

/// One of his men, who carries something on both hands.
void bearer(Sculpture& sculpture, const Looks& lord, int neighbour, const Vector& load) {
    Looks man = people::looksOfFollower(lord, neighbour);
    Bones bones(man);
    // He is moved before his hands are set, since the load is given in the scene's coordinates.
    // His feet stay on the ground however high the load is.
    bones.moveTo(Place({load.x, 0, load.z}));
    for (const Side side : sculpture::kSides) {
        const float to = sculpture::sign(side);
        // The hands lie 22 to each side of the load's place and 3 below it, with open palms.
        const Vector hand = load + Vector{to * 22, -3, 4};
        bones.reach(side, Place::along(hand, {0, 0, -1}, {to, 0, 0}), {0.8f * to, -0.4f, -0.5f}, Grasp::Open);
    }
    bones.look({.aside = 20, .nod = -4});
    sculpture::somebody(sculpture, bones, man, Extent::Whole);
}

/// Some of them carry him on something, below these places of it. They are seen from their belts up.
void carry(Brush& brush, Sculpture& sculpture, const Looks& lord, const std::array<Vector, 3>& loads, float scale) {
    constexpr float kBelts = 92;
    // The place in the array is also the follower's number, so each load gets a different man.
    for (size_t i = 0; i < loads.size(); ++i) bearer(sculpture, lord, static_cast<int>(i), loads[i]);
    // A height of 92 falls on y = 100: at a scale of 0.36 the ground is at 100 + 33.12. As this
    // paints, whatever is added to the sculpture later would not be seen.
    sculpture.paint(brush, {54, 100 + kBelts * scale}, scale);
}

/// Both hands hold what stands beside him, and his head sinks towards it.
void leanOn(Bones& bones, Side side, Tool tool) {
    const float to = sculpture::sign(side);
    const bool isBroad = tool == Tool::Axe || tool == Tool::Hammer;
    // An axe or a hammer is held 6 farther out than a slender shaft.
    const Vector hand{to * (isBroad ? 31.0f : 25.0f), 108, 25};
    bones.reach(side, Place::along(hand, {to * 0.04f, 1, -0.1f}, {-to * 0.6f, 0, 0.8f}), {to, -0.9f, -0.3f});
    const Side other = side == Side::Left ? Side::Right : Side::Left;
    // Read after the first hand has taken hold: the second one grips 9 further along the same
    // shaft, in the same direction, and so follows it when the first is moved.
    const Place& holds = bones.arm(side).hand;
    bones.reach(other, Place::along(holds.out({0, 9, 0}), holds.up(), {to * 0.6f, 0.2f, 0.7f}), {-to, -0.7f, 0.2f});
}

/// Wipes his brow.
void wipeBrow(Bones& bones, Side side) {
    const float to = sculpture::sign(side);
    // Taken from the head's own place, so that the hand finds the brow of a bowed or tilted head,
    // too.
    const Vector brow = bones.head.out({to * 7, 9, 14});
    bones.reach(side, Place::along(brow, {0, 0.5f, 0.9f}, {-to, 0.25f, 0}), {to, -0.5f, 0.3f}, Grasp::Loose);
}

bool isLeanedOn(Tool tool) {
    return tool == Tool::Spear || tool == Tool::Staff || tool == Tool::Axe || tool == Tool::Hammer ||
           tool == Tool::Banner;
}

Looks bandaged(int soldier) {
    Looks looks = people::soldierOf(soldier);
    looks.headgear = Looks::Headgear::Kerchief;
    looks.gear = &ink::kCloth;
    return looks;
}

/// His face alone, before the colour of his lord.
void medallion(Brush& brush, const Looks& looks) {
    const Ink& cloth = *looks.cloth;
    brush.circle({50, 50}, 48).fillOut(cloth.light, cloth.dark, 1, 1).line(ink::kGold.middle, 4);
    // 46 is the radius of the golden line less half its width, so the figure doesn't cover the
    // gold. The square of 196 is nearly twice as wide as the medallion, which is why only a part
    // of the figure is left in it.
    brush.circle({50, 50}, 46).inside([&] {
        brush.within({-62, -66, 196, 196}, [&] { figure::paint(brush, looks); });
    });
}

}  // namespace

void thrown(Brush& brush, int hero) {
    Looks looks = looksAfter(hero, Looks::Mood::Laugh);
    looks.tool = Tool::Unarmed;
    looks.cape = nullptr;
    Bones bones(looks);
    // His hips' height is the measure for the hands, and is taken before anything moves.
    const float high = bones.hips.origin().y;
    // His head and his feet are higher than his hips.
    bones.turnChest({.lean = 22});
    const auto fling = [&](Side side, const Vector& hand) {
        // The palm follows the line from shoulder to hand, so the chest has to be leaned back
        // before this is asked.
        const Vector way = hand - bones.arm(side).shoulder;
        bones.reach(side, Place::along(hand, {0, 0.4f, 1}, way), {0, -1, -0.6f}, Grasp::Open);
    };
    fling(Side::Left, {-4, high + 100, 20});
    fling(Side::Right, {66, high + 62, 12});
    // Nobody kicks in a robe.
    if (looks.chest != Looks::Chest::Robe) {
        bones.step(Side::Left, Place({-30, 24, 34}).at({}, {.aside = -20, .nod = -20}));
        bones.step(Side::Right, Place({8, 40, 46}).at({}, {.aside = 16, .nod = -30}));
    }
    bones.head = bones.head.at({}, {.aside = -22, .lean = 16});
    // First his hips are brought to 14 below the origin, then he is tipped over by 84 and turned.
    // The other way round he would swing around his feet and out of the middle of the picture.
    bones.moveTo(Place({0, -high - 14, 0}));
    bones.moveTo(Place().at({}, {.lean = -84}).at({}, {.aside = 26}));
    Sculpture sculpture;
    sculpture::somebody(sculpture, bones, looks, Extent::Whole);
    sculpture.paint(brush, {51, 52}, 0.5f);
}

void withComrade(Brush& brush, int hero) {
    Looks looks = looksAfter(hero, Looks::Mood::Laugh);
    looks.hand = Looks::Hand::Other;
    looks.hold = Looks::Hold::Upright;
    Looks boy = boyOf(looks);
    // His helmet was made for a grown man, and sits askew, so that he sees something.
    boy.headgear = Looks::Headgear::KettleHat;
    boy.gear = &ink::kSteel;
    boy.loose = 1.36f;
    boy.slips = 10;
    const Side free = freeSideOf(looks);
    const float side = sculpture::sign(free);
    Bones small = sculpture::poseOf(boy);
    // The boy has to be in his place before his shoulder is asked for: it is the farther one, so
    // that the hero's arm goes around him.
    small.moveTo(Place({side * 41, -22, 6}));
    Bones bones = sculpture::poseOf(looks);
    const Vector shoulder = small.arm(free).shoulder + Vector{side * 1, 3, 7};
    bones.reach(free, Place::along(shoulder, {-side, 0.6f, 0.2f}, {side * 0.5f, -0.7f, 0.5f}), {0, -0.4f, -1},
                Grasp::Loose);
    Sculpture sculpture;
    sculpture::somebody(sculpture, small, boy, Extent::Half);
    sculpture::somebody(sculpture, bones, looks, Extent::Half);
    sculpture.paint(brush, kGround, kScale);
}

void onBed(Brush& brush, int hero) {
    constexpr float kHigh = 158;
    constexpr float kLarger = 2;
    constexpr float kMattress = 28 * kLarger;
    // The bed's own place, tilted and turned. The hero is posed as if it stood straight and is
    // moved into it at the end, while out() tells the bearers where its corners are in the scene.
    const Place bed = Place({0, kHigh, 0}).at({}, {.nod = 7}).at({}, {.aside = 62});
    Sculpture sculpture;
    carving::putLordsBed(sculpture, bed);
    // From part 0 on, which is only the bed as long as nobody else has been added. The mattress
    // grows from 28 to 56 with it, and the hero is posed for that height.
    sculpture.enlarge(0, bed.origin(), kLarger);
    Looks looks = looksAfter(hero, Looks::Mood::Laugh);
    looks.cape = nullptr;
    looks.hand = Looks::Hand::Main;
    Bones bones(looks);
    // His hips come to 56 + 9 = 65 above the foot of the bed, as for somebody on a seat.
    bones.moveTo(Place({0, kMattress + 9 - bones.hips.origin().y, 0}));
    bones.turnChest({.aside = -30, .nod = -16});
    for (const Side side : sculpture::kSides) {
        const float to = sculpture::sign(side);
        bones.step(side, Place({to * 12, kMattress + 8, 66 + 4 * to}).at({}, {.aside = to * 14, .nod = -64}));
    }
    bones.lead(Side::Right, {34, kMattress + 96, 10}, {0.1f, 1, 0.1f}, {1, -0.4f, 0});
    bones.lead(Side::Left, {-36, kMattress + 26, -16}, {0, 0.3f, 1}, {-1, 0.2f, -0.4f}, Grasp::Open);
    bones.look({.aside = -46, .nod = -2});
    bones.moveTo(bed.at({0, 0, -36}));
    sculpture::somebody(sculpture, bones, looks, Extent::Whole);
    carry(brush, sculpture, looks, {bed.out({-40, 14, -58}), bed.out({-14, 14, 72}), bed.out({36, 14, -26})}, 0.36f);
}

void onShield(Brush& brush, int hero) {
    constexpr float kHigh = 176;
    // Only the shield is tilted; he is moved to its height without its turn and stays upright. His
    // feet, at 3 and 1, make up for the slope.
    const Place shield = Place({0, kHigh, 0}).at({}, {.nod = 12, .lean = 3});
    Looks looks = looksAfter(hero, Looks::Mood::Laugh);
    if (looks.cape == nullptr) looks.cape = looks.cloth;
    looks.hand = Looks::Hand::Main;
    Sculpture sculpture;
    sculpture::Chisel(sculpture.add(shield, matter::metal(matter::kGold))).ring({}, {62, 2.6f, 42}, 3);
    sculpture::Chisel(sculpture.add(shield, matter::leather(looks.cloth->middle))).cone({}, {61, 2.2f, 41}, 1, 1);
    Bones bones(looks);
    bones.turnChest({.aside = -14, .nod = -6, .lean = 6});
    bones.step(Side::Left, Place({-19, 3, 14}).at({}, {.aside = -30}));
    bones.step(Side::Right, Place({17, 1, -4}).at({}, {.aside = 24}));
    bones.lead(Side::Right, {50, 130, 18}, {0.5f, 1, 0}, {1, -0.4f, 0});
    bones.lead(Side::Left, {-56, 134, 16}, {0, 1, 0}, {-1, -0.5f, 0}, Grasp::Open);
    bones.look({.aside = -16, .nod = 6, .lean = -4});
    bones.moveTo(Place({0, kHigh, 0}));
    sculpture::somebody(sculpture, bones, looks, Extent::Whole);
    carry(brush, sculpture, looks, {shield.out({-42, -3, 14}), shield.out({44, -3, 14}), shield.out({0, -3, -14})},
          0.32f);
}

void weary(Brush& brush, int hero) {
    Looks looks = looksAfter(hero, Looks::Mood::Smile);
    const Side free = freeSideOf(looks);
    const Side armed = free == Side::Left ? Side::Right : Side::Left;
    // Nod, tilt and hold have to be set before poseOf() reads the looks. He tilts his head towards
    // the side of his weapon.
    looks.nod = 9;
    looks.tilt = 9 * sculpture::sign(armed);
    looks.hold = looks.tool == Tool::Sword ? Looks::Hold::Rested : Looks::Hold::Upright;
    Bones bones = sculpture::poseOf(looks);
    // Three ways to rest: with both hands on a long shaft, with a sword just as poseOf() has laid
    // it, and with anything else by wiping his brow with the free hand.
    if (isLeanedOn(looks.tool)) {
        leanOn(bones, armed, looks.tool);
    } else if (looks.tool != Tool::Sword) {
        wipeBrow(bones, free);
    }
    Sculpture sculpture;
    sculpture::somebody(sculpture, bones, looks, Extent::Half);
    sculpture.paint(brush, kGround, kScale);
}

void atHome(Brush& brush, int soldier) {
    Looks looks = people::soldierOf(soldier);
    looks.mood = Looks::Mood::Laugh;
    medallion(brush, looks);
}

void wounded(Brush& brush, int soldier) {
    Looks looks = bandaged(soldier);
    looks.mood = Looks::Mood::Worried;
    looks.tilt = 8;
    medallion(brush, looks);
}

}  // namespace victors
