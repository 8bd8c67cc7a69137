#pragma once

#include <cstdint>

class Soldier;

// What the main city's camp and wall can make, and how fast.

/// What the city lacks for so many soldiers of a kind.
enum class Shortage : uint8_t { None, Grain, Iron, People, Space };
Shortage getShortage(const Soldier& soldier, int64_t count = 1);
/// How many of a kind the city can pay and house.
int getMostProduced(const Soldier& soldier);

/// The part of a soldier's time that is left: the level of the wall, for its defences, or else of the camp, technology
/// and a title make them faster.
float getProductionFactor(bool isDefence);
float getProductionSeconds(const Soldier& soldier, int quantity);
