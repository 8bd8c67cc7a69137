#pragma once

#include "engine/scene/Node.h"

class Sprite;

/// As long as the great mammoth is in the land, it plods over the meadow outside the town's
/// wall, but not where an army camps.
class Mammoth final : public Node {
public:
    /// On the map of the town: behind all that stands there.
    static constexpr int kZ = -1;

    static Ref<Mammoth> create(const Node& map) { return make<Mammoth>(map); }
    bool init(const Node& map);
    /// Whether a finger at this place of the window means it.
    bool isAt(Point ofWindow) const;

private:
    void look();
    void walk();

    Sprite* m_pBeast = nullptr;
};
