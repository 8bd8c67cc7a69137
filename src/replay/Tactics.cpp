#include "replay/Tactics.h"

#include "replay/BattleField.h"
#include "replay/Formation.h"

namespace {

/// Into those who shoot.
constexpr float kStorm = 96;
/// From a side's edge to beyond the other one.
constexpr float kThrough = 1500;

}  // namespace

bool isStronger(const ItemPiece& team, const ItemPiece& foe) {
    const auto lost = [](const ItemPiece& own, const ItemPiece& other) {
        return int64_t{own.countBefore - own.countAfter} * other.countBefore;
    };
    return lost(team, foe) < lost(foe, team);
}

Manner getManner(const ItemPiece& team, const ItemPiece& foe) {
    if (!fightsHandToHand(team.soldierType)) return Manner::Shoots;
    if (isOnHorse(team.soldierType)) {
        if (!isManned(foe.soldierType) || isOnHorse(foe.soldierType)) return Manner::Meets;
        return isStronger(team, foe) ? Manner::Rides : Manner::Balks;
    }
    if (isOnHorse(foe.soldierType)) return Manner::Braces;
    return fightsHandToHand(foe.soldierType) ? Manner::Meets : Manner::Storms;
}

Point getPlaceOfBlow(Manner manner, Point home) {
    switch (manner) {
        case Manner::Storms:
            return {home.x + kStorm, home.y};
        case Manner::Rides:
            return {home.x + kThrough, home.y};
        case Manner::Balks:
            // In front of their points, one behind the other.
            return {home.x / 4 - 94, home.y};
        default:
            return home;
    }
}

Point getPair(size_t pair) {
    constexpr Point kPlaces[kPairs] = {{-10, 0}, {20, 206}};
    return kPlaces[pair % kPairs];
}
