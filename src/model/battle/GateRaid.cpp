#include "model/battle/GateRaid.h"

#include "base/NodeType.h"
#include "model/DataModel.h"
#include "protocol/VLProtocol.pb.h"

bool isRaidOnGate(const battleEnd& battle) {
    return NodeType{battle.dstnodetype()} == NodeType::City && battle.dstnodeid() == getNodeIdOfMyCity() &&
           battle.walldefendinfo().empty() && !battle.roleinfo().empty();
}
