#pragma once

#include "engine/scene/Node.h"

/// The pulsing frame that shows the player what to tap, with a pointing finger where asked for. It goes around its
/// place.
class AnimCircleLayer final : public Node {
public:
    static constexpr int kTag = 9527;
    static constexpr int kZOrder = 7;

    static Ref<AnimCircleLayer> create(bool withFinger) { return make<AnimCircleLayer>(withFinger); }
    bool init(bool withFinger);
};
