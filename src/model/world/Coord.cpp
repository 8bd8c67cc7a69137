/*
 * Turns a troop's node id into a point of the map and notes whether a hero leads it.
 */
#include "model/world/Coord.h"

#include "base/NodeId.h"
#include "model/troops/Troop.h"

Ref<Coord> Coord::parseFromTroop(const Troop& troop) {
    const NodePlace place = resolve(troop.getNodeId());
    auto coord = Coord::create();
    coord->setCoord({static_cast<float>(place.x), static_cast<float>(place.y)});
    coord->setHasHero(troop.getHeroId() != 0);
    return coord;
}
