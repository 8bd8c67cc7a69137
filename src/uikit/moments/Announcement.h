#pragma once

#include <functional>

#include "uikit/boxes/Turns.h"

/// Shows it in front of all screens when its turn comes: a moment, or what comes after it. The function adds it to the
/// layer that it gets, and gives back what is there until it is over.
void announce(Rank rank, const std::function<Node*(Node& popup)>& show);
/// The same once no page is open: who has turned to something else isn't called away from it.
void announceOnMap(Rank rank, const std::function<Node*(Node& popup)>& show);

/// Whether a moment is shown, or waits for its turn.
bool isMomentShown();
/// Whether something that comes after moments, but for news, is shown or waits for its turn.
bool isAnnounced();
/// Whether nobody looks at anything else where news pass, or taps it.
bool isNewsRoomFree();
