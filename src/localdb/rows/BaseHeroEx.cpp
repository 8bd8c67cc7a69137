#include "localdb/rows/BaseHeroEx.h"

#include "base/BMLog.h"
#include "localdb/RowTable.h"

Ref<BaseHeroEx> BaseHeroEx::create(int64_t newId) {
    BaseHeroEx* row = rowsOf<BaseHeroEx>().find(newId);
    if (row == nullptr) LOG_DEBUG("Get 0 rows: hero variant %d", newId);
    return row;
}

BaseHero* BaseHeroEx::getBaseHero() const {
    return rowsOf<BaseHero>().find(getNewId() / 100);
}
