#pragma once

#include <string>
#include <utility>
#include <vector>

#include "engine/core/Ref.h"
#include "model/battle/GateBattle.h"
#include "model/world/RebelFight.h"

class CopyDataCfg;
class Hero;

// How a march would go, fought out beforehand by the rules of its battles.

/// The player with this hero and these kinds of soldiers, each with its number.
Challenger describeMyself(const Hero* hero, const std::vector<std::pair<int, int>>& teams);
/// Those of a zone, one behind the other. Where the way begins there is none.
std::vector<Ref<CopyDataCfg>> getGates(int zone, int difficulty);
/// How the fight for one of them would go.
Forecast foresee(const Challenger& challenger, const CopyDataCfg& gate);
/// How many of them fall before one holds out. Each is met with full ranks.
size_t countFalling(const std::vector<Ref<CopyDataCfg>>& gates, const Challenger& challenger);
/// Who is too strong behind those that fall, or that nobody is.
std::string describeForecast(const std::vector<Ref<CopyDataCfg>>& gates, size_t falling);

/// Soul fragments that lie behind the last gate besides; none where the player has taken the zone before.
int countTreasure(bool isFirstTime);
