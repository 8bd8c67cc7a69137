#pragma once

#include "engine/core/Callback.h"

/// Claims the hero whom the first recharge brings, by his variant.
void claimFirstRechargeHero(int variant, const Callback<int>& answered);
