#pragma once

#include "base/SceneTable.h"
#include "engine/scene/Layer.h"

class Sprite;

/// Covers the running scene while a request waits for its answer: it takes every touch, shows a small spinning
/// flower on the tapped button after a moment, and goes when the answer comes. After 30 s it reports the time-out.
///
/// While the connection is away there is no limit: then the cover waits for the login that follows.
class BMModalLayer final : public Layer {
public:
    static constexpr int kTag = iTAG_WAIT_LAYER;

    /// Covers the running scene until the message is answered. There is one cover at most: the last request's.
    static void cover(int messageId);

    static Ref<BMModalLayer> create() { return make<BMModalLayer>(); }
    bool init() override;
    void onEnter() override;

private:
    void placeFlower(Point place, float size);
    void await(int messageId);
    void eventRmSelfOrNot(const int& messageId);
    void check(float seconds);
    void turnFlower(float seconds);

    Sprite* m_pFlower = nullptr;
    int m_iMsgId = 0;
    // Seconds that the program ran: nobody waits while it rests, or because a clock was set.
    float m_fWaited = 0;
    float m_fShown = 0;
};
