#pragma once

#include <cstddef>
#include "engine/core/Geometry.h"
#include "uikit/maps/BattleSides.h"
#include "uikit/maps/WildLook.h"

// Where people stand on a battlefield, as its ground tells places.

bool isOnHorse(int soldierType);
bool fightsHandToHand(int soldierType);
/// From somebody's feet to where he is hit.
float getBreast(int soldierType);

/// How two armies face one another: each ground is fought for in its own way. A few of each side stand in front, with a
/// foe of their own beyond a strip of free ground; all others stand behind one of them. Whoever strikes crosses the
/// strip until his weapon is as near as it is long.
class Formation {
public:
    /// Places are counted from these on, row by row.
    static constexpr size_t kFronts = 3;
    /// It is the leader's, where there is one.
    static constexpr size_t kLeadersPlace = 1;

    Formation() = default;
    /// The attackers may have won some ground, or lost it.
    Formation(FieldLook look, float won) : m_eLook(look), m_fWon(won) {}

    /// Horses need more room.
    Point getHome(BattleSide side, size_t place, bool onHorse = false) const;
    /// Where somebody in front strikes who keeps so far from his foe: that one awaits him, or comes to meet him.
    Point getPlaceOfBlow(BattleSide side, size_t front, float apart, bool isMet) const;

private:
    /// Of the free strip before those in front, as a side sees it.
    Point getMiddle(BattleSide side, size_t front) const;

    FieldLook m_eLook = FieldLook::Meadow;
    float m_fWon = 0;
};
