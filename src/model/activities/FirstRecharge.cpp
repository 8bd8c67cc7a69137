/*
 * Asks for the hero of the first recharge and grants him from the reply, which gives his id and
 * initial growth; the variant comes from the caller.
 */
#include "model/activities/FirstRecharge.h"

#include "base/BMLog.h"
#include "model/Change.h"
#include "model/DataModel.h"
#include "model/Grant.h"
#include "protocol/VLProtocol.pb.h"

namespace {

int grantHero(int variant, const getHeroAward& award) {
    // Without both fields no hero is granted, and the caller hears kUnanswered.
    if (!award.has_heroid() || !award.has_initgrowth()) {
        LOG_ERROR("The answer lacks the hero %d of the first recharge", variant);
        return kUnanswered;
    }
    grant({{.what = HeroReward{variant, award.initgrowth(), award.heroid()}}});
    return iSUCCESS;
}

}  // namespace

void claimFirstRechargeHero(int variant, const Callback<int>& answered) {
    requestChange("getHeroAward", {getMyRoleId()}, answered,
                  [variant](const getHeroAward& reply) { return grantHero(variant, reply); });
}
