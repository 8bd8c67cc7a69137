#pragma once

#include "protocol/VLProtocol.pb.h"

/// What "BattleRepLayer" plays, and for whom.
struct ReplayOrder {
    battleEnd battle;
    /// Stays open at its end, and the player goes to and fro in it. Others close by themselves.
    bool isReport = true;
    /// Whether the music of where the player came from comes back; else that of the map.
    bool restoresMusic = true;
    /// Whether the one who watches has won: its end sounds like it.
    bool hasWon = false;
};
