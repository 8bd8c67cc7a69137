#include "localdb/rows/CopyDataCfg.h"

#include "base/BMLog.h"

Ref<CopyDataCfg> CopyDataCfg::create(int chapter, int difficulty, int stage) {
    auto row =
        readRow<CopyDataCfg>("SELECT * FROM base_copy WHERE Id=? AND Type=? AND Toll=?;", {chapter, difficulty, stage});
    if (row == nullptr) LOG_DEBUG("Get 0 rows: chapter %d, difficulty %d, stage %d", chapter, difficulty, stage);
    return row;
}

std::vector<Ref<CopyDataCfg>> CopyDataCfg::createAll(int chapter, int difficulty) {
    return readRows<CopyDataCfg>("SELECT * FROM base_copy WHERE Id=? AND Type=?;", {chapter, difficulty});
}
