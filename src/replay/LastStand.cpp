#include "replay/LastStand.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <span>

#include "base/ToInt.h"
#include "replay/BattleField.h"

namespace {

/// All who fight on a side in these rounds. The largest team tells what they look like.
ItemPiece gather(std::span<const BattlePiece> rounds, BattleSide side) {
    std::map<int64_t, int> left;
    const ItemPiece* largest = nullptr;
    int64_t before = 0;
    for (const BattlePiece& round : rounds) {
        const ItemPiece& team = getSide(round, side);
        if (left.insert_or_assign(team.teamId, team.countAfter).second) {
            before += team.countBefore;
            if (largest == nullptr || team.countBefore > largest->countBefore) largest = &team;
        }
    }
    ItemPiece all = *largest;
    all.countBefore = toInt(before);
    int64_t after = 0;
    for (const auto& [team, count] : left) after += count;
    all.countAfter = toInt(after);
    all.flees = getSide(rounds.back(), side).flees;
    // Those who are still to come.
    all.items = getSide(rounds.back(), side).items;
    return all;
}

/// Once half of a side has fallen, the rest of the fight is one round. So is all of it where somebody has come to turn
/// the battle.
void gatherEnd(std::vector<BattlePiece>& fight, bool isTurn) {
    constexpr int64_t kHalf = 2;
    constexpr int64_t kFew = 3;
    size_t start = isTurn ? 0 : fight.size();
    for (const BattleSide side : kBothSides) {
        const int all = gather(fight, side).countBefore;
        for (size_t round = 1; round < start; ++round) {
            if (kHalf * gather(std::span(fight).subspan(round), side).countBefore <= all) start = round;
        }
        // Nobody waits for the last few.
        if (start > 0 && start < fight.size() &&
            kFew * gather(std::span(fight).subspan(start), side).countBefore <= all)
            --start;
    }
    if (start + 1 >= fight.size()) return;
    const auto rounds = std::span(fight).subspan(start);
    const BattlePiece last{rounds.back().stage, gather(rounds, BattleSide::Attack),
                           gather(rounds, BattleSide::Defence)};
    fight.resize(start);
    fight.push_back(last);
}

/// Two hosts clash once before the last charge, and nobody flees yet.
void prolongGreatBattle(std::vector<BattlePiece>& battle) {
    constexpr int kHost = 500;
    constexpr float kFirst = 0.4f;
    if (battle.size() != 1 || std::min(battle[0].attacker.countBefore, battle[0].defender.countBefore) < kHost) return;
    battle.push_back(battle[0]);
    const auto part = [](int before, int after) {
        return before + toInt(std::lround(kFirst * static_cast<float>(after - before)));
    };
    const auto divide = [&](ItemPiece& first, ItemPiece& last) {
        first.countAfter = last.countBefore = part(first.countBefore, last.countAfter);
        first.powerAfter = last.powerBefore = part(first.powerBefore, last.powerAfter);
        first.flees = false;
    };
    divide(battle[0].attacker, battle[1].attacker);
    divide(battle[0].defender, battle[1].defender);
}

}  // namespace

void gatherLastStand(std::vector<BattlePiece>& battle) {
    const auto isMelee = [](const BattlePiece& round) {
        return isManned(round.attacker.soldierType) && isManned(round.defender.soldierType);
    };
    // Walls and towers are stormed one by one.
    if (battle.empty() || !std::ranges::all_of(battle, isMelee)) return;
    std::vector<BattlePiece> seen;
    std::vector<BattlePiece> fight;
    const auto endFight = [&] {
        gatherEnd(fight, !seen.empty());
        seen.insert(seen.end(), fight.begin(), fight.end());
        fight.clear();
    };
    for (const BattlePiece& round : battle) {
        // Whoever leads others into the battle meets the enemy with his own men.
        const auto comes = [&](BattleSide side) {
            return getSide(round, side).hero != getSide(fight.back(), side).hero;
        };
        if (!fight.empty() && std::ranges::any_of(kBothSides, comes)) endFight();
        fight.push_back(round);
    }
    endFight();
    battle = std::move(seen);
    prolongGreatBattle(battle);
}
