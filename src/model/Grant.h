#pragma once

#include "model/shop/Reward.h"

/// Gives the player what he has earned, found or claimed. Props and equipment fly to where they are kept; grain and
/// iron stop at the storage's maximum. Equipment and heroes need the numbers that the server gave them.
void grant(const Rewards& rewards);
