#pragma once

class battleEnd;

/// Whether they have come to the player's own gate, and no farther: it calls him at once, wherever he is.
bool isRaidOnGate(const battleEnd& battle);
