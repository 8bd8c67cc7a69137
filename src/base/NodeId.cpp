/*
 * Packs a land and its coordinates into one node id, with 0 for what is out of range, and writes
 * an id's place as text.
 */
#include "base/NodeId.h"

#include "base/BMLog.h"

int combine(int land, int x, int y) {
    if (land < 1 || land > 7) {
        LOG_ERROR("Undefined landType[%d]", land);
        return 0;
    }
    if (x < 0 || x > 1023 || y < 0 || y > 1023) return 0;
    // Land 3 at (12,45) gives 3,012,045.
    return land * 1'000'000 + x * 1000 + y;
}

std::string getXYFromTroopNodeId(int nodeId) {
    const NodePlace place = resolve(nodeId);
    return formatStr("(%d,%d)", place.x, place.y);
}

std::string withPlace(const std::string& name, int nodeId) {
    return name + " " + getXYFromTroopNodeId(nodeId);
}
