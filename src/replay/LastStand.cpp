#include "replay/LastStand.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <iterator>
#include <map>
#include <optional>
#include <span>
#include <utility>

#include "base/ToInt.h"
#include "replay/Ambush.h"
#include "replay/BattleField.h"
#include "replay/Dilemma.h"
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

/// One of them tells what all look like.
const ItemPiece& chooseSeen(const std::vector<const ItemPiece*>& teams, BattleSide side, const StandsOut& standsOut) {
    constexpr int kFew = 6;
    const auto count = [](const ItemPiece* team) { return team->countBefore; };
    const ItemPiece* largest = *std::ranges::max_element(teams, {}, count);
    const auto weigh = [&](const ItemPiece* team) {
        const bool isSeen = standsOut && standsOut(side, team->soldierType) && kFew * count(team) >= count(largest);
        return std::pair(isSeen, count(team));
    };
    return **std::ranges::max_element(teams, {}, weigh);
}

/// All who fight on a side in these rounds.
ItemPiece gather(std::span<const BattlePiece> rounds, BattleSide side, const StandsOut& standsOut = {}) {
    std::map<int64_t, int> left;
    std::vector<const ItemPiece*> teams;
    int64_t before = 0;
    for (const BattlePiece& round : rounds) {
        const ItemPiece& team = getSide(round, side);
        if (left.insert_or_assign(team.teamId, team.countAfter).second) {
            before += team.countBefore;
            teams.push_back(&team);
        }
    }
    ItemPiece all = chooseSeen(teams, side, standsOut);
    all.countBefore = toInt(before);
    int64_t after = 0;
    for (const auto& [team, count] : left) after += count;
    all.countAfter = toInt(after);
    all.flees = getSide(rounds.back(), side).flees;
    all.items = findComing(rounds, side);
    return all;
}

BattlePiece gatherBoth(std::span<const BattlePiece> rounds, const StandsOut& standsOut) {
    return {rounds.back().stage, gather(rounds, BattleSide::Attack, standsOut),
            gather(rounds, BattleSide::Defence, standsOut)};
}

/// All rounds from there on.
void makeOne(std::vector<BattlePiece>& battle, size_t start, const StandsOut& standsOut) {
    const BattlePiece last = gatherBoth(std::span(battle).subspan(start), standsOut);
    battle.resize(start);
    battle.push_back(last);
}

/// Of those who are beaten in the end. They would decide nothing: nobody waits for them.
bool areFewLeft(const std::vector<BattlePiece>& fight, size_t round) {
    constexpr int64_t kMany = 3;
    return std::ranges::any_of(kBothSides, [&](BattleSide side) {
        const ItemPiece& last = getSide(fight.back(), side);
        const std::vector<int64_t> left = countLeft(fight, side);
        return (last.countAfter <= 0 || last.flees) && kMany * left[round] < left.front();
    });
}

/// Once half of a side has fallen, the rest of the fight is one round.
void gatherEnd(std::vector<BattlePiece>& fight, size_t mostRounds, const StandsOut& standsOut) {
    constexpr int64_t kHalf = 2;
    size_t start = std::min(fight.size(), mostRounds) - 1;
    for (const BattleSide side : kBothSides) {
        const int all = gather(fight, side).countBefore;
        for (size_t round = 1; round < start; ++round) {
            if (kHalf * gather(std::span(fight).subspan(round), side).countBefore <= all) start = round;
        }
    }
    while (start > 0 && areFewLeft(fight, start)) --start;
    if (start + 1 < fight.size()) makeOne(fight, start, standsOut);
}

/// Such a part of those who fall on each side does so in the first clash.
struct Course {
    float attackers;
    float defenders;
};

/// Nobody flees before the second one.
std::array<BattlePiece, 2> divide(const BattlePiece& whole, const Course& course) {
    std::array parts{BattlePiece(whole), BattlePiece(whole)};
    const auto split = [](float share, ItemPiece& now, ItemPiece& later) {
        const auto part = [share](int before, int after) {
            return before + toInt(std::lround(share * static_cast<float>(after - before)));
        };
        now.countAfter = later.countBefore = std::max(part(now.countBefore, later.countAfter), 1);
        now.powerAfter = later.powerBefore = part(now.powerBefore, later.powerAfter);
        now.flees = false;
    };
    split(course.attackers, parts[0].attacker, parts[1].attacker);
    split(course.defenders, parts[0].defender, parts[1].defender);
    return parts;
}

/// Much is left for the last one.
std::vector<BattlePiece> divideIntoWaves(const BattlePiece& whole, size_t waves) {
    std::vector<BattlePiece> parts{BattlePiece(whole)};
    while (parts.size() < waves) {
        const float share = parts.size() + 1 < waves ? 0.3f : 0.5f;
        auto [wave, rest] = divide(parts.back(), {share, share});
        parts.back() = wave;
        parts.push_back(std::move(rest));
    }
    return parts;
}

/// Most who ride into spears fall there, and who shoots is reached late. Most of the player's men who fall do so at
/// once: they have the worst behind them then, and are no fewer than those who are left of the others.
Course chooseCourse(const BattlePiece& whole, BattleSide own) {
    constexpr float kOwn = 0.85f;
    // In the order of the threats.
    constexpr float kFoes[] = {0.7f, 0.3f, 0.55f};
    const ItemPiece& men = getSide(whole, own);
    const ItemPiece& foes = getSide(whole, other(own));
    const float left = std::lerp(static_cast<float>(men.countBefore), static_cast<float>(men.countAfter), kOwn);
    const int falling = std::max(foes.countBefore - foes.countAfter, 1);
    const float least = (static_cast<float>(foes.countBefore) - left) / static_cast<float>(falling);
    const std::optional<Dilemma> menace = findMenace(foes.soldierType);
    const float usual = kFoes[static_cast<size_t>(menace ? menace->threat : Threat::Catapults)];
    const float share = std::clamp(least, usual, kOwn);
    return own == BattleSide::Attack ? Course{kOwn, share} : Course{share, kOwn};
}

/// Where many meet nobody is beaten in one blow: they fall in waves.
void fightInWaves(std::vector<BattlePiece>& battle, size_t waves) {
    constexpr int kMany = 100;
    constexpr int kFew = 30;
    if (battle.size() > 1) return;
    // A mammoth isn't beaten by halves.
    if (rideMammoth(battle.back().attacker.soldierType) || rideMammoth(battle.back().defender.soldierType)) return;
    const auto [fewer, more] = std::minmax(battle.back().attacker.countBefore, battle.back().defender.countBefore);
    if (more < kMany || fewer < kFew) return;
    battle = divideIntoWaves(battle.back(), waves);
}

bool isMelee(const BattlePiece& round) {
    return isManned(round.attacker.soldierType) && isManned(round.defender.soldierType);
}

/// The rounds of each kind that a side has, in the order in which they come.
std::vector<std::vector<BattlePiece>> sortByKind(std::span<const BattlePiece> rounds, BattleSide side) {
    std::vector<std::vector<BattlePiece>> kinds;
    for (const BattlePiece& round : rounds) {
        const auto isSame = [&](const std::vector<BattlePiece>& kind) {
            return getSide(kind.front(), side).soldierType == getSide(round, side).soldierType;
        };
        const auto kind = std::ranges::find_if(kinds, isSame);
        (kind != kinds.end() ? *kind : kinds.emplace_back()).push_back(round);
    }
    return kinds;
}

/// The number of rounds where nobody comes later.
size_t findFirstArrival(const std::vector<BattlePiece>& battle) {
    size_t round = 0;
    while (round < battle.size() && !findArrival(battle, round, false)) ++round;
    return round;
}

void setSide(BattlePiece& round, BattleSide side, ItemPiece team) {
    (side == BattleSide::Attack ? round.attacker : round.defender) = std::move(team);
}

/// Walls and towers fall one by one.
void gatherBehindWall(std::vector<BattlePiece>& battle, const StandsOut& standsOut) {
    size_t start = battle.size() - 1;
    while (start > 0 && isMelee(battle[start]) && isMelee(battle[start - 1]) && areFewLeft(battle, start)) --start;
    if (start + 1 < battle.size()) makeOne(battle, start, standsOut);
}

}  // namespace

void gatherLastStand(std::vector<BattlePiece>& battle, bool isEasy, const StandsOut& standsOut, size_t mostRounds) {
    if (battle.empty()) return;
    if (!std::ranges::all_of(battle, isMelee)) return gatherBehindWall(battle, standsOut);
    std::vector<BattlePiece> seen;
    std::vector<BattlePiece> fight;
    const auto endFight = [&](size_t most) {
        // Whoever has come to turn the battle does it at once.
        gatherEnd(fight, isEasy || !seen.empty() ? 1 : most, standsOut);
        seen.insert(seen.end(), fight.begin(), fight.end());
        fight.clear();
    };
    for (size_t round = 0; round < battle.size(); ++round) {
        // He meets the enemy with his own men.
        if (findArrival(battle, round, false) && (seen.empty() || !isEasy)) endFight(2);
        fight.push_back(battle[round]);
    }
    endFight(mostRounds);
    battle = std::move(seen);
    fightInWaves(battle, isEasy ? 2 : mostRounds);
}

size_t meetAtOnce(std::vector<BattlePiece>& battle, BattleSide own, const StandsOut& standsOut) {
    std::vector<BattlePiece> seen;
    std::optional<size_t> first;
    for (size_t start = 0, end = 0; start < battle.size(); start = end) {
        end = start + 1;
        if (!isMelee(battle[start])) {
            seen.push_back(BattlePiece(battle[start]));
            continue;
        }
        while (end < battle.size() && isMelee(battle[end]) && !findArrival(battle, end, false)) ++end;
        BattlePiece all = gatherBoth(std::span(battle).subspan(start, end - start), standsOut);
        if (first) {
            // Whoever comes later to turn the battle does it at once.
            seen.push_back(std::move(all));
            continue;
        }
        first = seen.size();
        std::ranges::move(divide(all, chooseCourse(all, own)), std::back_inserter(seen));
    }
    battle = std::move(seen);
    return first.value_or(battle.size());
}

bool meetInTurn(std::vector<BattlePiece>& battle, BattleSide own, const StandsOut& standsOut) {
    constexpr float kHalf = 0.5f;
    if (!std::ranges::all_of(battle, isMelee)) return false;
    const BattleSide foes = other(own);
    const std::span<const BattlePiece> all(battle);
    size_t end = all.size();
    std::vector<std::vector<BattlePiece>> kinds = sortByKind(all, foes);
    if (kinds.size() != 2) {
        end = findFirstArrival(battle);
        kinds = sortByKind(all.first(end), foes);
    }
    if (kinds.size() != 2) return false;
    const std::span<const BattlePiece> both = all.first(end);
    // The player's men are the same in both, and as many of them fall.
    std::array clashes = divide(gatherBoth(both, standsOut), {kHalf, kHalf});
    ItemPiece first = gather(kinds[0], foes);
    ItemPiece second = gather(kinds[1], foes);
    second.items = findComing(both, foes);
    std::vector<ItemSimple> waiting = getWaiting(second);
    waiting.insert(waiting.begin(), {second.soldierType, second.countBefore});
    first.items = LineUp(std::move(waiting));
    setSide(clashes[0], foes, std::move(first));
    setSide(clashes[1], foes, std::move(second));
    std::vector<BattlePiece> seen(clashes.begin(), clashes.end());
    if (end < all.size()) seen.push_back(gatherBoth(all.subspan(end), standsOut));
    battle = std::move(seen);
    return true;
}
