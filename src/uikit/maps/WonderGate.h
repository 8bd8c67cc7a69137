#pragma once

/// Whether the player's men could go on from there to a wonder.
bool isGateToWonder(int nodeId);
/// The one beside a village, unless it is his friends' already or he hasn't seen it; 0 for none.
int findWonderToTake(int village);
