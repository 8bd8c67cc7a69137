/*
 * Runs the recharge event on the data in DailyRecharge: asks for today's sum, lists the promised
 * rewards, claims them and clears the event. A claim grants the rewards first and then ends the
 * event, and both clearing and a new sum post a notice.
 */
#include "model/shop/RechargeEvent.h"

#include "model/Change.h"
#include "model/DataModel.h"
#include "model/Grant.h"
#include "model/shop/Awards.h"
#include "model/shop/DailyRecharge.h"
#include "net/Notices.h"
#include "protocol/VLProtocol.pb.h"

void reqDailyRechargedSum() {
    DailyRecharge* today = DailyRecharge::sharedInstance();
    const auto respond = [today](const getDailyRechargeActivity& result) {
        // A failed reply leaves the last known sum in place and posts nothing.
        if (result.operatestatus() != iSUCCESS) return;
        today->setDailyRechargedSum(result.dayrecharge());
        post("refresh_MESSAGE_PUSH");
    };
    request(today, "getDailyRechargeActivity", {getMyRoleId()}, respond, {.wait = false});
}

Rewards getPromisedRewards() {
    Rewards rewards;
    for (const Ref<Property>& prop : DailyRecharge::sharedInstance()->getPropsArrForRecharge()) {
        rewards.push_back({prop->getId(), prop->getCount()});
    }
    return rewards;
}

void claimRechargeEvent(const Callback<int, Rewards>& answered) {
    const int64_t end = DailyRecharge::sharedInstance()->getDailyRechargeEventExpireTime();
    // The end time and the promised rewards are copied when the claim is sent. By the time the
    // reply comes, DailyRecharge may hold another event, whose rewards must not be granted in
    // place of these.
    const auto take = [end, promised = getPromisedRewards()](const getRechargeActivitiesAward& reply) {
        Rewards rewards = readAwards(reply);
        // Some servers only say that the reward was what they had promised.
        if (rewards.empty()) rewards = promised;
        grant(rewards, Gain::Quiet);
        // Clears the event if its end time is still the one that was claimed.
        endRechargeEvent(end);
        return rewards;
    };
    requestChange("getRechargeActivitiesAward", {getMyRoleId()}, answered, take);
}

void endRechargeEvent() {
    DailyRecharge& today = *DailyRecharge::sharedInstance();
    // A time of 0 stands for no event.
    today.setDailyRechargeEventExpireTime(0);
    today.setDailyEventRechargeMoney(0);
    today.getPropsArrForRecharge().clear();
    post("refresh_MESSAGE_PUSH");
}

void endRechargeEvent(int64_t end) {
    if (DailyRecharge::sharedInstance()->getDailyRechargeEventExpireTime() == end) endRechargeEvent();
}
