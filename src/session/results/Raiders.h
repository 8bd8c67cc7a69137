#pragma once

class battleEnd;

// Riders are seen before they reach the player's gate.

void showRaiders(const battleEnd& battle);
/// So that their picture is there at once.
void readRaidersAhead(const battleEnd& battle);
