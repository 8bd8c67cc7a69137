#pragma once

#include <cstdint>
#include <variant>

#include "model/ModelTypes.h"

/// So many of a resource, or of a prop or piece of equipment.
struct Gain {
    std::variant<int, RsType> what = -1;
    int64_t amount = 0;
};

/// Tells for a second what the player has gained: sendToToast({15000, 5}, {RsType::Coin, 200}). The second and the
/// third are left out where there is nothing of them.
void sendToToast(const Gain& first, const Gain& second = {}, const Gain& third = {});
