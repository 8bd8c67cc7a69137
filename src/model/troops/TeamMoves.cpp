/*
 * Adds soldiers to a troop or takes them away, keeping one team for each kind.
 */
#include "model/troops/TeamMoves.h"

#include "base/ToInt.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopHelper.h"

void addSoldiers(Troop& troop, int soldierType, int quantity, int64_t newId) {
    if (Team* team = TroopHelper::getTeamBySoldierType(troop, soldierType)) {
        // The sum is made in 64 bits, so that it can't overflow before toInt. The new id goes
        // unused here.
        return team->setQuantity(toInt(int64_t{team->getQuantity()} + quantity));
    }
    auto fresh = Team::create();
    fresh->setId(newId);
    fresh->setTroopId(troop.getId());
    fresh->setSoldierType(soldierType);
    fresh->setQuantity(quantity);
    troop.getTeamArray().push_back(fresh);
}

void removeSoldiers(Troop& troop, int soldierType, int quantity) {
    Team* team = TroopHelper::getTeamBySoldierType(troop, soldierType);
    if (team == nullptr) return;
    team->setQuantity(team->getQuantity() - quantity);
    // A team without soldiers leaves the troop, also when more were to be removed than it had.
    if (team->getQuantity() <= 0) std::erase(troop.getTeamArray(), team);
}
