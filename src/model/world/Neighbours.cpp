#include "model/world/Neighbours.h"

#include "base/BMClock.h"
#include "base/BMLog.h"
#include "model/Change.h"
#include "model/DataModel.h"
#include "model/city/ResourceChange.h"
#include "model/role/RoleHelper.h"
#include "net/Notices.h"
#include "protocol/VLProtocol.pb.h"

namespace {

void rememberRequest(int64_t roleId) {
    Enemy* enemy = RoleHelper::getEnemyByRoleId(roleId);
    if (enemy == nullptr) return LOG_WARN("The war with %d is over", roleId);
    enemy->setIsRequested(true);
}

}  // namespace

void addEnemy(int64_t roleId, const std::string& roleName) {
    if (RoleHelper::getEnemyByRoleId(roleId) != nullptr) return;
    const auto enemy = Enemy::create();
    enemy->setRoleId(roleId);
    enemy->setRoleName(roleName);
    enemy->setMillisBegin(getMillisServer());
    DataModel::sharedInstance()->add(enemy);
}

void declareWarOn(int64_t roleId, const std::string& roleName, const Callback<int>& answered) {
    requestChange("declareWar", {getMyRoleId(), roleId}, answered, [=] { addEnemy(roleId, roleName); });
}

void askForTruce(int64_t roleId, const Callback<int>& answered) {
    requestChange("truceRequest", {getMyRoleId(), roleId}, answered, [=] { rememberRequest(roleId); });
}

void levyHeldCity(int nodeId, const Callback<int, int>& answered) {
    requestChange("levyOccupyCity", {getMyRoleId(), nodeId}, answered, [](const args& reply) {
        const int coins = reply.levyoccupycity().gcoin();
        changeResoure(RsType::Coin, coins);
        return coins;
    });
}

void abandonPlace(int nodeId, const Callback<int>& answered) {
    requestChange("abandonOccupy", {getMyRoleId(), nodeId}, answered,
                  [=] { post("event_rm_occupy_info", box(nodeId)); });
}
