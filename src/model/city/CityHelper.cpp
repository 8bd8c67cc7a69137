/*
 * Answers questions about the player's cities by walking their records and looking up the table
 * rows that belong to them. Building lookups hand out pointers into a city's own array, or null,
 * and the town hall's level is where the search for later unlocks begins. People are summed over
 * all cities, wall space for a single one. No result is kept here, so each call reckons anew from
 * the current records, and only removeObject changes them.
 */
#include "model/city/CityHelper.h"

#include <algorithm>

#include "base/BMLog.h"
#include "localdb/rows/BaseTech.h"
#include "localdb/rows/MissionPrimaryCfg.h"
#include "localdb/rows/Soldier.h"
#include "model/Records.h"
#include "model/city/Buildings.h"
#include "model/city/ResearchCost.h"
#include "model/city/Supply.h"

namespace {

/// What so many soldiers of a kind take; unknown kinds take nothing.
int64_t take(int soldierType, int quantity, const Column<int> Soldier::*each) {
    const Soldier* soldier = rowsOf<Soldier>().find(soldierType);
    // The quantity is widened before the product, so 3,000,000 soldiers at 1,000 each give
    // 3,000,000,000 instead of overflowing an int.
    return soldier != nullptr ? int64_t{quantity} * (soldier->*each)() : 0;
}

/// The people that healthy soldiers are; crossbows need none.
int64_t takePeople(int soldierType, int quantity) {
    // Teams and trainings both count through here, so class 6 is exempt in both. Wall space calls
    // take directly, and there class 6 still costs its room.
    return SoldierKind{soldierType}.soldierClass() == 6 ? 0 : take(soldierType, quantity, &Soldier::getPopulation);
}

}  // namespace

Building* CityHelper::getBuildingByType(int type) {
    const City* city = getMyCity();
    return city != nullptr ? getBuildingByType(*city, type) : nullptr;
}

Building* CityHelper::getBuildingByType(const City& city, int type) {
    // Where several buildings share a type, this doesn't look at their levels; getLowestBuilding
    // does.
    return findFirst(city.getBuildingArray(), [type](const Building& building) { return building.getType() == type; });
}

Building* CityHelper::getLowestBuilding(int type) {
    Building* lowest = nullptr;
    for (const Ref<Building>& building : getMyCity()->getBuildingArray()) {
        const bool isLower = lowest == nullptr || building->getLevel() < lowest->getLevel();
        // The comparison is strict, so of equal levels the earlier one in the array stays: levels
        // 4, 3, 3 give the second building.
        if (building->getType() == type && isLower) lowest = building.get();
    }
    return lowest;
}

const Building* CityHelper::getAskedBuilding(const MissionPrimaryCfg& mission) {
    const Building* first = getLowestBuilding(mission.getJudgeId1());
    const bool hasFirst = first != nullptr && first->getLevel() >= mission.getJudge1_value2();
    // The second building is asked for only once the first is high enough. If the first must reach
    // level 5, a level 4 one is returned itself; at level 5 the answer moves on to the second
    // kind, if the mission names one. A missing first building gives null, even if the second
    // stands.
    return hasFirst && mission.getJudgeId2() != 0 ? getLowestBuilding(mission.getJudgeId2()) : first;
}

int CityHelper::getHallLevel() {
    const Building* hall = getBuildingByType(iTYPE_TOWN_HALL);
    return hall != nullptr ? hall->getLevel() : 0;
}

int CityHelper::getHallThatBrings(int type) {
    // Starts above the current level, so an unlock already reached isn't found. A hall at level 7
    // tries 8, 9 and so on; without a hall the search starts at 1. The loop has no bound of its
    // own and ends at the first level that yields no TownHall row.
    for (int level = getHallLevel() + 1;; ++level) {
        const auto* hall = dynamic_cast<const TownHall*>(getBuildings(iTYPE_TOWN_HALL, level));
        if (hall == nullptr) return 0;
        if (hall->getUnlockID1() == type || hall->getUnlockID2() == type) return level;
    }
}

Building* CityHelper::getBuildingById(const City& city, int64_t buildingId) {
    return findFirst(city.getBuildingArray(),
                     [buildingId](const Building& building) { return building.getId() == buildingId; });
}

Training* CityHelper::getTrainingByProducingId(int64_t producingId) {
    return findInCities<Training>(&City::getTrainingArray,
                                  [producingId](const Training& training) { return training.getId() == producingId; });
}

int64_t CityHelper::getPopuTotal() {
    int64_t population = 0;
    for (const Ref<City>& city : cities()) {
        for (const Ref<Building>& building : city->getBuildingArray()) {
            if (building->getType() != iTYPE_TOWN_HOUSE) continue;
            const auto* house = getBuildings<TownHouse>(building.get());
            // A house without a row adds nothing, and the other houses still count.
            if (house != nullptr) population += house->getPopulationMax();
        }
    }
    return population;
}

int64_t CityHelper::getPopuUsed() {
    int64_t population = 0;
    for (const Ref<City>& city : cities()) population += getPopuWithoutInjuryByCity(*city);
    const DataModel* model = DataModel::sharedInstance();
    // The injured belong to the model and not to a city's troops, so they are added once, after
    // the loop over the cities.
    const Troop* injured = model != nullptr ? model->getTroopInjured() : nullptr;
    return injured != nullptr ? population + getPopulationOfTroop(*injured) : population;
}

int64_t CityHelper::getPopuWithoutInjuryByCity(const City& city) {
    int64_t population = 0;
    for (const Ref<Troop>& troop : city.getTroopArray()) {
        for (const Ref<Team>& team : troop->getTeamArray()) {
            population += takePeople(team->getSoldierType(), team->getQuantity());
        }
    }
    // Soldiers take up people from the moment their training is listed. At 2 people each, 100 in
    // teams and 50 in training use 300.
    for (const Ref<Training>& training : city.getTrainingArray()) {
        population += takePeople(training->getSoldierType(), training->getQuantity());
    }
    return population;
}

int64_t CityHelper::getSpaceAvailable(const City& city) {
    const Building* building = getBuildingByType(city, iTYPE_MILITARY_WALL);
    const auto* wall = getBuildings<MilitaryWall>(building);
    // Without a wall the room is 0, and each soldier then pushes the result below it. With 500 of
    // room, 200 soldiers at 3 each leave -100.
    int64_t space = wall != nullptr ? wall->getDefenseSpace() : 0;
    for (const Ref<Troop>& troop : city.getTroopArray()) {
        for (const Ref<Team>& team : troop->getTeamArray()) {
            space -= take(team->getSoldierType(), team->getQuantity(), &Soldier::getSpaceCosts);
        }
    }
    return space;
}

float CityHelper::getAdditionByTechId(int techId) {
    const int level = getTechLevel(techId);
    if (level == 0) return 0;
    const BaseTech* row = rowsOf<BaseTech>().find(techId);
    if (row == nullptr) {
        LOG_DEBUG("Have not found a tech-config by specified techId and techLevel");
        return 0;
    }
    // The effect is stored per level in ten-thousandths and grows linearly: level 3 with an effect
    // of 250 gives 750 / 10000 = 0.075.
    return static_cast<float>(int64_t{level} * row->getLevelEffect()) / 10000;
}

void CityHelper::removeObject(City& city, const Training* training) {
    auto& trainings = city.getTrainingArray();
    // Looks for this very object, not for an equal id. A training that the city doesn't hold
    // leaves the array as it was.
    const auto found = std::find(trainings.begin(), trainings.end(), training);
    if (found != trainings.end()) trainings.erase(found);
}
