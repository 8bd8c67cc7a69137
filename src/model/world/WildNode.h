#pragma once

#include "model/Field.h"

/// Wild land that a city holds.
class WildNode final : public Object {
public:
    static Ref<WildNode> create() { return Ref<WildNode>::adopt(new WildNode); }

    FIELD(int, Id)
    FIELD(int, NodeId)
    /// 11 gives grain, 12 iron; others give nothing.
    FIELD(int, WildId)
    FIELD(int, Level)
    /// Of its guards, in thousandths: the player has fought them before.
    FIELD(int, Fallen)
    FIELD(int64_t, MillisBorn)
    FIELD(int64_t, MillisLife)
    FIELD(bool, IsOccupied)
    /// The player has looked at it.
    FIELD(bool, IsKnown)

    static Ref<WildNode> create(const WildNode& other);
    /// The world writes what lies there, its level and the fallen as one number.
    static Ref<WildNode> create(int baseWildId);
    void setBaseWildId(int baseWildId);
    std::string toString() const;
};
