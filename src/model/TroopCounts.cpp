/*
 * Adds up what a troop's teams eat in an hour: quantity times the population of the soldier kind,
 * times an appetite that depends on the troop's status.
 */
#include "model/TroopCounts.h"

#include "base/BMLog.h"
#include "model/records/Troop.h"
#include "model/services/DataServiceMgr.h"

namespace {

/// How much of its grain a troop eats.
float getAppetite(TroopStatus status) {
    switch (status) {
        case TroopStatus::Standing:
        case TroopStatus::StandingInside:
            return 1;
        case TroopStatus::Marching:
        case TroopStatus::Battling:
            return 1.5f;
    }
    // Reached only when the number is none of the four statuses.
    return 0;
}

}  // namespace

float getTroopPerHourConsume(const Troop& troop) {
    const float appetite = getAppetite(troop.getStatus());
    float grain = 0;
    for (const Ref<Team>& team : troop.getTeamArray()) {
        const Soldier* soldier = DataServiceMgr::sharedInstance().getSoldier(team->getSoldierType());
        if (soldier == nullptr) {
            LOG_DEBUG("!tmp_pSoldier");
            return grain;
        }
        if (soldier->getPreBuildingID() == iTYPE_MILITARY_WALL) continue;
        // 100 soldiers with a population of 2 eat 200 while standing and 300 on the march.
        grain += static_cast<float>(team->getQuantity()) * static_cast<float>(soldier->getPopulation()) * appetite;
    }
    return grain;
}
