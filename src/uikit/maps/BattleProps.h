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

/// What waits for it already.
std::vector<int> getTakenAlong();
/// Whoever has only just begun chooses from what he has.
bool isOffered(int prop);

/// What one more of them would change in a fight.
struct PropHelp {
    /// As "13 fewer fall"; empty where it changes nothing that can be told.
    std::string text = {};
    /// A lost fight is won with it, in this way; null where it saves men alone.
    const OddsBar::Verdict* victory = nullptr;
    int saved = 0;
    /// Else nobody is offered it.
    bool isWorthIt = true;
};
PropHelp foreseeHelp(const Troop& troop, const Opponent& foe, int prop);

/// The next troop gets it. Whoever has none is asked whether he buys it.
void takeAlong(Node* screen, const Ref<BaseProperty>& prop, const Callback<>& taken);

/// Those that would help the troop in this fight, as round buttons side by side in the middle of the line. Null where
/// none does.
Node* addHelpers(Node* panel, float height, const Troop& troop, const Opponent& foe, const Callback<>& taken);
