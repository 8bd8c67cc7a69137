/*
 * Works out what troops eat and count for, and what wild land yields, from the model and the
 * soldier table. Nothing is stored here: ResourceMgr asks again when something changes and keeps
 * the results.
 */
#include "model/city/Supply.h"

#include "base/BMLog.h"
#include "base/Search.h"
#include "base/ToInt.h"
#include "localdb/RowTable.h"
#include "localdb/rows/Soldier.h"
#include "model/Records.h"

namespace {

/// How much of its grain a troop eats.
float getAppetite(TroopStatus status) {
    // Any status not listed eats nothing from the city.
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
        const Soldier* soldier = rowsOf<Soldier>().find(team->getSoldierType());
        if (soldier == nullptr) {
            LOG_DEBUG("There is no soldier type %d", team->getSoldierType());
            // Ends the sum at the first unknown kind, keeping what the teams before it eat.
            return grain;
        }
        // Soldiers that come from the wall eat nothing, though getPopulationOfTroop does count
        // them.
        if (soldier->getPreBuildingID() == iTYPE_MILITARY_WALL) continue;
        grain += static_cast<float>(team->getQuantity()) * static_cast<float>(soldier->getPopulation()) * appetite;
    }
    return grain;
}

int64_t getPopulationOfTroop(const Troop& troop) {
    int64_t population = 0;
    for (const Ref<Team>& team : troop.getTeamArray()) {
        const Soldier* soldier = rowsOf<Soldier>().find(team->getSoldierType());
        // Widened first, so that the product is taken in 64 bits.
        if (soldier != nullptr) population += int64_t{team->getQuantity()} * soldier->getPopulation();
    }
    return population;
}

WildProduction calcWildProduction(int wildId, int level) {
    // Grows with the square of the level: level 5 gives 2 * 25 + 10 = 60. Kind 11 yields it as
    // grain, kind 12 as iron, others yield nothing.
    const int amount = toInt(2.0 * level * level + 10);
    return {wildId == 11 ? amount : 0, wildId == 12 ? amount : 0};
}

WildProduction calcWildProduction(const WildNode& wild) {
    return calcWildProduction(wild.getWildId(), wild.getLevel());
}

WildProduction calcWildProduction(int wildNodeId) {
    const City* city = getMyCity();
    const WildNode* wild = city != nullptr ? findFirst(city->getWildNodeArray(),
                                                       [=](const WildNode& node) { return node.getId() == wildNodeId; })
                                           : nullptr;
    return wild != nullptr ? calcWildProduction(*wild) : WildProduction{};
}
