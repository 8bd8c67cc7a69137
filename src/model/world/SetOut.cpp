/*
 * Asks the server to start a march and, once it agrees, enters that march in the data model.
 * setOut sends the request, and the reply goes to begin, which checks it, builds the Marching from
 * the reply and the plan, and updates the troop, its consumption and the battle buffs. The notices
 * come last, so that whoever hears them finds the new state in place.
 */
#include "model/world/SetOut.h"

#include "base/BMLog.h"
#include "base/NodeId.h"
#include "model/Change.h"
#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/city/ResourceMgr.h"
#include "model/troops/BattleBuffMgr.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopHelper.h"
#include "model/troops/TroopOrders.h"
#include "model/world/MarchHelper.h"
#include "model/world/MarchPlan.h"
#include "model/world/Marching.h"
#include "model/world/PlaceNames.h"
#include "net/Notices.h"

namespace {

/// Without a way nobody knows where the troop goes.
bool isComplete(const actionStart& result) {
    // The && stops at the first thing that is missing, so route 0 is read only when there is one.
    // makeMarch relies on this check for a path that isn't empty.
    const bool isComplete = result.has_actionid() && result.has_starttime() && result.has_needtime() &&
                            result.has_actionspeed() && !result.requestretinfo().empty() &&
                            !result.requestretinfo(0).pathnodeid().empty();
    if (!isComplete) LOG_ERROR("Field is missing:actionid,starttime,needtime,actionspeed,requestretinfo");
    return isComplete;
}

/// Villages have no name of their own.
std::string nameGoal(const getMapInfo_NodeInfo& goal) {
    return goal.cityname().empty() ? getPlaceName(goal.nodeid(), NodeType{goal.nodetype()}) : goal.cityname();
}

// Needs a reply that isComplete has passed, because it takes the first route and the last node of
// its path without looking. The goal's name comes from the plan, the times and the way from the
// reply.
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
    // The march belongs to the land where its path ends, even when it starts in another.
    march->setLandId(resolve(nodes[nodes.size() - 1]).land);
    march->setMillisBegin(result.starttime());
    // The reply gives a start and a duration, both in milliseconds: 1'000'000 and 60'000 make an
    // end of 1'060'000.
    march->setMillisEnd(result.starttime() + result.needtime());
    march->setMillisRecord(result.needtime());
    march->setFromNodeName(troop.getNodeName());
    march->setDestNodeName(nameGoal(plan.node));
    return march;
}

/// A lord who sends troops across the region is no newcomer any more.
void endNewbieProtection() {
    // An end time of 0 means that there is no protection, and the notice isn't posted again with
    // each later march.
    if (getMyCity()->getNewbieProtectEndTime() == 0) return;
    getMyCity()->setNewbieProtectTime(0);
    post("event_rm_protect_cover");
}

// An incomplete reply changes nothing and counts as unanswered. A troop that is gone or a march
// that is known already counts as success, but nothing is entered or posted a second time.
int begin(const actionStart& result, int64_t troopId, const MarchPlan& plan) {
    if (!isComplete(result)) return kUnanswered;
    Troop* troop = TroopHelper::getTroopById(troopId);
    // A login that came first has told of the march already.
    if (troop == nullptr || MarchHelper::getMarchingByActionId(result.actionid()) != nullptr) return iSUCCESS;
    // The march takes its starting place from the troop's node name, so it is made before depart
    // touches the troop.
    DataModel::sharedInstance()->add(makeMarch(result, *troop, plan));
    depart(*troop);
    ResourceMgr::sharedInstance()->updateTroopConsume(*troop);
    BattleBuffMgr::sharedInstance()->receiveBattleBuff(troopId);
    if (!plan.isWild) endNewbieProtection();
    LOG_DEBUG("%s[%lld] sets out, mode %d, type %d, to %s%s", troop->getName(), troopId, plan.mode, plan.action,
              plan.node.cityname(), getXYFromTroopNodeId(plan.node.nodeid()));
    postMarches();
    post("event_show_route", troopId);
    post("event_refresh_troops");
    return iSUCCESS;
}

}  // namespace

void setOut(const Troop& troop, const MarchPlan& plan, const Callback<int>& answered) {
    // The reply comes later, when the caller's troop and plan may be gone. So the function keeps a
    // copy of the plan and only the troop's id, by which begin looks the troop up again.
    requestChange("actionStart", {getMyRoleId(), troop.getId(), plan.node.nodeid(), plan.action, plan.mode}, answered,
                  [=, troopId = troop.getId()](const actionStart& reply) { return begin(reply, troopId, plan); });
}
