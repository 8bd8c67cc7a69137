#include "model/battle/GateRaid.h"

#include <algorithm>

#include "base/NodeType.h"
#include "model/DataModel.h"
#include "protocol/VLProtocol.pb.h"

bool isRaidOnGate(const battleEnd& battle) {
    // Lords come to take it, and are known by their ids.
    const auto areRiders = [](const auto& role) { return role.roleid() == 0; };
    return NodeType{battle.dstnodetype()} == NodeType::City && battle.dstnodeid() == getNodeIdOfMyCity() &&
           std::ranges::any_of(battle.roleinfo(), areRiders);
}
