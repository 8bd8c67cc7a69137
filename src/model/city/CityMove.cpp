/*
 * Tells whether a city's troops allow it to move, and sends the requests that move the main city
 * to a chosen node or a random one.
 */
#include "model/city/CityMove.h"

#include <algorithm>

#include "model/Records.h"
#include "net/Request.h"

bool checkTroopAtMoveCity(const City& city) {
    return std::ranges::none_of(city.getTroopArray(), [&city](const Ref<Troop>& troop) {
        const TroopStatus status = troop->getStatus();
        // A troop that rests at another node counts as away too. Only Formed troops can block the
        // move.
        const bool isAway = troop->getNodeId() != city.getNodeId() || status == TroopStatus::Marching ||
                            status == TroopStatus::Battling;
        return troop->getType() == TroopType::Formed && isAway;
    });
}

void reqMoveCity(int nodeId, bool inDiamonds) {
    request(DataModel::sharedInstance(), "moveCity", {getMyRoleId(), getMyCity()->getId(), nodeId, inDiamonds});
}

void reqMoveCityByRandom(bool inDiamonds) {
    request(DataModel::sharedInstance(), "moveCityByRandom", {getMyRoleId(), getMyCity()->getId(), inDiamonds});
}
