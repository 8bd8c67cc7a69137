#pragma once

#include <string>

#include "engine/core/Callback.h"
#include "uikit/Missing.h"

class Node;
class Troop;
class getMapInfo_NodeInfo;
struct MarchPlan;

/// Of the troops that could fight, the one that is home first.
struct Return {
    /// Empty when none is away.
    std::string troop;
    /// When; 0 while nobody knows.
    int64_t millis = 0;
    /// The id of one that stands elsewhere until it is called home; 0 for others.
    int64_t resting = 0;

    /// "Iron Ledger: back in 1 min 20 s".
    std::string describe() const;
};
Return findReturn();
Return findReturn(const Troop& troop);

/// Nobody can set out: who is back first, or that a troop has to be formed. Around the city only those at home can.
Missing missTroops(bool isAroundCity = false);
/// Whoever still is protected as a new lord is asked before he does anything for a march that would end it. Whoever is
/// not goes on at once.
void askToEndProtection(const Callback<>& goOn);
/// What a troop shall do on a node of the map, and which one goes there. All of it opens on the pop-up that tells of
/// the node, and closes with it as soon as the troop has set out. A player without a troop is offered to form one
/// first.
void openMilitary(const getMapInfo_NodeInfo& node, Node* popup);

/// Whether somebody at home could go in the place of the best troop.
bool canChooseTroop();
/// This troop sets out at once. Whoever would lose a place by that is asked before; where it is refused for good, the
/// way there closes.
void marchOut(Node* screen, const Troop& troop, const MarchPlan& plan, const Callback<>& close);
/// On a shorter way nobody needs to hurry, nor to save food, nor to think long.
inline constexpr int kLongMillis = 30'000;
