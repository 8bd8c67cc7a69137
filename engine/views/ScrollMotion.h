#pragma once

/// Where something that is dragged along one axis may rest.
struct ScrollRange {
    float low = 0;
    float high = 0;

    float clamp(float at) const { return at < low ? low : (at > high ? high : at); }
};

/// The way of something that is dragged along one axis: it follows the finger, glides on when it is let go, and springs
/// back from beyond its ends.
class ScrollMotion {
public:
    void hold();
    /// The finger has moved.
    void drag(float by) { m_fDragged += by; }
    void letGo() { m_bHeld = false; }
    /// It goes no further than back to its ends.
    void slowDown() { m_fSpeed = 0; }
    void stop();
    bool isHeld() const { return m_bHeld; }
    /// Held, or on its way.
    bool isMoving() const { return m_bMoving; }
    /// Where it is after this much time. While it is held it stays, and the finger's speed is measured.
    float step(float at, float seconds, const ScrollRange& range, bool bounces);

private:
    float springBack(float at, float end, float seconds);

    float m_fDragged = 0;
    /// Units per second.
    float m_fSpeed = 0;
    bool m_bHeld = false;
    bool m_bMoving = false;
};
