#include "session/ReLogin.h"

#include "base/BMLog.h"
#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/city/ResourceMgr.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionManager.h"
#include "model/shop/DailyRecharge.h"
#include "model/troops/BattleBuffMgr.h"
#include "model/troops/Troop.h"
#include "model/world/MarchHelper.h"
#include "net/Notices.h"
#include "protocol/VLProtocol.pb.h"
#include "session/LoginTime.h"
#include "session/snapshot/Snapshot.h"

namespace {

/// Troops on the march go on with what they save; those that came home meanwhile don't.
void refreshBattleBuffs() {
    BattleBuffMgr& buffs = *BattleBuffMgr::sharedInstance();
    for (const Ref<Troop>& troop : getMyCity()->getTroopArray()) {
        if (MarchHelper::getMarchingByTroopId(troop->getId()) != nullptr) {
            buffs.refreshConsumeWithBattleBuff(troop->getId());
        } else {
            buffs.removeBattleBuff(troop->getId());
        }
    }
}

}  // namespace

bool synLoginToCp(const loginToCp& login) {
    if (!login.roleinfo().empty() && login.roleinfo(0).id() != getMyRoleId()) {
        LOG_ERROR("The server takes role %lld for %lld", getMyRoleId(), login.roleinfo(0).id());
        return false;
    }
    const int day = LoginTime::sm_iTimeToken;
    if (!applySnapshot(login)) return false;
    // The snapshot has today's trials, but not what was recharged.
    if (LoginTime::sm_iTimeToken > day) DailyRecharge::sharedInstance()->setDailyRechargedSum(0);
    syncNormal(login);
    MissionManager::sharedInstance()->changeMission(Mission::getMissionPrimary()->getId());
    ResourceMgr::sharedInstance()->refreshAll();
    refreshBattleBuffs();
    // Screens that stayed open show what has become of the city.
    post("event_refresh_building_level");
    post("event_refresh_military_build_layer");
    post("event_refresh_try_battle_count");
    post("event_refresh_troops");
    post("event_refresh_wild");
    post("event_refresh_event_hint");
    post("event_alliance_changed");
    return true;
}
