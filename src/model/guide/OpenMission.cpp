#include "model/guide/OpenMission.h"

#include "localdb/RowTable.h"
#include "model/city/Building.h"
#include "model/city/CityHelper.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "net/Routes.h"

Ref<MissionPrimaryCfg> findOpenMission(std::string_view message) {
    const int id = Mission::getMissionPrimary()->getId();
    const Ref<MissionPrimaryCfg> row = isMissionOpen(id) ? rowsOf<MissionPrimaryCfg>().find(id) : nullptr;
    const Route* route = row != nullptr ? findRoute(row->getServiceKey(), row->getEventKey()) : nullptr;
    return route != nullptr && route->message == message ? row : nullptr;
}

const Building* findAskedBuilding(const MissionPrimaryCfg& mission) {
    const Building* first = CityHelper::getLowestBuilding(mission.getJudgeId1());
    const bool hasFirst = first != nullptr && first->getLevel() >= mission.getJudge1_value2();
    return hasFirst && mission.getJudgeId2() != 0 ? CityHelper::getLowestBuilding(mission.getJudgeId2()) : first;
}
