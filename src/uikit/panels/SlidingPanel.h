#pragma once

/// A panel at the edge of the window that can be pushed out of the way.
class SlidingPanel {
public:
    virtual ~SlidingPanel() = default;
    /// In when it is out, and out when it is in.
    virtual void changeMoveState() = 0;
    virtual bool isInSight() const = 0;
};
