/*
 * Works out how many soldiers the main city can make and how long they take. Both getShortage and
 * getMostProduced rest on getSupplies, which turns each stock into a number of soldiers, so the
 * two agree on what is enough. getProductionSeconds scales the time in the soldier's row by the
 * factor for the wall or the camp.
 */
#include "model/troops/Production.h"

#include <algorithm>
#include <array>
#include <limits>

#include "base/ToInt.h"
#include "localdb/rows/Soldier.h"
#include "model/DataModel.h"
#include "model/city/Buildings.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "model/role/Role.h"

namespace {

constexpr int kMasonry = 14002;
constexpr int kDrill = 14005;
constexpr int kDrillMaster = 2;

/// For how many soldiers there is enough of something.
struct Supply {
    Shortage shortage;
    int64_t soldiers;
};

// 1000 grain at 30 each is enough for 33. What costs nothing gets the largest number, so that it
// never is the scarcest supply.
int64_t divide(int64_t stock, int each) {
    return each > 0 ? stock / each : std::numeric_limits<int64_t>::max();
}

std::array<Supply, 4> getSupplies(const Soldier& soldier) {
    const City& city = *getMyCity();
    // Those who stand on the wall live there.
    const int people = SoldierKind{soldier.getType()}.isWallDefend() ? 0 : soldier.getPopulation();
    return {{{Shortage::Grain, divide(city.getTotalGrain(), soldier.getGrainCosts())},
             {Shortage::Iron, divide(city.getTotalIron(), soldier.getIronCosts())},
             {Shortage::People, divide(CityHelper::getPopuAvailable(), people)},
             {Shortage::Space, divide(CityHelper::getSpaceAvailable(city), soldier.getSpaceCosts())}}};
}

}  // namespace

Shortage getShortage(const Soldier& soldier, int64_t count) {
    // The order of the array decides which shortage is named when there are several: grain, iron,
    // people, space. Enough for exactly the count is no shortage.
    for (const Supply& supply : getSupplies(soldier)) {
        if (supply.soldiers < count) return supply.shortage;
    }
    return Shortage::None;
}

int getMostProduced(const Soldier& soldier) {
    const auto supplies = getSupplies(soldier);
    const auto least = std::ranges::min_element(supplies, {}, &Supply::soldiers);
    // A stock below zero would give a negative number of soldiers; it counts as none.
    return toInt(std::max<int64_t>(least->soldiers, 0));
}

float getProductionFactor(bool isDefence) {
    if (isDefence) {
        const auto* wall = getBuildings<MilitaryWall>(CityHelper::getBuildingByType(iTYPE_MILITARY_WALL));
        const float built = wall != nullptr ? wall->getBuildIncrease() / 10000 : 0;
        return (1 - built) * (1 - CityHelper::getAdditionByTechId(kMasonry));
    }
    const auto* camp = getBuildings<MilitaryFactory>(CityHelper::getBuildingByType(iTYPE_MILITARY_CAMP));
    const float trained = camp != nullptr ? camp->getTraningIncrease() / 10000 : 0;
    const float title = getMyRole()->isTitle(kDrillMaster) ? 0.1f : 0;
    // The parts that are left are multiplied, so the bonuses don't simply add up. With the title
    // alone the factor is 0.9, and 10 soldiers of 20 seconds each take 180 seconds.
    return (1 - trained) * (1 - CityHelper::getAdditionByTechId(kDrill)) * (1 - title);
}

float getProductionSeconds(const Soldier& soldier, int quantity) {
    const float factor = getProductionFactor(SoldierKind{soldier.getType()}.isWallDefend());
    return static_cast<float>(soldier.getSecondCosts()) * factor * static_cast<float>(quantity);
}
