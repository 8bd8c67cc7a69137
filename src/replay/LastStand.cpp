#include "replay/LastStand.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <optional>
#include <span>
#include <utility>

#include "base/ToInt.h"
#include "replay/BattleField.h"
#include "replay/Tactics.h"

namespace {

/// Who is still to come after these rounds. Whoever has fought in one of them and waits for his next turn isn't.
LineUp findComing(std::span<const BattlePiece> rounds, BattleSide side) {
    const ItemPiece& last = getSide(rounds.back(), side);
    std::vector<ItemSimple> waiting = getWaiting(last);
    std::map<int64_t, ItemSimple> fought;
    for (const BattlePiece& round : rounds) {
        const ItemPiece& team = getSide(round, side);
        fought[team.teamId] = {team.soldierType, team.countAfter};
    }
    std::optional<ItemSimple> fighter;
    if (last.items.startsWithFighter()) {
        fighter = last.items.getItems().front();
        fought.erase(last.teamId);
    }
    for (const auto& [id, team] : fought) {
        const auto found = std::ranges::find(waiting, team);
        if (found != waiting.end()) waiting.erase(found);
    }
    return LineUp(std::move(waiting)).with(fighter);
}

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
    all.items = findComing(rounds, side);
    return all;
}

/// All rounds from there on.
void makeOne(std::vector<BattlePiece>& battle, size_t start) {
    const auto rounds = std::span(battle).subspan(start);
    const BattlePiece last{rounds.back().stage, gather(rounds, BattleSide::Attack),
                           gather(rounds, BattleSide::Defence)};
    battle.resize(start);
    battle.push_back(last);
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
    makeOne(fight, start);
}

/// Where many meet nobody is beaten in one blow: they fall in waves, and nobody flees before the last one.
void fightInWaves(std::vector<BattlePiece>& battle) {
    constexpr int kMany = 100;
    constexpr int kFew = 30;
    constexpr size_t kWaves = 3;
    // A mammoth isn't beaten by halves.
    if (rideMammoth(battle.back().attacker.soldierType) || rideMammoth(battle.back().defender.soldierType)) return;
    const auto [fewer, more] = std::minmax(battle.back().attacker.countBefore, battle.back().defender.countBefore);
    if (more < kMany || fewer < kFew) return;
    while (battle.size() < kWaves) {
        battle.push_back(BattlePiece(battle.back()));
        // The first one is the greatest.
        const float share = battle.size() < kWaves ? 0.4f : 0.5f;
        const auto part = [=](int before, int after) {
            return before + toInt(std::lround(share * static_cast<float>(after - before)));
        };
        const auto divide = [&](ItemPiece& now, ItemPiece& later) {
            now.countAfter = later.countBefore = part(now.countBefore, later.countAfter);
            now.powerAfter = later.powerBefore = part(now.powerBefore, later.powerAfter);
            now.flees = false;
        };
        BattlePiece& wave = battle[battle.size() - 2];
        divide(wave.attacker, battle.back().attacker);
        divide(wave.defender, battle.back().defender);
    }
}

bool isMelee(const BattlePiece& round) {
    return isManned(round.attacker.soldierType) && isManned(round.defender.soldierType);
}

/// The first round in which those who are beaten in the end are a handful against an army, and which is fought like the
/// last one: whoever leads others into the battle is seen to come.
size_t findStorm(const std::vector<BattlePiece>& battle) {
    constexpr int64_t kArmy = 20;
    const OfBoth<std::vector<int64_t>> left{countLeft(battle, BattleSide::Attack),
                                            countLeft(battle, BattleSide::Defence)};
    const auto belongs = [&](size_t round) {
        const auto isLedAsLast = [&](BattleSide side) {
            return getSide(battle[round], side).hero == getSide(battle.back(), side).hero;
        };
        const auto areFew = [&](BattleSide side) {
            const ItemPiece& last = getSide(battle.back(), side);
            return (last.countAfter <= 0 || last.flees) &&
                   kArmy * getSide(left, side)[round] < getSide(left, other(side))[round];
        };
        return isMelee(battle[round]) && std::ranges::all_of(kBothSides, isLedAsLast) &&
               std::ranges::any_of(kBothSides, areFew);
    };
    size_t start = battle.size();
    while (start > 0 && belongs(start - 1)) --start;
    return start;
}

}  // namespace

bool isStorm(const std::vector<BattlePiece>& battle, size_t round) {
    return round > 0 && round + 1 == battle.size() && isMelee(battle[round - 1]) && findStorm(battle) <= round;
}

void gatherLastStand(std::vector<BattlePiece>& battle) {
    if (battle.empty()) return;
    // Walls and towers fall one by one.
    if (!std::ranges::all_of(battle, isMelee)) {
        if (const size_t storm = findStorm(battle); storm < battle.size()) makeOne(battle, storm);
        return;
    }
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
    fightInWaves(battle);
}
