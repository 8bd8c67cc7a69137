#pragma once

#include <cstddef>

#include "engine/core/Geometry.h"

/// How things stand side by side that the player has gained.
struct RewardRows {
    size_t count;
    /// Close together, without names.
    bool isBrief = false;
    /// Of what stands above them, in the pixels of pictures.
    float headHeight = 0;

    size_t countRows() const;
    size_t countInRow() const;
    /// The width for each, in units.
    float getColumn() const;
    /// All of them, with their head, in units.
    float getHeight() const;
    /// From the middle of them all, in units.
    Point getPlace(size_t i) const;
};
