/*
 * Answers questions about kinds of soldiers from the rows of the Soldier table. Some of them
 * depend on the player's house, which is the race type of his role. Nothing is stored here, so
 * each call searches the table again.
 */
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
    // Before the role is there no house is known, and so no kind is unlocked.
    if (role == nullptr) return nullptr;
    return findFirst(getSoldierArray(static_cast<int>(role->getRaceType()), buildingType),
                     [=](const Soldier& row) { return row.getPreBuildingLevel() == buildingLevel; });
}

// The player's role must be there before this is called, as its race type is compared with the
// rows.
const Soldier* findFirstOfClass(int soldierClass) {
    const auto kinds = collect(rowsOf<Soldier>().getRows(), [=](const Soldier& row) {
        const SoldierKind kind{row.getType()};
        return row.getRaceType() == static_cast<int>(getMyRole()->getRaceType()) && kind.isFighter() &&
               kind.soldierClass() == soldierClass;
    });
    // The building's id counts before its level: a kind from building 3 at level 9 comes before
    // one from building 4 at level 1.
    const auto first = std::ranges::min_element(kinds, {}, [](const Ref<Soldier>& row) {
        return std::pair(row->getPreBuildingID(), row->getPreBuildingLevel());
    });
    return first != kinds.end() ? first->get() : nullptr;
}

int getWallDefendKills(int type) {
    // Only grade 4 is looked up. Other grades and types without a row end as 0.
    const Soldier* soldier = SoldierKind{type}.grade() == 4 ? rowsOf<Soldier>().find(type) : nullptr;
    return soldier != nullptr ? soldier->getPopulationKills() : 0;
}
