#pragma once

#include <cstdint>

#include "engine/core/Geometry.h"

class Brush;

/// The people of a town as its map shows them: small, with large heads, in pale cloth and in the buildings' light.
namespace townsfolk {

enum class Who : uint8_t {
    Baker,
    Maid,
    Elder,
    Girl,
    Boy,
    Lady,
    Farmer,
    Smith,
    Mason,
    Carpenter,
    Grandmother,
    Recruit,
    Guard,
    Robber
};
/// Each number is another one who isn't a soldier.
Who anyone(int number);

/// What somebody does. Each deed is a series of pictures that goes on for ever: four on his way, and two on the spot.
enum class Deed : uint8_t {
    Walks,
    Runs,
    CarriesBasket,
    CarriesStone,
    Talks,
    Cheers,
    Sweeps,
    Hammers,
    Pulls,
    Thrusts,
    Drinks,
    Threatens,
    Trembles
};

struct Act {
    Who who;
    Deed deed;
    int step = 0;
    /// By how many degrees he is turned to the right; beyond 90 he goes away.
    float aside = 40;
};

/// As large as a grown man would be.
void paint(Brush& brush, Point foot, float high, const Act& act);
/// The same with his shadow, which falls to the right as those of houses do.
void paintOnGround(Brush& brush, Point foot, float high, const Act& act);
/// One of the heroes has a drink among them.
void paintGuest(Brush& brush, Point foot, float high, int hero, int step);
void throwShadow(Brush& brush, Point foot, float high);

}  // namespace townsfolk
