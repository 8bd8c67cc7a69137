#include "replay/Tactics.h"

#include <algorithm>
#include <cmath>

#include "replay/Formation.h"

bool isStronger(const ItemPiece& team, const ItemPiece& foe) {
    const auto lost = [](const ItemPiece& own, const ItemPiece& other) {
        return int64_t{own.countBefore - own.countAfter} * other.countBefore;
    };
    return lost(team, foe) < lost(foe, team);
}

size_t countInFront(const ItemPiece& team, const ItemPiece& foe) {
    constexpr int kFirstManned = 100'000;
    constexpr int kFarMore = 3;
    if (team.countBefore <= 0) return 0;
    if (team.soldierType < kFirstManned) return 1;
    size_t room = Formation::kRanks;
    // Horses need more of it, and the last rank is the leader's.
    if (isOnHorse(team.soldierType)) --room;
    if (team.hero != nullptr) --room;
    if (room > 1 && foe.countBefore >= kFarMore * team.countBefore) --room;
    return std::min(static_cast<size_t>(team.countBefore), room);
}

std::vector<size_t> chooseFallen(const ItemPiece& team, const ItemPiece& foe, int round) {
    const size_t men = countInFront(team, foe);
    if (men == 0) return {};
    const float share = static_cast<float>(team.countBefore - team.countAfter) / static_cast<float>(team.countBefore);
    const auto beaten = static_cast<size_t>(std::ceil(static_cast<float>(men) * std::clamp(share, 0.0f, 1.0f)));
    // Somebody stays as long as they aren't beaten.
    const size_t fallen = std::min(beaten, team.countAfter > 0 && team.hero == nullptr ? men - 1 : men);
    const size_t first = static_cast<size_t>(round) % men;
    std::vector<size_t> ranks;
    for (size_t i = 0; i < fallen; ++i)
        ranks.push_back((isStronger(team, foe) ? first + men - 1 - i : first + i) % men);
    return ranks;
}
