#pragma once

#include "model/shop/Reward.h"

/// Whether props and equipment that the player gains fly to where they are kept.
enum class Gain : uint8_t { Flies, Quiet };

/// Gives the player what he has earned, found or claimed. Grain and iron stop at the storage's maximum. Equipment and
/// heroes need the numbers that the server gave them.
void grant(const Rewards& rewards, Gain gain = Gain::Flies);
