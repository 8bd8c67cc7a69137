#pragma once

#include <cstdint>
#include <map>
#include <vector>

class battleEnd;
struct BattlePiece;

// How a battle would end, fought out before anybody marches.

/// How many would be left of each team, by its id.
std::map<int64_t, int> foreseeTeams(const battleEnd& battle);
/// The same of one whose steps are known.
std::map<int64_t, int> countLeft(const battleEnd& battle, const std::vector<BattlePiece>& steps);
/// Whether the attackers would win. Who defends wild land, or is robbed, leaves when he has had
/// enough.
bool foreseeVictory(const battleEnd& battle);
