#pragma once

#include "engine/scene/Node.h"

/// What the hand shows of a control, in the window: all that is seen of a building, of others the part that hears taps.
Rect getPointedArea(const Node& control);

/// Shows the player what to press next: a pulsing frame around it, and a hand. It follows wherever the control goes.
class RookieGuide final : public Node {
public:
    static Ref<RookieGuide> create() { return make<RookieGuide>(); }
    bool init() override;

    /// Null points at nothing.
    void pointAt(const Node* control);

private:
    void follow();
    void surround(Size size);
    void addHand();

    Weak<const Node> m_pControl;
    Node* m_pFrame = nullptr;
    Node* m_pHand = nullptr;
    /// From the hand's tip to its far corner, when it is drawn back.
    Point m_oReach;
};
