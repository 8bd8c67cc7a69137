#include "replay/LastStand.h"

#include <algorithm>
#include <map>
#include <span>

#include "replay/BattleField.h"

namespace {

/// All who fight on a side in these rounds. The largest team tells what they look like.
ItemPiece gather(std::span<const BattlePiece> rounds, BattleSide side) {
    std::map<int64_t, int> left;
    const ItemPiece* largest = nullptr;
    int before = 0;
    for (const BattlePiece& round : rounds) {
        const ItemPiece& team = getSide(round, side);
        if (left.insert_or_assign(team.teamId, team.countAfter).second) {
            before += team.countBefore;
            if (largest == nullptr || team.countBefore > largest->countBefore) largest = &team;
        }
    }
    ItemPiece all = *largest;
    all.countBefore = before;
    all.countAfter = 0;
    for (const auto& [team, count] : left) all.countAfter += count;
    all.flees = getSide(rounds.back(), side).flees;
    all.items = {};
    return all;
}

}  // namespace

void gatherLastStand(std::vector<BattlePiece>& battle) {
    const auto isMelee = [](const BattlePiece& round) {
        return isManned(round.attacker.soldierType) && isManned(round.defender.soldierType);
    };
    // Walls and towers are stormed one by one.
    if (battle.size() < 3 || !std::ranges::all_of(battle, isMelee)) return;
    size_t start = battle.size();
    for (const BattleSide side : kBothSides) {
        const int all = gather(battle, side).countBefore;
        for (size_t round = 1; round < start; ++round) {
            if (2 * gather(std::span(battle).subspan(round), side).countBefore <= all) start = round;
        }
    }
    // Whoever leads others into the battle meets the enemy with his own men.
    for (size_t round = battle.size() - 1; round > start; --round) {
        const auto comes = [&battle, round](BattleSide side) {
            return getSide(battle[round], side).hero != getSide(battle[round - 1], side).hero;
        };
        if (std::ranges::any_of(kBothSides, comes)) start = round;
    }
    if (start + 1 >= battle.size()) return;
    const auto rounds = std::span(battle).subspan(start);
    const BattlePiece last{rounds.back().stage, gather(rounds, BattleSide::Attack),
                           gather(rounds, BattleSide::Defence)};
    battle.resize(start);
    battle.push_back(last);
}
