/*
 * Draws how a hero or a dragon looks once he has lost, and the gate before and after it falls on
 * him. beaten and buried fetch his looks, change mood and cape, lay a shadow on the ground and
 * fill a Sculpture that is painted over it. loser poses him and returns his Bones, which tell
 * where hands and head have ended up, so that a sword, a book, a falcon or the gate can be placed
 * by them. A weapon that stands in the ground is painted before him, from a sculpture of its own.
 */
#include <cmath>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/battle/Duellists.h"
#include "sandbox/painter/sculpture/Tools.h"
#include "sandbox/painter/sculpture/Wardrobe.h"
#include "sandbox/painter/sculpture/Warrior.h"

namespace duellist {

namespace {

namespace way = sculpture::way;
using people::Pose;
using sculpture::Bones;
using sculpture::Place;
using sculpture::Sculpture;
using sculpture::Vector;
using Tool = Looks::Tool;

/// What has become of him, without his weapon.
Bones loser(Sculpture& sculpture, Looks looks, Pose pose, int way = 0) {
    // The looks are a copy, so the caller still knows the tool: onSword and others put it down
    // afterwards, and beaten asks for it again at its end.
    looks.tool = Tool::Unarmed;
    return sculpture::warrior(sculpture, {.looks = looks,
                                          .calling = sculpture::Calling::Scout,
                                          .pose = pose,
                                          .way = way,
                                          .aside = 44,
                                          .hasOwnTool = true});
}

/// He has sunk on a knee, and holds on to it.
void onSword(Sculpture& sculpture, const Looks& looks) {
    const Bones bones = loser(sculpture, looks, Pose::Sits, way::kOnHisSword);
    // Only x and z are taken from the middle between his hands. The height is fixed, and the lean
    // of 180 turns the sword point down.
    const Vector hands = (bones.arms[0].hand.origin() + bones.arms[1].hand.origin()) * 0.5f;
    constexpr float kBlade = 66;
    putTool(sculpture, looks, Place({hands.x, kBlade, hands.z}).at({}, {.aside = 30, .lean = 180}));
}

/// He has a roof over his head.
void underBook(Sculpture& sculpture, const Looks& looks) {
    const Bones bones = loser(sculpture, looks, Pose::Sits);
    const float top = looks.headgear == Looks::Headgear::Hood ? 18 : 14.5f;
    // head.at counts in the head's own frame, so the point from onHead must first go through
    // head.in. The book then follows each tilt of his head.
    const Place lid =
        bones.head.at(bones.head.in(sculpture::onHead(bones, looks, {0, top, 0})), {.aside = -14, .lean = 176});
    sculpture::openBook(sculpture, lid);
}

/// It has found a better place than his hand.
void belowFalcon(Sculpture& sculpture, Looks looks) {
    // Comes before both loser and onHead, which have to agree on what he wears. Here even a hood
    // comes off.
    looks.headgear = Looks::Headgear::Bare;
    const Bones bones = loser(sculpture, looks, Pose::Sits, way::kOnHisSeat);
    putTool(sculpture, looks, Place(sculpture::onHead(bones, looks, {0, 4, 0})));
}

/// How a tool sticks in the ground: where a hand would hold it, and where its free end is, along its shaft.
struct Stand {
    float lean;
    // Counted from the point on the ground along the leaning shaft; negative for a tool on its
    // head, where that way leads up.
    float grip;
    // Counted on from the hand, not from the ground.
    float end;
};

// An axe leans by 168 degrees, so its grip of -35 lies about 34 above the ground, and its end, 38
// farther, at about 71. A staff leans by 8 only, so its numbers are positive.
Stand standOf(Tool tool) {
    constexpr float kHeadDown = 168;
    constexpr float kUpright = 8;
    switch (tool) {
        case Tool::Axe:
        case Tool::Hammer:
            return {kHeadDown, -35, -38};
        case Tool::Staff:
            return {kUpright, 71, 58};
        case Tool::Banner:
            return {kUpright, 71, 70};
        case Tool::Bow:
            return {kUpright, 48, 52};
        default:
            return {kHeadDown, -57, -60};
    }
}

/// His hat hangs on it, where he can't reach it.
void hatOnTool(Brush& brush, const Looks& looks) {
    const Stand stand = standOf(looks.tool);
    constexpr float kBeside = 70;
    const Place hand = Place({kBeside, 0, 0}).at({}, {.lean = stand.lean}).at({0, stand.grip, 0}, {.aside = 58});
    Sculpture sculpture;
    putTool(sculpture, looks, hand);
    if (losesHat(looks)) {
        // Nobody sees these bones, only the headgear that is put on them. All of them move so that
        // the head lies 5 below the tool's end; its old origin is subtracted because moveTo
        // carries it along.
        Bones hanger(looks);
        const Place top = Place(hand.out({0, stand.end, 0})).at({}, {.aside = 30, .lean = -14});
        hanger.moveTo(top.at(Vector{0, -5, 0} - hanger.head.origin()));
        sculpture::headgear(sculpture, hanger, looks);
    }
    // The box ends at -50 + 145 = 95, the ground, and cuts off what sticks in it.
    brush.box({-50, -50, 200, 50 + kGround.y}).inside([&] { sculpture.paint(brush, kGround, kSize); });
    // clods draws around kGround, so it is shifted by 0.5 * 70 = 35 units to the tool's foot.
    brush.within({kSize * kBeside, 0, 100, 100}, [&] { clods(brush, 4); });
}

/// She has stayed within one of her own.
void bubbleAround(Brush& brush) {
    brush.circle({54, 63}, 33).fillOut(0xe8ffe0, 0x58d86c, 0.04f, 0.5f).line(0xe8ffe0, 1.2f, 0.8f);
    brush.ellipse({42, 44}, 8, 5).fill(0xffffff, 0.75f);
}

/// Beams with iron on them, about the place's middle.
void beams(Sculpture& sculpture, const Place& middle) {
    constexpr float kHalf = 84;
    sculpture::Body& wood = sculpture.add(middle, sculpture::leatherOf(ink::kWood));
    const sculpture::Chisel beam(wood);
    const sculpture::Chisel nail(sculpture.add(middle, sculpture::metalOf(ink::kIron)));
    // The two middle beams are 40 apart, the others 28. This leaves the opening that buried puts
    // around him.
    for (const float x : {-76.0f, -48.0f, -20.0f, 20.0f, 48.0f, 76.0f}) {
        beam.limb({x, -kHalf, 0}, {x, kHalf, 0}, 6, 5.4f);
        // The cross beams lie at 4 and are 6 thick, so their front is at 10, and the nails are
        // sunk in it by half.
        for (const float y : {-66.0f, -22.0f, 22.0f, 66.0f}) nail.ball({x, y, 10}, 3.4f);
    }
    for (const float y : {-66.0f, -22.0f, 22.0f, 66.0f}) beam.limb({-kHalf, y, 4}, {kHalf, y, 4}, 6, 6);
    // The wood is used again after the nails' body was added, so it relies on add leaving earlier
    // bodies where they are. The dye keeps between 0.72 and 1 of the colour.
    wood.dye = [](const Vector& at, sculpture::Stuff& own) {
        own.colour = own.colour * (0.86f + 0.14f * std::sin(0.9f * at.x + 0.05f * at.y) * std::sin(0.8f * at.y));
    };
}

/// It has lost a tooth.
void dragonAndFang(Brush& brush, int picture) {
    fight(brush, picture, Pose::Sits);
    brush.within({30, 0, 100, 100}, [&] {
        // A negative height turns the point down: it ends at 85 + 13 = 98, 3 below the ground
        // line, and the clods come on top.
        fang(brush, kGround - Point{0, 10}, -13);
        clods(brush, 4);
    });
}

}  // namespace

void gate(Brush& brush) {
    Sculpture sculpture;
    beams(sculpture, Place({0, 88, 0}).at({}, {.aside = 16}));
    sculpture.paint(brush, kGround, kSize);
}

void buried(Brush& brush, int picture) {
    Looks looks = looksOf(picture);
    looks.mood = Looks::Mood::Worried;
    looks.cape = nullptr;
    if (losesHat(looks)) looks.headgear = Looks::Headgear::Bare;
    brush.ellipse(kGround, 46, 5).fillOut(0x0c0a18, 0x0c0a18, 0.7f, 0);
    Sculpture sculpture;
    const Bones bones = loser(sculpture, looks, Pose::Sits);
    const Vector head = bones.head.origin();
    // Needs the head from loser, so he is posed first. The gate lies almost flat at four fifths of
    // his head's height, with its middle opening below his head.
    beams(sculpture, Place({head.x, 0.8f * head.y, head.z}).at({}, {.aside = 12, .nod = 104, .lean = 7}));
    sculpture.paint(brush, kGround, kSize);
}

void beaten(Brush& brush, int picture) {
    if (people::isDragon(picture)) return dragonAndFang(brush, picture);
    Looks looks = looksOf(picture);
    looks.mood = Looks::Mood::Worried;
    // looksOf gives a cape to whoever has none, so it can only be taken away after that call.
    looks.cape = nullptr;
    brush.ellipse(kGround, 32, 3.6f).fillOut(0x0c0a18, 0x0c0a18, 0.66f, 0);
    Sculpture sculpture;
    switch (looks.tool) {
        case Tool::Sword:
            onSword(sculpture, looks);
            break;
        case Tool::Book:
            underBook(sculpture, looks);
            break;
        case Tool::Falcon:
            belowFalcon(sculpture, looks);
            break;
        case Tool::Potion:
        case Tool::Sun:
            loser(sculpture, looks, Pose::Sits);
            break;
        default:
            // Must see the hat before the next line takes it off him, or nothing would hang on the
            // tool. A hood stays on his head in both places.
            hatOnTool(brush, looks);
            if (losesHat(looks)) looks.headgear = Looks::Headgear::Bare;
            loser(sculpture, looks, Pose::Sits, way::kScratchesHead);
    }
    sculpture.paint(brush, kGround, kSize);
    if (looks.tool == Tool::Potion) bubbleAround(brush);
}

}  // namespace duellist
