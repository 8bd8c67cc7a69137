#pragma once

#include "model/Field.h"

/// A row of a city's garrison or supply list.
class GarrisonTroop final : public Object {
public:
    static Ref<GarrisonTroop> create() { return Ref<GarrisonTroop>::adopt(new GarrisonTroop); }

    FIELD_AS(int64_t, TroopId, getTrooopId, setTroopId)
    FIELD(std::string, TroopName)
    FIELD(int64_t, RoleId)
    FIELD(std::string, RoleName)
    FIELD(int64_t, CityId)
    FIELD(int, TroopSize)
    /// The city feeds it.
    FIELD(bool, IsBeSupply)
};
