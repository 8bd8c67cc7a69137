#include "sandbox/painter/Rows.h"
#include "sandbox/painter/sculpture/Face.h"

namespace sculpture {

namespace {

using Tool = Looks::Tool;
using Hold = Looks::Hold;

/// Where an arm is led to, told for the one on our right; the other one is its mirror image.
struct Reach {
    /// How far aside, where the shoulder is at 1; its height; how far in front.
    Vector hand;
    /// Where the thumb points to, and with it what he holds.
    Vector thumb;
    Vector knuckles;
    Vector elbow;
    Grasp grasp = Grasp::Fist;
    /// However he holds his head. The hand is told from there, in centimetres.
    bool isBelowChin = false;
};

/// In the order of the holds.
constexpr std::array kHolds{
    Reach{{1.25f, 110, 23}, {0.03f, 1, -0.06f}, {0.6f, 0, 0.8f}, {0.5f, -1, -0.6f}},
    Reach{{0.95f, 108, 21}, {0.1f, 0.8f, -0.58f}, {-0.6f, 0.1f, 0.8f}, {1, -0.8f, -0.3f}},
    Reach{{0.9f, 103, 23}, {-0.74f, 0.66f, 0.1f}, {-0.5f, -0.4f, 0.75f}, {1, -0.7f, -0.3f}},
    Reach{{1.82f, 134, 8}, {-0.05f, 0.9f, -0.4f}, {0.8f, 0.3f, 0.5f}, {0.7f, -1, -0.2f}},
    Reach{{1.3f, 112, 26}, {0, 0.97f, 0.2f}, {-0.7f, 0, 0.7f}, {1, -0.8f, -0.3f}},
    Reach{{1.4f, 95, 19}, {0.14f, 0.95f, 0.15f}, {0.6f, -0.2f, 0.7f}, {0.8f, -0.3f, -1}},
    Reach{{0.12f, 106, 25}, {0, 1, 0}, {-0.8f, 0, 0.6f}, {1, -0.4f, -0.2f}},
    Reach{{1.85f, 112, 15}, {0.14f, 0.9f, -0.4f}, {0.8f, 0.1f, 0.6f}, {0.8f, -1, -0.3f}},
    Reach{{-0.42f, 111, 21}, {-0.44f, 0.88f, -0.16f}, {-0.95f, 0.1f, 0.2f}, {1, -0.9f, -0.1f}},
};

/// How far the chest is turned towards the tool, in the order of the holds: then that shoulder is further behind.
constexpr std::array kTurned{-24.0f, 26.0f, 20.0f, 22.0f, -24.0f, 14.0f, -14.0f, 20.0f, -18.0f};
static_assert(kTurned.size() == kHolds.size());

/// Short ones lie lower, where their heads leave the chin free.
constexpr Reach kCrossesShort{{0.95f, 102, 23}, {-0.88f, 0.42f, 0.12f}, {-0.4f, -0.5f, 0.75f}, {1, -0.7f, -0.3f}};
/// The heads of axes and hammers need room beside his own, and so does a woman's hair.
constexpr Reach kShouldersWide{{1.08f, 107, 21}, {0.34f, 0.74f, -0.58f}, {-0.6f, 0.1f, 0.8f}, {1, -0.8f, -0.3f}};
/// So that its cloth is behind the head.
constexpr Reach kBears{{1.78f, 111, 8}, {0.03f, 1, -0.3f}, {0.8f, 0.1f, 0.5f}, {0.6f, -1, -0.5f}};
/// Things that lie in a hand.
constexpr Reach kReads{{0.75f, 102, 24}, {0.8f, 0.1f, 0.6f}, {-0.6f, 0.2f, 0.8f}, {1, -1, -0.3f}, Grasp::Open};
constexpr Reach kShows{{1.45f, 114, 22}, {0.9f, 0, -0.4f}, {0.4f, 0.2f, 0.9f}, {0.3f, -1, -0.4f}, Grasp::Loose};
constexpr Reach kCarries{{1.6f, 114, 21}, {0, 1, 0}, {0.6f, 0.15f, 0.8f}, {0.6f, -1, -0.3f}};
constexpr Reach kConjures{{1.45f, 113, 24}, {0.95f, 0, -0.25f}, {0.25f, 0.25f, 0.9f}, {0.2f, -1, -0.5f}, Grasp::Open};
constexpr Reach kHoldsLight{{0.62f, 104, 25}, {0.7f, 0.3f, -0.7f}, {-0.3f, 0.1f, 0.9f}, {1, -0.8f, -0.3f}, Grasp::Open};
constexpr Reach kWrites{{0.7f, 107, 25}, {0.1f, 0.95f, -0.2f}, {-0.5f, 0.1f, 0.85f}, {0.35f, -1, -0.3f}};
constexpr Reach kToasts{{1.6f, 140, 24}, {0.1f, 1, 0}, {-0.4f, 0.2f, 0.9f}, {0.4f, -1, -0.2f}};
constexpr Reach kDrinks{{1.05f, 112, 25}, {0.1f, 1, 0}, {-0.7f, 0.1f, 0.7f}, {1, -0.8f, -0.2f}};
constexpr Reach kAims{{2.05f, 131, 27}, {0, 1, 0}, {0.92f, 0, 0.38f}, {0.6f, -1, -0.4f}};
constexpr Reach kDraws{{0.2f, 131, 13}, {0, 1, 0}, {-0.92f, 0, -0.1f}, {1, 0.1f, -0.3f}};
constexpr Reach kCovers{{0.95f, 101, 24}, {0, 1, 0}, {-0.95f, 0, 0.3f}, {1, -0.6f, -0.5f}};

/// In the order of the gestures.
constexpr std::array kGestures{
    Reach{{0.78f, 95, 14}, {-0.7f, 0.6f, 0.2f}, {-0.55f, -0.75f, 0.3f}, {1, 0, -0.6f}, Grasp::Loose},
    Reach{{1.55f, 110, 25}, {0.95f, 0.1f, -0.25f}, {0.25f, 0.3f, 0.9f}, {0.1f, -1, -0.5f}, Grasp::Open},
    Reach{{1.3f, 124, 21}, {-1, 0.1f, 0}, {0.1f, 1, -0.1f}, {0.3f, -1, -0.3f}, Grasp::Pointing},
    Reach{{3.2f, -9.2f, 4}, {0.2f, 0.3f, -0.9f}, {-0.4f, 0.9f, -0.1f}, {0.6f, -1, 0.5f}, Grasp::Loose, true},
    Reach{{0.95f, 97, 8}, {-0.1f, 0.9f, 0.3f}, {-0.5f, -0.3f, 0.8f}, {1, 0, -0.5f}, Grasp::Loose},
    Reach{{1.4f, 122, 20}, {0.95f, 0.1f, -0.2f}, {-0.15f, 0.95f, 0.1f}, {0.35f, -1, -0.3f}},
    Reach{{0.3f, 113, 17}, {0, 0.9f, 0.1f}, {-0.9f, 0.25f, 0.1f}, {0.2f, -1, 0}, Grasp::Loose},
};
/// Below the one that holds something in folded arms.
constexpr Reach kFolds{{-0.25f, 103, 20}, {0.2f, 0.9f, 0.2f}, {-0.95f, 0.1f, 0}, {1, -0.7f, -0.1f}, Grasp::Loose};

bool isLong(Tool tool) {
    return tool == Tool::Spear || tool == Tool::Shield || tool == Tool::Staff;
}

/// Whether both hands may hold it.
bool hasRoomForTwo(Tool tool) {
    return tool == Tool::Spear || tool == Tool::Staff || tool == Tool::Axe || tool == Tool::Hammer;
}

bool aims(const Looks& looks) {
    return looks.tool == Tool::Bow && (looks.hold == Hold::Forward || looks.hold == Hold::Raised);
}

const Reach& holding(const Looks& looks) {
    switch (looks.tool) {
        case Tool::Book:
            return kReads;
        case Tool::Potion:
            return kShows;
        case Tool::Falcon:
            return kCarries;
        case Tool::Sun:
            return kHoldsLight;
        case Tool::Quill:
            return kWrites;
        case Tool::Mug:
            return looks.hold == Hold::Raised ? kToasts : kDrinks;
        default:
            break;
    }
    if (aims(looks)) return kAims;
    if (looks.tool == Tool::Banner) return kBears;
    const bool isBroad = looks.tool == Tool::Axe || looks.tool == Tool::Hammer;
    if (looks.hold == Hold::Across && isBroad) return kCrossesShort;
    if (looks.hold == Hold::Shouldered && (isBroad || looks.isWoman())) return kShouldersWide;
    if (looks.hold == Hold::Across && looks.tool == Tool::Shield) return rowFor(kHolds, Hold::Forward);
    return rowFor(kHolds, looks.hold);
}

/// How far the chest is turned to our right.
float turned(const Looks& looks) {
    if (looks.tool == Tool::Unarmed) return looks.gaze == Looks::Gaze::Left ? 24.0f : -24.0f;
    // He looks past the cloth that blows behind him.
    const float towards = looks.tool == Tool::Banner ? 18 : rowFor(kTurned, looks.hold);
    return looks.isTurnedRound() ? -towards : towards;
}

const Reach& free(const Looks& looks) {
    if (looks.tool == Tool::Sun) return kHoldsLight;
    if (looks.spell != nullptr) return kConjures;
    if (looks.tool == Tool::Shield) return kCovers;
    if (aims(looks)) return kDraws;
    if (looks.hold == Hold::Folded) return kFolds;
    return rowFor(kGestures, looks.gesture);
}

Vector mirrored(Side side, const Vector& way) {
    return {sign(side) * way.x, way.y, way.z};
}

void lead(Bones& bones, Side side, const Reach& reach, const Looks& looks) {
    // The broad hold things nearer to themselves.
    const float wide = std::min(bones.frame.shoulders, 20.0f);
    const Vector hand = reach.isBelowChin ? onHead(bones, looks, Face(looks, bones).chin) + mirrored(side, reach.hand)
                                          : mirrored(side, {reach.hand.x * wide, reach.hand.y, reach.hand.z});
    bones.reach(side, Place::along(hand, mirrored(side, reach.thumb), mirrored(side, reach.knuckles)),
                mirrored(side, reach.elbow), reach.grasp);
}

/// The other hand helps to hold it, so far along it.
void help(Bones& bones, Side side, float along) {
    const Place& holds = bones.arm(side == Side::Left ? Side::Right : Side::Left).hand;
    const Vector knuckles = holds.front() * Vector{-1, 1, 1};
    bones.reach(side, Place::along(holds.out({0, along, 0}), holds.up(), knuckles), {sign(side), -0.8f, -0.2f});
}

}  // namespace

Bones poseOf(const Looks& looks, Extent extent) {
    Bones bones(looks, extent);
    const float gaze = looks.gaze == Looks::Gaze::Left ? -1.0f : 1.0f;
    const Side toolSide = looks.isTurnedRound() ? Side::Left : Side::Right;
    const Side freeSide = looks.isTurnedRound() ? Side::Right : Side::Left;
    // One leg bears him: there the hip is higher, and the shoulder lower.
    const float bears = sign(toolSide);
    if (extent == Extent::Whole) bones.moveTo(Place({4.5f * bears, -2.6f, 0}));
    bones.hips = bones.hips.at({}, {.lean = -9 * bears});
    // His chest leans away from where his head leans to.
    const float sways = 0.4f * looks.tilt;
    bones.turnChest({.aside = turned(looks), .nod = 0.2f * looks.nod, .lean = 16 * bears - sways});
    constexpr std::array kAside{32.0f, 11.0f, 3.0f};
    bones.look({.aside = gaze * rowFor(kAside, looks.pose), .nod = looks.nod, .lean = looks.tilt + sways});
    // It stands below him; the other one is set out and turned away, as far as a robe allows.
    const Vector stride = looks.chest == Looks::Chest::Robe ? Vector{18, 0, 9} : Vector{25, 0, 16};
    bones.step(toolSide, Place({sign(toolSide) * 7, 0, -4}).at({}, {.aside = sign(toolSide) * 12}));
    bones.step(freeSide, Place({sign(freeSide) * stride.x, 0, stride.z}).at({}, {.aside = sign(freeSide) * 48}));
    if (looks.tool == Tool::Unarmed && looks.hold != Hold::Folded) {
        lead(bones, looks.spell != nullptr ? freeSide : toolSide, free(looks), looks);
        return bones;
    }
    lead(bones, toolSide, holding(looks), looks);
    if (looks.hold == Hold::Across && hasRoomForTwo(looks.tool)) {
        help(bones, freeSide, isLong(looks.tool) ? 27.0f : 20.0f);
    } else if (looks.hold == Hold::Rested) {
        help(bones, freeSide, 7);
    } else {
        lead(bones, freeSide, free(looks), looks);
    }
    return bones;
}

}  // namespace sculpture
