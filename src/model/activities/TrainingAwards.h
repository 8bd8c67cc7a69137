#pragma once

#include "engine/core/Callback.h"

/// Claims what a lesson of the war training brings. They count from 0.
void claimTrainingAward(int lesson, const Callback<int>& answered);
