#pragma once

#include "model/Field.h"

/// What the player holds there.
enum class HeldPlace : int { City = 1, SmallWonder = 2, LargeWonder = 3, Village = 4 };

/// A row of the list of occupied nodes.
class OccupyNode final : public Object {
public:
    static Ref<OccupyNode> create() { return Ref<OccupyNode>::adopt(new OccupyNode); }

    FIELD(std::string, NodeName)
    FIELD(std::string, RoleName)
    FIELD(std::string, AllianceName)
    FIELD(int, RoleLevel)
    FIELD(int, RaceId)
    FIELD(int, HallLevel)
    FIELD(bool, IsLevy)
    FIELD(int, NodeId)
    FIELD(HeldPlace, NodeType)
};
