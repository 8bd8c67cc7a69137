/*
 * Copies training, team and troop entries of the login reply into model objects, field by field.
 * The troop reader also fills the nested team list through readList, then links the teams back to
 * their troop. For formed troops it goes on to derive character and population from what has been
 * filled in.
 */
#include "session/snapshot/TroopRecords.h"

#include "base/BMLog.h"
#include "base/ToInt.h"
#include "model/troops/TroopCounts.h"
#include "session/snapshot/ReadList.h"

void read(const loginToCp_TrainingInfo& entry, Training& training) {
    training.setId(entry.id());
    training.setBuildingId(entry.buildingid());
    training.setSoldierType(entry.soldiertype());
    training.setQuantity(entry.quantity());
    training.setMillisBegin(entry.millisbegin());
    training.setMillisEnd(entry.millisend());
    training.setCityId(entry.cityid());
    training.setCounter(0);
    training.setDelay(0);
}

void read(const loginToCp_TroopInfo_TeamInfo& entry, Team& team) {
    team.setId(entry.id());
    team.setSoldierType(entry.soldiertype());
    team.setQuantity(entry.quantity());
}

void read(const loginToCp_TroopInfo& entry, Troop& troop) {
    // Only 0 to 2 are cast as they are. A status of 3 or -1 becomes Battling.
    const bool isKnown = entry.status() >= 0 && entry.status() <= 2;
    troop.setId(entry.id());
    troop.setCityId(entry.cityid());
    troop.setName(entry.name());
    troop.setType(static_cast<TroopType>(entry.type()));
    troop.setStatus(isKnown ? static_cast<TroopStatus>(entry.status()) : TroopStatus::Battling);
    troop.setInitStatus(static_cast<TroopStatus>(entry.garrisonstatus()));
    troop.setNodeId(entry.nodeid());
    troop.setNodeName(entry.nodename());
    troop.setHeroId(entry.heroid());
    troop.setSupplyCityId(entry.supplycityid());
    troop.setLastMoveDate(entry.lastmovedate());
    troop.setLastFightDate(entry.lastfightdate());
    readList(troop.getTeamArray(), entry.teaminfo());
    // The reader of a team entry sets no troop id, so it is added here, once the list is filled.
    for (const Ref<Team>& team : troop.getTeamArray()) team->setTroopId(troop.getId());
    // For other types this function sets neither character nor population.
    if (troop.getType() != TroopType::Formed) return;
    troop.setCharactor(getTroopCharacter(troop.getTeamArray()));
    troop.setPopulation(toInt(getPopulationOfTroop(troop)));
    LOG_DEBUG("set Troop Population %d", troop.getPopulation());
}
