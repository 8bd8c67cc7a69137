#pragma once

#include "engine/scene/Node.h"

class MenuItem;

/// Whoever taps beside a window, a box or a help page leaves it, as by its close button. It must have been seen by
/// then, and nothing that he has written on it is lost that way.
class TapBeside final : public Node {
public:
    /// The panel ends at this part of its height; what stands above it lies beside the window.
    struct Frame {
        const Node* panel;
        float top = 1;
    };
    /// By itself it hears what nothing else there wants.
    static void addTo(Node& screen, const Frame& frame, MenuItem& close, int priority = 1);
    /// Whoever is asked only once doesn't lose the question by a tap beside it.
    static void removeFrom(Node& screen);
    bool init(const Frame& frame, MenuItem& close);

    bool hearsTouchesWhileHidden() const override { return false; }
    bool touchBegan(const Touch& touch) override;
    void touchEnded(const Touch& touch) override;

private:
    void see(float seconds);
    bool isBeside(Point place) const;

    Weak<const Node> m_pPanel;
    Weak<MenuItem> m_pClose;
    float m_fTop = 1;
    float m_fSeen = 0;
};
