#include "localdb/rows/BaseTechAlliance.h"

#include "base/BMLog.h"

Ref<BaseTechAlliance> BaseTechAlliance::create(int id) {
    auto row = readRow<BaseTechAlliance>("SELECT * FROM base_AllianceTech WHERE id=?;", {id});
    if (row == nullptr) LOG_DEBUG("Get 0 rows: alliance technology %d", id);
    return row;
}
