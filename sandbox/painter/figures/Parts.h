#pragma once

#include <span>

#include "engine/core/Geometry.h"
#include "sandbox/painter/Brush.h"
#include "sandbox/painter/figures/Looks.h"

/// What a half figure is put together from.
namespace figure {

/// What makes a face somebody's own: by how many units it differs from a plain one, and what is a share of it.
struct Features {
    float brow = 0;
    float cheeks = 0;
    float jaw = 0;
    float chin = 0;
    float eyes = 1;
    /// How far the eyes' outer ends rise.
    float slant = 0;
    float brows = 1;
    float noseLength = 0;
    float noseBreadth = 0;
    /// How far the nose's back bulges; below 0 it is snub.
    float hook = 0;
    float mouth = 1;
};
Features featuresOf(const Looks& looks);

/// The middle of a head, about which it can be mirrored.
inline constexpr float kMiddle = 54;
/// An outline that is alike on both sides of a head's middle: its right half, from the top down and back.
std::vector<Point> evenly(std::initializer_list<Point> half);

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
