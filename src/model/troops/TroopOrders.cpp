#include "model/troops/TroopOrders.h"

#include "base/BMLog.h"
#include "model/EntityHelper.h"
#include "model/Front.h"
#include "model/city/ResourceMgr.h"
#include "model/guide/MissionManager.h"
#include "model/troops/TeamMoves.h"
#include "net/Notices.h"
#include "net/Request.h"
#include "protocol/VLProtocol.pb.h"

namespace {

bool disband(const Troop& troop) {
    Troop* home = TroopHelper::getTroopUngrouped(TroopHelper::getCityOfTroop(troop));
    if (home == nullptr) {
        LOG_ERROR("!t_pUngroupTroop");
        return false;
    }
    for (const Ref<Team>& team : troop.getTeamArray()) {
        addSoldiers(*home, team->getSoldierType(), team->getQuantity(), team->getId());
    }
    EntityHelper::rmTroopById(troop.getId());
    ResourceMgr::sharedInstance()->updateTroopConsume(*home);
    post("event_refresh_heroes");
    post("event_refresh_troops");
    post("event_refresh_battle_map_icons");
    return true;
}

/// A troop that has set out meanwhile, or fights, stands there when it is back.
bool stand(Troop& troop, TroopStatus status) {
    troop.setInitStatus(status);
    if (isAtRest(troop)) troop.setStatus(status);
    post("event_refresh_troops");
    MissionManager::sharedInstance()->testFinish("troopInOutCity", {.value = static_cast<int>(status)});
    return true;
}

/// Applies an answer to the troop as it is by now. A battle may have left nobody of it.
template <class Apply>
bool isDone(int status, int64_t troopId, const Apply& apply) {
    if (status != iSUCCESS) alertRespInfo(status);
    const Ref<Troop> troop(TroopHelper::getTroopById(troopId));
    return status == iSUCCESS && troop != nullptr && apply(*troop);
}

}  // namespace

bool isAtRest(const Troop& troop) {
    return troop.getStatus() == TroopStatus::Standing || troop.getStatus() == TroopStatus::StandingInside;
}

void TroopOrders::reqDisbandTroop(const Troop& troop, const Callback<bool>& answered) {
    const auto respond = [id = troop.getId(), answered](const args& reply) {
        answered(isDone(reply.disbandtroop().operatestatus(), id, disband));
    };
    request(this, "disbandTroop", {getMyRoleId(), troop.getId()}, respond,
            {.unanswered = [answered] { answered(false); }});
}

void TroopOrders::reqTroopInOutCity(const Troop& troop, const Callback<bool>& answered) {
    const bool isInside = troop.getStatus() == TroopStatus::StandingInside;
    const auto change = [isInside](Troop& one) {
        return stand(one, isInside ? TroopStatus::Standing : TroopStatus::StandingInside);
    };
    const auto respond = [id = troop.getId(), change, answered](const args& reply) {
        answered(isDone(reply.troopinoutcity().operatestatus(), id, change));
    };
    request(this, "troopInOutCity", {getMyRoleId(), troop.getId(), troop.getStatus()}, respond,
            {.unanswered = [answered] { answered(false); }});
}
