/*
 * Sends a march request and, on success, builds the march in the model from the answer.
 * reqActionStart has the answer checked by isComplete; begin then adds the march, sets the troop
 * marching, updates what depends on it and posts the events. The caller's function is called last,
 * with the status as it came.
 */
#include "model/world/ActionMgr.h"

#include "base/BMLog.h"
#include "base/NodeId.h"
#include "model/DataModel.h"
#include "model/city/ResourceMgr.h"
#include "model/troops/BattleBuffMgr.h"
#include "model/troops/TroopHelper.h"
#include "model/world/MarchHelper.h"
#include "model/world/MarchPlan.h"
#include "net/Notices.h"
#include "net/Request.h"

namespace {

/// Without a way nobody knows where the troop goes.
bool isComplete(const actionStart& result) {
    // The order matters: the list must have an entry before its first one is asked for the path.
    // makeMarch relies on a path that isn't empty when it takes the last node.
    const bool isComplete = result.has_actionid() && result.has_starttime() && result.has_needtime() &&
                            result.has_actionspeed() && !result.requestretinfo().empty() &&
                            !result.requestretinfo(0).pathnodeid().empty();
    if (!isComplete) LOG_ERROR("Field is missing:actionid,starttime,needtime,actionspeed,requestretinfo");
    return isComplete;
}

Ref<Marching> makeMarch(const actionStart& result, const Troop& troop, const MarchPlan& plan) {
    const auto& nodes = result.requestretinfo(0).pathnodeid();
    std::vector<Point> path;
    for (const int nodeId : nodes) {
        const NodePlace place = resolve(nodeId);
        path.push_back({static_cast<float>(place.x), static_cast<float>(place.y)});
    }
    auto march = Marching::create();
    march->setId(result.actionid());
    march->setTroopId(troop.getId());
    march->setActionType(plan.action);
    march->setActionMode(plan.mode);
    march->setActionPath(MarchHelper::getVecPathStr(path));
    march->setActionSpeed(result.actionspeed());
    // The land is that of the last node, where the march ends.
    march->setLandId(resolve(nodes[nodes.size() - 1]).land);
    march->setMillisBegin(result.starttime());
    // With a start at 5000000 and 60000 needed, the march ends at 5060000, and the record below
    // keeps the 60000.
    march->setMillisEnd(result.starttime() + result.needtime());
    march->setMillisRecord(result.needtime());
    march->setFromNodeName(troop.getNodeName());
    march->setDestNodeName(plan.node.cityname());
    return march;
}

/// A lord who sends troops across the region is no newcomer any more.
void endNewbieProtection() {
    // Where no end time is set there is nothing to end, and the event isn't posted.
    if (getMyCity()->getNewbieProtectEndTime() == 0) return;
    getMyCity()->setNewbieProtectTime(0);
    post("event_rm_protect_cover");
}

void begin(const actionStart& result, int64_t troopId, const MarchPlan& plan) {
    Troop* troop = TroopHelper::getTroopById(troopId);
    // A login that came first has told of the march already.
    if (troop == nullptr || MarchHelper::getMarchingByActionId(result.actionid()) != nullptr) return;
    // The march and the status are in place before the events below, so whoever hears them finds
    // both in the model.
    DataModel::sharedInstance()->add(makeMarch(result, *troop, plan));
    troop->setStatus(TroopStatus::Marching);
    ResourceMgr::sharedInstance()->updateTroopConsume(*troop);
    BattleBuffMgr::sharedInstance()->receiveBattleBuff(troopId);
    if (!plan.isWild) endNewbieProtection();
    LOG_DEBUG("%s[%lld] sets out, mode %d, type %d, to %s%s", troop->getName(), troopId, plan.mode, plan.action,
              plan.node.cityname(), getXYFromTroopNodeId(plan.node.nodeid()));
    post("event_refresh_battle_map_icons");
    post("event_refresh_marching_troop");
    post("event_show_route", box(troopId).get());
    post("event_refresh_event_hint");
    post("event_refresh_troops");
}

}  // namespace

void ActionMgr::reqActionStart(const Troop& troop, const MarchPlan& plan, const Callback<int>& answered) {
    // The id and a copy of the plan are kept instead of the references, which may be gone when the
    // answer comes. begin looks the troop up again.
    const auto respond = [troopId = troop.getId(), plan, answered](const args& reply) {
        const actionStart& result = reply.actionstart();
        if (result.operatestatus() == iSUCCESS && isComplete(result)) begin(result, troopId, plan);
        answered(result.operatestatus());
    };
    request(this, "actionStart", {getMyRoleId(), troop.getId(), plan.node.nodeid(), plan.action, plan.mode}, respond);
}
