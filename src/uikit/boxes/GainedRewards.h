#pragma once

#include <vector>

#include "model/shop/Reward.h"

/// What the player has gained, with all of a kind together. Bars count it only when it has landed.
class GainedRewards {
public:
    void add(const Rewards& rewards);
    const Rewards& getAll() const { return m_vecRewards; }
    size_t count() const { return m_vecRewards.size(); }
    void land(size_t i);
    void landAll();

private:
    void add(const Reward& reward);

    Rewards m_vecRewards;
    /// Which of them a bar will count as soon as they have landed.
    std::vector<char> m_vecAwaited;
};
