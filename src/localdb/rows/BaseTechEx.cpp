#include "localdb/rows/BaseTechEx.h"

#include "base/BMLog.h"

Ref<BaseTechEx> BaseTechEx::create(int techId, int techLevel) {
    auto row = readRow<BaseTechEx>("SELECT * FROM base_tech_ex WHERE techId=? AND techLevel=?;", {techId, techLevel});
    if (row == nullptr) LOG_DEBUG("Get 0 rows: technology %d at level %d", techId, techLevel);
    return row;
}
