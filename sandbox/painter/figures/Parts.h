#pragma once

#include <span>

#include "engine/core/Geometry.h"
#include "sandbox/painter/Brush.h"
#include "sandbox/painter/figures/Looks.h"

/// What a half figure is put together from.
namespace figure {

// The head, in 100 by 100 units of its own.
void hairBehind(Brush& brush, const Looks& looks);
void face(Brush& brush, const Looks& looks);
void beard(Brush& brush, const Looks& looks);
void hairInFront(Brush& brush, const Looks& looks);
void headgear(Brush& brush, const Looks& looks);

// The body, in the figure's units.
void body(Brush& brush, const Looks& looks);
void neck(Brush& brush, const Looks& looks);
void collar(Brush& brush, const Looks& looks);
void fur(Brush& brush);
void farArm(Brush& brush, const Looks& looks);
void nearArm(Brush& brush, const Looks& looks);
/// How a hand is held: around a thing, or open below it.
enum class Hold : uint8_t { Fist, Palm };
void hand(Brush& brush, const Looks& looks, Point at, Hold hold = Hold::Fist);

/// Where a tool is held and how it is painted.
struct Grip {
    Point hand;
    /// What lies behind head and arms, and what lies before them, below the fingers.
    void (*behind)(Brush& brush, const Looks& looks) = nullptr;
    void (*held)(Brush& brush, const Looks& looks) = nullptr;
    /// What covers the hand.
    void (*before)(Brush& brush, const Looks& looks) = nullptr;
    bool isBare = false;
};
const Grip& gripOf(Looks::Tool tool);
/// On an archer's back.
void quiver(Brush& brush);
/// Whether the hand that is turned to the light holds it.
bool isInFarHand(Looks::Tool tool);

/// A closed outline that bends softly but for its tips: every other point is one, from the second on.
Brush& tufts(Brush& brush, std::span<const Point> points);

}  // namespace figure
