#pragma once

#include <functional>

#include "engine/scene/Node.h"
#include "engine/views/ScrollMotion.h"

enum class Direction : uint8_t { Vertical, Horizontal };

class Scroller;

/// Holds what scrolls, and tells of it when somebody else moves it.
class ScrollContainer : public Node {
public:
    void setPosition(Point position) override;

private:
    friend class Scroller;

    Scroller* m_pScroller = nullptr;
};

/// Moves a container below the view that shows a part of it, by a finger or by itself, along one axis.
///
/// The offset is the container's position: (0, 0) shows the bottom and the left end.
class Scroller {
public:
    /// The function hears of every change of the offset.
    Scroller(Node& view, std::function<void()> changed);
    Scroller(const Scroller&) = delete;
    Scroller& operator=(const Scroller&) = delete;
    ~Scroller() { watch(nullptr); }

    void setContainer(const Ref<Node>& container);
    Node* getContainer() const { return m_pContainer.get(); }
    void setDirection(Direction direction);
    Direction getDirection() const { return m_eDirection; }
    void setBouncing(bool bounces) { m_bBounces = bounces; }
    bool isBouncing() const { return m_bBounces; }

    Point getOffset() const { return m_pContainer->getPosition(); }
    /// Any offset; it is neither clamped nor corrected. Takes as long as told.
    void setOffset(Point offset, float seconds);
    /// The offset that shows the top of the content; shorter content rests there too.
    Point getTopOffset() const;

    void hold();
    void follow(const Touch& touch);
    /// The content moves on with the next frame, when everybody has heard of the release.
    void letGo() { m_oMotion.letGo(); }
    bool isHeld() const { return m_oMotion.isHeld(); }
    /// Whether the finger has gone so far along the axis that it scrolls rather than taps.
    bool isDragged(const Touch& touch) const;

private:
    friend class ScrollContainer;

    /// Tells content that somebody has rebuilt.
    struct Mark {
        Size size;
        const Node* first = nullptr;
        const Node* last = nullptr;
        size_t children = 0;
        friend bool operator==(const Mark&, const Mark&) = default;
    };
    struct Way {
        Point from;
        Point to;
        float seconds = 0;
        float passed = 0;
    };

    void watch(Scroller* scroller) const;
    void report();
    void remember();
    Mark getMark() const;
    ScrollRange getRange() const;
    /// A finger's way, as the offset counts it: a mirrored strip begins on the right.
    float alongOffset(Point way) const;
    float along(Point point) const { return m_eDirection == Direction::Vertical ? point.y : point.x; }
    void moveTo(Point offset);
    void moveAlong(float offset);
    void start();
    void advance(float seconds);
    void goOnWay(float seconds);
    /// Ends what moves by itself.
    void rest();

    Node& m_oView;
    std::function<void()> m_oChanged;
    Ref<Node> m_pContainer;
    ScrollMotion m_oMotion;
    Point m_oReported;
    // As they were after the last move of its own.
    Point m_oOffset;
    Mark m_oMark;
    Way m_oWay;
    Direction m_eDirection = Direction::Vertical;
    bool m_bBounces = true;
};
