#pragma once

#include "model/shop/Reward.h"

/// What whoever beats a band finds there, the best first: the stronger its guards, the more. The mission is the one
/// that sends him there; 0 for none. A great lord's town hall makes it worth his while.
Rewards getWildLoot(int wildId, int level, int mission, int townHall);
/// The best of it; what isn't there where there is none.
Reward getWildPrize(int wildId, int level, int townHall);
