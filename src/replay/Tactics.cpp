#include "replay/Tactics.h"

#include "replay/BattleField.h"
#include "replay/Formation.h"

namespace {

/// On both sides of the field's middle, and none of them before another one.
constexpr Point kSheltered[] = {{-44, 98}, {-250, 112}, {-152, 0}, {-214, 214}};
/// Before the first ranks of those who shoot; the others fall with them.
constexpr Point kStormed[] = {{36, 0}, {-112, 62}, {20, 190}, {-120, 250}};
/// A wall of spears.
constexpr Point kBraced[] = {{-40, 0}, {-150, 66}, {-46, 140}, {-150, 210}};
/// From a side's edge to beyond the other one.
constexpr float kThrough = 1500;
/// In front of their points.
constexpr Point kBalked[] = {{-176, 0}, {-268, 104}, {-180, 200}, {-280, 280}};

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

Point getReadyPlace(Manner manner, size_t man, Point home) {
    if (manner == Manner::Storms) return kSheltered[man % std::size(kSheltered)];
    return manner == Manner::Braces ? kBraced[man % std::size(kBraced)] : home;
}

Point getPlaceOfBlow(Manner manner, size_t man, Point home) {
    switch (manner) {
        case Manner::Storms:
            return kStormed[man % std::size(kStormed)];
        case Manner::Rides:
            return {home.x + kThrough, home.y};
        case Manner::Balks:
            return kBalked[man % std::size(kBalked)];
        default:
            return getReadyPlace(manner, man, home);
    }
}

Point getPair(size_t pair, size_t count, int fight) {
    constexpr Point kAlone{-16, 16};
    if (count == 1) return kAlone;
    constexpr Point kPlaces[][kPairs] = {{{-150, 26}, {186, 60}, {-70, 204}}, {{190, 0}, {-148, 62}, {70, 204}}};
    return kPlaces[static_cast<size_t>(fight) % std::size(kPlaces)][pair % kPairs];
}
