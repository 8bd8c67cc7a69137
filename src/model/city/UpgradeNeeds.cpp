/*
 * Keeps one entry per building with what its next level takes, and brings the list into line with
 * the city before each use. Both public methods start with initUpgradeCache, so no caller has to
 * prepare anything.
 */
#include "model/city/UpgradeNeeds.h"

#include <algorithm>

#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "model/city/UpgradeCost.h"

namespace {

// Type, building id and name stay, so both must describe the same building.
void take(NeedResource& known, const NeedResource& need) {
    known.setLevel(need.getLevel());
    known.setGrain(need.getGrain());
    known.setIron(need.getIron());
}

}  // namespace

bool hasMany(int type) {
    return type == iTYPE_TOWN_HOUSE || type == iTYPE_RES_FARM || type == iTYPE_RES_SMELT;
}

/// Also a fire, or a login after a lost answer, changes what comes next.
void UpgradeNeeds::initUpgradeCache() {
    const City* city = getMyCity();
    if (city == nullptr) return;
    // Entries of buildings that are gone go first, or they could be offered as the lowest.
    std::erase_if(m_vecNeeds, [city](const Ref<NeedResource>& need) {
        return CityHelper::getBuildingById(*city, need->getBuildingId()) == nullptr;
    });
    for (const Ref<Building>& building : city->getBuildingArray()) {
        const auto known = std::ranges::find(m_vecNeeds, building->getId(), &NeedResource::getBuildingId);
        // Compared for equality, as a level can also have fallen. Unchanged buildings skip the
        // table lookup.
        if (known != m_vecNeeds.end() && (*known)->getLevel() == building->getNextLevel()) continue;
        const Ref<NeedResource> need = makeNeedResource(*building);
        // Without a table row an existing entry keeps its old figures.
        if (need == nullptr) continue;
        known != m_vecNeeds.end() ? take(**known, *need) : m_vecNeeds.push_back(need);
    }
}

NeedResource* UpgradeNeeds::getNeedResourceByType(int type) {
    initUpgradeCache();
    NeedResource* lowest = nullptr;
    for (const Ref<NeedResource>& need : m_vecNeeds) {
        if (need->getType() != type) continue;
        // Of equal levels the first wins. The list owns the result, and a later refresh may drop
        // it.
        if (lowest == nullptr || need->getLevel() < lowest->getLevel()) lowest = need;
    }
    return lowest;
}

void UpgradeNeeds::setNeedResource(const Ref<NeedResource>& need) {
    initUpgradeCache();
    const auto known = std::find_if(m_vecNeeds.begin(), m_vecNeeds.end(), [&need](const Ref<NeedResource>& other) {
        // For a type that the city has once, the type alone is enough; houses, farms and smelters
        // must also agree in their id.
        return other->getType() == need->getType() &&
               (!hasMany(need->getType()) || other->getBuildingId() == need->getBuildingId());
    });
    if (known == m_vecNeeds.end()) {
        m_vecNeeds.push_back(need);
    } else if (need->getLevel() > (*known)->getLevel()) {
        take(**known, *need);
    }
}
