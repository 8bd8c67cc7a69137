#include "model/troops/TroopCounts.h"

#include <algorithm>
#include <array>

#include "base/BMLog.h"
#include "model/DataModel.h"
#include "model/config/CfgObjCache.h"

TroopCharactor getTroopCharacter(const std::vector<Ref<Team>>& teams) {
    std::array<int64_t, 3> population{};
    for (const Ref<Team>& team : teams) {
        const Soldier* soldier = CfgObjCache::sharedInstance().getSoldierByType(team->getSoldierType());
        if (soldier == nullptr) continue;
        population.at(static_cast<size_t>(Team::getRealType(team->getSoldierType()))) +=
            int64_t{soldier->getPopulation()} * team->getQuantity();
    }
    if (population[2] != 0) return TroopCharactor{2};
    return TroopCharactor{population[0] < population[1] ? 1 : 0};
}

std::string teamArrayToString(const std::vector<Ref<Team>>& teams) {
    std::string text;
    for (const Ref<Team>& team : teams) {
        if (!text.empty()) text += ':';
        text += std::to_string(team->getId()) + ':' + std::to_string(team->getQuantity());
    }
    return text;
}

bool checkTroopAtMoveCity(const City* city) {
    if (city == nullptr) {
        LOG_DEBUG("Null Pointer:%s!", "t_pCity");
        return false;
    }
    LOG_DEBUG("City NodeID[%d]", city->getNodeId());
    const auto& troops = city->getTroopArray();
    return std::none_of(troops.begin(), troops.end(), [city](const Ref<Troop>& troop) {
        const bool isAway = troop->getNodeId() != city->getNodeId() || troop->getStatus() == TroopStatus::Marching ||
                            troop->getStatus() == TroopStatus::Battling;
        return troop->getType() == TroopType::Formed && isAway;
    });
}
