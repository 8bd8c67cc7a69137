#include "localdb/rows/BaseHeroEx.h"

#include "base/BMLog.h"

Ref<BaseHeroEx> BaseHeroEx::create(int64_t newId) {
    auto row = readRow<BaseHeroEx>("SELECT * FROM base_hero_ex WHERE newId=?;", {newId});
    if (row == nullptr) {
        LOG_DEBUG("Get 0 rows: hero variant %d", newId);
        return nullptr;
    }
    row->m_pBaseHero = BaseHero::create(newId / 100);
    return row;
}
