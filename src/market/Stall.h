#pragma once

#include <string>

#include "engine/scene/Node.h"
#include "model/ModelTypes.h"

// What all stalls of the market have in common.

namespace stall {

// Of a row.
inline constexpr float kTextX = 0.215f;
inline constexpr float kUpperLine = 0.59f;
inline constexpr float kLowerLine = 0.28f;
inline constexpr float kButtonX = 0.845f;
inline constexpr float kButtonY = 0.43f;

/// The stall itself, what lies there, and how much of it.
void furnish(Node& row, RsType type, const std::string& amount);

}  // namespace stall
