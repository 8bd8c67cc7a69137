#pragma once

#include <cstdint>

class Troop;

/// Soldiers join those of their kind in the troop. Where there are none they make a team of this id.
void addSoldiers(Troop& troop, int soldierType, int quantity, int64_t newId);
/// The other way round. A team that nobody is left of goes.
void removeSoldiers(Troop& troop, int soldierType, int quantity);
