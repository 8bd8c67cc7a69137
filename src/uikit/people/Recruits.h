#pragma once

#include <string>
#include <string_view>

/// "+5 soldiers join Brenna".
std::string describeJoining(int count, std::string_view leader);
/// The player reads how many fresh soldiers have come, and whom they join if anybody; and they run through his town.
void showRecruits(int soldierType, int count, std::string_view leader = {});
/// The same without a word, where he reads soon whom they follow.
void letRecruitsRun(int soldierType, int count);
