/*
 * Answers from a remembered maximum and reads the storage's table row only when the building's
 * level differs from the remembered one, since each change of grain or iron asks for it.
 */
#include "model/city/Storage.h"

#include "base/BMLog.h"
#include "base/Lifetime.h"
#include "model/DataModel.h"
#include "model/city/Buildings.h"
#include "model/city/CityHelper.h"

int getStorageMax() {
    struct Storage {
        // Matches a building of level 0, which therefore leaves the limit untouched.
        int level = 0;
        int most = kStorageWithoutLimit;
    };
    static Storage& storage = ofSession<Storage>();
    const Building* building = CityHelper::getBuildingByType(iTYPE_TOWN_STORAGE);
    if (building == nullptr || building->getLevel() == storage.level) return storage.most;
    // A level that the tables lack is asked for once, not every second.
    storage.level = building->getLevel();
    const auto* row = getBuildings<TownStorage>(building);
    if (row != nullptr) {
        storage.most = row->getStorageMax();
    } else {
        LOG_DEBUG("There is no storage");
    }
    return storage.most;
}
