/*
 * Answers from the player's enemy list and his own role who is with him or against him.
 */
#include "model/role/RoleHelper.h"

#include "model/Records.h"

// Finds an entry even when it isn't validated, so a result here doesn't mean that isEnemy() is
// true.
Enemy* RoleHelper::getEnemyByRoleId(int64_t roleId) {
    return findFirst(all<Enemy>(&DataModel::getEnemyArray),
                     [roleId](const Enemy& enemy) { return enemy.getRoleId() == roleId; });
}

bool RoleHelper::isEnemy(int64_t roleId) {
    return findFirst(all<Enemy>(&DataModel::getEnemyArray), [roleId](const Enemy& enemy) {
               // Both conditions belong to the search, so an entry that isn't validated can't hide
               // a later one that is.
               return enemy.getRoleId() == roleId && enemy.getIsValidated();
           }) != nullptr;
}

bool RoleHelper::isEnemy(std::string_view roleName) {
    return findFirst(all<Enemy>(&DataModel::getEnemyArray), [roleName](const Enemy& enemy) {
               return enemy.getRoleName() == roleName && enemy.getIsValidated();
           }) != nullptr;
}

bool RoleHelper::isAlly(int64_t allianceId) {
    const Role* role = getMyRole();
    // Without the test for 0, two lords without an alliance would count as allies.
    return role != nullptr && allianceId != 0 && role->getAllianceId() == allianceId;
}
