#pragma once

#include <cstdint>

class Building;
class City;
class MissionPrimaryCfg;
class Training;

/// Questions about the player's cities: their buildings, trainings and people.
class CityHelper {
public:
    /// In the main city.
    static Building* getBuildingByType(int type);
    static Building* getBuildingByType(const City& city, int type);
    /// The one that is raised next, of several in the main city. Null where it has none.
    static Building* getLowestBuilding(int type);
    /// What a mission wants to be raised next. Null where it doesn't stand yet.
    static const Building* getAskedBuilding(const MissionPrimaryCfg& mission);
    /// Of the main city's town hall; 0 without one.
    static int getHallLevel();
    /// The next level of the town hall that brings a building of this kind; 0 for none.
    static int getHallThatBrings(int type);
    static Building* getBuildingById(const City& city, int64_t buildingId);
    static Training* getTrainingByProducingId(int64_t producingId);
    static void removeObject(City& city, const Training* training);

    static int64_t getPopuTotal();
    static int64_t getPopuUsed();
    /// Negative when there are more soldiers than room.
    static int64_t getPopuAvailable() { return getPopuTotal() - getPopuUsed(); }
    static int64_t getPopuWithoutInjuryByCity(const City& city);
    /// On the wall.
    static int64_t getSpaceAvailable(const City& city);
    /// A bonus as a fraction; 0 for a technology that the player lacks.
    static float getAdditionByTechId(int techId);
};
