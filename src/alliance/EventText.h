#pragma once

#include <string>

// What the server says of events, as "10:Tilda:Maren:2".

/// A sentence for the log; empty for an event that it doesn't know.
std::string describeEvent(const std::string& content);

/// A battle of the alliance's, and where it is fought.
struct BattleEvent {
    std::string text;
    int nodeId = 0;
    /// A member attacks, or is attacked.
    bool isAttack = false;
};
/// Without a text for what is no battle.
BattleEvent readBattle(const std::string& content);
