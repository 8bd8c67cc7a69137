#pragma once

#include "model/world/ActionStart.h"
#include "model/world/Marching.h"

class battleEnd;

/// A battle in which the player's troops have fought somewhere.
void battleEndX(const battleEnd& result, const std::vector<Ref<Marching>>& marches);
/// One that others have begun at a place of his.
void battleEndO(const battleEnd& result, const std::vector<Ref<ActionStart>>& actions);
/// One that he hears of only now. What was fought before the login came with it.
void battleEndUnknown(const battleEnd& result);
