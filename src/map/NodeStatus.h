#pragma once

class getMapInfo_NodeInfo;

/// Bits of the status that a node of the region map has.
enum NodeStatus {
    kNodeConfused = 1,
    /// Nothing is known of it but the battle that it changed hands in.
    kNodeTaken = 2,
    kNodeBurning = 4,
    kNodeShielded = 16,
};

/// Until the fire in a city is out, and for a while after the player's men came there with force.
bool doRoofsBurn(const getMapInfo_NodeInfo& city);
