#pragma once

#include <string>
#include <utility>
#include <vector>

#include "engine/core/Ref.h"
#include "model/battle/GateBattle.h"

class CopyDataCfg;
class Hero;

// How a march would go, fought out beforehand by the rules of its battles.

/// The player with this hero and these kinds of soldiers, each with its number.
Challenger describeMyself(const Hero* hero, const std::vector<std::pair<int, int>>& teams);
/// All of them meet each gate with full ranks.
bool canTake(const CopyDataCfg& gate, const Challenger& challenger);
/// The place of the first gate that holds out; their number when all fall. Nobody waits at the first place.
size_t findHolding(const std::vector<Ref<CopyDataCfg>>& gates, const Challenger& challenger);
/// Who is too strong there, or that nobody is.
std::string describeForecast(const std::vector<Ref<CopyDataCfg>>& gates, size_t holding);
