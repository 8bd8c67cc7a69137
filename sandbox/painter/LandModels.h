#pragma once

#include <vector>

#include "sandbox/painter/LandPieces.h"
#include "sandbox/painter/Terrain.h"

/// Pieces of landscape that rise, or hold water: their pictures show nothing but them and their shadow.
namespace land::model {

/// A tree of this climate; the choice from 0 to 1 tells which.
Terrain::Crown tree(const Climate& climate, Point foot, float size, bool isPointed, float choice);

Grain mountains(const Climate& climate, const Size& size, int number);
/// A ledge of the ground, with cliffs where it breaks off.
Grain ridge(const Climate& climate, const Size& size, int number);
Grain wood(const Climate& climate, const Size& size, int number);
Grain lake(const Climate& climate, const Size& size, int number);
/// A tile's brook, which may be empty, and its roads.
Grain ways(const Climate& climate, const Size& size, const settlement::Line& brook,
           const std::vector<settlement::Line>& roads);

}  // namespace land::model
