#pragma once

/// Fresh soldiers run across whatever is open, and a plate tells how many have come. Nothing hears touches but what is
/// behind them.
void showRecruits(int soldierType, int count);
