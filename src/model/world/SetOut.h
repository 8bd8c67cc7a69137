#pragma once

#include "engine/core/Callback.h"

class Troop;
struct MarchPlan;

/// Sends one of the main city's troops out. It takes along all battle props that wait. When it is on its way,
/// "event_refresh_troops" comes before the answer.
void setOut(const Troop& troop, const MarchPlan& plan, const Callback<int>& answered);
