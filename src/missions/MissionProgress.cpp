#include "missions/MissionProgress.h"

#include "base/Format.h"
#include "localdb/rows/MissionPrimaryCfg.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionDeed.h"

std::string describeProgress(const Mission& mission, const MissionPrimaryCfg& row) {
    const int wanted = getCountedDeeds(row);
    if (wanted <= 1 || mission.getStatus() == MissionStatus::Finished) return "";
    return formatStr(" (%lld/%d)", mission.getLastTime(), wanted);
}
