#pragma once

#include <vector>

#include "sandbox/painter/Ink.h"
#include "sandbox/painter/land/LandTiles.h"
#include "sandbox/painter/outdoors/Terrain.h"
#include "sandbox/painter/town/Settlement.h"

namespace land {

/// From top to bottom.
struct Slope {
    uint32_t top;
    uint32_t bottom;
};

/// What a land is made of, and what grows there.
struct Climate {
    bool hasGrass;
    uint32_t flowers[3];
    /// Whether they grow in the open country, too.
    bool blooms = true;
    uint32_t shadow;
    Ink rock;
    uint32_t cap;
    Slope hill;
    Slope water;
    uint32_t shore;
    Ink road;
    /// Of its trees, so many are firs.
    float firs;
    /// Leaves from the sunny side of a wood to the other one.
    Ink leaves[3];
    Ink hedge;
    Slope crops[4];
    settlement::Thing::Kind tree;
    settlement::Thing::Kind bush;
    /// Open country as it is seen from a hill, from damp to dry.
    uint32_t country[3] = {};
    Terrain::Light light = {};
    /// How much of it is farmed, from -1 to 1.
    float farmed = 0;
};
const Climate& climateOf(int land);
/// The same where the land lies around something that is to be seen first: its colours are close together.
Climate quiet(Climate climate);

/// Standing in order, so that those in front hide those behind.
void plant(Brush& brush, std::vector<settlement::Thing> things);
void paint(Brush& brush, const Climate& climate, Piece::Kind kind, const Rect& area, int number);

}  // namespace land
