#pragma once

#include "engine/core/Callback.h"
#include "engine/views/ScrollMotion.h"
#include "engine/visuals/ClipNode.h"

class ScrollView;

enum class Direction : uint8_t { Vertical, Horizontal };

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
class ScrollView : public ClipNode {
public:
    static Ref<ScrollView> create(const ScrollViewOptions& options);
    bool init(const ScrollViewOptions& options);

    Node* getContainer() const { return m_pContainer; }
    void setContainer(const Ref<Node>& container);
    /// Empties the container.
    void removeAll() override;
    Direction getDirection() const { return m_eDirection; }
    virtual void setDirection(Direction direction);
    bool isBouncing() const { return m_bBounces; }
    void setBouncing(bool bounces) { m_bBounces = bounces; }

    Point getOffset() const { return m_pContainer->getPosition(); }
    /// Any offset; it is neither clamped nor corrected. Takes as long as told.
    void setOffset(Point offset, float seconds = 0);
    /// The offset that shows the top of the content; shorter content rests there too.
    Point getTopOffset() const { return {getOffset().x, getHeight() - m_pContainer->getHeight()}; }
    void scrollToTop() { setOffset(getTopOffset()); }
    bool isDragged() const { return m_oMotion.isHeld(); }

    void setVisible(bool visible) override;
    void setTouchEnabled(bool enabled) override;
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
    /// Tells content that somebody has rebuilt or moved.
    struct Mark {
        Point m_oOffset;
        Size m_oSize;
        const Node* m_pFirst = nullptr;
        size_t m_iChildren = 0;
        friend bool operator==(const Mark&, const Mark&) = default;
    };
    struct Way {
        Point m_oFrom;
        Point m_oTo;
        float m_fSeconds = 0;
        float m_fPassed = 0;
    };

    Mark getMark() const;
    ScrollRange getRange() const;
    float along(Point point) const { return m_eDirection == Direction::Vertical ? point.y : point.x; }
    void moveTo(Point offset);
    void moveAlong(float offset);
    void advance(float seconds);
    void goOnWay(float seconds);
    /// Ends what moves by itself.
    void rest();

    Ref<Node> m_pContainer;
    Callback<ScrollView*> m_oScrolled;
    ScrollMotion m_oMotion;
    Mark m_oMark;
    Way m_oWay;
    int m_iFinger = 0;
    Direction m_eDirection = Direction::Vertical;
    bool m_bBounces = true;
};
