/*
 * Claims an advice reward and keeps the flag that tells whether the advised page was visited. The
 * reply handler grants the reward, moves on to the next kind and then has the menu refreshed.
 */
#include "model/role/Advice.h"
#include "model/role/DueAdvice.h"

#include "localdb/Settings.h"
#include "model/Change.h"
#include "model/DataModel.h"
#include "model/Grant.h"
#include "model/role/RoleInfoMgr.h"
#include "model/shop/Awards.h"
#include "net/Notices.h"
#include "protocol/VLProtocol.pb.h"

namespace {

constexpr const char* kVisitedKey = "IsBindAward";

}  // namespace

void claimAdviceReward(int kind, const Callback<int, Rewards>& answered) {
    requestChange("getBindAccountAward", {getMyRoleId(), kind}, answered, [kind](const getBindAccountAward& reply) {
        Rewards rewards = readAwards(reply);
        grant(rewards, Gain::Quiet);
        // Must come before refreshMenuEffects(), which reads it. After kind 1 it is 2; after kind
        // 3 it is 4, for which none of the advice buttons glows.
        DueAdvice::sm_iSysActStatus = kind + 1;
        setVisitedAdvisedPage(false);
        post("refresh_MESSAGE_PUSH");
        RoleInfoMgr::createInstance()->refreshMenuEffects();
        return rewards;
    });
}

bool hasVisitedAdvisedPage() {
    return Settings::sharedInstance().getBoolForKey(kVisitedKey);
}

void setVisitedAdvisedPage(bool hasVisited) {
    // The value goes before the key here. One flag serves all kinds, so each claim has to reset
    // it.
    Settings::sharedInstance().setValueForKey(hasVisited ? "1" : "0", kVisitedKey);
}
