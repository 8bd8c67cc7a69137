/*
 * Turns a mission's row into a list of rewards in a fixed order, without those that isThere
 * denies; the list may end up empty.
 */
#include "uikit/prizes/MissionRewards.h"

#include "localdb/rows/MissionPrimaryCfg.h"

Rewards getRewards(const MissionPrimaryCfg& mission) {
    Rewards rewards{{RsType::Grain, mission.getGrain()},
                    {RsType::Iron, mission.getIron()},
                    {RsType::Coin, mission.getCoin()},
                    {RsType::Diamond, mission.getMoney()},
                    {RsType::Exploit, mission.getExploit()},
                    {RsType::Soul, mission.getSoul()},
                    {mission.getPropsId(), mission.getPropsCount()},
                    {RsType::Experience, mission.getExperience()}};
    // What stays keeps its order.
    std::erase_if(rewards, [](const Reward& one) { return !isThere(one); });
    return rewards;
}
