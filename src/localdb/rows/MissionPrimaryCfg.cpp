#include "localdb/rows/MissionPrimaryCfg.h"

#include "base/BMLog.h"

Ref<MissionPrimaryCfg> MissionPrimaryCfg::createById(int id) {
    auto row = readRow<MissionPrimaryCfg>("SELECT * FROM base_mission_primary WHERE Id=?;", {id});
    if (row == nullptr) LOG_DEBUG("get the primary mission config data failed! (%d)", id);
    return row;
}
