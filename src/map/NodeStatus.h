#pragma once

/// Bits of the status that a node of the region map has.
enum NodeStatus {
    kNodeConfused = 1,
    /// Nothing is known of it but the battle that it changed hands in.
    kNodeTaken = 2,
    kNodeBurning = 4,
    kNodeShielded = 16,
};
