#pragma once

#include "base/SessionSingleton.h"
#include "engine/core/Callback.h"

class Troop;
struct MarchPlan;

/// Sends the main city's troops out.
class ActionMgr : public Object, public SessionSingleton<ActionMgr> {
public:
    /// The troop takes along all battle props that wait. The function hears the answer's status when the troop is on
    /// its way; if it is, "event_refresh_troops" came before.
    void reqActionStart(const Troop& troop, const MarchPlan& plan, const Callback<int>& answered);
};
