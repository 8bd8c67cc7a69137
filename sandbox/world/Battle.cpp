/*
 * Turns the pieces of a battle, which are derived from its report, into losses and a verdict.
 * Outcome starts from the full counts and follows the pieces to what is left of each team and of
 * the place. decideBattle takes that outcome before it changes the report, adds up the people of
 * both sides, names the winner, and writes losses and won purposes back.
 */
#include "sandbox/world/Battle.h"

#include <algorithm>
#include <map>

#include "base/NodeType.h"
#include "localdb/RowTable.h"
#include "localdb/rows/Soldier.h"
#include "model/battle/BattleReplay.h"
#include "model/battle/BattleType.h"
#include "model/battle/Castle.h"
#include "protocol/VLProtocol.pb.h"

namespace {

/// Robbers go home content when this part of the defence has fallen, and no larger one of their own.
constexpr double kShaken = 0.25;
/// Who attacks these places comes and goes like a robber.
bool isRaided(int nodeType) {
    return nodeType == static_cast<int>(NodeType::Wild) || nodeType == static_cast<int>(NodeType::Other);
}

/// By the type of their soldiers.
using TeamsByKind = std::multimap<int, int64_t>;

/// The teams that have come to occupy a place.
TeamsByKind findOccupiers(const battleEnd& report) {
    TeamsByKind occupiers;
    for (const auto& role : report.roleinfo()) {
        for (const auto& troop : role.troopinfo()) {
            if (troop.battletype() != static_cast<int>(BattleType::Occupy)) continue;
            for (const auto& team : troop.teaminfo()) occupiers.emplace(team.soldiertype(), team.teamid());
        }
    }
    return occupiers;
}

/// What the last steps of a battle leave.
struct Outcome {
    Outcome(const battleEnd& report, const Castle& castle);

    /// How many are left, by team.
    std::map<int64_t, int> teams;
    int wall;
    int traps;
    int towers;
    int crossbows;

private:
    void shootAt(const ItemPiece& attacker, const TeamsByKind& occupiers);
};

/// Occupiers before the towers are told by their kind and number only.
void Outcome::shootAt(const ItemPiece& attacker, const TeamsByKind& occupiers) {
    // With 300 and 200 of one kind, a piece that goes from 200 to 120 belongs to the second team.
    // The counts compared are the current ones, so the pieces have to come in order. Among equal
    // teams the first is taken; without a match nothing changes.
    const auto [first, last] = occupiers.equal_range(attacker.soldierType);
    const auto isIt = [&](const auto& team) { return teams[team.second] == attacker.countBefore; };
    if (const auto team = std::find_if(first, last, isIt); team != last) teams[team->second] = attacker.countAfter;
}

Outcome::Outcome(const battleEnd& report, const Castle& castle)
    : wall(castle.wallLevel),
      traps(castle.traps.count),
      towers(castle.towers.count),
      crossbows(castle.crossbows.count) {
    // Teams that no piece mentions keep their full count, and decideBattle finds an entry for
    // every team.
    for (const auto& role : report.roleinfo()) {
        for (const auto& troop : role.troopinfo()) {
            for (const auto& team : troop.teaminfo()) teams[team.teamid()] = team.count();
        }
    }
    const TeamsByKind occupiers = findOccupiers(report);
    // Later pieces overwrite what earlier ones left.
    for (const BattlePiece& piece : getBattlePieces(nullptr, report)) {
        if (piece.stage == BattleStage::Breakthrough) {
            shootAt(piece.attacker, occupiers);
        } else {
            teams[piece.attacker.teamId] = piece.attacker.countAfter;
        }
        const ItemPiece& defender = piece.defender;
        // Soldiers of a kind that the place has as well are still soldiers.
        if (defender.teamId != 0) {
            teams[defender.teamId] = defender.countAfter;
        } else if (defender.soldierType == castle.traps.soldierType) {
            traps = defender.countAfter;
        } else if (defender.soldierType == castle.towers.soldierType) {
            const bool isSiege = piece.stage == BattleStage::Siege;
            // During the siege towers are counted in persistence: 120 left at 50 for each tower
            // makes 2 towers, and the damaged third is lost.
            towers = isSiege ? defender.countAfter / castle.towerPersistence : defender.countAfter;
        } else if (defender.soldierType == castle.crossbows.soldierType) {
            crossbows = defender.countAfter;
        } else if (defender.soldierType == iTYPE_MILITARY_WALL) {
            wall = defender.countAfter;
        }
    }
}

/// How many people stood on a side, and how many still do.
struct Side {
    double before = 0;
    double after = 0;

    void add(int soldierType, int count, int left) {
        const Soldier* soldier = rowsOf<Soldier>().find(soldierType);
        const int population = soldier != nullptr ? soldier->getPopulation() : 0;
        // The 1 as double comes first, so that the product is never one of ints, which could
        // overflow.
        before += double{1} * count * population;
        after += double{1} * left * population;
    }
    // A side without people has lost nothing; this also avoids 0 / 0.
    double getLostPart() const { return before > 0 ? 1 - after / before : 0; }
};

BattleType getVictory(BattleType purpose) {
    switch (purpose) {
        case BattleType::Rob:
            return BattleType::RobWon;
        case BattleType::Occupy:
            return BattleType::OccupyWon;
        default:
            return BattleType::AttackWon;
    }
}

}  // namespace

bool decideBattle(battleEnd& report) {
    const Castle castle(report);
    const Outcome outcome(report, castle);
    Side attackers;
    // Each crossbow weighs as one person of the defence; wall, traps and towers don't count as
    // people.
    Side defenders{double(castle.crossbows.count), double(outcome.crossbows)};
    bool isRobbery = isRaided(report.dstnodetype());
    bool isOccupation = false;
    for (auto& role : *report.mutable_roleinfo()) {
        for (auto& troop : *role.mutable_troopinfo()) {
            const auto type = static_cast<BattleType>(troop.battletype());
            // A single troop of robbers makes the whole battle a robbery, and a single one of
            // occupiers makes it an occupation.
            isRobbery = isRobbery || type == BattleType::Rob;
            isOccupation = isOccupation || type == BattleType::Occupy;
            for (auto& team : *troop.mutable_teaminfo()) {
                const int left = outcome.teams.at(team.teamid());
                team.set_countex(team.count() - left);
                (isAttacker(type) ? attackers : defenders).add(team.soldiertype(), team.count(), left);
            }
        }
    }
    // A place without defenders is beaten as long as attackers are left; where some came to occupy
    // it, the towers must have fallen too.
    const bool isBeaten = defenders.after == 0 && (!isOccupation || outcome.towers == 0);
    // If 100 people in defence become 70 and 200 attackers 150, the parts lost are 0.3 and 0.25,
    // enough for robbers. With 130 attackers left, their 0.35 is more than 0.3, and it isn't.
    const bool isShaken = defenders.getLostPart() >= kShaken && defenders.getLostPart() >= attackers.getLostPart();
    const bool hasWon = attackers.after > 0 && (isBeaten || (isRobbery && isShaken));
    // Needs a pass of its own, since the winner is known only after all troops are added up.
    for (auto& role : *report.mutable_roleinfo()) {
        for (auto& troop : *role.mutable_troopinfo()) {
            const auto type = static_cast<BattleType>(troop.battletype());
            if (hasWon && isAttacker(type)) troop.set_battletype(static_cast<int>(getVictory(type)));
        }
    }
    if (report.walldefendinfo_size() > 0) {
        auto& place = *report.mutable_walldefendinfo(0);
        // The wall is told by the level that is left, the others by what was lost: 4 of 10 traps
        // left give 6.
        place.set_walllevelex(outcome.wall);
        place.set_trapcountex(place.trapcount() - outcome.traps);
        place.set_arrowtowercountex(place.arrowtowercount() - outcome.towers);
        place.set_crossbowcountex(place.crossbowcount() - outcome.crossbows);
    }
    return hasWon;
}
