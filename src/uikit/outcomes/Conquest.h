#pragma once

#include "engine/scene/Node.h"
#include "uikit/outcomes/Outcome.h"

/// Land that the player has taken: his flag goes up on it, and what it brings him stands before it. Its foot is in the
/// middle, and nothing reaches higher than the room.
class Conquest final : public Node {
public:
    static Ref<Conquest> create(const TakenLand& land, float room) { return make<Conquest>(land, room); }
    bool init(const TakenLand& land, float room);

private:
    void addGain(const TakenLand& land, float y);
};
