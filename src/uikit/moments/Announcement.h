#pragma once

#include <functional>

#include "engine/scene/Node.h"

// What a player is told after he has done something comes one by one: first toasts and moments, then a new level, then
// achievements, and what others write to him. The adviser and the hand of the guide wait until all is told.

enum class Rank : uint8_t { Level, Achievement, Letter };

/// Shows it in front of all screens when its turn comes. The function adds it to the layer that it gets, and gives back
/// what is there until it is over.
void announce(Rank rank, const std::function<Node*(Node& popup)>& show);

/// Also while something waits for its turn.
bool isAnnounced();
