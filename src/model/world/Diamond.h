#pragma once

#include "model/Field.h"
#include "model/ModelTypes.h"

/// A node of diamond ore that the player holds.
class Diamond final : public Object {
public:
    static Ref<Diamond> create() { return Ref<Diamond>::adopt(new Diamond); }

    FIELD(::AddRate, AddRate, ::AddRate::Normal)
    FIELD(int, NodeId)
    /// When the production began.
    FIELD(int64_t, Millis)
};
