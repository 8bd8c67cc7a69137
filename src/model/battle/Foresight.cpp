/*
 * Fights a battle out in advance and reads the verdict from what is left. Counts start from the
 * teams that the battle lists and are overwritten step by step, then weighed by population for
 * each side.
 */
#include "model/battle/Foresight.h"

#include "base/NodeType.h"
#include "localdb/RowTable.h"
#include "localdb/rows/Soldier.h"
#include "model/battle/BattleReplay.h"
#include "model/battle/BattleType.h"
#include "protocol/VLProtocol.pb.h"

namespace {

/// Both sides of a fight for wild land, and whoever is robbed, leave when this part has fallen.
constexpr double kEnough = 0.25;

struct Side {
    double before = 0;
    double after = 0;

    // A side without population has lost nothing, which also avoids dividing by zero. 200 before
    // and 150 after make 0.25.
    double getLostPart() const { return before > 0 ? 1 - after / before : 0; }
};

}  // namespace

std::map<int64_t, int> foreseeTeams(const battleEnd& battle) {
    return countLeft(battle, getBattlePieces(nullptr, battle));
}

std::map<int64_t, int> countLeft(const battleEnd& battle, const std::vector<BattlePiece>& steps) {
    std::map<int64_t, int> left;
    for (const auto& role : battle.roleinfo()) {
        for (const auto& troop : role.troopinfo()) {
            for (const auto& team : troop.teaminfo()) left[team.teamid()] = team.count();
        }
    }
    for (const BattlePiece& piece : steps) {
        // The steps have to come in the order they were fought: the last one that a team appears
        // in decides its count.
        left[piece.attacker.teamId] = piece.attacker.countAfter;
        left[piece.defender.teamId] = piece.defender.countAfter;
    }
    return left;
}

bool foreseeVictory(const battleEnd& battle) {
    const std::map<int64_t, int> left = foreseeTeams(battle);
    Side attackers;
    Side defenders;
    bool areRobbed = false;
    for (const auto& role : battle.roleinfo()) {
        for (const auto& troop : role.troopinfo()) {
            const auto type = static_cast<BattleType>(troop.battletype());
            // One robbing troop is enough to make the whole battle a robbery.
            areRobbed = areRobbed || type == BattleType::Rob;
            Side& side = isAttacker(type) ? attackers : defenders;
            for (const auto& team : troop.teaminfo()) {
                const Soldier* soldier = rowsOf<Soldier>().find(team.soldiertype());
                const double population = soldier != nullptr ? soldier->getPopulation() : 0;
                side.before += population * team.count();
                // Each id is there, because countLeft has entered all teams of this same battle.
                side.after += population * left.at(team.teamid());
            }
        }
    }
    const auto land = static_cast<NodeType>(battle.dstnodetype());
    // The defenders must also have lost no smaller part than the attackers: 0.3 against 0.2 shakes
    // them, 0.3 against 0.4 does not.
    const bool areShaken = (areRobbed || land == NodeType::Wild || land == NodeType::Other) &&
                           defenders.getLostPart() >= kEnough && defenders.getLostPart() >= attackers.getLostPart();
    return attackers.after > 0 && (defenders.after == 0 || areShaken);
}
