/*
 * Claims the weekly ranking reward. The answer spreads it over several fields, which
 * readWeekReward joins into one list for granting and for the callback.
 */
#include "model/activities/WeekRanking.h"

#include "model/Change.h"
#include "model/DataModel.h"
#include "model/Grant.h"
#include "model/shop/Awards.h"
#include "protocol/VLProtocol.pb.h"

namespace {

Rewards readWeekReward(const weekRankingAward& reply) {
    Rewards rewards = readAwards(reply);
    // Both go to the front even when they are 0; the sweep at the end drops what isThere denies.
    rewards.insert(rewards.begin(), {{RsType::Soul, reply.soulpiecenum()}, {RsType::Exploit, reply.exploit()}});
    // A 0 in either id means that there is no equipment.
    if (reply.baseequipmentid() != 0 && reply.equipmentid() != 0) {
        rewards.push_back({EquipmentReward{reply.baseequipmentid(), reply.equipmentid()}});
    }
    std::erase_if(rewards, [](const Reward& reward) { return !isThere(reward); });
    return rewards;
}

}  // namespace

void claimWeekRanking(const Callback<int, Rewards>& answered) {
    requestChange("weekRankingAward", {getMyRoleId()}, answered, [](const weekRankingAward& reply) {
        Rewards rewards = readWeekReward(reply);
        grant(rewards, Gain::Quiet);
        return rewards;
    });
}
