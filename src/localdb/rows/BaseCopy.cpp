#include "localdb/rows/BaseCopy.h"

#include "base/BMLog.h"

Ref<BaseCopy> BaseCopy::createWithId(int64_t id) {
    auto row = readRow<BaseCopy>("SELECT * FROM base_copy_select WHERE Id=?;", {id});
    if (row == nullptr) LOG_DEBUG("Get 0 rows: chapter %d", id);
    return row;
}
