/*
 * Sends what the player does to other lords: declaring war, asking for a truce, levying a held
 * city and giving up a place. Each reply is handled alike: on success the model or the map is
 * changed first, and then the caller hears the status, so he already finds the new state.
 */
#include "model/world/NeighbourMgr.h"

#include "base/BMClock.h"
#include "base/BMLog.h"
#include "model/DataModel.h"
#include "model/city/ResourceChange.h"
#include "model/role/RoleHelper.h"
#include "net/Notices.h"
#include "net/Request.h"
#include "protocol/VLProtocol.pb.h"

namespace {

void rememberRequest(int64_t roleId) {
    // The enemy is looked up only when the reply is here, as the war may have ended meanwhile.
    Enemy* enemy = RoleHelper::getEnemyByRoleId(roleId);
    if (enemy == nullptr) return LOG_WARN("The war with %d is over", roleId);
    enemy->setIsRequested(true);
}

}  // namespace

void addEnemy(int64_t roleId, const std::string& roleName) {
    // A second call leaves the first entry with its start and its flags.
    if (RoleHelper::getEnemyByRoleId(roleId) != nullptr) return;
    const auto enemy = Enemy::create();
    enemy->setRoleId(roleId);
    enemy->setRoleName(roleName);
    enemy->setMillisBegin(getMillisServer());
    DataModel::sharedInstance()->add(enemy);
}

void NeighbourMgr::reqDeclareWar(int64_t roleId, const std::string& roleName, const Callback<int>& answered) {
    // The captures are copies, since the reply comes after the caller's arguments may be gone.
    request(this, "declareWar", {getMyRoleId(), roleId}, [=](const args& reply) {
        const int status = reply.declarewar().operatestatus();
        if (status == iSUCCESS) addEnemy(roleId, roleName);
        answered(status);
    });
}

void NeighbourMgr::reqTruceRequest(int64_t roleId, const Callback<int>& answered) {
    request(this, "truceRequest", {getMyRoleId(), roleId}, [=](const args& reply) {
        const int status = reply.trucerequest().operatestatus();
        if (status == iSUCCESS) rememberRequest(roleId);
        answered(status);
    });
}

void NeighbourMgr::reqOccupyLevy(int nodeId, const Callback<int, int>& answered) {
    request(this, "levyOccupyCity", {getMyRoleId(), nodeId}, [=](const args& reply) {
        const levyOccupyCity& levy = reply.levyoccupycity();
        // A failed levy counts as 0 coins, whatever the reply holds.
        const int coins = levy.operatestatus() == iSUCCESS ? levy.gcoin() : 0;
        changeResoure(RsType::Coin, coins);
        answered(levy.operatestatus(), coins);
    });
}

void NeighbourMgr::reqAbandonOccupy(int nodeId, const Callback<int>& answered) {
    request(this, "abandonOccupy", {getMyRoleId(), nodeId}, [=](const args& reply) {
        const int status = reply.abandonoccupy().operatestatus();
        // On a failure the place stays the player's, so nothing is posted.
        if (status == iSUCCESS) post("event_rm_occupy_info", box(nodeId));
        answered(status);
    });
}
