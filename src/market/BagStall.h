#pragma once

#include "engine/scene/Node.h"
#include "model/ModelTypes.h"

/// How much of a resource lies in the player's bag, in props for which his storage has room.
int64_t countInBag(RsType type);

/// A stall with what he has already: it costs nothing, and a button leads to his bag.
class BagStall final : public Node {
public:
    static Ref<BagStall> create(RsType type, Size size) { return make<BagStall>(type, size); }
    bool init(RsType type, Size size);
};
