#pragma once

#include "engine/scene/Node.h"

/// What the hand shows of a control, in the window: all that is seen of a building, of others the part that hears taps.
Rect getPointedArea(const Node& control);

/// Shows the player what to press next: a pulsing frame around it, and a hand. It follows wherever the control goes.
/// The hand comes from the side where it hides the least of what can be read or pressed.
class RookieGuide final : public Node {
public:
    static Ref<RookieGuide> create() { return make<RookieGuide>(); }
    bool init() override;

    /// Null points at nothing.
    void pointAt(const Node* control);
    /// Only the frame, where several things are offered.
    void hideHand() { m_bHasHand = false; }
    /// A soft light in place of frame and hand, for somebody who knows the way.
    void setGlow(bool isGlowing);
    /// Calls whoever has tapped elsewhere.
    void hop();
    /// Whether it shows what lies at a place in the window.
    bool shows(Point place) const { return getShownArea().contains(place); }
    /// What it shows, in the window; empty while it points at nothing.
    Rect getShownArea() const { return isVisible() && m_pControl != nullptr ? m_oArea : Rect{}; }

private:
    void follow();
    void surround(Size size);
    void addHand();
    /// Near the window's edge the hand is smaller, so that nothing of it is cut off.
    float getFittingScale(Point tip, Point side) const;
    /// Looks at all that is in sight, so only once the control rests.
    void placeHand(const Node& control, const Rect& area);
    /// How much it hides there of what can be read, and of other buttons.
    float placeHand(const Node& control, const Rect& area, float largest);

    Weak<const Node> m_pControl;
    Node* m_pFrame = nullptr;
    Node* m_pHand = nullptr;
    Size m_oHandSize;
    /// Where the control was, and whether the hand has been placed since.
    Rect m_oArea;
    /// Where somebody speaks.
    Rect m_oWords;
    bool m_bIsPlaced = false;
    bool m_bHasHand = true;
    bool m_bGlows = false;
};
