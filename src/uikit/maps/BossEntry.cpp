/*
 * Leads the player to the nearest boss, or tells him how long he still has to wait. While the boss
 * time lies ahead of the server's clock, a screen or a toast answers without a request. From that
 * moment on the server is asked, and its reply either shows the boss's node or ends in a message.
 */
#include "uikit/maps/BossEntry.h"

#include "base/BMClock.h"
#include "base/Format.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/city/City.h"
#include "model/world/WorldBoss.h"
#include "net/Request.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/GameTerms.h"
#include "uikit/Roots.h"
#include "uikit/Screens.h"
#include "uikit/boxes/Toast.h"

namespace {

void respGetBossPosition(const getNearestBoss& boss) {
    const int status = boss.operatestatus();
    if (status == iSUCCESS) return void(showNode(boss.nearestbossnodeid()));
    alertRespInfo(status);
    // Some refusals have a text of their own here.
    if (TextConfig::hasText(TextFile::SystemSet, status)) showToast(TextConfig::getText(TextFile::SystemSet, status));
}

}  // namespace

void goToBoss(Node* asker) {
    if (WorldBoss::sm_llBossTime > getMillisServer()) {
        // What a hunt is like, what it brings, and when it begins.
        if (openScreen("ActivityJuRenMenMa") != nullptr) return;
        // Whole seconds are made of the milliseconds: 90500 left give 90.
        const std::string left = getDuration((WorldBoss::sm_llBossTime - getMillisServer()) / 1000);
        return showToast(formatStr(TranslateUI(Text::WorldBossComesIn), left));
    }
    request(asker, "getNearestBoss", {getMyRoleId(), getMyCity()->getId()}, respGetBossPosition, {.wait = false});
}
