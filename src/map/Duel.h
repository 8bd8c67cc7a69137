#pragma once

#include "engine/scene/Node.h"

class Troop;
class WildNode;

/// Before a fight for wild land: the troop's leader and the first of the rebels face each other, large, before what
/// they fight for. Below them lies a dark strip for the odds.
class Duel final : public Node {
public:
    /// As a tall window's vista, and in its place.
    static Duel* addToTallWindow(Node* panel, const Troop& troop, const WildNode& wild);
    bool init(const Troop& troop, const WildNode& wild);

    Node* getPlate() const { return m_pPlate; }

private:
    Node* m_pPlate = nullptr;
};
