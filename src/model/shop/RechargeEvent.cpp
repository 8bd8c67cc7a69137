#include "model/shop/RechargeEvent.h"

#include "model/Change.h"
#include "model/DataModel.h"
#include "model/Grant.h"
#include "model/shop/DailyRecharge.h"
#include "net/Notices.h"
#include "protocol/VLProtocol.pb.h"

namespace {

Rewards readAward(const getRechargeActivitiesAward& reply) {
    Rewards rewards;
    for (const auto& prop : reply.awardprop()) rewards.push_back({prop.propid(), prop.propcount()});
    for (const auto& piece : reply.awardequipment()) {
        rewards.push_back({EquipmentReward{piece.baseequipmentid(), piece.equipmentid()}});
    }
    for (const auto& hero : reply.awardhero()) {
        rewards.push_back({HeroReward{hero.baseheroid(), hero.initgrowth(), hero.heroid()}});
    }
    if (!rewards.empty()) return rewards;
    // Some servers only say that it was what they had promised.
    for (const Ref<Property>& prop : DailyRecharge::sharedInstance()->getPropsArrForRecharge()) {
        rewards.push_back({prop->getId(), prop->getCount()});
    }
    return rewards;
}

}  // namespace

void reqDailyRechargedSum() {
    DailyRecharge* today = DailyRecharge::sharedInstance();
    const auto respond = [today](const args& reply) {
        const getDailyRechargeActivity& result = reply.getdailyrechargeactivity();
        if (result.operatestatus() == iSUCCESS) today->setDailyRechargedSum(result.dayrecharge());
    };
    request(today, "getDailyRechargeActivity", {getMyRoleId()}, respond, {.wait = false});
}

void claimRechargeEvent(const Callback<int, Rewards>& answered) {
    requestChange("getRechargeActivitiesAward", {getMyRoleId()}, answered, [](const args& reply) {
        Rewards rewards = readAward(reply.getrechargeactivitiesaward());
        grant(rewards);
        endRechargeEvent();
        return rewards;
    });
}

void endRechargeEvent() {
    DailyRecharge& today = *DailyRecharge::sharedInstance();
    today.setDailyRechargeEventExpireTime(0);
    today.setDailyEventRechargeMoney(0);
    today.getPropsArrForRecharge().clear();
    post("refresh_MESSAGE_PUSH");
}
