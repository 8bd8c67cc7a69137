#pragma once

#include <cstdint>
#include <vector>

// What new levels have brought, until the player has been where it is.

/// By the kind of its building: a technology of the seminary, soldiers of the camp or the wall, or a building itself.
/// Whoever still follows the main line's banner is led by that alone.
void addNovelty(int buildingType, int64_t id);
/// The newest comes last.
const std::vector<int64_t>& getNovelties(int buildingType);
/// He sees them now.
std::vector<int64_t> takeNovelties(int buildingType);
