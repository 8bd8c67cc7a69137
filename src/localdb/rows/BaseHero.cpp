#include "localdb/rows/BaseHero.h"

#include "base/BMLog.h"

Ref<BaseHero> BaseHero::create(int64_t heroId) {
    auto row = readRow<BaseHero>("SELECT * FROM base_hero WHERE heroId=?;", {heroId});
    if (row == nullptr) LOG_DEBUG("Get 0 rows: hero %d", heroId);
    return row;
}
