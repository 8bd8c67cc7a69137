#pragma once

#include <cstdint>
#include <string>

#include "engine/core/Callback.h"
#include "engine/core/Ref.h"
#include "model/troops/TroopCounts.h"

class City;
class Troop;

/// What a troop is to be.
struct TroopPlan {
    std::string name;
    /// 0 for none.
    int64_t heroId = 0;
    SoldierCounts soldiers;
};

/// The people that they are.
int64_t getPopulationOf(const SoldierCounts& soldiers);
/// As many of them as there is room for.
SoldierCounts fitInto(int64_t room, const SoldierCounts& soldiers);
/// What a new troop of these is called until its lord names it. Scouts only count when they are among themselves.
std::string nameNewTroop(const SoldierCounts& soldiers);

/// The troop that would be formed, for forecasts.
Ref<Troop> imagineTroop(const City& city, const TroopPlan& plan);
/// Forms a troop of the soldiers of a city.
void formTroop(const Ref<City>& city, const TroopPlan& plan, const Callback<int>& answered);
/// Forms one anew. The city is the troop's own.
void reformTroop(const Ref<City>& city, const Ref<Troop>& troop, const TroopPlan& plan, const Callback<int>& answered);
