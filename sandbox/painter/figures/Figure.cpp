#include "sandbox/painter/figures/Figure.h"

#include "sandbox/painter/figures/Parts.h"

namespace figure {

namespace {

/// How a tool lies that is held otherwise than upright.
struct Stance {
    /// By how much the hand has moved, and the tool along its own shaft.
    Point by;
    float along = 0;
    /// Clockwise.
    float toolsTurn = 0;
    /// The tool lies behind the head.
    bool isBehind = false;
    /// By how much he leans to a side.
    float lean = 0;
};

/// In the order of `Hold`.
constexpr Stance kStances[] = {
    {.by = {0, -6}},
    {.by = {-11, 1}, .along = 26, .toolsTurn = 17, .lean = -2},
    {.by = {-23, -3}, .toolsTurn = -64, .lean = 3},
    {.by = {1, -46}, .toolsTurn = -60, .isBehind = true, .lean = -4},
    {.by = {1, -16}, .toolsTurn = -7, .lean = 5},
    {.by = {-12, 9}, .toolsTurn = 30, .lean = -5},
    {.by = {0, -10}, .toolsTurn = 166, .lean = -1},
    {.by = {2, -4}, .toolsTurn = 16, .lean = -3},
};

/// Where a hand is raised to: beside the head, and further out where he looks towards it.
float besideHead(const Looks& looks) {
    const bool looksThere = (looks.gaze == Looks::Gaze::Right) != looks.isTurnedRound();
    if (looksThere) return 97;
    return looks.build == Looks::Build::Broad ? 92.0f : 87.0f;
}

/// The free hand that conjures something up.
constexpr Point kPalm{18, 103};

}  // namespace

void conjure(Brush& brush, const Looks& looks) {
    const Point at = kPalm - Point{4, 28};
    spell(brush, *looks.spell, looks.isTurnedRound() ? Point{100 - at.x, at.y} : at);
}

void paint(Brush& brush, const Looks& looks) {
    paint(brush, looks, gripOf(looks.tool));
}

void paint(Brush& brush, const Looks& looks, const Grip& grip) {
    const Skull skull(looks);
    Stance stance = kStances[static_cast<size_t>(looks.hold)];
    if (looks.hold == Looks::Hold::Raised) stance.by.x = besideHead(looks) - grip.hand.x;
    // The head of a long one is beside his own, where all can see it.
    const bool isLong =
        looks.tool == Looks::Tool::Spear || looks.tool == Looks::Tool::Shield || looks.tool == Looks::Tool::Staff;
    if (isLong && looks.hold == Looks::Hold::Upright) stance.along = 20;
    if (isLong && looks.hold == Looks::Hold::Raised && looks.tool != Looks::Tool::Staff) stance.along = 15;
    // Whoever holds his tool in the other hand has it on the other side; the light stays.
    const auto onToolSide = [&](const std::function<void()>& part) {
        looks.isTurnedRound() ? brush.mirrored(50, part) : part();
    };
    const auto held = [&](float along, const std::function<void()>& part) {
        onToolSide([&] {
            brush.turned(grip.hand + stance.by, stance.toolsTurn, [&] {
                brush.within({stance.by.x, stance.by.y + along, 100, 100}, part);
            });
        });
    };
    const auto tool = [&](void (*part)(Brush&, const Looks&)) {
        // Only a sword has a handle.
        const float along = looks.tool == Looks::Tool::Sword ? 0 : stance.along;
        if (part != nullptr) held(along, [&] { part(brush, looks); });
    };
    // The heavy carry their heads between their shoulders.
    const float size = looks.isWoman() ? 34.5f : 35.5f;
    const float chin = looks.build == Looks::Build::Broad ? 77.0f : looks.isWoman() ? 74.5f : 75.5f;
    const auto inHead = [&](auto part) {
        brush.within({50 - size / 2, chin - size, size, size}, [&] {
            brush.turned({50, 96}, skull.turn() * 9 + looks.tilt * 2, [&] { part(brush, looks, skull); });
        });
    };
    // Hair trails behind a head that turns, the further the lower it hangs; none is blown over the face.
    const auto inWind = [&](auto part, float calmBefore) {
        if (looks.headgear == Looks::Headgear::Hood) return inHead(part);
        const float way = skull.turn() > 0 ? -1.0f : 1.0f;
        brush.bent(
            [way, calmBefore](Point at) {
                const float low = std::clamp((at.y - 24) / 76, 0.0f, 1.3f) *
                                  std::clamp((way * (at.x - 50) - calmBefore) / 10, 0.0f, 1.0f);
                return at + Point{way * low * (18 * low + 5 * std::sin(at.y / 11)), -9 * low * low};
            },
            [&] { inHead(part); });
    };
    const auto frameOf = [&](Point hand, float degrees) {
        const bool isMirrored = looks.isTurnedRound();
        return Frame{{isMirrored ? 100 - hand.x : hand.x, hand.y}, degrees, isMirrored};
    };
    const auto sideOf = [&](Point hand) { return (hand.x < 50) != looks.isTurnedRound() ? Side::Left : Side::Right; };
    Hands hands;
    if (looks.spell != nullptr) hands[static_cast<size_t>(sideOf(kPalm))] = frameOf(kPalm, 0).origin;
    if (looks.tool != Looks::Tool::Unarmed) {
        hands[static_cast<size_t>(sideOf(grip.hand))] = frameOf(grip.hand + stance.by, 0).origin;
    } else if (const std::optional<Point> speaking = gestureOf(looks)) {
        hands[static_cast<size_t>(Side::Right)] = *speaking;
    }
    const auto somebody = [&] {
        if (looks.cape != nullptr) onToolSide([&] { cape(brush, *looks.cape); });
        inWind(hairBehind, -34);
        if (looks.tool == Looks::Tool::Bow) onToolSide([&] { quiver(brush); });
        tool(grip.behind);
        if (stance.isBehind) tool(grip.held);
        // Large pictures are painted in bands, and most show only a part of him.
        if (brush.reaches({-50, 52, 200, 150})) body(brush, looks, hands);
        if (brush.reaches({-50, -50, 200, 170})) inHead(face);
        inWind(hairInFront, 2);
        inHead(headgear);
        if (looks.spell != nullptr) {
            foreArm(brush, looks, sideOf(kPalm), frameOf(kPalm, 0), true);
            palm(brush, looks, frameOf(kPalm, 0), looks.spell->light);
        }
        if (looks.tool == Looks::Tool::Unarmed) return gesture(brush, looks);
        const Frame hand = frameOf(grip.hand + stance.by, stance.toolsTurn);
        const bool isOpen = looks.tool == Looks::Tool::Sun;
        foreArm(brush, looks, sideOf(grip.hand), hand, isOpen);
        if (!stance.isBehind) tool(grip.held);
        isOpen ? palm(brush, looks, hand, 0xffe9a0) : fist(brush, looks, hand);
        // A shield hangs on the other arm.
        if (looks.tool == Looks::Tool::Shield) return onToolSide([&] { grip.before(brush, looks); });
        tool(grip.before);
    };
    // The body leans against the head.
    brush.turned({50, 130}, (looks.isTurnedRound() ? -stance.lean : stance.lean) - looks.tilt * 0.4f, somebody);
}

}  // namespace figure
