/*
 * Applies to DataModel what the server pushes about marches and battles. observeMarches ties the
 * handlers to their events. A new action goes through isKnown first, is then put into the same
 * entry type the login uses, and read fills the model object from it. Another lord's action
 * becomes an ActionStart, a troop on its way home a Marching; a withdrawal looks for its id among
 * both.
 */
#include "base/ToInt.h"
#include "model/DataModel.h"
#include "model/troops/TroopHelper.h"
#include "model/troops/TroopOrders.h"
#include "model/world/MarchHelper.h"
#include "net/Notices.h"
#include "session/LoginTime.h"
#include "session/Responser.h"
#include "session/pushes/OnSuccess.h"
#include "session/pushes/Subjects.h"
#include "session/results/BattleNews.h"
#include "session/results/TroopChanges.h"
#include "session/snapshot/ActionRecords.h"
#include "uikit/alerts/StatusAlerts.h"

namespace {

/// What began before the login came with it.
bool isKnown(const actionStart& push) {
    // Both kinds are searched, because goHome adds a Marching and respActionStartDfd an
    // ActionStart, and either may hold this id already.
    const int64_t id = push.actionid();
    if (MarchHelper::getMarchingByActionId(id) != nullptr || MarchHelper::getActionStartByActionId(id) != nullptr) {
        return true;
    }
    const bool isOld = isBeforeLogin(push.starttime());
    if (isOld) LOG_DEBUG("The march began before the login");
    return isOld;
}

/// The action as the login would tell of it.
loginToCp_ActionInfo toEntry(const actionStart& push) {
    loginToCp_ActionInfo entry;
    entry.set_id(push.actionid());
    entry.set_starttime(push.starttime());
    entry.set_needtime(push.needtime());
    entry.set_actionspeed(push.actionspeed());
    return entry;
}

/// Another lord sets out for a node of the player's.
void respActionStartDfd(const actionStart& push) {
    if (isKnown(push)) return;
    // Entry 0 exists, because observeMarches demands defenderRetInfo and hasFields takes a list
    // without entries for missing.
    const auto& aim = push.defenderretinfo(0);
    loginToCp_ActionInfo entry = toEntry(push);
    entry.set_actiontype(aim.actiontype());
    entry.add_actionpath(aim.startnodeid());
    entry.add_actionpath(aim.dstnodeid());
    const auto action = ActionStart::create();
    read(entry, *action);
    DataModel::sharedInstance()->add(action);
}

/// One of the player's troops is sent home.
void goHome(const actionStart& push) {
    // Asked here and not when the push arrives: after a battle that was waited for, the march may
    // have become known in the meantime.
    if (isKnown(push)) return;
    const auto& way = push.repatriateretinfo(0);
    Troop* troop = TroopHelper::getTroopById(way.troopid());
    if (troop == nullptr) return LOG_WARN("There is no troop %lld", way.troopid());
    loginToCp_ActionInfo entry = toEntry(push);
    entry.set_troopid(way.troopid());
    entry.set_actiontype(static_cast<int>(ActionType::Garrison));
    entry.set_isdiplomacy(true);
    entry.set_processstatus(kGoingHome);
    *entry.mutable_actionpath() = way.pathnodeid();
    entry.set_fromnodename(troop->getNodeName());
    entry.set_destnodename(way.dstnodename());
    const auto march = Marching::create();
    read(entry, *march);
    DataModel::sharedInstance()->add(march);
    depart(*troop);
    refreshTroop(*troop);
    postMarches();
}

/// From where it has fought it goes when the player knows how that went.
void respActionStartRep(const actionStart& push) {
    const Troop* troop = TroopHelper::getTroopById(push.repatriateretinfo(0).troopid());
    // A troop that isn't found counts as not fighting, so goHome runs at once and logs it. The
    // push is captured by value, as the battle may outlast the message.
    const bool fights = troop != nullptr && !isAtRest(*troop);
    fights ? happenAfterBattle([push] { goHome(push); }) : goHome(push);
}

/// The way back takes as long as the way there.
void turnHome(Marching& march, int64_t now) {
    // The span has to be taken before the end is overwritten. A march from 1000 to 61000 that is
    // called back at 21000 keeps 60000 as its record and gets 21000 as its end.
    march.setMillisRecord(toInt(march.getMillisEnd() - march.getMillisBegin()));
    march.setMillisEnd(now);
    troopGoBack(march);
}

void respActionWithdraw(const actionWithdraw& push) {
    if (Marching* march = MarchHelper::getMarchingByActionId(push.actionid())) {
        // The time is needed for turning a march alone, so it is asked for here; the other branch
        // gets by with the id.
        if (!hasFields(push, {"startTime"})) return;
        // A second turn would measure the span from times that turnHome has already changed.
        if (march->getIsGoingHome()) return LOG_WARN("The march %lld goes home already", march->getId());
        turnHome(*march, push.starttime());
        post("event_refresh_event_hint");
    } else if (const ActionStart* action = MarchHelper::getActionStartByActionId(push.actionid())) {
        LOG_DEBUG("Another lord calls back what he began, %lld", push.actionid());
        DataModel::sharedInstance()->remove(action);
    }
}

/// Whether another lord's march can be shown.
bool isShown(const getMarchInfo_MarchInfo& entry) {
    if (!hasFields(entry, {"troopId", "startTime", "pathNodeId"})) return false;
    // A speed of 0 or less is logged and the entry skipped; the others in the same message are
    // still read.
    if (entry.actionspeed() <= 0)
        LOG_WARN("The troop %lld can't march at speed %d", entry.troopid(), entry.actionspeed());
    return entry.actionspeed() > 0 && !TroopHelper::isMyOwnTroop(entry.troopid());
}

void respGetMarchInfo(const getMarchInfo& result) {
    // This reply doesn't go through onSuccess, so a refusal ends in quietRespInfo instead of
    // alertRespInfo.
    if (result.operatestatus() != iSUCCESS) return quietRespInfo(result.operatestatus());
    auto& marches = DataModel::sharedInstance()->getMarchInfoArray();
    bool hasNews = false;
    for (const auto& entry : result.marchinfo()) {
        if (!isShown(entry)) continue;
        // A march that is already listed is read into its existing object; a new one is appended.
        // So the list gets no second object for it.
        Ref<MarchInfo> march(MarchHelper::isMarchInfoContained(entry));
        if (march == nullptr) march = marches.emplace_back(MarchInfo::create());
        read(entry, *march);
        hasNews = true;
    }
    if (hasNews) post("event_reload_march_info");
}

/// Where others fight.
void respGetBattleInfo(const getBattleInfo& result) {
    if (result.operatestatus() != iSUCCESS) return quietRespInfo(result.operatestatus());
    auto& battles = DataModel::sharedInstance()->getMapBattleInfo();
    for (const auto& battle : result.battleinfo()) {
        if (!hasFields(battle, {"dstNodeId", "endTime"})) continue;
        // There is one battle for a node: of two entries for node 7 the later one stays. The entry
        // is copied, since the map outlives the message.
        battles.insert_or_assign(battle.dstnodeid(), std::make_shared<getBattleInfo_BattleInfo>(battle));
    }
    post("event_refresh_battle_info");
}

// Changes nothing in the model, but through onSuccess a refusal still reaches the player.
void respLeaveThirdMap(const leaveThirdMap& /*reply*/) {
    LOG_DEBUG("Leave from third map!");
}

}  // namespace

void Responser::reqGarrisonManager(int64_t troopId, const Callback<>& goes) {
    constexpr int kSendHome = 3;
    // The callback is copied, because the answer comes after this method has returned. On a
    // refusal it isn't called.
    const auto respond = [goes](const playerGarrisonTroopManage& reply) {
        if (isDone(reply)) goes();
    };
    request(this, "playerGarrisonTroopManage", {getMyRoleId(), troopId, kSendHome}, respond);
}

void observeMarches(Responser* session) {
    // isKnown and toEntry read these four without asking, so both observers of a start demand them
    // together with the list their handler opens at entry 0.
    const FieldNames begun{"ActionId", "startTime", "needTime", "actionSpeed"};
    const auto with = [&begun](std::string_view list) {
        FieldNames names = begun;
        names.push_back(list);
        return names;
    };
    observe(session, "event_action_start_dfd", onSuccess(&respActionStartDfd, with("defenderRetInfo")));
    observe(session, "event_action_start_rep", onSuccess(&respActionStartRep, with("repatriateRetInfo")));
    observe(session, "event_action_withdraw", onSuccess(&respActionWithdraw, {"actionId"}));
    observe(session, "event_get_march_info", respGetMarchInfo);
    observe(session, "event_get_battle_info", respGetBattleInfo);
    observe(session, "event_leave_third_map", onSuccess(&respLeaveThirdMap));
}
