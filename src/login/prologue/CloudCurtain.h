#pragma once

#include "engine/scene/Node.h"

/// Clouds close before the player's eyes from both sides, and part again where he has come to meanwhile.
class CloudCurtain final : public Node {
public:
    static constexpr float kCloses = 0.85f;

    static Ref<CloudCurtain> create(Size size) { return make<CloudCurtain>(size); }
    bool init(Size size);
    /// It has gone then.
    void part();
};
