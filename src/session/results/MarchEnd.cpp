/*
 * Handles the server's answer to a march whose time is up, for the player's own marches and for
 * those that come to him. The status decides first: wait longer, drop the record, or go on to a
 * garrison, a robbery or a battle. When a battle begins, joinBattle turns the march's record into
 * a battle's, and beginBattle enters it in the map's list and gives the others in it the same end.
 * Answers can come late or twice, so each path first tests whether the record has already moved
 * on.
 */
#include "session/results/MarchEnd.h"

#include "base/BMClock.h"
#include "base/BMLog.h"
#include "base/ToInt.h"
#include "model/Front.h"
#include "model/city/ResourceChange.h"
#include "model/guide/MissionManager.h"
#include "model/troops/TroopHelper.h"
#include "model/world/ActionStart.h"
#include "model/world/MarchHelper.h"
#include "model/world/WildLand.h"
#include "net/Notices.h"
#include "net/Request.h"
#include "protocol/VLProtocol.pb.h"
#include "session/LoginTime.h"
#include "session/results/ReportMails.h"
#include "session/results/Statuses.h"
#include "session/results/TimedRecords.h"
#include "session/results/TroopChanges.h"
#include "uikit/GameTerms.h"

namespace {

// Without an end time the fight doesn't count as old.
bool isOldFight(const marchEnd& result) {
    const bool isOld = result.has_fightendtime() && isBeforeLogin(result.fightendtime());
    if (isOld) LOG_DEBUG("The fight ended before the login");
    return isOld;
}

void testMission(const Marching& march) {
    // A march that is already handled doesn't count for a mission again.
    if (march.getIsHandled()) return;
    MissionManager::sharedInstance()->testFinish("marchEnd", {.value = getNodeTypeByName(march.getDestNodeName()),
                                                              .kind = static_cast<int>(march.getActionType())});
}

// A battle begins, and all who march to it wait for its end.

bool hasBattle(const marchEnd& result) {
    // Both fields are needed: the id links the marches of one battle, and the time says how long
    // they wait.
    const bool hasIt = result.has_battleid() && result.has_fightendtime();
    if (!hasIt) LOG_WARN("Field is missing:%s", "battleid or fightendtime");
    return hasIt;
}

/// The player was told before, and the battle may be over by now.
template <class Record>
bool knowsBattle(const marchEnd& result, const Record& record) {
    return result.has_battleid() && record.getBattleId() == result.battleid();
}

template <class Record>
void joinBattle(const marchEnd& result, Record& record) {
    // The old end becomes the new beginning, so it must be read before the next line overwrites
    // it. A march from 1000 to 5000 whose fight ends at 9000 becomes a record from 5000 to 9000.
    record.setMillisBegin(record.getMillisEnd());
    record.setMillisEnd(result.fightendtime());
    record.setBattleId(result.battleid());
    record.setIsBattling(true);
    record.setIsAlive(true);
    record.setCounter(0);
    record.setDelay(0);
}

void beginBattle(const marchEnd& result, int nodeId) {
    auto battle = std::make_shared<getBattleInfo_BattleInfo>();
    battle->set_endtime(result.fightendtime());
    battle->set_dstnodeid(nodeId);
    DataModel& model = *DataModel::sharedInstance();
    // One battle is kept for each node, and a newer one takes the place of the old.
    model.getMapBattleInfo().insert_or_assign(nodeId, battle);
    if (result.has_battleid()) {
        // Everybody in this battle, on either side, is given the same end. Without an id they
        // can't be found, and only the map's entry is made.
        setEnd(MarchHelper::getMarchingArrayByBattleId(result.battleid()), result.fightendtime());
        setEnd(MarchHelper::getActionStartArrayByBattleId(result.battleid()), result.fightendtime());
    }
    postMarches();
    post("event_refresh_battle_info");
}

void fight(const marchEnd& result, Marching& march, Troop& troop, int node) {
    troop.setNodeId(node);
    troop.setNodeName(march.getDestNodeName());
    troop.setStatus(TroopStatus::Battling);
    refreshTroop(troop);
    changeTroopStatus(node, TroopStatus::Battling);
    // The length of the way is noted before joinBattle replaces both times: from 1000 to 61000 it
    // is 60000.
    march.setMillisRecord(toInt(march.getMillisEnd() - march.getMillisBegin()));
    joinBattle(result, march);
    beginBattle(result, node);
}

/// The troop has arrived where it is to stay.
void garrison(const marchEnd& result, Marching& march, Troop& troop, TroopStatus status) {
    // For land around the city, the troop is placed at the city's own node.
    const int node = isAroundCity(march.getLandId()) ? getNodeIdOfMyCity() : getLastNode(march);
    // Even a peaceful arrival can run into a battle. Then the troop fights first and its march
    // lives on, instead of being ended as below.
    if (result.has_fightendtime() && result.has_battleid()) {
        LOG_DEBUG("Garrison flow delayed (dest node is in battling, entering chaos stage)");
        fight(result, march, troop, node);
        return testMission(march);
    }
    LOG_DEBUG("garrison action over(the destination is not battle)");
    troop.setNodeId(node);
    troop.setNodeName(march.getDestNodeName());
    troop.setStatus(status);
    refreshTroop(troop);
    // The mission reads the march, so it is tested before endMarch.
    testMission(march);
    endMarch(march);
    postMarches();
}

void attack(const marchEnd& result, Marching& march, Troop& troop) {
    // An attack on a city counts for the mission as soon as the march arrives, even where the
    // battle's fields are missing and nothing more happens.
    if (getNodeTypeByName(march.getDestNodeName()) == static_cast<int>(NodeType::City)) {
        MissionManager::sharedInstance()->testFinish(
            "battleEnd", {.value = static_cast<int>(march.getActionType()), .kind = static_cast<int>(NodeType::City)});
    }
    if (!hasBattle(result)) return;
    fight(result, march, troop, getLastNode(march));
    testMission(march);
}

void sendHome(Marching& march) {
    march.setIsAlive(true);
    // Taken while the record still holds the times of the way out, before the troop is turned
    // round.
    march.setMillisRecord(toInt(march.getMillisEnd() - march.getMillisBegin()));
    troopGoBack(march);
    post("event_refresh_event_hint");
}

void bringLoot(const marchEnd& result, Marching& march) {
    // The loot is added once only. A march already handled is merely sent home.
    if (!march.getIsHandled()) {
        changeResoure(RsType::Grain, result.robgrain());
        changeResoure(RsType::Iron, result.robiron());
        testMission(march);
    }
    sendHome(march);
}

/// The march has turned round since it was asked for, or in the player's absence: what is said of its way out is past.
bool hasWayHome(const Marching& march) {
    return march.getIsGoingHome() && march.getMillisEnd() > getMillisServer();
}

void arrive(const marchEnd& result, Marching& march, Troop& troop) {
    // The same battle id alone isn't enough: the march must also be fighting or on its way back.
    // Otherwise the battle is still to be entered.
    const bool isSettled = knowsBattle(result, march) && (march.getIsBattling() || march.getIsGoingHome());
    if (isSettled || isOldFight(result)) return;
    if (march.getActionType() == ActionType::Garrison) return garrison(result, march, troop, troop.getInitStatus());
    attack(result, march, troop);
}

}  // namespace

// Cases that return are finished there, and those that break need the troop. The early returns for
// a march on its way home keep a repeated answer from adding the loot or turning it round again.
void marchEndX(const marchEnd& result, Marching& march) {
    const int status = result.operatestatus();
    switch (status) {
        case kNothingToAsk:
            return march.setIsAlive(false);
        case kNotYet:
            // The whole time is counted anew from the beginning: begun at 1000 with 60000 needed,
            // it ends at 61000.
            return march.setMillisEnd(march.getMillisBegin() + result.needtime());
        case kEnded:
            if (march.getIsBattling() || hasWayHome(march)) return;
            // A march still on its way out is simply closed. One whose way home is over goes on,
            // and its troop is garrisoned below.
            if (!march.getIsGoingHome()) return endMarch(march);
            break;
        case kNotCarriedOut:
        case kCannotBeRobbed:
        case kRobbed:
            if (hasWayHome(march)) return;
            break;
        case iSUCCESS:
            break;
        default:
            march.setIsAlive(false);
            return alertRespInfo(status);
    }
    Troop* troop = TroopHelper::getTroopById(march.getTroopId());
    if (troop == nullptr) {
        LOG_WARN("based on current save [marching] object can't find related [troop] object~");
        // With no troop to place or send back, the march is closed so that it doesn't linger.
        return endMarch(march);
    }
    if (status == kEnded) return garrison(result, march, *troop, troop->getInitStatus());
    if (status == kNotCarriedOut || status == kCannotBeRobbed) storeNotCarriedOut(march);
    // The troop stays where it arrived, standing, and doesn't take up its initial status.
    if (status == kNotCarriedOut) return garrison(result, march, *troop, TroopStatus::Standing);
    if (status == kCannotBeRobbed) return sendHome(march);
    if (status == kRobbed) return bringLoot(result, march);
    arrive(result, march, *troop);
}

// Here the player is the one visited, so robbed goods are taken from his stocks. A garrison's
// action is removed on arrival, while an attack's stays and becomes the record of the battle.
void marchEndO(const marchEnd& result, ActionStart& action) {
    DataModel& model = *DataModel::sharedInstance();
    const int status = result.operatestatus();
    switch (status) {
        case kNothingToAsk:
            return action.setIsAlive(false);
        case kNotYet:
            return action.setMillisEnd(action.getMillisEnd() + result.needtime());
        case kEnded:
        case kNotCarriedOut:
        case kCannotBeRobbed:
            return model.remove(&action);
        case kRobbed:
            if (isOldFight(result)) return;
            // Widened before the sign is turned, so that the negative amount is right whatever the
            // field's own integer type.
            changeResoure(RsType::Grain, -int64_t{result.robgrain()});
            changeResoure(RsType::Iron, -int64_t{result.robiron()});
            return model.remove(&action);
        case iSUCCESS:
            break;
        default:
            action.setIsAlive(false);
            return alertRespInfo(status);
    }
    if (action.getIsBattling() && knowsBattle(result, action)) return;
    // Goal and kind are read first, because the action may be gone once it is removed. After that
    // only these copies are used on the garrison's path.
    const int node = action.getEnd();
    const bool isGarrison = action.getActionType() == ActionType::Garrison;
    if (isGarrison) model.remove(&action);
    if (!hasBattle(result)) return;
    if (isGarrison) return beginBattle(result, node);
    joinBattle(result, action);
    changeTroopStatus(node, TroopStatus::Battling);
    beginBattle(result, node);
}
