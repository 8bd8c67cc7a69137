#include "model/city/UpgradeNeeds.h"

#include <algorithm>

#include "model/DataModel.h"
#include "model/city/UpgradeCost.h"

namespace {

/// A city has several of these, each with a level of its own.
bool hasMany(int type) {
    return type == iTYPE_TOWN_HOUSE || type == iTYPE_RES_FARM || type == iTYPE_RES_SMELT;
}

}  // namespace

void UpgradeNeeds::initUpgradeCache() {
    const City* city = getMyCity();
    if (m_bIsFilled || city == nullptr) return;
    m_bIsFilled = true;
    for (const Ref<Building>& building : city->getBuildingArray()) {
        if (const Ref<NeedResource> need = makeNeedResource(*building)) m_vecNeeds.push_back(need);
    }
}

NeedResource* UpgradeNeeds::getNeedResourceByType(int type) {
    initUpgradeCache();
    NeedResource* lowest = nullptr;
    for (const Ref<NeedResource>& need : m_vecNeeds) {
        if (need->getType() != type) continue;
        if (lowest == nullptr || need->getLevel() < lowest->getLevel()) lowest = need;
    }
    return lowest;
}

void UpgradeNeeds::setNeedResource(const Ref<NeedResource>& need) {
    initUpgradeCache();
    const auto known = std::find_if(m_vecNeeds.begin(), m_vecNeeds.end(), [&need](const Ref<NeedResource>& other) {
        return other->getType() == need->getType() &&
               (!hasMany(need->getType()) || other->getBuildingId() == need->getBuildingId());
    });
    if (known == m_vecNeeds.end()) {
        m_vecNeeds.push_back(need);
    } else if (need->getLevel() > (*known)->getLevel()) {
        (*known)->setLevel(need->getLevel());
        (*known)->setGrain(need->getGrain());
        (*known)->setIron(need->getIron());
    }
}
