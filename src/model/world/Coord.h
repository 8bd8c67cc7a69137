#pragma once

#include "engine/core/Geometry.h"
#include "model/Field.h"

class Troop;

/// A point of the region map where troops of the player stand.
class Coord final : public Object {
public:
    static Ref<Coord> create() { return Ref<Coord>::adopt(new Coord); }

    FIELD(Point, Coord)
    FIELD_AS(bool, HasHero, hasHero, setHasHero)
    /// Troops besides the first one.
    FIELD(int, Count)

    static Ref<Coord> parseFromTroop(const Troop& troop);
    bool equals(const Coord& other) const { return getCoord() == other.getCoord(); }
};

/// Where a cell of the region map lies on the drawn one, which is 240 cells high.
inline Point getPosiFromCoord(Point coord, float scale) {
    const float cell = 100 / scale;
    return {coord.x * cell, (240 - coord.y) * cell};
}
