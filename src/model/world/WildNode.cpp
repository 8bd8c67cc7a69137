#include "model/world/WildNode.h"

#include "base/Format.h"

Ref<WildNode> WildNode::create(const WildNode& other) {
    auto node = create();
    node->setId(other.getId());
    node->setNodeId(other.getNodeId());
    node->setWildId(other.getWildId());
    node->setLevel(other.getLevel());
    node->setMillisBorn(other.getMillisBorn());
    node->setMillisLife(other.getMillisLife());
    node->setIsOccupied(other.getIsOccupied());
    return node;
}

std::string WildNode::toString() const {
    return formatStr("id=%d, nodeId=%d, wildId=%d, level=%d, millisBorn=%lld, millisLife = %lld, isOccupied=%d",
                     getId(), getNodeId(), getWildId(), getLevel(), getMillisBorn(), getMillisLife(), getIsOccupied());
}
