#pragma once

#include <functional>

#include "engine/scene/Node.h"

// What a player is told after he has done something comes one by one: first toasts and moments, then a new level, then
// a button that he has earned, then what others write to him, and news where no page or window is open. The adviser and
// the hand of the guide wait until all is told but news, which are in nobody's way.

enum class Rank : uint8_t { Level, Button, Letter, News };

/// Shows it in front of all screens when its turn comes. The function adds it to the layer that it gets, and gives back
/// what is there until it is over.
void announce(Rank rank, const std::function<Node*(Node& popup)>& show);

/// Whether nobody looks at anything else where news pass, or taps it.
bool isNewsRoomFree();

/// Whether they are read at this moment.
bool isNewsShown();

/// Whether something that fills the window is shown, or waits for its turn.
bool isAnnounced();
