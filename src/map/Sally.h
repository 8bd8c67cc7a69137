#pragma once

#include <vector>

#include "engine/scene/Node.h"

class Troop;

/// The first men of a troop come out of their gate, its leader ahead, and go from place to place. The last of them
/// gone, the player watches the march a little longer.
class Sally final : public Node {
public:
    static Ref<Sally> create(const Troop& troop, const std::vector<Point>& way) { return make<Sally>(troop, way); }
    bool init(const Troop& troop, const std::vector<Point>& way);
};
