#pragma once

#include <cstddef>

#include "engine/core/Geometry.h"
#include "uikit/maps/BattleSides.h"

// Where people stand on a battlefield, as its ground tells places.

bool isOnHorse(int soldierType);
bool fightsHandToHand(int soldierType);
/// From somebody's feet to where he is hit.
float getBreast(int soldierType);

/// How two armies face one another. Each of those who are seen in front has a rank for himself, and a foe of his own
/// beyond a strip of free ground. Whoever strikes crosses it until his weapon is as near as it is long.
class Formation {
public:
    /// Whoever is nearest to us stands in the first one.
    static constexpr size_t kRanks = 2;
    /// It is the leader's, where there is one.
    static constexpr size_t kLeadersRank = kRanks - 1;

    /// There are several ways to form up. The attackers may have won some ground, or lost it.
    Formation() = default;
    Formation(int way, float won) : m_iWay(way), m_fWon(won) {}

    int getWay() const { return m_iWay; }

    Point getHome(BattleSide side, size_t rank) const;
    /// Where somebody strikes who keeps so far from his foe: that one awaits him, or comes to meet him.
    Point getPlaceOfBlow(BattleSide side, size_t rank, float apart, bool isMet) const;
    /// Where a blow throws him.
    Point getSeat(BattleSide side, size_t rank) const;

private:
    /// Of the free strip before a rank, as the attackers see it.
    float getMiddle(size_t rank) const;

    int m_iWay = 0;
    float m_fWon = 0;
};

/// Of a leader behind his men.
constexpr Point kLeadersPlace{-216, 236};

/// Where one of the winners cheers: in their middle stands their leader, if they have one.
Point getPlaceOfTriumph(size_t rank, bool isLed);
/// And where he looks on while leaders fight: his side has one half of the ring.
Point getPlaceInRing(size_t rank);
