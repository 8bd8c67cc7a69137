#pragma once

#include <vector>

#include "engine/scene/Node.h"
#include "model/shop/Reward.h"

class ResTagLayer;

/// What the player has of what he gains, where no bar tells it. It counts up as more arrives.
class Purse final : public Node {
public:
    /// He has it already.
    static Ref<Purse> create(const Rewards& gains) { return make<Purse>(gains); }
    bool init(const Rewards& gains);

    /// Where it belongs; null for what nobody counts.
    const Node* findPlace(const Reward& gain) const;
    /// It arrives after so many seconds.
    void count(const Reward& gain, float wait);
    /// All has arrived.
    void finish();

private:
    struct Stock {
        Reward gain;
        ResTagLayer* tag;
        int64_t held;
    };
    Stock* findStock(const Reward& gain);

    std::vector<Stock> m_vecStocks;
};
