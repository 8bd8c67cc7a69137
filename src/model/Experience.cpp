/*
 * Adds experience to the player's role, turns it into lord levels, and tells the interface
 * afterwards. A role's experience counts from its current level, not from the beginning, and each
 * level's price stands in the row of the level after it.
 */
#include "model/Experience.h"

#include "base/BMLog.h"
#include "base/ToInt.h"
#include "localdb/RowTable.h"
#include "localdb/rows/BaseRoleCfg.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/guide/MissionManager.h"
#include "model/role/Role.h"
#include "model/role/RoleReport.h"
#include "net/Notices.h"

namespace {

/// What coming to the next level takes; null when there is none.
const BaseRoleCfg* getNextRoleCfg(const Role& role) {
    if (role.getLevel() >= kHighestLordLevel) return nullptr;
    return rowsOf<BaseRoleCfg>().find(role.getLevel() + 1);
}

void refreshRoleInfo(const Role& role, bool hasLevelledUp) {
    post("event_refresh_role_info");
    if (!hasLevelledUp) return;
    post("refresh_MESSAGE_PUSH");
    front().showLevelUp(role.getLevel());
    jntRoleUpdate();
}

}  // namespace

void addRoleExperience(int amount) {
    Role* role = getMyRole();
    if (role == nullptr || role->getLevel() >= kHighestLordLevel) return;
    const BaseRoleCfg* next = getNextRoleCfg(*role);
    if (next == nullptr) {
        LOG_DEBUG("Null Pointer:%s!", "m_pNextRoleCfg");
        return;
    }
    // Summed in 64 bits, so that the addition itself can't overflow an int.
    role->setExperience(toInt(int64_t{role->getExperience()} + amount));
    LOG_DEBUG("Experience: Add[%d], Current[%d],Curr Level Total[%d]", amount, role->getExperience(),
              next->getExperience());
    const int levelBefore = role->getLevel();
    // One gain can raise several levels. With prices of 100 and 150, 280 points pay for both and
    // leave 30. Missions hear of each level, while refreshRoleInfo shows only the last one.
    while (next != nullptr && role->getExperience() >= next->getExperience()) {
        role->setExperience(role->getExperience() - next->getExperience());
        role->setLevel(role->getLevel() + 1);
        if (MissionManager* missions = MissionManager::sharedInstance()) missions->raiseLord();
        next = getNextRoleCfg(*role);
    }
    refreshRoleInfo(*role, role->getLevel() > levelBefore);
}

// With 30 points of 120 this gives 25. At the highest level there is no next row, and it gives 0.
float getExperiencePercentage() {
    const Role* role = getMyRole();
    const BaseRoleCfg* next = role != nullptr ? getNextRoleCfg(*role) : nullptr;
    if (next == nullptr || next->getExperience() <= 0) return 0;
    return static_cast<float>(role->getExperience()) * 100 / static_cast<float>(next->getExperience());
}
