/*
 * Looks up a chapter by its id and logs when there is none, returning null.
 */
#include "localdb/rows/BaseCopy.h"

#include "base/BMLog.h"
#include "localdb/RowTable.h"

Ref<BaseCopy> BaseCopy::createWithId(int64_t id) {
    BaseCopy* row = rowsOf<BaseCopy>().find(id);
    if (row == nullptr) LOG_DEBUG("Get 0 rows: chapter %d", id);
    return row;
}
