/*
 * Looks a main-line mission up by its key; an unknown id is logged and gives null.
 */
#include "localdb/rows/MissionPrimaryCfg.h"

#include "base/BMLog.h"
#include "localdb/RowTable.h"

Ref<MissionPrimaryCfg> MissionPrimaryCfg::createById(int id) {
    MissionPrimaryCfg* row = rowsOf<MissionPrimaryCfg>().find(id);
    if (row == nullptr) LOG_DEBUG("get the primary mission config data failed! (%d)", id);
    return row;
}
