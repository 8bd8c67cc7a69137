#pragma once

#include <string>
#include <vector>

#include "engine/core/Ref.h"
#include "model/city/Supply.h"

class City;
class WildNode;

/// Questions about wild land, and about what a node of the map gives.
class WildHelper {
public:
    static std::vector<Ref<WildNode>> getOccupyWild(const City& city);
    static bool canOccupyWild();
    /// 1 for wild land that gives resources, 2 for all other.
    static int getWildKindByWildType(int wildType) { return wildType == 11 || wildType == 12 ? 1 : 2; }

    using Production = WildProduction;
    /// What wild land gives in an hour.
    static Production calcWildProduction(const WildNode& wild) { return ::calcWildProduction(wild); }
    /// The same for a wild node of the main city.
    static Production calcWildProduction(int wildNodeId) { return ::calcWildProduction(wildNodeId); }
    /// What a node of the map gives to who holds it.
    static std::string getFeatureDesc(int nodeId);
};
