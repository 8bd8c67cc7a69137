#pragma once

#include <cstdint>
#include <map>

class battleEnd;

// How a battle would end, fought out before anybody marches.

/// How many would be left of each team, by its id.
std::map<int64_t, int> foreseeTeams(const battleEnd& battle);
/// Whether the attackers would win. Who defends wild land, or is robbed, leaves when he has had
/// enough.
bool foreseeVictory(const battleEnd& battle);
