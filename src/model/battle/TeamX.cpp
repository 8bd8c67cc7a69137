/*
 * Turns the message for one team into a TeamX, with the population taken from the soldier table,
 * and decides during a replay whether a team flees.
 */
#include "model/battle/TeamX.h"

#include <algorithm>

#include "base/BMLog.h"
#include "localdb/RowTable.h"
#include "localdb/rows/Soldier.h"
#include "protocol/VLProtocol.pb.h"

std::optional<TeamX> TeamX::parseFromTeamInfo(const battleEnd_RoleInfo_TroopInfo_TeamInfo& info, BattleType battleType,
                                              const TroopX* troop, bool forReplay) {
    const Soldier* soldier = rowsOf<Soldier>().find(info.soldiertype());
    if (soldier == nullptr) {
        LOG_DEBUG("There are no soldiers of kind %d", info.soldiertype());
        return std::nullopt;
    }
    TeamX team;
    team.setTeamId(info.teamid());
    team.setSoldierType(info.soldiertype());
    team.setOriginCount(std::max(info.count(), 0));
    // A replay starts before any losses, so all soldiers are still there.
    team.setResultCount(forReplay ? team.getOriginCount() : info.countex());
    team.setPopulation(soldier->getPopulation());
    team.setBattleType(battleType);
    team.setTroop(troop);
    return team;
}

void TeamX::runAwayOrNot(float loss, bool anyTeam) {
    if (getBattleType() != BattleType::Rob && !anyTeam) return;
    const float left = static_cast<float>(getResultCount()) / static_cast<float>(getOriginCount());
    // With a loss of 0.25, a team of 100 stays at 75 soldiers and flees at 74. An origin count of
    // 0 never makes a team flee, since the division then gives no number below the limit.
    if (left < 1 - loss) setIsEscaped(true);
}
