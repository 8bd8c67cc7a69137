#pragma once

#include "model/Field.h"

/// Soldiers under production in a city.
class Training final : public Object {
public:
    static Ref<Training> create() { return Ref<Training>::adopt(new Training); }

    FIELD(int64_t, Id)
    FIELD(int64_t, CityId)
    FIELD(int64_t, BuildingId)
    FIELD(int, SoldierType)
    FIELD(int, Quantity)
    FIELD(int64_t, MillisBegin)
    FIELD(int64_t, MillisEnd)
    /// How often its end was asked for again, and below the seconds until the next time.
    FIELD(int, Counter)
    FIELD(float, Delay)
    /// What the player has makes them ready at once: the server is being told.
    FIELD(bool, IsDrummed)
};
