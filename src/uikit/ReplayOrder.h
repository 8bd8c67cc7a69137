#pragma once

#include <optional>
#include <string>

#include "protocol/VLProtocol.pb.h"
#include "uikit/maps/WildLook.h"

class AudioMgr;

/// What "BattleRepLayer" plays, and for whom.
struct ReplayOrder {
    battleEnd battle;
    /// Stays open at its end, and the player goes to and fro in it. Others close by themselves.
    bool isReport = true;
    /// What plays afterwards; null for the music of the scene.
    void (AudioMgr::*music)() = nullptr;
    /// Whether the one who watches has won: its end sounds like it.
    bool hasWon = false;
    /// The ground, where the report names no place.
    std::optional<FieldLook> look = {};
    /// The picture of what stands there, where the report names no place.
    std::string place = {};
};
