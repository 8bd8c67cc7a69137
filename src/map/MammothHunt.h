#pragma once

#include "engine/core/Callback.h"
#include "engine/render/Sprite.h"

/// The world boss among those who hunt him, by night. He is as large as he has grown.
class MammothHunt final : public Node {
public:
    /// All feet stand so high, and what is above the sky is hidden by something else.
    struct Room {
        Size size;
        float foot;
        float sky;
    };
    /// From 0 on the first day to 1.
    static Ref<MammothHunt> create(float grown, const Room& room) { return make<MammothHunt>(grown, room); }
    bool init(float grown, const Room& room);

    /// He turns to the player and blows snow into his eyes, behind which something else may come.
    void provoke(const Callback<>& blinded);

private:
    void calm();

    Sprite* m_pScene = nullptr;
    Sprite* m_pBeast = nullptr;
    Sprite* m_pSnow = nullptr;
};
