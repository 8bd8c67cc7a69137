/*
 * Tells how much the main city can store, from the configuration of its storage building. The row
 * is kept and looked up again only when the building's level has changed.
 */
#include "model/managers/WelfareMgr.h"

#include "base/BMLog.h"
#include "model/EntityHelper.h"
#include "model/config/Buildings.h"
#include "model/services/DataServiceMgr.h"

Ref<WelfareMgr> WelfareMgr::sm_pInstance;

// Defined here rather than in the header, which only declares TownStorage, the type of a member.
WelfareMgr::WelfareMgr() = default;
WelfareMgr::~WelfareMgr() = default;

WelfareMgr* WelfareMgr::createInstance() {
    if (sm_pInstance == nullptr) sm_pInstance = Ref<WelfareMgr>::adopt(new WelfareMgr);
    return sm_pInstance.get();
}

// Without a building, or at an unchanged level, the kept row stays.
void WelfareMgr::updateTownStorage() {
    const Building* building = EntityHelper::getBuildingByType(iTYPE_TOWN_STORAGE);
    if (building == nullptr || building->getLevel() == m_iStorageLevel) return;
    // A level that the tables lack is asked for once, not every second.
    m_iStorageLevel = building->getLevel();
    auto* storage =
        dynamic_cast<TownStorage*>(DataServiceMgr::sharedInstance().getBuildings(iTYPE_TOWN_STORAGE, m_iStorageLevel));
    // Null stands for a missing row as well as one of another type. The former row stays in use:
    // if level 5 is lacking, the limit of level 4 holds on.
    if (storage == nullptr) {
        LOG_DEBUG("Null Pointer:%s!", "t_pTownStorage");
        return;
    }
    m_pTownStorage = storage;
}

int WelfareMgr::getStorageMax() {
    updateTownStorage();
    return m_pTownStorage != nullptr ? m_pTownStorage->getStorageMax() : kStorageWithoutLimit;
}
