/*
 * Tells whether a city burns: by its status bit, or until the end time kept in burntCities.
 */
#include "map/NodeStatus.h"

#include "base/BMClock.h"
#include "model/world/Neighbours.h"
#include "protocol/VLProtocol.pb.h"

bool doRoofsBurn(const getMapInfo_NodeInfo& city) {
    const auto burnt = burntCities().find(city.nodeid());
    return (city.citystatus() & kNodeBurning) != 0 ||
           (burnt != burntCities().end() && getMillisServer() < burnt->second);
}
