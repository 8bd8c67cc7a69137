#include "model/troops/SoldierKinds.h"

#include "base/Search.h"
#include "localdb/RowTable.h"
#include "model/DataModel.h"
#include "model/role/Role.h"

std::vector<Ref<Soldier>> getSoldierArray(int house, int buildingType) {
    return collect(rowsOf<Soldier>().getRows(), [=](const Soldier& soldier) {
        return soldier.getRaceType() == house && soldier.getPreBuildingID() == buildingType;
    });
}

std::string getSoldierNameByType(int type) {
    const Soldier* soldier = rowsOf<Soldier>().find(type);
    return soldier != nullptr ? soldier->getName() : std::string();
}

const Soldier* findUnlocked(int buildingType, int buildingLevel) {
    const Role* role = getMyRole();
    if (role == nullptr) return nullptr;
    return findFirst(getSoldierArray(static_cast<int>(role->getRaceType()), buildingType),
                     [=](const Soldier& row) { return row.getPreBuildingLevel() == buildingLevel; });
}

int getWallDefendKills(int type) {
    const Soldier* soldier = SoldierKind{type}.grade() == 4 ? rowsOf<Soldier>().find(type) : nullptr;
    return soldier != nullptr ? soldier->getPopulationKills() : 0;
}
