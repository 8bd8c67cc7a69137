#pragma once

#include <cstdint>
#include <string>

// A place on the world map in one number: land × 1,000,000 + x × 1,000 + y, with lands 1 to 7. Packing takes
// coordinates up to 1023, but only those below 1000 come back unchanged.

struct NodePlace {
    int land = 0;
    int x = 0;
    int y = 0;
    friend bool operator==(const NodePlace&, const NodePlace&) = default;
};

/// Two numbers of 0 to 1023 in one; 0 when either is out of range. Message ids are made of service and event.
constexpr int combine(int a, int b) {
    return a < 0 || a > 1023 || b < 0 || b > 1023 ? 0 : a * 1000 + b;
}
/// A node id; 0 when land or coordinates are out of range.
int combine(int land, int x, int y);

constexpr NodePlace resolve(int64_t nodeId) {
    return {static_cast<int>(nodeId / 1'000'000), static_cast<int>(nodeId % 1'000'000 / 1000),
            static_cast<int>(nodeId % 1000)};
}
/// -1 when the id names no land.
constexpr int getLandId(int nodeId) {
    return nodeId / 1'000'000 != 0 ? nodeId / 1'000'000 : -1;
}
constexpr bool isSameLandNodeID(int currNodeId, int moveNodeId) {
    return resolve(currNodeId).land == resolve(moveNodeId).land;
}
/// "(12,45)"
std::string getXYFromTroopNodeId(int nodeId);
/// "Maren's Rest (12,45)"
std::string withPlace(const std::string& name, int nodeId);
