/*
 * Adds experience to the player's lord, turns it into levels, and shows the result in the top bar.
 * The level's requirements come from the configuration, one row for each next level. All levels
 * are gained first and shown afterwards, so several at once lead to a single level-up display.
 */
#include "model/managers/RoleInfoMgr.h"

#include "base/BMLog.h"
#include "engine/core/Notifications.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/config/CfgObjCache.h"
#include "model/faces/Faces.h"

namespace {

// Nobody rises beyond this level, and experience gained there is dropped.
constexpr int kHighestLevel = 120;

/// What coming to the next level takes; null when there is none.
const BaseRoleCfg* getNextRoleCfg(const Role& role) {
    if (role.getLevel() >= kHighestLevel) return nullptr;
    return CfgObjCache::sharedInstance().getBaseRoleCfgByLevel(role.getLevel() + 1);
}

// Does nothing without a top bar, so the level-up isn't shown then either.
void refreshRoleInfo(const Role& role, bool hasLevelledUp) {
    auto* topBar = findScreen<TopBarFace>(TopBarFace::kTag);
    if (topBar == nullptr) return;
    topBar->refreshExperanceProgressBar();
    if (!hasLevelledUp) return;
    topBar->refreshRoleLevel();
    post("refresh_MESSAGE_PUSH");
    front().showLevelUp(role.getLevel());
}

}  // namespace

Ref<RoleInfoMgr> RoleInfoMgr::sm_pInstance;

RoleInfoMgr* RoleInfoMgr::createInstance() {
    if (sm_pInstance == nullptr) sm_pInstance = Ref<RoleInfoMgr>::adopt(new RoleInfoMgr);
    return sm_pInstance.get();
}

// If levels 5 and 6 take 100 and 200, a lord of level 4 with 80 who gains 250 has 330. He pays
// 100, then 200, and ends at level 6 with 30 left.
void RoleInfoMgr::addRoleExperience(int amount) {
    Role* role = getMyRole();
    if (role == nullptr || role->getLevel() >= kHighestLevel) return;
    const BaseRoleCfg* next = getNextRoleCfg(*role);
    // Without the next row the amount isn't added at all.
    if (next == nullptr) {
        LOG_DEBUG("Null Pointer:%s!", "m_pNextRoleCfg");
        return;
    }
    role->setExperience(role->getExperience() + amount);
    LOG_DEBUG("Experience: Add[%d], Current[%d],Curr Level Total[%d]", amount, role->getExperience(),
              next->getExperience());
    const int levelBefore = role->getLevel();
    // The row is fetched anew after each level, since each has its own requirement. It becomes
    // null at kHighestLevel, which ends the loop at the latest there.
    while (next != nullptr && role->getExperience() >= next->getExperience()) {
        role->setExperience(role->getExperience() - next->getExperience());
        role->setLevel(role->getLevel() + 1);
        next = getNextRoleCfg(*role);
    }
    refreshRoleInfo(*role, role->getLevel() > levelBefore);
}
