#pragma once

#include "localdb/rows/BaseTrial.h"
#include "model/ModelTypes.h"
#include "protocol/VLProtocol.pb.h"

/// Where a troop is to march, and what for: openScreen("SelectTroopLayer", MarchPlan{...}).
struct MarchPlan {
    getMapInfo_NodeInfo node;
    ActionType action = ActionType::Scout;
    /// 0 spares the peace with who lives there, 1 is force.
    ActionMode mode{};
    /// The place lies around the city: only troops at home can go.
    bool isWild = false;
    /// Who waits in the trial tower; null elsewhere.
    Ref<const BaseTrial> trial = nullptr;
};
