#pragma once

#include <string>

#include "engine/core/Callback.h"
#include "model/shop/Reward.h"

/// Exchanges a gift code, as the player has typed it. The function hears what it has brought, too.
void useGiftCode(const std::string& code, const Callback<int, Rewards>& answered);
