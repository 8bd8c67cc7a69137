#pragma once

/// A panel that slides in from the edge of the window when it has something to say.
class SlidingPanel {
public:
    virtual ~SlidingPanel() = default;
    virtual bool isInSight() const = 0;
};
