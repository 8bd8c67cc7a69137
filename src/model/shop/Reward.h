#pragma once

#include <cstdint>
#include <variant>
#include <vector>

#include "model/ModelTypes.h"

/// A piece of equipment by its kind. The server numbers it when it is given; an offer has no number yet.
struct EquipmentReward {
    int kind = 0;
    int64_t id = 0;

    bool operator==(const EquipmentReward&) const = default;
};

/// A hero by his variant. The server numbers him when he is given.
struct HeroReward {
    int variant = 0;
    float growth = 0;
    int64_t id = 0;

    bool operator==(const HeroReward&) const = default;
};

/// What the player gains, and how much of it: {15000, 5} are five props, {RsType::Coin, 200} coins.
struct Reward {
    /// A plain number is a prop.
    std::variant<int, RsType, EquipmentReward, HeroReward> what = -1;
    int64_t amount = 1;

    bool operator==(const Reward&) const = default;
};
using Rewards = std::vector<Reward>;

/// Tables and replies tell of nothing with a 0, or with a prop that is none.
inline bool isThere(const Reward& reward) {
    const int* prop = std::get_if<int>(&reward.what);
    return reward.amount > 0 && (prop == nullptr || *prop > 0);
}
