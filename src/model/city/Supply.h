#pragma once

#include <cstdint>

class Troop;
class WildNode;

// What a city gives its troops, and what its wild land gives it.

/// The grain that a troop eats in an hour; more while it marches or fights.
float getTroopPerHourConsume(const Troop& troop);
/// The people that it is. Soldiers of unknown kinds count nothing.
int64_t getPopulationOfTroop(const Troop& troop);

struct WildProduction {
    int grain = 0;
    int iron = 0;
};
/// What wild land of a kind gives in an hour.
WildProduction calcWildProduction(int wildId, int level);
WildProduction calcWildProduction(const WildNode& wild);
/// The same for a wild node of the main city.
WildProduction calcWildProduction(int wildNodeId);
