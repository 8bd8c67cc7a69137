/*
 * Picks stages by scanning the table: create narrows down to one stage, createAll to a chapter at
 * one difficulty.
 */
#include "localdb/rows/CopyDataCfg.h"

#include "base/BMLog.h"
#include "base/Search.h"
#include "localdb/RowTable.h"

Ref<CopyDataCfg> CopyDataCfg::create(int chapter, int difficulty, int stage) {
    CopyDataCfg* found = findFirst(rowsOf<CopyDataCfg>().getRows(), [=](const CopyDataCfg& row) {
        return row.getId() == chapter && row.getType() == difficulty && row.getGate() == stage;
    });
    // A caller that steps past the last stage also ends here, so a miss is not treated as an
    // error.
    if (found == nullptr) LOG_DEBUG("Get 0 rows: chapter %d, difficulty %d, stage %d", chapter, difficulty, stage);
    return found;
}

// Leaves the stage number out of the comparison, so it gathers the stages that create would find
// one by one.
std::vector<Ref<CopyDataCfg>> CopyDataCfg::createAll(int chapter, int difficulty) {
    return collect(rowsOf<CopyDataCfg>().getRows(),
                   [=](const CopyDataCfg& row) { return row.getId() == chapter && row.getType() == difficulty; });
}
