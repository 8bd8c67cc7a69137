#pragma once

#include "engine/scene/Node.h"

// What a player is told comes one by one, and covers nothing else that he is told: what he has gained flies home, then
// a toast says what was done, then come great moments, a new level, a button that he has earned, what others write to
// him, and news where no page or window is open. The adviser and the hand of the guide wait until all is told but news,
// which are in nobody's way.

enum class Rank : uint8_t { Reward, Toast, Moment, Level, Button, Letter, News };

/// Whether it lies in front of all screens, or tells of itself in its own place.
enum class Spot : uint8_t { InFront, InPlace };

/// The node tells the player something of this rank as long as it is on stage.
void tell(Rank rank, Node* node, Spot spot = Spot::InFront);
bool isTold(Rank rank);
/// Whether something is told in front of all screens, and nothing else can be seen.
bool isWindowFilled();
/// Whether nothing is told now that comes before it, or that it would cover.
bool isTurnOf(Rank rank);

/// No moment begins while this node can be seen: it tells a story of its own.
void holdMoments(const Node* story);
/// Whether one of them can be seen.
bool isStoryTold();

/// Whether a box in front of all screens waits for an answer.
bool isPlayerAsked();
