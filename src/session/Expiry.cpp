/*
 * Compares the records of the session with the given time and drops or changes those that are due,
 * posting events for screens to follow. Each step can run again at no cost: the day token, the
 * validated flag and the removal itself keep a record from being handled twice.
 */
#include "session/Expiry.h"

#include <algorithm>

#include "base/TimeText.h"
#include "localdb/VarMgr.h"
#include "model/DataModel.h"
#include "model/Records.h"
#include "model/city/City.h"
#include "model/city/CoolingManager.h"
#include "model/shop/DailyRecharge.h"
#include "model/world/Enemy.h"
#include "model/world/MarchInfo.h"
#include "model/world/WildLand.h"
#include "model/world/WildNode.h"
#include "net/Notices.h"
#include "protocol/VLProtocol.pb.h"
#include "session/LoginTime.h"

namespace {

constexpr int kTrialBattles = 3;

void beginDay(int64_t now) {
    const int today = getTimeTokenByMillis(now);
    // Tokens are dates written as numbers, so a later day is always greater: 20140401 comes after
    // 20140331. A clock that steps back starts no day anew, and a token still at 0 makes any day a
    // new one.
    if (today <= LoginTime::sm_iTimeToken) return;
    LoginTime::sm_iTimeToken = today;
    if (CoolingManager* cooling = CoolingManager::sharedInstance()) cooling->setTryBattleCount(kTrialBattles);
    if (DailyRecharge* recharge = DailyRecharge::sharedInstance()) recharge->setDailyRechargedSum(0);
    post("event_refresh_try_battle_count");
}

void beginWars(const DataModel& model, int64_t now) {
    for (const Ref<Enemy>& enemy : model.getEnemyArray()) {
        // The war must be older than the delay: begun at 1000 with a delay of 500, it is skipped
        // at 1500 and comes into force at 1501.
        if (enemy->getIsValidated() || enemy->getMillisBegin() + VarMgr::sm_iMillisNeedToChangeColor >= now) continue;
        enemy->setIsValidated(true);
        post("event_change_name_color", enemy->getRoleId());
        post("event_change_declare_war_status", enemy->getRoleId());
    }
}

void endBattles(DataModel& model, int64_t now) {
    const auto isOver = [now](const auto& battle) { return battle.second->endtime() < now; };
    // A battle that ends exactly now stays until the next call. Without a removal no event goes
    // out, so screens aren't refreshed for nothing.
    if (std::erase_if(model.getMapBattleInfo(), isOver) > 0) post("event_refresh_battle_info");
}

}  // namespace

void expireRecords(int64_t now) {
    DataModel& model = *DataModel::sharedInstance();
    beginDay(now);
    beginWars(model, now);
    std::erase_if(model.getMarchInfoArray(),
                  [now](const Ref<MarchInfo>& march) { return march->getMillisEnd() < now; });
    endBattles(model, now);
    const auto isOver = [now](const WildNode& wild) {
        return wild.getIsOccupied() && wild.getMillisBorn() + VarMgr::sm_iMaxMillisOfOccupiedWild <= now;
    };
    // The search stops at one node, so if several are due, the others wait for later calls.
    if (const WildNode* wild = findInCities<WildNode>(&City::getWildNodeArray, isOver)) removeWild(wild->getId());
}
