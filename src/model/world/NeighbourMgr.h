#pragma once

#include <cstdint>
#include <string>

#include "base/SessionSingleton.h"
#include "engine/core/Callback.h"

/// A war with the lord begins now; after a while it is in force. Nothing changes when there is one already.
void addEnemy(int64_t roleId, const std::string& roleName);

/// What the player does to other lords. The functions hear the status of the reply; they don't run when none came.
class NeighbourMgr : public Object, public SessionSingleton<NeighbourMgr> {
public:
    void reqDeclareWar(int64_t roleId, const std::string& roleName, const Callback<int>& answered);
    void reqTruceRequest(int64_t roleId, const Callback<int>& answered);
    /// Levies a city that the player holds. The function hears the coins that came in, too.
    void reqOccupyLevy(int nodeId, const Callback<int, int>& answered);
    /// Gives up a place that the player holds: a city, a wonder, a village or an ore.
    void reqAbandonOccupy(int nodeId, const Callback<int>& answered);
};
