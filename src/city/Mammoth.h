#pragma once

#include "engine/scene/Node.h"

class Sprite;

/// As long as the great mammoth is in the land, it plods over the meadow outside the town's
/// wall, but not where an army camps.
class Mammoth final : public Node {
public:
    /// Lies on the map of the town.
    static void addTo(Node& map);
    bool init(const Node& map);

private:
    void look();
    void walk();

    Sprite* m_pBeast = nullptr;
};
