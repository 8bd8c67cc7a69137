#pragma once

class args;
class battleEnd;

// The temple's trials are fought as battles at a place that is on no map.

inline constexpr int kTrialNode = 5'015'014;
bool isTrialBattle(const battleEnd& result);
/// Whether the player has soldiers left.
bool doesTryWin(const battleEnd& result);
/// The server has the player defend the place. Here he attacks it.
void swapTrialSides(args& reply);
