/*
 * Answers whether a village leads on to a wonder, and which one there is still to take. No gate,
 * no wonder nearby and none seen all end in the same 0.
 */
#include "uikit/maps/WonderGate.h"

#include "base/NodeId.h"
#include "localdb/NodeMgr.h"
#include "model/DataModel.h"
#include "model/role/Role.h"
#include "model/world/Scouted.h"
#include "model/world/Wonders.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/maps/Sides.h"

bool isGateToWonder(int nodeId) {
    const NodePlace cell = resolve(nodeId);
    return getMyRole()->getAllianceId() != 0 && NodeMgr::sharedInstance().canAttackWonder(cell.x, cell.y);
}

int findWonderToTake(int village) {
    const Ref<BaseWonderLoc> wonder = isGateToWonder(village) ? findNearestWonder(village) : nullptr;
    const getMapInfo_NodeInfo* place = wonder != nullptr ? findSeenPlace(getNodeId(*wonder)) : nullptr;
    if (place == nullptr) return 0;
    // A wonder without a holder's name counts as Yellow, so a free one is given back like one that
    // others hold.
    const FlagType side = place->occupyname().empty() ? FlagType::Yellow : getHoldersSide(*place);
    // Nobody has to go on to what is theirs already.
    return side == FlagType::Blue || side == FlagType::Green ? 0 : place->nodeid();
}
