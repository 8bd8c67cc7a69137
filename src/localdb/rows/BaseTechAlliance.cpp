/*
 * Looks an alliance technology up by its id; a miss is logged and comes back as null.
 */
#include "localdb/rows/BaseTechAlliance.h"

#include "base/BMLog.h"
#include "localdb/RowTable.h"

Ref<BaseTechAlliance> BaseTechAlliance::create(int id) {
    BaseTechAlliance* row = rowsOf<BaseTechAlliance>().find(id);
    if (row == nullptr) LOG_DEBUG("Get 0 rows: alliance technology %d", id);
    return row;
}
