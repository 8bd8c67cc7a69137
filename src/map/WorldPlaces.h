#pragma once

#include <vector>

#include "engine/core/Geometry.h"

/// Where the cells of a land lie on the map of the world: between those whose places there are known.
class WorldPlaces {
public:
    void add(Point cell, Point place) { m_vecKnown.push_back({cell, place}); }
    /// There must be a known one.
    Point find(Point cell) const;

private:
    struct Known {
        Point cell;
        Point place;
    };
    /// How far one cell reaches there, on average.
    Point getStep() const;

    std::vector<Known> m_vecKnown;
};
