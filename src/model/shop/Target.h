#pragma once

#include <cstdint>

#include "model/shop/Reward.h"

/// What was missed can still be had, for a price.
enum class TargetState : uint8_t { Locked, Ready, Done, Missed };

/// A goal, and what the player gets when he has reached it.
struct Target {
    /// As the server calls it.
    int64_t id = 0;
    TargetState state = TargetState::Locked;
    Rewards rewards = {};
};

/// The server says 1 of what is claimed, and 2 of what is ready.
constexpr TargetState toTargetState(int status) {
    if (status == 1) return TargetState::Done;
    return status == 2 ? TargetState::Ready : TargetState::Locked;
}
