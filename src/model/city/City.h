#pragma once

#include "model/Field.h"
#include "model/city/Building.h"
#include "model/city/Tavern.h"

class Training;
class Troop;
class WildNode;

/// Bits of a city's status.
enum CityStatus {
    kCityNewbieProtected = 2,
    kCityBurning = 4,
    /// Two options of the town hall.
    kCityRobOption = 8,
    kCityWayOption = 16,
    kCityMoveProtected = 32,
};

/// One of the player's cities.
class City final : public Object {
public:
    static Ref<City> create() { return Ref<City>::adopt(new City); }
    City();
    ~City() override;

    FIELD(int64_t, Id)
    FIELD(std::string, Name)
    /// Bits of CityStatus, and others that the server alone knows.
    FIELD(int, Status)
    /// Its place on the world map.
    FIELD(int, NodeId)
    FIELD(int, TotalGrain)
    FIELD(int, TotalIron)
    /// Who holds it occupied; 0 for nobody.
    FIELD(int64_t, OccupyRoleId)
    /// Server milliseconds, like the next one.
    FIELD_AS(int64_t, NewbieProtectEndTime, getNewbieProtectEndTime, setNewbieProtectTime)
    FIELD_AS(int64_t, MoveProtectEndTime, getMoveProtectEndTime, setMoveProtectTime)
    /// 1 for the main city.
    FIELD(int, CityNumer)
    FIELD(int64_t, OccupyDate)
    FIELD(int64_t, LastFlightDate)
    /// Null until its tavern has offered heroes.
    FIELD(Ref<Tavern>, Tavern)
    RECORDS(Building, BuildingArray)
    RECORDS(Training, TrainingArray)
    RECORDS(Troop, TroopArray)
    RECORDS(WildNode, WildNodeArray)
};
