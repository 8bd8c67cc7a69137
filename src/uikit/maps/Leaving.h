#pragma once

#include <string>

#include "engine/core/Callback.h"

/// The player sees the place that he would lose, and what it brought him, before he gives it up.
void askToGiveUp(int nodeId, const Callback<>& giveUp, const std::string& question = {});
