/*
 * Looks a daily mission up by its key; an unknown id is logged and gives null.
 */
#include "localdb/rows/MissionDailyCfg.h"

#include "base/BMLog.h"
#include "localdb/RowTable.h"

Ref<MissionDailyCfg> MissionDailyCfg::createById(int id) {
    MissionDailyCfg* row = rowsOf<MissionDailyCfg>().find(id);
    if (row == nullptr) LOG_DEBUG("get daily mission config data failed! (%d)", id);
    return row;
}
