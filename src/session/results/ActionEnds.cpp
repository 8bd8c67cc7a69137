#include "session/results/ActionEnds.h"

#include <set>

#include "base/BMLog.h"
#include "base/Lifetime.h"
#include "base/Search.h"
#include "model/EntityHelper.h"
#include "net/Notices.h"
#include "net/Request.h"
#include "protocol/VLProtocol.pb.h"
#include "session/results/BattleEnd.h"
#include "session/results/MarchEnd.h"
#include "session/results/ReportMails.h"
#include "session/results/ScoutEnd.h"
#include "session/results/Statuses.h"
#include "session/results/TrialBattle.h"

namespace {

/// Asked for twice, or asked for and told: an end counts once.
bool isNew(const char* kind, int64_t id) {
    static auto& known = ofSession<std::set<std::pair<std::string, int64_t>>>();
    return known.insert({kind, id}).second;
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

}  // namespace

void respMarchEnd(const args& reply) {
    const marchEnd& result = reply.marchend();
    if (!result.has_operatestatus() || !result.has_actionid()) return LOG_WARN("Field is missing:%s", "actionId");
    const Ref<Marching> march = EntityHelper::getMarchingByActionId(result.actionid());
    const Ref<ActionStart> action = EntityHelper::getActionStartByActionId(result.actionid());
    if (result.operatestatus() == kRobbed) {
        if (!isNew("robbery", result.actionid())) return;
        storeRobberyNotice(reply);
    }
    if (march != nullptr) return marchEndX(result, *march);
    if (action != nullptr) return marchEndO(result, *action);
    LOG_DEBUG("Have not found Marching or AcitonStart by actionId:%lld", result.actionid());
    if (result.has_battleid() && result.has_fightendtime()) joinBattle(result);
}

void respScoutEnd(const args& reply) {
    const scoutEnd& result = reply.scoutend();
    if (!result.has_operatestatus() || !result.has_actionid()) return LOG_WARN("Field is missing:%s", "actionId");
    const int status = result.operatestatus();
    const bool isOver = status >= kScoutsCaught && status <= kNotScouted;
    if (isOver && !isNew("scouts", result.actionid())) return;
    storeScoutReport(reply);
    const Ref<Marching> march = EntityHelper::getMarchingByActionId(result.actionid());
    const Ref<ActionStart> action = EntityHelper::getActionStartByActionId(result.actionid());
    if (march != nullptr) return scoutEndX(result, *march);
    if (action != nullptr) return scoutEndO(result, *action);
    LOG_DEBUG("Have not found Marching or AcitonStart by actionId:%lld", result.actionid());
}

void respBattleEnd(const args& reply) {
    args shown = reply;
    const battleEnd& result = shown.battleend();
    if (!result.has_operatestatus() || !result.has_battleid()) return LOG_WARN("Field is missing:%s", "battleId");
    if (result.operatestatus() == iSUCCESS) {
        if (!isNew("battle", result.battleid())) return;
        storeBattleReport(reply);
    }
    if (isTrialBattle(result)) swapTrialSides(shown);
    const auto marches = EntityHelper::getMarchingArrayByBattleId(result.battleid());
    if (!marches.empty()) return battleEndX(result, marches);
    const auto actions = EntityHelper::getActionStartArrayByBattleId(result.battleid());
    if (!actions.empty()) return battleEndO(result, actions);
    LOG_DEBUG("Have not found Marching or ActionStart by battleId:%lld", result.battleid());
    offlineOccupy(result);
}
