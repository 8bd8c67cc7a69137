#include "localdb/rows/MissionDailyCfg.h"

#include "base/BMLog.h"

Ref<MissionDailyCfg> MissionDailyCfg::createById(int id) {
    auto row = readRow<MissionDailyCfg>("SELECT * FROM base_mission_daily WHERE Id=?;", {id});
    if (row == nullptr) LOG_DEBUG("get daily mission config data failed! (%d)", id);
    return row;
}
