#pragma once

/// The player reads how many fresh soldiers have come, and they run through his town.
void showRecruits(int soldierType, int count);
/// The same without a word, where he reads soon whom they follow.
void letRecruitsRun(int soldierType, int count);
