#pragma once

/// The player reads how many fresh soldiers have come, and they run through his town.
void showRecruits(int soldierType, int count);
