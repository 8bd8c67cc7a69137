#pragma once

#include "engine/core/Callback.h"

/// Asks the player whether his city shall move to this node, and what he pays, where nothing stands against it. Troops
/// who have to be home for it are called there first. The function runs when he has agreed and the server is asked.
void offerCityMove(int nodeId, const Callback<>& asked);
