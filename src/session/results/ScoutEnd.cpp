/*
 * Applies the server's answer about scouts to the model. The status is sorted first: some answers
 * merely move the end or clear the alive flag, while real outcomes of the player's own march go on
 * to its troop. There losses, injured and mission progress are booked, and the troop turns home or
 * disappears. Marches marked as handled skip that booking. Foreign scouts have no troop here, so
 * their action is just removed or updated.
 */
#include "session/results/ScoutEnd.h"

#include "base/BMLog.h"
#include "base/ToInt.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/battle/ReportCounts.h"
#include "model/guide/MissionManager.h"
#include "model/troops/Infirmary.h"
#include "model/troops/TroopHelper.h"
#include "model/world/ActionStart.h"
#include "net/Notices.h"
#include "protocol/VLProtocol.pb.h"
#include "session/results/ReportMails.h"
#include "session/results/Statuses.h"
#include "session/results/TroopChanges.h"

namespace {

void sendHome(Marching& march, Troop& troop) {
    // The way back lasts as long as the way out. Both this and the troop's node must be set before
    // troopGoBack, which overwrites the times and reverses the path.
    march.setMillisRecord(toInt(march.getMillisEnd() - march.getMillisBegin()));
    troop.setNodeId(getLastNode(march));
    troopGoBack(march);
    post("event_refresh_event_hint");
}

void testMission(const scoutEnd& result, ActionType order) {
    MissionManager::sharedInstance()->testFinish("scoutEnd",
                                                 {.value = static_cast<int>(order), .kind = result.dstnodetype()});
}

void addInjured(const scoutEnd& result, int soldierType, int64_t lost) {
    // Nothing is booked when no injured remain of the lost, or when no attack info gives the
    // team's id.
    if (countInjured(lost) <= 0 || result.attackinfo().empty()) return;
    addInjuredSoldierByTypeAndQuantity(soldierType, countInjured(lost), result.attackinfo(0).injuredteamid());
}

int64_t countSpies(const scoutEnd& result) {
    int64_t spies = 0;
    for (const auto& troop : result.troopinfo()) {
        for (const auto& team : troop.teaminfo()) {
            if (SoldierKind{team.soldiertype()}.isSpy()) spies += team.count();
        }
    }
    return spies;
}

/// The scouts did their work, or some of it. Those that the server had sent home at the login only go on.
void returnScouts(const scoutEnd& result, Marching& march, Troop& troop) {
    march.setIsAlive(true);
    // This precedes the check for handled marches, so those too get their mail.
    if (result.operatestatus() == kNotScouted) storeNotScouted(march, result);
    if (march.getIsHandled()) return;
    // Kept now because sendHome turns the order into Garrison, and the mission asks for the
    // original one.
    const ActionType order = march.getActionType();
    if (result.operatestatus() == kScoutsSeen) {
        const Team& scouts = *troop.getTeamArray().front();
        // The loss depends on how many scouts came and how many spies the report lists in all its
        // troops.
        const int64_t lost = getScoutLost(scouts.getQuantity(), countSpies(result));
        deleteSoldierByTypeAndQuantity(troop, scouts.getSoldierType(), static_cast<int>(lost));
        addInjured(result, scouts.getSoldierType(), lost);
    }
    sendHome(march, troop);
    if (result.operatestatus() != kNotScouted) testMission(result, order);
}

void loseScouts(const scoutEnd& result, const Marching& march, const Troop& troop) {
    if (!march.getIsHandled()) {
        // A Ref of its own keeps the team alive after its troop is removed, since type and
        // quantity are read afterwards.
        const Ref<Team> scouts = troop.getTeamArray().front();
        TroopHelper::rmTroopById(troop.getId());
        addInjured(result, scouts->getSoldierType(), scouts->getQuantity());
        testMission(result, march.getActionType());
    }
    endMarch(march);
}

}  // namespace

void scoutEndX(const scoutEnd& result, Marching& march) {
    const int status = result.operatestatus();
    const bool isFought = status == kScoutsCaught || status == kScoutsSeen;
    if (isFought && result.attackinfo().empty()) return endMarch(march);
    switch (status) {
        case kNotYet:
            // The new end counts from the begin, not from now: begin 1000 and needtime 5000 give
            // 6000.
            return march.setMillisEnd(march.getMillisBegin() + result.needtime());
        case kNothingToAsk:
            return march.setIsAlive(false);
        case kEnded:
            // Scouts who were called back are still riding, so their march stays alive.
            if (!march.getIsGoingHome()) march.setIsAlive(false);
            return;
        case kScoutsCaught:
        case kScoutsSeen:
        case kScoutsUnseen:
        case kNotScouted:
            break;
        default:
            return alertRespInfo(status);
    }
    Troop* troop = TroopHelper::getTroopById(march.getTroopId());
    // Both functions below take the first team without asking, so an empty troop must stop here.
    if (troop == nullptr || troop->getTeamArray().empty())
        return LOG_WARN("The scouts of march %lld are gone", march.getId());
    if (status == kScoutsCaught) return loseScouts(result, march, *troop);
    returnScouts(result, march, *troop);
}

void scoutEndO(const scoutEnd& result, ActionStart& action) {
    switch (result.operatestatus()) {
        case kForeignScoutsCaught:
        case kForeignScoutsSeen:
        case kForeignScoutsUnseen:
        case kNotScouted:
        case kEnded:
            return DataModel::sharedInstance()->remove(&action);
        case kNothingToAsk:
            return action.setIsAlive(false);
        case kNotYet:
            return action.setMillisEnd(action.getMillisBegin() + result.needtime());
        default:
            return alertRespInfo(result.operatestatus());
    }
}
