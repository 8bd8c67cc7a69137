#pragma once

#include <cstdint>

#include "engine/scene/Node.h"
#include "model/ModelTypes.h"
#include "uikit/TextLook.h"

/// "You have:", the sign of a thing, and how much there is of it: red where it doesn't do.
class HeldTag final : public Node {
public:
    /// On a ground, no wider than its room, where that isn't 0.
    static Ref<HeldTag> create(float letters, const ValueLook& ground, float room = 0) {
        return make<HeldTag>(letters, ground, room);
    }
    bool init(float letters, const ValueLook& ground, float room);

    void show(RsType what, int64_t price);

private:
    float m_fLetters = 0;
    ValueLook m_oGround;
    float m_fRoom = 0;
};
