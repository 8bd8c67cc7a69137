/*
 * Compares the stored time of the boss with the server's clock, and once it has come asks the
 * server for the one nearest to the player's city. The reply ends in showNode with a node's id, in
 * a toast or in an alert.
 */
#include "city/BossEntry.h"

#include "base/BMClock.h"
#include "base/TimeText.h"
#include "localdb/TextConfig.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "net/Request.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/Roots.h"
#include "uikit/boxes/Toast.h"

namespace {

/// The status of a boss that nobody can find, and the number of the text that says so.
constexpr int kNotFound = 3;

void respGetBossPosition(const args& reply) {
    const getNearestBoss& boss = reply.getnearestboss();
    // This status has words of its own, so it is sorted out before the general alert takes
    // whatever isn't a success.
    if (boss.operatestatus() == kNotFound) return showToast(TextConfig::getText(TextFile::SystemSet, kNotFound));
    if (boss.operatestatus() != iSUCCESS) return alertRespInfo(boss.operatestatus());
    showNode(boss.nearestbossnodeid());
}

}  // namespace

bool isBossHere() {
    return DataModel::sm_llBossTime <= getMillisServer();
}

void goToBoss(Node* asker) {
    if (!isBossHere()) {
        return showToast(formatSecondEx((DataModel::sm_llBossTime - getMillisServer()) / 1000) + "后活动开启");
    }
    request(asker, "getNearestBoss", {getMyRoleId(), getMyCity()->getId()},
            [](const args& reply) { respGetBossPosition(reply); }, {.wait = false});
}
