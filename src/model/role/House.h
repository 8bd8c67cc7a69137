#pragma once

#include <string>

#include "engine/core/Callback.h"
#include "model/ModelTypes.h"

/// What his people call the player from now on, as long as he has no house.
void nameLord(const std::string& name, SexType sex, const Callback<int>& answered);
/// The player joins one of the three houses, once.
void chooseHouse(RaceType house, const Callback<int>& answered);
