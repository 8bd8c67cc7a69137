#pragma once

#include <cstdint>
#include <map>
#include <string>

#include "engine/core/Callback.h"
#include "engine/core/Ref.h"

class City;
class Troop;

/// How many soldiers there are of each kind.
using SoldierCounts = std::map<int, int>;

/// What a troop is to be.
struct TroopPlan {
    std::string name;
    /// 0 for none.
    int64_t heroId = 0;
    SoldierCounts soldiers;
};

/// Forms a troop of the soldiers of a city.
void formTroop(const Ref<City>& city, const TroopPlan& plan, const Callback<int>& answered);
/// Forms one anew. The city is the troop's own.
void reformTroop(const Ref<City>& city, const Ref<Troop>& troop, const TroopPlan& plan, const Callback<int>& answered);
