#include "replay/Tactics.h"

#include <algorithm>

#include "replay/Arms.h"
#include "replay/BattleField.h"
#include "replay/Formation.h"

namespace {

/// Where somebody goes up to his foe: only those in front reach him.
std::vector<size_t> chooseStrikers(const ItemPiece& team) {
    std::vector<size_t> places = choosePlaces(team);
    std::erase_if(places, [&team](size_t place) { return !canStrike(team.soldierType, place); });
    if (team.hero != nullptr) places.push_back(Formation::kLeadersPlace);
    return places;
}

/// So many of those who are seen, as a part of all. At least one stands for all who fall, but never for those who stay.
size_t countFalling(const ItemPiece& team, size_t seen) {
    const int fallen = team.countBefore - std::max(team.countAfter, 0);
    if (fallen <= 0 || fallen == team.countBefore) return fallen > 0 ? seen : 0;
    const size_t part = seen * static_cast<size_t>(fallen) / static_cast<size_t>(team.countBefore);
    return std::min(std::max(part, size_t{1}), seen - 1);
}

}  // namespace

bool contains(const std::vector<size_t>& places, size_t place) {
    return std::ranges::find(places, place) != places.end();
}

bool canStrike(int soldierType, size_t place) {
    constexpr size_t kBetween = Formation::kFronts - 1;
    return fightsHandToHand(soldierType) && (place < kBetween || (place == kBetween && isOnHorse(soldierType)));
}

bool isStronger(const ItemPiece& team, const ItemPiece& foe) {
    const auto lost = [](const ItemPiece& own, const ItemPiece& other) {
        return int64_t{own.countBefore - own.countAfter} * other.countBefore;
    };
    return lost(team, foe) < lost(foe, team);
}

size_t countSeen(int soldierType, int men) {
    constexpr int kFirstManned = 100'000;
    constexpr size_t kMostEngines = 2;
    constexpr size_t kMostRiders = 4;
    // One more from each of these on. All others are seen far behind.
    constexpr int kSteps[] = {1, 2, 3, 8, 20};
    const auto seen = static_cast<size_t>(std::ranges::upper_bound(kSteps, men) - std::begin(kSteps));
    if (!isManned(soldierType)) return std::min(seen, soldierType < kFirstManned ? 1 : kMostEngines);
    return isOnHorse(soldierType) ? std::min(seen, kMostRiders) : seen;
}

std::vector<size_t> choosePlaces(const ItemPiece& team) {
    const size_t seen = countSeen(team.soldierType, team.countBefore);
    const auto isFree = [&team](size_t place) { return team.hero == nullptr || place != Formation::kLeadersPlace; };
    std::vector<size_t> places;
    for (size_t place = 0; places.size() < seen; ++place) {
        if (isFree(place)) places.push_back(place);
    }
    return places;
}

std::vector<size_t> chooseFallen(const ItemPiece& team, const ItemPiece& foe) {
    std::vector<size_t> places = choosePlaces(team);
    const size_t falling = places.empty() ? 0 : countFalling(team, places.size());
    if (falling == 0) return {};
    const auto isStruck = [strikers = chooseStrikers(foe)](size_t place) { return contains(strikers, place); };
    std::ranges::stable_partition(places, isStruck);
    if (isStronger(team, foe)) {
        // He strikes somebody who strikes him; but those who shoot hit another one.
        const auto isNext = [isMet = fightsHandToHand(foe.soldierType), targets = chooseFallen(foe, team)](
                                size_t place) { return isMet == contains(targets, place); };
        // In front of all others one of them wins.
        std::reverse(places.begin(), std::ranges::stable_partition(places, isNext).begin());
    }
    places.resize(falling);
    return places;
}
