/*
 * Changes troops and marches in the model when a march turns round, stays or ends, and when
 * soldiers are lost or injured. Changes of a troop's status end in refreshTroop, which brings the
 * values that depend on it up to date. Notices are posted last, so observers find the new state.
 * The managers of resources and buffs can be null and are asked for each time.
 */
#include "session/results/TroopChanges.h"

#include "base/BMLog.h"
#include "base/NodeId.h"
#include "base/Search.h"
#include "base/ToInt.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/city/ResourceMgr.h"
#include "model/troops/BattleBuffMgr.h"
#include "model/troops/TroopCounts.h"
#include "model/troops/TroopHelper.h"
#include "model/world/MarchHelper.h"
#include "model/world/WildLand.h"
#include "net/Notices.h"

namespace {

/// A camp of rebels that was taken is a village.
std::string getPlaceName(const Marching& march) {
    // In a trial a rebel camp keeps its name.
    const bool isTaken =
        march.getActionType() != ActionType::Trial && march.getDestNodeName() == TranslateUI(Text::RebelCamp);
    return isTaken ? TranslateUI(Text::Village) : march.getDestNodeName();
}

}  // namespace

void refreshTroop(Troop& troop) {
    // Character and population are derived from the teams for formed troops only; consumption is
    // updated for other types too.
    if (troop.getType() == TroopType::Formed) {
        troop.setCharactor(getTroopCharacter(troop.getTeamArray()));
        troop.setPopulation(toInt(getPopulationOfTroop(troop)));
    }
    if (ResourceMgr* resources = ResourceMgr::sharedInstance()) resources->updateTroopConsume(troop);
    if (const BattleBuffMgr* buffs = BattleBuffMgr::sharedInstance())
        buffs->refreshConsumeWithBattleBuff(troop.getId());
}

void troopGoBack(Marching& march) {
    Troop* troop = TroopHelper::getTroopById(march.getTroopId());
    if (troop == nullptr) return LOG_DEBUG("Have not found Troop by specified troopId %lld", march.getTroopId());
    march.setActionType(ActionType::Garrison);
    MarchHelper::reversePath(march);
    march.setIsBattling(false);
    march.setIsGoingHome(true);
    // The old end becomes the new begin, so this line must precede the next. The record must
    // already hold the duration: begin 1000, end 61000 and record 60000 give a return from 61000
    // to 121000.
    march.setMillisBegin(march.getMillisEnd());
    march.setMillisEnd(march.getMillisBegin() + march.getMillisRecord());
    march.setCounter(0);
    march.setDelay(0);
    // Copied before the swap, because the next line overwrites it.
    const std::string from = march.getFromNodeName();
    march.setFromNodeName(march.getDestNodeName());
    march.setDestNodeName(from);
    troop->setNodeName(from);
    troop->setStatus(TroopStatus::Marching);
    refreshTroop(*troop);
    post("event_refresh_marching_troop");
}

void troopStickThere(Troop& troop, const Marching& march) {
    // From the wild land around the city troops only come home, and those fought there.
    if (!isAroundCity(march.getLandId())) troop.setNodeId(getLastNode(march));
    troop.setNodeName(getPlaceName(march));
    troop.setStatus(TroopStatus::Standing);
    LOG_DEBUG("%s stays at %s", troop.getName(), troop.getNodeName());
    refreshTroop(troop);
}

void endMarch(const Marching& march) {
    // Taken first, since removing the march may free it.
    const int64_t troopId = march.getTroopId();
    DataModel::sharedInstance()->remove(&march);
    if (BattleBuffMgr* buffs = BattleBuffMgr::sharedInstance()) buffs->removeBattleBuff(troopId);
}

// This is the goal only until troopGoBack reverses the path; afterwards it is where the march set
// out.
int getLastNode(const Marching& march) {
    const Point end = MarchHelper::getLastPoint(march.getActionPath());
    return combine(march.getLandId(), static_cast<int>(end.x), static_cast<int>(end.y));
}

void changeTroopStatus(int nodeId, TroopStatus status) {
    for (const Ref<City>& city : DataModel::sharedInstance()->getCityArray()) {
        for (const Ref<Troop>& troop : city->getTroopArray()) {
            // Troops that march or fight keep their status, even when their node matches.
            const bool isAtRest =
                troop->getStatus() != TroopStatus::Marching && troop->getStatus() != TroopStatus::Battling;
            if (!isAtRest || troop->getType() == TroopType::Injured || troop->getNodeId() != nodeId) continue;
            troop->setStatus(status);
            refreshTroop(*troop);
        }
    }
}

void deleteSoldierByTypeAndQuantity(const Troop& troop, int soldierType, int quantity) {
    Team* team = TroopHelper::getTeamBySoldierType(troop, soldierType);
    // The quantity stops at zero: 12 taken from 10 leaves 0, and the empty team stays in the
    // troop.
    if (team != nullptr) team->setQuantity(std::max(team->getQuantity() - quantity, 0));
}

void addInjuredSoldierByTypeAndQuantity(int soldierType, int quantity, int64_t teamId) {
    Troop* injured = DataModel::sharedInstance()->getTroopInjured();
    if (injured == nullptr) return LOG_WARN("There is no place for the injured soldiers");
    // Id and type must both match, so one id can stand for several teams of different soldiers.
    Team* team = findFirst(injured->getTeamArray(), [=](const Team& one) {
        return one.getId() == teamId && one.getSoldierType() == soldierType;
    });
    if (team == nullptr) {
        const auto fresh = Team::create();
        fresh->setId(teamId);
        fresh->setSoldierType(soldierType);
        fresh->setTroopId(injured->getId());
        injured->getTeamArray().push_back(fresh);
        // The array holds a reference by now, so the plain pointer stays valid after fresh is
        // gone.
        team = fresh.get();
    }
    // The sum is formed in 64 bits, so that it can't overflow before toInt receives it.
    team->setQuantity(toInt(int64_t{team->getQuantity()} + quantity));
    post("event_refresh_military_build_layer");
}
