#pragma once

#include <cstdint>
#include <map>
#include <string>

#include "base/SessionSingleton.h"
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

/// Forms troops of the soldiers of a city, and forms them anew. The player is told of a refusal; the functions hear
/// whether it was done, and false also when no answer came.
class TroopMgr : public Object, public SessionSingleton<TroopMgr> {
public:
    void reqGroupTroop(const Ref<City>& city, const TroopPlan& plan, const Callback<bool>& answered);
    /// The city is the troop's own.
    void reqRegroupTroop(const Ref<City>& city, const Ref<Troop>& troop, const TroopPlan& plan,
                         const Callback<bool>& answered);
};
