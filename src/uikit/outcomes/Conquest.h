#pragma once

#include "engine/scene/Node.h"

/// A village that the player has taken: his flag goes up on its tower, and what it brings him stands before it. Its
/// foot is in the middle, and nothing reaches higher than the room.
class Conquest final : public Node {
public:
    static Ref<Conquest> create(int nodeId, float room) { return make<Conquest>(nodeId, room); }
    bool init(int nodeId, float room);

private:
    void addGain(int nodeId, float y);
};
