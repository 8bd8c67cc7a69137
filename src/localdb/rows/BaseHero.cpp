/*
 * Looks a hero kind up by its key; a miss is logged and comes back as null.
 */
#include "localdb/rows/BaseHero.h"

#include "base/BMLog.h"
#include "localdb/RowTable.h"

Ref<BaseHero> BaseHero::create(int64_t heroId) {
    BaseHero* row = rowsOf<BaseHero>().find(heroId);
    if (row == nullptr) LOG_DEBUG("Get 0 rows: hero %d", heroId);
    return row;
}
