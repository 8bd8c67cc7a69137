#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "engine/core/Ref.h"
#include "model/ModelTypes.h"
#include "model/city/Supply.h"

class Team;
class Troop;

/// What the teams make of a troop: 2 with spies in it, 1 when ordinary fighters outnumber the rest, else 0.
TroopCharactor getTroopCharacter(const std::vector<Ref<Team>>& teams);
/// How many soldiers there are of each kind.
using SoldierCounts = std::map<int, int>;
SoldierCounts countByKind(const Troop& troop);
/// Heads, whatever place each of them takes.
int countSoldiers(const Troop& troop);
int countSoldiers(const SoldierCounts& kinds);
/// Without scouts, and without what belongs to the wall.
int countFighters(const Troop& troop);
/// The id of each team and its soldiers, as requests carry them: 11:300:12:50.
std::string teamArrayToString(const std::vector<Ref<Team>>& teams);
bool hasRiders(const Troop& troop);
