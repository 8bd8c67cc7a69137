/*
 * Receives what the server says about the end of marches, scouting and battles, and passes it on
 * to the player's march or, failing that, to the action begun by others. The handlers share one
 * set of known ends, which keeps repeated answers from counting again. A battle's report goes into
 * the mailbox first; then applyBattleEnd changes the model at once, or holdBack postpones that
 * until the player has seen the battle. Messages for a march in such a battle queue up behind it.
 */
#include "session/results/ActionEnds.h"

#include <algorithm>
#include <set>

#include "base/BMClock.h"
#include "base/BMLog.h"
#include "base/Lifetime.h"
#include "base/NodeType.h"
#include "base/Search.h"
#include "model/DataModel.h"
#include "model/battle/BattleReplay.h"
#include "model/battle/BattleType.h"
#include "model/battle/BattleVerdict.h"
#include "model/battle/GateRaid.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopHelper.h"
#include "model/world/MarchHelper.h"
#include "model/world/Neighbours.h"
#include "net/Notices.h"
#include "net/Request.h"
#include "protocol/VLProtocol.pb.h"
#include "session/LoginTime.h"
#include "session/results/BattleEnd.h"
#include "session/results/BattleNews.h"
#include "session/results/MarchEnd.h"
#include "session/results/ReportMails.h"
#include "session/results/ScoutEnd.h"
#include "session/results/Statuses.h"
#include "session/results/TrialBattle.h"

namespace {

constexpr const char* kHeldBack = "held back";

/// Asked for twice, or asked for and told: an end counts once.
std::set<std::pair<std::string, int64_t>>& knownEnds() {
    static auto& known = ofSession<std::set<std::pair<std::string, int64_t>>>();
    return known;
}
// Asks and notes in a single step: the first call for a kind and id gives true, later ones false.
// Whoever only wants to look uses contains on the set instead.
bool isNew(const char* kind, int64_t id) {
    return knownEnds().insert({kind, id}).second;
}

/// Somebody else's march has begun a battle, or has put off its end.
void joinBattle(const marchEnd& result) {
    const auto join = [&result](const auto& records) {
        for (const auto& record : records) {
            record->setIsBattling(true);
            record->setMillisEnd(result.fightendtime());
        }
    };
    const DataModel& model = *DataModel::sharedInstance();
    const auto isMeant = [&result](const auto& record) { return record.getBattleId() == result.battleid(); };
    join(collect(model.getActionStartArray(), isMeant));
    join(collect(model.getMarchingArray(), [&](const Marching& march) {
        return isMeant(march) && (march.getIsBattling() || !march.getIsGoingHome());
    }));
    post("event_refresh_event_hint");
}

/// Whether the player's troop is named in the report.
bool hasFought(const battleEnd& result, const Marching& march) {
    const Troop* troop = TroopHelper::getTroopById(march.getTroopId());
    return troop != nullptr && std::ranges::any_of(result.roleinfo(), [troop](const auto& role) {
               return role.roleid() == getMyRoleId() && std::ranges::any_of(role.troopinfo(), [troop](const auto& one) {
                          return one.troopname() == troop->getName();
                      });
           });
}

/// Whether one of the player's marches has led to it.
bool hasMarchedTo(const battleEnd& result) {
    return std::ranges::any_of(DataModel::sharedInstance()->getMarchingArray(),
                               [&result](const Ref<Marching>& march) { return hasFought(result, *march); });
}

/// The end of a short battle can overtake the news of its beginning. Those who were there by then learn that first.
void catchUp(const battleEnd& result) {
    if (isBeforeLogin(result.fightendtime())) return;
    // A made-up message takes the same way through marchEndX and marchEndO as a real one, so that
    // the lookup by battle id in applyBattleEnd can find these records afterwards.
    marchEnd beginning;
    beginning.set_operatestatus(iSUCCESS);
    beginning.set_battleid(result.battleid());
    beginning.set_fightendtime(result.fightendtime());
    // A march due at 1000 is caught up for a battle that ends at 4000; one due at 5000 can't have
    // been in it.
    const auto isDue = [&result](const auto& record) {
        return !record.getIsBattling() && record.getActionType() != ActionType::Scout &&
               record.getMillisEnd() < result.fightendtime();
    };
    const DataModel& model = *DataModel::sharedInstance();
    const auto marches = collect(model.getMarchingArray(),
                                 [&](const Marching& march) { return isDue(march) && hasFought(result, march); });
    const auto actions = collect(model.getActionStartArray(), [&](const ActionStart& action) {
        return isDue(action) && action.getEnd() == result.dstnodeid();
    });
    for (const auto& march : marches) marchEndX(beginning, *march);
    for (const auto& action : actions) marchEndO(beginning, *action);
}

/// Whether the player has come to a city, and won there.
bool hasBeatenLord(const battleEnd& result) {
    if (NodeType{result.dstnodetype()} != NodeType::City || !BattleVerdict(result).haveAttackersWon) return false;
    return std::ranges::any_of(result.roleinfo(), [](const auto& role) {
        return role.roleid() == getMyRoleId() && std::ranges::any_of(role.troopinfo(), [](const auto& troop) {
                   return isAttacker(static_cast<BattleType>(troop.battletype()));
               });
    });
}

/// What it has changed. Tells whether one of the player's marches was in it.
bool applyBattleEnd(args reply, bool isNews) {
    // The reply is a copy, so swapTrialSides changes neither the caller's envelope nor the one
    // that holdBack keeps.
    const battleEnd& result = reply.battleend();
    const int64_t id = result.battleid();
    const bool isOver = result.operatestatus() == iSUCCESS;
    if (isOver) catchUp(result);
    if (isNews && hasBeatenLord(result)) beatenCities().insert(result.dstnodeid());
    if (isTrialBattle(result)) swapTrialSides(reply);
    const auto marches = MarchHelper::getMarchingArrayByBattleId(id);
    const auto actions = MarchHelper::getActionStartArrayByBattleId(id);
    const auto isByForce = [](const Ref<Marching>& march) { return march->getActionMode() == ActionMode::Force; };
    if (std::ranges::any_of(marches, isByForce)) {
        constexpr int64_t kBurns = 180'000;
        fightsByForce().insert(id);
        // Server time in milliseconds: a city beaten at 1'000'000 is entered until 1'180'000,
        // three minutes later.
        if (hasBeatenLord(result)) burntCities()[result.dstnodeid()] = getMillisServer() + kBurns;
    }
    // Only then: somebody may still learn that he is in it, and ask again.
    if (isOver && !(marches.empty() && actions.empty())) isNew("battle", id);
    // Marches come first: if the battle has actions too, battleEndX forgets them itself when it
    // settles the battle.
    if (!marches.empty()) {
        battleEndX(result, marches);
    } else if (!actions.empty()) {
        battleEndO(result, actions);
    } else if (isNews) {
        LOG_DEBUG("Have not found Marching or ActionStart by battleId:%lld", id);
        // Whoever is still on a march learns later that he has fought.
        if (!hasMarchedTo(result)) battleEndUnknown(result);
    }
    return !marches.empty();
}

/// He learns how it went when he sees it. After a new login all of it is there.
void holdBack(const args& reply, const Ref<Email>& report) {
    const std::pair<std::string, int64_t> held{kHeldBack, reply.battleend().battleid()};
    // Noted before tellOfBattle, which may play the battle at once and so run the closure inside
    // the call. Set afterwards, the mark would outlive its erasure and the battle would stay held
    // back.
    knownEnds().insert(held);
    tellOfBattle(report, [reply, held] {
        // Gone before the result is applied, so isHeldBack no longer stops messages about this
        // battle. After a new login nothing but the mark is removed.
        knownEnds().erase(held);
        if (!isBeforeLogin(reply.battleend().fightendtime())) applyBattleEnd(reply, true);
    });
}

}  // namespace

void respMarchEnd(const marchEnd& result) {
    if (!result.has_operatestatus() || !result.has_actionid()) return LOG_WARN("Field is missing:%s", "actionId");
    const Ref<Marching> march = MarchHelper::getMarchingByActionId(result.actionid());
    // The march must not move before its battle has been settled. The message is copied and
    // queued; what is held runs in order, so applyBattleEnd comes first, and then this function
    // starts again from the top.
    if (march != nullptr && march->getIsBattling() && isHeldBack(march->getBattleId()))
        return happenAfterBattle([result] { respMarchEnd(result); });
    const Ref<ActionStart> action = MarchHelper::getActionStartByActionId(result.actionid());
    if (result.operatestatus() == kRobbed) {
        if (!isNew("robbery", result.actionid())) return;
        storeRobberyNotice(result);
    }
    if (march != nullptr) return marchEndX(result, *march);
    if (action != nullptr) return marchEndO(result, *action);
    LOG_DEBUG("Nobody marches for the action %lld", result.actionid());
    if (result.has_battleid() && result.has_fightendtime()) joinBattle(result);
}

void respScoutEnd(const args& reply) {
    const scoutEnd& result = reply.scoutend();
    if (!result.has_operatestatus() || !result.has_actionid()) return LOG_WARN("Field is missing:%s", "actionId");
    const int status = result.operatestatus();
    // This relies on the order of the constants: whatever lies from kScoutsCaught to kNotScouted
    // is final and noted once. Other statuses leave no mark, so they may come again.
    const bool isOver = status >= kScoutsCaught && status <= kNotScouted;
    if (isOver && !isNew("scouts", result.actionid())) return;
    if (status == kScoutsSeen || status == kScoutsUnseen) {
        const Ref<Email> report = storeScoutReport(reply);
        if (!isBeforeLogin(result.scoutendtime()) && report != nullptr) tellOfBattle(report);
    } else {
        storeScoutNotice(result);
    }
    const Ref<Marching> march = MarchHelper::getMarchingByActionId(result.actionid());
    const Ref<ActionStart> action = MarchHelper::getActionStartByActionId(result.actionid());
    if (march != nullptr) return scoutEndX(result, *march);
    if (action != nullptr) return scoutEndO(result, *action);
    LOG_DEBUG("Nobody marches for the action %lld", result.actionid());
}

bool isHeldBack(int64_t battleId) {
    return knownEnds().contains({kHeldBack, battleId});
}

void respBattleEnd(const args& reply) {
    const battleEnd& result = reply.battleend();
    if (!result.has_operatestatus() || !result.has_battleid()) return LOG_WARN("Field is missing:%s", "battleId");
    const int64_t id = result.battleid();
    const bool isOver = result.operatestatus() == iSUCCESS;
    // A held battle has its report stored already. The "battle" mark is set only once a march or
    // an action was found, so a later answer can still reach a record that wasn't there the first
    // time.
    if (isHeldBack(id) || (isOver && knownEnds().contains({"battle", id}))) return;
    // While the battle isn't over isNew isn't even called, so no mark is set and the final answer
    // still counts as news.
    const bool isNews = isOver && isNew("report", id);
    const Ref<Email> report = isNews ? storeBattleReport(reply) : nullptr;
    const bool isWatched = report != nullptr && !isBeforeLogin(result.fightendtime()) && isBattleHappened(result);
    // Others at home may be given new orders until he sees it. Riders at the gate wait for nobody.
    if (isWatched && (hasMarchedTo(result) || isRaidOnGate(result))) return holdBack(reply, report);
    // Reached for repeated answers as well, then with isNews false: no second report, but marches
    // found by now are settled.
    const bool hasMarched = applyBattleEnd(reply, isNews);
    if (isWatched) return tellOfBattle(report);
    // Spoils are shown here only when there is no battle to watch. Otherwise BattleNews takes
    // over, and shows them if he turns it down.
    if (hasMarched) showSpoils(result);
}
