#pragma once

#include "base/NodeType.h"
#include "model/Field.h"

/// A row of the list of occupied nodes.
class OccupyNode final : public Object {
public:
    static Ref<OccupyNode> create() { return Ref<OccupyNode>::adopt(new OccupyNode); }

    FIELD(int64_t, OccupyId)
    FIELD(std::string, NodeName)
    FIELD(std::string, RoleName)
    FIELD(std::string, AllianceName)
    FIELD(int, RoleLevel)
    FIELD(int, RaceId)
    FIELD(int, HallLevel)
    FIELD(bool, IsLevy)
    FIELD(int, NodeId)
    FIELD(::NodeType, NodeType)
};
