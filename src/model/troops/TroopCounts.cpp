#include "model/troops/TroopCounts.h"

#include <algorithm>
#include <array>

#include "base/BMLog.h"
#include "model/city/City.h"
#include "model/config/DataServiceMgr.h"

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
        grain += static_cast<float>(team->getQuantity()) * static_cast<float>(soldier->getPopulation()) * appetite;
    }
    return grain;
}

int64_t getPopulationOfTroop(const Troop& troop) {
    int64_t population = 0;
    for (const Ref<Team>& team : troop.getTeamArray()) {
        const Soldier* soldier = DataServiceMgr::sharedInstance().getSoldier(team->getSoldierType());
        if (soldier != nullptr) population += int64_t{team->getQuantity()} * soldier->getPopulation();
    }
    return population;
}

TroopCharactor getTroopCharacter(const std::vector<Ref<Team>>& teams) {
    std::array<int64_t, 3> population{};
    for (const Ref<Team>& team : teams) {
        const Soldier* soldier = DataServiceMgr::sharedInstance().getSoldier(team->getSoldierType());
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
