#include "replay/Tactics.h"

#include <algorithm>
#include <cmath>

#include "replay/Arms.h"
#include "replay/BattleField.h"
#include "replay/Formation.h"

namespace {

/// So many of a team stand there for all of them. A leader's horse takes the room of some.
size_t countSeen(const ItemPiece& team) {
    constexpr int kFirstManned = 100'000;
    const size_t seen = countInFront(team.countBefore);
    const bool isLed = team.hero != nullptr;
    if (!isManned(team.soldierType)) return std::min<size_t>(seen, team.soldierType < kFirstManned ? 1 : 2);
    return isLed ? std::min<size_t>(seen, isOnHorse(team.soldierType) ? 1 : 2) : seen;
}

/// Where somebody goes up to his foe: only those in front reach him.
std::vector<size_t> chooseStrikers(const ItemPiece& team, const Formation& formation) {
    const bool areLed = team.hero != nullptr;
    std::vector<size_t> places = choosePlaces(team, formation);
    std::erase_if(places, [&](size_t place) {
        return !fightsHandToHand(team.soldierType) || !formation.isInFront(place, areLed);
    });
    if (areLed) places.push_back(formation.getLeadersPlace());
    return places;
}

/// So many of those who are seen, as a part of all. Of the weaker side at least one falls.
size_t countFalling(const ItemPiece& team, const ItemPiece& foe, size_t seen) {
    const int fallen = team.countBefore - std::max(team.countAfter, 0);
    if (fallen <= 0 || fallen == team.countBefore) return fallen > 0 ? seen : 0;
    const auto part = static_cast<size_t>(
        std::lround(static_cast<float>(seen) * static_cast<float>(fallen) / static_cast<float>(team.countBefore)));
    return std::min(std::max<size_t>(part, isStronger(team, foe) ? 0 : 1), seen - 1);
}

}  // namespace

std::vector<int64_t> countLeft(const std::vector<BattlePiece>& battle, BattleSide side) {
    std::vector<int64_t> left{0};
    int64_t lost = 0;
    int64_t all = 0;
    for (const BattlePiece& piece : battle) {
        const ItemPiece& team = getSide(piece, side);
        const bool counts = isManned(team.soldierType);
        // Fresh troops may come later.
        int64_t here = counts ? team.countBefore : 0;
        for (const ItemSimple& other : getWaiting(team)) here += isManned(other.soldierType) ? other.count : 0;
        all = std::max(all, lost + here);
        if (counts) lost += team.countBefore - team.countAfter;
        left.push_back(-lost);
    }
    for (int64_t& count : left) count += all;
    return left;
}

float getLoss(const std::vector<BattlePiece>& battle, BattleSide side) {
    const std::vector<int64_t> left = countLeft(battle, side);
    return static_cast<float>(left.front() - left.back()) / static_cast<float>(std::max<int64_t>(left.front(), 1));
}

bool areFoesFew(const std::vector<BattlePiece>& battle, BattleSide side, int64_t forOne) {
    return forOne * countLeft(battle, other(side)).front() <= countLeft(battle, side).front();
}

bool contains(const std::vector<size_t>& places, size_t place) {
    return std::ranges::find(places, place) != places.end();
}

bool isStronger(const ItemPiece& team, const ItemPiece& foe) {
    const auto lost = [](const ItemPiece& own, const ItemPiece& other) {
        return int64_t{own.countBefore - own.countAfter} * other.countBefore;
    };
    return lost(team, foe) < lost(foe, team);
}

BattleSide getStronger(const BattlePiece& piece) {
    return isStronger(piece.defender, piece.attacker) ? BattleSide::Defence : BattleSide::Attack;
}

size_t countInFront(int64_t men) {
    // One more from each of these on.
    constexpr int64_t kSteps[] = {1, 5, 15};
    return static_cast<size_t>(std::ranges::upper_bound(kSteps, men) - std::begin(kSteps));
}

std::vector<size_t> choosePlaces(const ItemPiece& team, const Formation& formation) {
    const size_t seen = countSeen(team);
    const auto isFree = [&](size_t place) { return team.hero == nullptr || place != formation.getLeadersPlace(); };
    std::vector<size_t> places;
    for (size_t place = 0; places.size() < seen; ++place) {
        if (isFree(place)) places.push_back(place);
    }
    return places;
}

std::vector<size_t> chooseFallen(const ItemPiece& team, const ItemPiece& foe, const Formation& formation) {
    std::vector<size_t> places = choosePlaces(team, formation);
    const size_t falling = places.empty() ? 0 : countFalling(team, foe, places.size());
    if (falling == 0) return {};
    const auto isStruck = [strikers = chooseStrikers(foe, formation)](size_t place) {
        return contains(strikers, place);
    };
    // Another one than in the round before.
    const auto struck = std::ranges::stable_partition(places, isStruck).begin() - places.begin();
    if (struck > 0) std::rotate(places.begin(), places.begin() + formation.getTurn() % struck, places.begin() + struck);
    if (isStronger(team, foe)) {
        // He strikes somebody who strikes him; but those who shoot hit another one.
        const auto isNext = [isMet = fightsHandToHand(foe.soldierType), targets = chooseFallen(foe, team, formation)](
                                size_t place) { return isMet == contains(targets, place); };
        // In front of all others one of them wins.
        std::reverse(places.begin(), std::ranges::stable_partition(places, isNext).begin());
    }
    places.resize(falling);
    return places;
}
