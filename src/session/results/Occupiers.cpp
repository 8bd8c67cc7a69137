/*
 * Carries news of occupation and fire on a map node into the player's city there, if one stands on
 * it.
 */
#include "session/results/Occupiers.h"

#include "base/Search.h"
#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/role/Role.h"
#include "net/Notices.h"

City* findCityAt(int nodeId) {
    return findFirst(DataModel::sharedInstance()->getCityArray(),
                     [nodeId](const City& city) { return city.getNodeId() == nodeId; });
}

void changeOccupier(const NodeOccupier& occupier) {
    if (City* city = findCityAt(occupier.nodeId)) {
        // The id serves as a flag: 1 for a foreign holder, 0 for nobody or the player himself.
        city->setOccupyRoleId(!occupier.name.empty() && occupier.name != getMyRole()->getName() ? 1 : 0);
    }
    post("event_node_occupied", occupier);
}

void endBurning(int nodeId) {
    if (City* city = findCityAt(nodeId)) city->setStatus(city->getStatus() & ~kCityBurning);
}
