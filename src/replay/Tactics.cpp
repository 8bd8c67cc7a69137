#include "replay/Tactics.h"

#include <algorithm>

#include "replay/BattleField.h"
#include "replay/Formation.h"

namespace {

/// In which ranks somebody goes up to his foe.
std::vector<size_t> chooseStrikers(const ItemPiece& team) {
    std::vector<size_t> ranks;
    if (fightsHandToHand(team.soldierType)) ranks = chooseRanks(team);
    if (team.hero != nullptr) ranks.push_back(Formation::kLeadersRank);
    return ranks;
}

}  // namespace

bool contains(const std::vector<size_t>& ranks, size_t rank) {
    return std::ranges::find(ranks, rank) != ranks.end();
}

bool isStronger(const ItemPiece& team, const ItemPiece& foe) {
    const auto lost = [](const ItemPiece& own, const ItemPiece& other) {
        return int64_t{own.countBefore - own.countAfter} * other.countBefore;
    };
    return lost(team, foe) < lost(foe, team);
}

std::vector<size_t> chooseRanks(const ItemPiece& team) {
    constexpr int kFirstManned = 100'000;
    const auto men = static_cast<size_t>(std::max(team.countBefore, 0));
    std::vector<size_t> ranks{0, Formation::kLeadersRank};
    if (team.hero != nullptr || team.soldierType < kFirstManned) ranks.pop_back();
    ranks.resize(std::min(ranks.size(), men));
    return ranks;
}

std::vector<size_t> chooseFallen(const ItemPiece& team, const ItemPiece& foe, int way) {
    std::vector<size_t> ranks = chooseRanks(team);
    if (ranks.empty() || team.countAfter >= team.countBefore) return {};
    const auto strikes = [strikers = chooseStrikers(foe)](size_t rank) { return contains(strikers, rank); };
    const auto others = std::stable_partition(ranks.begin(), ranks.end(), strikes);
    if (const auto struck = others - ranks.begin(); struck > 0)
        std::rotate(ranks.begin(), ranks.begin() + way % struck, others);
    if (team.countAfter <= 0) return ranks;
    // Whoever is left alone stands for those who stay, and nobody is there to strike him down once all foes fall.
    if (ranks.size() == 1 && (team.hero == nullptr || foe.countAfter <= 0)) return {};
    if (isStronger(team, foe)) {
        // He strikes somebody who strikes him; but those who shoot hit another one.
        const bool isStruck = fightsHandToHand(foe.soldierType);
        const auto isNext = [&, targets = chooseFallen(foe, team, way)](size_t rank) {
            return isStruck == contains(targets, rank);
        };
        std::stable_partition(ranks.begin(), ranks.end(), isNext);
    }
    return {ranks.front()};
}
