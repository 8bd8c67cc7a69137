#pragma once

#include <string>
#include <vector>

#include "engine/core/Callback.h"
#include "localdb/rows/BaseProperty.h"
#include "uikit/maps/OddsBar.h"

class Node;

// What the next troop takes along into its fight.

/// For attack and defence, for speed, and against hunger; the stronger one of each first.
inline constexpr int kBattleProps[] = {15018, 15017, 15020, 15019, 15022, 15021};
/// What makes it stronger, the best first.
inline constexpr int kStandards[] = {15018, 15017};

/// What waits for it already, with what the player has laid out for a march to this place.
std::vector<int> getTakenAlong(int nodeId = 0);
/// What is laid out for it is used now, and then the troop can go.
void useLaidOut(Node* screen, int nodeId, const Callback<>& go);
/// Whoever has only just begun chooses from what he has.
bool isOffered(int prop);

/// What one more of them would change in a fight.
struct PropHelp {
    /// As "+13 home"; empty where it changes nothing that can be told.
    std::string text = {};
    /// A fight that could be lost is won with it.
    bool decides = false;
    /// Else nobody is offered it.
    bool isWorthIt = true;
};
PropHelp foreseeHelp(const Troop& troop, const Opponent& foe, int prop);

/// The next troop gets it. Whoever has none is asked whether he buys it.
void takeAlong(Node* screen, const Ref<BaseProperty>& prop, const Callback<>& taken);

/// What makes the troop stronger in the fight at this place, in the middle of the line: the best that he has, for only
/// one goes along. He lays it out with a tap, and takes it back with another: nothing is used before the troop goes.
/// Whoever has none can buy it. Null where nothing helps much.
Node* addHelper(Node* panel, float height, int nodeId, const Troop& troop, const Opponent& foe,
                const Callback<>& changed);
