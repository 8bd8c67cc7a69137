#pragma once

#include <array>

#include "sandbox/painter/sculpture/Warrior.h"

/// How those stand and move who are seen from the side. All is told for legs of the usual length.
namespace sculpture {

/// What a hand does: where it is, and which way the thing points that it holds. Told as he sees it who looks along with
/// him: x to his left.
struct Deed {
    Vector hand;
    Vector way{0, 1, 0};
    Vector elbow{0, -1, -0.4f};
};
/// How somebody stands and moves. The first foot and the first hand are those nearer to us.
struct Act {
    std::array<Vector, 2> feet;
    std::array<Deed, 2> hands;
    Turn chest;
    /// How far his hips are sunk, and moved to the front.
    float sunk = 0;
    float ahead = 0;
    /// How far the heels are lifted.
    std::array<float, 2> heels{};
    /// How far above the first hand the other one holds the same shaft; 0 where it does something else.
    float helps = 0;
    /// How far the whole of him is thrown back, in degrees.
    float thrown = 0;
    /// How far his toes point outwards, and his knees with them.
    float toes = 10;
};

/// The one that fits his calling, his clothes and what he does.
Act actOf(const Warrior& warrior);
/// Whether he holds what he fights with in the hand nearer to us; a shield is there otherwise.
bool isNear(Calling calling);

}  // namespace sculpture
