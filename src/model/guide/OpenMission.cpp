/*
 * Looks up the main line's mission by its id and hands it out only when the route for its service
 * and event keys carries the given message.
 */
#include "model/guide/OpenMission.h"

#include "localdb/RowTable.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "net/Routes.h"

Ref<MissionPrimaryCfg> findOpenMission(std::string_view message) {
    const int id = Mission::getMissionPrimary()->getId();
    const Ref<MissionPrimaryCfg> row = isMissionOpen(id) ? rowsOf<MissionPrimaryCfg>().find(id) : nullptr;
    const Route* route = row != nullptr ? findRoute(row->getServiceKey(), row->getEventKey()) : nullptr;
    return route != nullptr && route->message == message ? row : nullptr;
}
