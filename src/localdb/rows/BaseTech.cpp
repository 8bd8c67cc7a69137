/*
 * Searches by unlock level, which is not the table's key, so it scans for the first match.
 */
#include "localdb/rows/BaseTech.h"

#include "base/Search.h"
#include "localdb/RowTable.h"

Ref<BaseTech> BaseTech::create(int seminaryLevel) {
    return findFirst(rowsOf<BaseTech>().getRows(),
                     [=](const BaseTech& row) { return row.getUnlockLevel() == seminaryLevel; });
}
