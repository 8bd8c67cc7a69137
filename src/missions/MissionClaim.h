#pragma once

#include "engine/core/Callback.h"

/// Claims the reward of the main line's mission, unless the player rather empties his storage first. The function runs
/// when the answer is there, or when none came: then "refresh_main_task_finish" has told of the next mission, or not.
void claimMission(const Callback<>& answered);
