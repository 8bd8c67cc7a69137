#pragma once

#include <array>
#include <optional>
#include <span>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/figures/Skull.h"

/// What a half figure is put together from.
namespace figure {

/// Lines from a root to a tip, with as many points each.
using Guides = std::vector<std::vector<Point>>;
/// Hair, or whatever falls like it: so many locks that follow the guides, from the first one to the last.
/// What lies behind others has no gleams.
void tress(Brush& brush, const Ink& ink, const Guides& guides, int locks, bool isBehind = false);
/// A closed outline that bends softly but for its tips: every other point is one, from the second on.
Brush& tufts(Brush& brush, std::span<const Point> points);

// The head, in 100 by 100 units of its own.
void hairBehind(Brush& brush, const Looks& looks, const Skull& skull);
void face(Brush& brush, const Looks& looks, const Skull& skull);
/// Fills the chosen shape with skin as light falls on brows, cheeks, nose and chin.
void relief(Brush& brush, const Looks& looks, const Skull& skull);
/// On cheeks and chin, below the mouth.
void beard(Brush& brush, const Looks& looks, const Skull& skull);
void moustache(Brush& brush, const Looks& looks, const Skull& skull);
void hairInFront(Brush& brush, const Looks& looks, const Skull& skull);
void headgear(Brush& brush, const Looks& looks, const Skull& skull);

// The body, in the figure's units.
/// The skin's colour where no light falls.
uint32_t shadeOf(const Ink& skin);
uint32_t lineOf(const Ink& skin);

/// Which arm, as we see it.
enum class Side : uint8_t { Left, Right };
/// A place of its own within the figure, which may be turned clockwise, and the other way round.
struct Frame {
    Point origin;
    float degrees = 0;
    bool isMirrored = false;
    float size = 1;

    Point at(float x, float y) const;
};
/// Where both hands are; one that does nothing hangs down, or rests at the belt.
using Hands = std::array<std::optional<Point>, 2>;

/// Cloak, neck, chest, and the arms as far as they lie behind the face.
void body(Brush& brush, const Looks& looks, const Hands& hands);
/// A cloak that the wind takes to the left.
void cape(Brush& brush, const Ink& cloth);
/// The lower arm that comes up to a hand, and what of the hand lies behind the thing that it holds. An open one is
/// bare.
void foreArm(Brush& brush, const Looks& looks, Side side, const Frame& hand, bool isOpen = false);
/// The fingers around something that stands upright in the frame.
void fist(Brush& brush, const Looks& looks, const Frame& hand);
/// Two hands that lie in one another.
void foldedHands(Brush& brush, const Looks& looks);
/// An open hand below something that floats and shines on it.
void palm(Brush& brush, const Looks& looks, const Frame& hand, uint32_t light);
/// The arm and the hand of somebody who speaks.
void gesture(Brush& brush, const Looks& looks);
/// Where it lies; null for one that does nothing.
std::optional<Point> gestureOf(const Looks& looks);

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
/// Light that dances above an open hand.
void spell(Brush& brush, const Ink& light, Point at);
/// On an archer's back.
void quiver(Brush& brush);

}  // namespace figure
