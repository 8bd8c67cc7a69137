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
    float armsTurn = 0;
    /// The tool lies behind the head.
    bool isBehind = false;
    /// By how much he leans to a side.
    float lean = 0;
};

/// In the order of `Hold`.
constexpr Stance kStances[] = {
    {},
    {.by = {-11, 1}, .along = 26, .toolsTurn = 17, .armsTurn = -27, .lean = -2},
    {.by = {-23, -3}, .toolsTurn = -64, .armsTurn = -24, .lean = 3},
    {.by = {1, -46}, .toolsTurn = -60, .armsTurn = -9, .isBehind = true, .lean = -4},
    {.by = {1, -16}, .toolsTurn = -7, .armsTurn = 6, .lean = 5},
    {.by = {-12, 9}, .toolsTurn = 30, .lean = -5},
    {.by = {0, -10}, .toolsTurn = 166, .armsTurn = 2, .lean = -1},
    {.by = {2, -4}, .toolsTurn = 16, .armsTurn = 4, .lean = -3},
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
    const float size = looks.isWoman() ? 40.5f : looks.build == Looks::Build::Broad ? 40.0f : 42.0f;
    const float chin = looks.build == Looks::Build::Broad ? 82.0f : looks.isWoman() ? 79.0f : 80.0f;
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
    const auto somebody = [&] {
        if (looks.cape != nullptr) onToolSide([&] { cape(brush, *looks.cape); });
        inWind(hairBehind, -34);
        if (looks.tool == Looks::Tool::Bow) onToolSide([&] { quiver(brush); });
        tool(grip.behind);
        if (stance.isBehind) tool(grip.held);
        if (stance.isBehind) onToolSide([&] { raisedArm(brush, looks, grip.hand + stance.by + Point{6, 37}); });
        // Large pictures are painted in bands, and most show only a part of him.
        if (brush.reaches({-50, 52, 200, 150}))
            onToolSide([&] {
                // The shoulder above the hand that does something hangs lower, and the one that he leans his head to.
                const float leans = looks.isTurnedRound() ? -looks.tilt : looks.tilt;
                brush.turned({50, 88}, 4 - leans * 0.6f, [&] { onToolSide([&] { body(brush, looks); }); });
            });
        if (brush.reaches({-50, -50, 200, 170})) inHead(face);
        inWind(hairInFront, 2);
        inHead(headgear);
        if (looks.spell != nullptr) {
            onToolSide([&] {
                foreArm(brush, looks, kPalm);
                palm(brush, looks, kPalm, looks.spell->light);
            });
        }
        if (looks.tool == Looks::Tool::Unarmed) return gesture(brush, looks);
        onToolSide([&] {
            const Point hand = grip.hand + stance.by;
            brush.turned(hand, stance.armsTurn, [&] { foreArm(brush, looks, hand); });
        });
        if (!stance.isBehind) tool(grip.held);
        held(0, [&] {
            looks.tool == Looks::Tool::Sun ? palm(brush, looks, grip.hand, 0xffe9a0) : fist(brush, looks, grip.hand);
        });
        // A shield hangs on the other arm.
        if (looks.tool == Looks::Tool::Shield) return onToolSide([&] { grip.before(brush, looks); });
        tool(grip.before);
    };
    // The body leans against the head.
    brush.turned({50, 130}, (looks.isTurnedRound() ? -stance.lean : stance.lean) - looks.tilt * 0.4f, somebody);
}

}  // namespace figure
