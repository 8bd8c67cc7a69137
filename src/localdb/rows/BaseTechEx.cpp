/*
 * Finds the cost of one technology level by comparing both numbers row by row.
 */
#include "localdb/rows/BaseTechEx.h"

#include "base/BMLog.h"
#include "base/Search.h"
#include "localdb/RowTable.h"

Ref<BaseTechEx> BaseTechEx::create(int techId, int techLevel) {
    BaseTechEx* level = findFirst(rowsOf<BaseTechEx>().getRows(), [=](const BaseTechEx& row) {
        return row.getTechId() == techId && row.getTechLevel() == techLevel;
    });
    // Asking for the level behind the last one also ends here, so a miss is only a debug message.
    if (level == nullptr) LOG_DEBUG("Get 0 rows: technology %d at level %d", techId, techLevel);
    return level;
}
