#include "session/Expiry.h"

#include <algorithm>

#include "base/TimeText.h"
#include "localdb/VarMgr.h"
#include "model/DataModel.h"
#include "model/city/CoolingManager.h"
#include "model/city/ResourceMgr.h"
#include "model/shop/DailyRecharge.h"
#include "net/Notices.h"
#include "protocol/VLProtocol.pb.h"

namespace {

constexpr int kTrialBattles = 3;

void beginDay(int64_t now) {
    const int today = getTimeTokenByMillis(now);
    if (today <= DataModel::sm_iTimeToken) return;
    DataModel::sm_iTimeToken = today;
    if (CoolingManager* cooling = CoolingManager::sharedInstance()) cooling->setTryBattleCount(kTrialBattles);
    if (DailyRecharge* recharge = DailyRecharge::sharedInstance()) recharge->setDailyRechargedSum(0);
    post("event_refresh_try_battle_count");
}

void beginWars(const DataModel& model, int64_t now) {
    for (const Ref<Enemy>& enemy : model.getEnemyArray()) {
        if (enemy->getIsValidated() || enemy->getMillisBegin() + VarMgr::sm_iMillisNeedToChangeColor >= now) continue;
        enemy->setIsValidated(true);
        post("event_change_name_color", enemy->getRoleId());
        post("event_change_declare_war_status", enemy->getRoleId());
    }
}

void endBattles(DataModel& model, int64_t now) {
    const auto isOver = [now](const auto& battle) { return battle.second->endtime() < now; };
    if (std::erase_if(model.getMapBattleInfo(), isOver) > 0) post("event_refresh_battle_info");
}

template <class Test>
bool removeWildIf(const Test& test) {
    for (const Ref<City>& city : DataModel::sharedInstance()->getCityArray()) {
        auto& nodes = city->getWildNodeArray();
        const auto found =
            std::find_if(nodes.begin(), nodes.end(), [&](const Ref<WildNode>& wild) { return test(*wild); });
        if (found == nodes.end()) continue;
        if (ResourceMgr* resources = ResourceMgr::sharedInstance()) resources->removeWildProduce((*found)->getId());
        nodes.erase(found);
        post("event_refresh_wild");
        return true;
    }
    return false;
}

}  // namespace

void expireRecords(int64_t now) {
    DataModel& model = *DataModel::sharedInstance();
    beginDay(now);
    beginWars(model, now);
    std::erase_if(model.getMarchInfoArray(),
                  [now](const Ref<MarchInfo>& march) { return march->getMillisEnd() < now; });
    endBattles(model, now);
    removeWildIf([now](const WildNode& wild) {
        return wild.getIsOccupied() && wild.getMillisBorn() + VarMgr::sm_iMaxMillisOfOccupiedWild <= now;
    });
}

bool removeWild(int wildId) {
    return removeWildIf([wildId](const WildNode& wild) { return wild.getId() == wildId; });
}
