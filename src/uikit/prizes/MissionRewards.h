#pragma once

#include "model/shop/Reward.h"

class MissionPrimaryCfg;

/// What a mission of the main line brings: grain, iron, what else there is, and the experience.
Rewards getRewards(const MissionPrimaryCfg& mission);
