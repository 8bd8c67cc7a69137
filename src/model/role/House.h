#pragma once

#include "engine/core/Callback.h"
#include "model/ModelTypes.h"

/// The player joins one of the three houses, once.
void chooseHouse(RaceType house, const Callback<int>& answered);
