#pragma once

#include "engine/scene/Node.h"

/// The pulsing frame that shows the player what to tap, with a pointing finger where asked for. It goes around its
/// place.
class AnimCircleLayer final : public Node {
public:
    static constexpr int kTag = 9527;
    static constexpr int kZOrder = 7;

    /// Around something of this size, or as large as its picture.
    static Ref<AnimCircleLayer> create(bool withFinger, Size around = {}) {
        return make<AnimCircleLayer>(withFinger, around);
    }
    bool init(bool withFinger, Size around);

    void surround(Size size);
};
