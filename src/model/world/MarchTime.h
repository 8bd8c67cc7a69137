#pragma once

#include <vector>

#include "base/NodeType.h"

class Troop;
struct MarchPlan;

// How long a troop is on its way.

/// Below this level nobody harms a lord, and his troops hurry: he soon sees what marches and battles are for.
inline constexpr int kExperienced = 15;
/// Where the player's city lies on the map of the wild land around it.
inline constexpr int kCastleInWildLand = 5'015'009;
/// The technology that shortens all ways.
inline constexpr int kMapReading = 14011;

struct Marchers {
    std::vector<int> soldierTypes;
    int lordLevel = 1;
    /// How far the lord's scholars have come.
    int mapReading = 0;
    std::vector<int> props;
};
/// They go as fast as the slowest of them.
int getMarchSpeed(const Marchers& marchers, bool isWild = false);
/// How fast a troop of this speed is on a way.
int hurry(int speed, int from, int to);
int getMarchMillis(int from, int to, int speed);

/// How long men who have come to a place wait there for others before they fight: only before cities and wonders, and
/// not as long as a lord has no allies to wait for.
int getSiegeMillis(int lordLevel, NodeType place);

/// Of one of the player's troops, with props that it would take along.
int getMarchMillis(const Troop& troop, const MarchPlan& plan, const std::vector<int>& props = {});
