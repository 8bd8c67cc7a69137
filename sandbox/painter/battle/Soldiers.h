#pragma once

#include "engine/core/Geometry.h"

#include "sandbox/painter/figures/Looks.h"

class Brush;

/// What the cards of soldiers and the soldiers in the field have in common.
namespace people {

/// What scouts wear.
inline constexpr Ink kDusk{0x9a98b4, 0x56546f, 0x1c1a2a};

/// Who a soldier is.
struct Soldier : Looks {
    /// Archers and all: nobody wears a hood, or leather.
    bool isArmoured = false;

    /// Those who serve nobody wear rags.
    bool isNobody() const;
};

/// The number's digits are 12, house, grade, class and the place among its kind; the wall is a building.
inline constexpr int kWall = 100'000;
/// Before the digits that tell neighbours apart stands whose side he is on: 1 for the player's, who wear the colours of
/// his house or blue, 2 for red, 3 for green, and 4 for those who have risen from their graves. Others wear the colours
/// of their house.
inline constexpr int kOnSide = 100'000'000;
Soldier soldierOf(int number);

/// An engine, a tower or a trap, in 100 by 130 units. False for those who are men.
bool paintEngine(Brush& brush, int number, const Rect& place);

/// What a blow knocks off his head, as large as he wore it in the field; nothing for a bare head, or below a hood.
void helmet(Brush& brush, int number);
/// What it knocks out of his hand, upright and as large.
void weapon(Brush& brush, int number);

/// A soldier as his card shows him, who turns towards us, in 100 by 130 units.
void onCard(Brush& brush, int number);

}  // namespace people
