/*
 * Makes wild land either as a copy of another node or from the single number that packs its kind,
 * its level and its fallen guards.
 */
#include "model/world/WildNode.h"

#include "base/Format.h"

Ref<WildNode> WildNode::create(const WildNode& other) {
    auto node = create();
    node->setId(other.getId());
    node->setNodeId(other.getNodeId());
    node->setWildId(other.getWildId());
    node->setLevel(other.getLevel());
    node->setFallen(other.getFallen());
    node->setMillisBorn(other.getMillisBorn());
    node->setMillisLife(other.getMillisLife());
    node->setIsOccupied(other.getIsOccupied());
    return node;
}

// Sets only the three packed fields; the id, the node and the times are left to the caller.
Ref<WildNode> WildNode::create(int baseWildId) {
    auto node = create();
    node->setBaseWildId(baseWildId);
    return node;
}

void WildNode::setBaseWildId(int baseWildId) {
    // The last three digits are the level, the three before them the kind, and the rest the
    // fallen: 250'025'021 gives level 21, kind 25 and 250 thousandths.
    setWildId(baseWildId % 1'000'000 / 1000);
    setLevel(baseWildId % 1000);
    setFallen(baseWildId / 1'000'000);
}

std::string WildNode::toString() const {
    return formatStr("id=%d, nodeId=%d, wildId=%d, level=%d, millisBorn=%lld, millisLife = %lld, isOccupied=%d",
                     getId(), getNodeId(), getWildId(), getLevel(), getMillisBorn(), getMillisLife(), getIsOccupied());
}
