#pragma once

#include "engine/core/Callback.h"
#include "engine/views/Scroller.h"

class ScrollView;

struct ScrollViewOptions {
    /// Of the view; the content is as large as the container.
    Size size;
    Direction direction = Direction::Vertical;
    /// Holds what scrolls; an empty one is made when not given.
    Ref<Node> container;
    /// Whether a drag may go beyond the ends, to spring back when the finger is lifted.
    bool bounces = true;
    int priority = 0;
    /// On every change of the offset.
    Callback<ScrollView*> scrolled;
};

/// Shows a part of its container, which the player drags along one axis. What scrolls is added to the container.
///
/// The offset is the container's position: (0, 0) shows the bottom and the left end. Touches are claimed but never
/// swallowed, so that buttons in the content work; they aren't clipped either.
class ScrollView : public Node {
public:
    ScrollView();
    static Ref<ScrollView> create(const ScrollViewOptions& options);
    bool init(const ScrollViewOptions& options);

    Node* getContainer() const { return m_oScroller.getContainer(); }
    void setContainer(const Ref<Node>& container) { m_oScroller.setContainer(container); }
    /// Empties the container.
    void removeAll() override;
    Direction getDirection() const { return m_oScroller.getDirection(); }
    virtual void setDirection(Direction direction) { m_oScroller.setDirection(direction); }
    bool isBouncing() const { return m_oScroller.isBouncing(); }
    void setBouncing(bool bounces) { m_oScroller.setBouncing(bounces); }

    Point getOffset() const { return m_oScroller.getOffset(); }
    /// Any offset; it is neither clamped nor corrected. Takes as long as told.
    void setOffset(Point offset, float seconds = 0) { m_oScroller.setOffset(offset, seconds); }
    /// The offset that shows the top of the content; shorter content rests there too.
    Point getTopOffset() const { return m_oScroller.getTopOffset(); }
    void scrollToTop() { setOffset(getTopOffset()); }
    bool isDragged() const { return m_oScroller.isHeld(); }

    bool hearsTouchesWhileHidden() const override { return false; }
    bool touchBegan(const Touch& touch) override;
    void touchMoved(const Touch& touch) override;
    void touchEnded(const Touch& touch) override;
    void touchCancelled(const Touch& touch) override;
    void onExit() override;

protected:
    /// Called on every change of the offset, before it is reported.
    virtual void offsetChanged() {}

private:
    Callback<ScrollView*> m_oScrolled;
    Scroller m_oScroller;
    int m_iFinger = 0;
};
