#pragma once

struct GuideSight;

// What the guide does for the player, because it needs no thought.

/// Claims what a mission brings that he has just seen, or that the captain's riders have brought along.
void claimSeenReward();
/// Presses the button that he would be shown. False where that is his to do.
bool pressForHim(const GuideSight& sight);
