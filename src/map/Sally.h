#pragma once

#include "engine/scene/Node.h"

class Troop;

/// The first men of a troop come out of their gate, its leader ahead, and go this way. Then they are gone.
class Sally final : public Node {
public:
    static Ref<Sally> create(const Troop& troop, Point way) { return make<Sally>(troop, way); }
    bool init(const Troop& troop, Point way);

    static constexpr float kSeconds = 3.4f;
};
