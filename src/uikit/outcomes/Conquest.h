#pragma once

#include "engine/scene/Node.h"
#include "uikit/outcomes/Outcome.h"

/// Land that the player has taken: his flag goes up on it, and what it brings him stands before it. Those who live
/// there are glad, or his own men where it is a castle. Its foot is in the middle, and nothing reaches higher than the
/// room.
class Conquest final : public Node {
public:
    /// The trophies at its sides leave no room for people.
    static Ref<Conquest> create(const Outcome& outcome, Size room, size_t trophies) {
        return make<Conquest>(outcome, room, trophies);
    }
    bool init(const Outcome& outcome, Size room, size_t trophies);

private:
    void addPlace(const TakenLand& land, bool burns);
    void addPeople(const Outcome& outcome, bool areLeft);
    void addGain(const TakenLand& land);

    Size m_oRoom;
};
