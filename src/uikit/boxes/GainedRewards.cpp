/*
 * Gathers rewards so that each kind has one entry, and keeps beside each entry a flag that says
 * whether its amount is still in flight. The public add drops rewards that are not there and turns
 * the rest into treasures where it can, then the private one merges them. Landing an entry takes
 * its whole amount out of flight again.
 */
#include "uikit/boxes/GainedRewards.h"

#include <algorithm>
#include <utility>

#include "model/shop/Treasures.h"
#include "uikit/boxes/Counters.h"

namespace {

/// It flies to where that is counted.
Reward asTreasure(const Reward& reward) {
    const int* prop = std::get_if<int>(&reward.what);
    const auto treasure = prop != nullptr ? getTreasureOf(*prop) : std::nullopt;
    return treasure ? Reward{*treasure, reward.amount} : reward;
}

}  // namespace

void GainedRewards::add(const Rewards& rewards) {
    for (const Reward& reward : rewards) {
        if (isThere(reward)) add(asTreasure(reward));
    }
}

void GainedRewards::add(const Reward& reward) {
    const auto same = std::ranges::find(m_vecRewards, reward.what, &Reward::what);
    if (same == m_vecRewards.end()) {
        m_vecRewards.push_back(reward);
        m_vecAwaited.push_back(changeInFlight(reward, reward.amount));
        return;
    }
    // 5 and then 3 of one kind become a single entry of 8.
    same->amount += reward.amount;
    // All of it is awaited, or nothing.
    if (m_vecAwaited[static_cast<size_t>(same - m_vecRewards.begin())]) changeInFlight(reward, reward.amount);
}

void GainedRewards::land(size_t i) {
    // The flag is cleared by the same call that reads it, so landing an entry twice takes its
    // amount back only once.
    if (std::exchange(m_vecAwaited[i], false)) changeInFlight(m_vecRewards[i], -m_vecRewards[i].amount);
}

void GainedRewards::landAll() {
    for (size_t i = 0; i < m_vecRewards.size(); ++i) land(i);
}
