#pragma once

#include <string>
#include <vector>

#include "engine/core/Ref.h"

class City;
class WildNode;

/// Questions about wild land, and about what a node of the map gives.
class WildHelper {
public:
    static std::vector<Ref<WildNode>> getOccupyWild(const City& city);
    /// How much more of it the player may hold.
    static int countWildToOccupy();
    static bool canOccupyWild() { return countWildToOccupy() > 0; }
    /// 1 for wild land that gives resources, 2 for all other.
    static int getWildKindByWildType(int wildType) { return wildType == 11 || wildType == 12 ? 1 : 2; }

    /// What a node of the map gives to who holds it.
    static std::string getFeatureDesc(int nodeId);
};
