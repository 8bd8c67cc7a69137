#pragma once

#include <climits>
#include <cmath>
#include <limits>
#include <vector>

#include "engine/core/Color.h"
#include "engine/core/FramePool.h"
#include "engine/core/Geometry.h"
#include "engine/core/Scheduler.h"
#include "engine/render/Blend.h"

class Action;
class Renderer;
struct Touch;

/// Where a child goes, in one line: panel->add(label, {.at = {width / 2, 20}, .z = 1, .tag = 7}).
/// What is not given stays as the child has it.
struct Place {
    static constexpr float kAsIs = std::numeric_limits<float>::quiet_NaN();

    Point at{kAsIs, kAsIs};
    int z = INT_MIN;
    int tag = INT_MIN;
    Point anchor{kAsIs, kAsIs};
    float scale = kAsIs;
    /// In place of a scale: the child is as large as it can be within them.
    float width = kAsIs;
    float height = kAsIs;
};

/// A place in the scene with children. It sits at its position by its anchor, and draws nothing itself.
class Node : public TimerHolder {
public:
    static constexpr int kNoTag = -1;

    static Ref<Node> create();
    virtual bool init() { return true; }
    ~Node() override;

    // Children, ordered by z-order and then by arrival.

    /// Adds a child and gives it back. Null, or a child that has a parent, is refused with a log line: then null.
    template <class T>
    T* add(const Ref<T>& child, const Place& place = {}) {
        return addChild(child.get(), place) ? child.get() : nullptr;
    }
    template <class T>
    T* add(T* child, const Place& place = {}) {
        return addChild(child, place) ? child : nullptr;
    }
    /// A removed node hears nothing more, and lives at least until the frame ends.
    void remove(Node* child);
    void removeByTag(int tag);
    virtual void removeAll();
    void removeFromParent();
    const std::vector<Ref<Node>>& getChildren() const { return m_vecChildren; }
    Node* getParent() const { return m_pParent; }
    /// The first direct child with the tag.
    Node* getChildByTag(int tag) const;
    template <class T>
    T* child(int tag) const {
        return dynamic_cast<T*>(getChildByTag(tag));
    }
    bool isInside(const Node* ancestor) const;

    int getTag() const { return m_iTag; }
    void setTag(int tag) { m_iTag = tag; }
    int getZOrder() const { return m_iZOrder; }
    /// Puts the node last among its equals.
    void setZOrder(int z);

    /// Another one that looks the same, with copies of all children. Its own calls, listeners and data stay behind.
    /// Null, with a log line, for kinds that can't be copied.
    virtual Ref<Node> copy() const;

    // Place and size.

    Point getPosition() const { return m_oPosition; }
    virtual void setPosition(Point position) { m_oPosition = position; }
    void setPositionX(float x) { setPosition({x, m_oPosition.y}); }
    void setPositionY(float y) { setPosition({m_oPosition.x, y}); }
    /// Unscaled.
    const Size& getContentSize() const { return m_oContentSize; }
    virtual void setContentSize(Size size) { m_oContentSize = size; }
    float getWidth() const { return m_oContentSize.width; }
    float getHeight() const { return m_oContentSize.height; }
    /// A place in the node by fractions of its size: panel->add(title, {.at = panel->at(0.5f, 0.9f)}).
    Point at(float x, float y) const { return {x * getWidth(), y * getHeight()}; }
    Point getAnchor() const { return m_oAnchor; }
    virtual void setAnchor(Point anchor) { m_oAnchor = anchor; }
    /// Off: the node sits by its lower left corner whatever its anchor, and scales and turns about the anchor.
    bool isPlacedByAnchor() const { return m_bPlacedByAnchor; }
    void setPlacedByAnchor(bool placed) { m_bPlacedByAnchor = placed; }
    float getScale() const { return m_fScaleX; }
    float getScaleX() const { return m_fScaleX; }
    float getScaleY() const { return m_fScaleY; }
    virtual void setScale(float scale) { m_fScaleX = m_fScaleY = scale; }
    void setScale(float x, float y) {
        setScaleX(x);
        setScaleY(y);
    }
    virtual void setScaleX(float scale) { m_fScaleX = scale; }
    virtual void setScaleY(float scale) { m_fScaleY = scale; }
    /// Degrees, clockwise.
    float getRotation() const { return m_fRotation; }
    virtual void setRotation(float degrees) { m_fRotation = degrees; }
    /// A turn about the vertical axis, in degrees; seen from the front it narrows the node.
    float getTurn() const { return m_fTurn; }
    void setTurn(float degrees) { m_fTurn = degrees; }

    Affine getTransform() const;
    Affine getWorldTransform() const;
    Point toWorld(Point own) const { return getWorldTransform().apply(own); }
    Point toNode(Point world) const { return getWorldTransform().inverse().apply(world); }
    /// The node's rectangle in its parent's space.
    Rect getBoundingBox() const;
    bool containsWorldPoint(Point world) const { return isOn({0, 0, getWidth(), getHeight()}, world); }

    // Looks. Opacity and colour do not pass to children.

    bool isVisible() const { return m_bVisible; }
    virtual void setVisible(bool visible);
    bool isVisibleWithAncestors() const;
    uint8_t getOpacity() const { return m_iOpacity; }
    virtual void setOpacity(uint8_t opacity) { m_iOpacity = opacity; }
    Color getColor() const { return m_oColor; }
    virtual void setColor(Color color) { m_oColor = color; }
    /// How what the node draws mixes with what is there.
    Blend getBlend() const { return m_oBlend; }
    void setBlend(Blend blend) { m_oBlend = blend; }
    /// On: the subtree is drawn with this node's opacity on top of its own. The children's values do not change.
    void setPassesOpacity(bool passes) { m_bPassesOpacity = passes; }
    /// On: the node and its subtree are shown only inside its own rectangle. Touches are not clipped.
    bool isClipping() const { return m_bClipping; }
    void setClipping(bool clips) { m_bClipping = clips; }
    /// On: the node and its subtree only enliven the picture, as smoke does. Where nothing else moves for a while, they
    /// do so with fewer frames.
    bool isDecoration() const { return m_bDecoration; }
    void setDecoration(bool decorates) { m_bDecoration = decorates; }

    // The node's own timers: they start when it enters the running scene, rest while it is off stage, go on while it is
    // hidden, and end when it is removed.

    void schedule(const TimerCall& call, Timing timing = {}) { timers().schedule(this, call, timing); }
    /// The callback may belong to somebody else: the running scene calls screens that are not on stage yet.
    void scheduleOnce(const Callback<float>& call, float delay) {
        timers().schedule(this, call, {.every = 0, .repeats = 0, .delay = delay});
    }
    void unschedule(const TimerCall& call) { timers().unschedule(call); }
    void unschedule(std::string_view name) { timers().unschedule(this, name); }
    void unscheduleAll() { timers().unscheduleAll(this); }
    bool hasTimersRunning() const override;
    bool isLeavingWithScene() const override;

    // Actions, with the same life as the timers.

    Action* run(const Ref<Action>& action);
    void stopAction(Action* action);
    void stopActionByTag(int tag);
    void stopAllActions();
    bool hasActions() const;

    // Touch. A node that is switched on hears touches while it is on stage.

    bool isTouchEnabled() const { return m_bTouchEnabled; }
    /// May be called before the node is on stage, and twice with the same value. Never reaches descendants.
    virtual void setTouchEnabled(bool enabled);
    int getTouchPriority() const { return m_iTouchPriority; }
    /// Lower numbers are asked first. Counts from the next touch event on.
    virtual void setTouchPriority(int priority) { m_iTouchPriority = priority; }
    bool swallowsTouches() const { return m_bSwallowsTouches; }
    /// Whether a touch that this node claims ends the search for others.
    void setSwallowsTouches(bool swallows) { m_bSwallowsTouches = swallows; }
    bool isModal() const { return m_bModal; }
    /// On: while the node hears touches, no new one reaches what lies behind it, whatever the priorities.
    void setModal(bool modal) { m_bModal = modal; }
    /// Layers and sprites hear touches also while hidden. Menus, controls and views do not, and learn that a touch was
    /// cancelled when they go out of sight or are switched off.
    virtual bool hearsTouchesWhileHidden() const { return true; }
    /// What the player taps of it, in its own space; nothing of most nodes.
    virtual Rect getTouchedPart() const { return {}; }
    /// Whether a world point lies on it. Fingers hit more than that: see engine/touch/Fingers.h.
    virtual bool isTouchedAt(Point world) const { return isOn(getTouchedPart(), world); }
    /// Whether the node claims the touch.
    virtual bool touchBegan(const Touch&) { return false; }
    virtual void touchMoved(const Touch&) {}
    virtual void touchEnded(const Touch&) {}
    virtual void touchCancelled(const Touch&) {}

    // What screens keep with a node.

    Object* getUserData() const { return m_pUserData.get(); }
    /// Many screens build their contents in it.
    virtual void setUserData(const Ref<Object>& data) { m_pUserData = data; }

    // The stage.

    bool isRunning() const { return m_bRunning; }
    /// Overrides call this first.
    virtual void onEnter();
    /// Overrides call this last.
    virtual void onExit();

    /// Draws the node and its subtree; hidden nodes draw nothing.
    virtual void visit(Renderer& renderer, const Affine& parentToWorld, float passedOpacity);

protected:
    /// Draws the node itself. The opacity is its own with all that its ancestors pass on, from 0 to 1.
    virtual void draw(Renderer&, const Affine& /*toWorld*/, float /*opacity*/) {}
    void visitChildren(Renderer& renderer, const Affine& toWorld, float passedOpacity, bool behind);
    float opacityForChildren(float passedOpacity) const;
    virtual void childrenChanged() {}
    /// Another one of this kind that draws the same by itself; null when the kind can't be copied.
    virtual Ref<Node> copyAlone() const;
    /// Takes over what all nodes have: place, size and looks.
    void takeLooks(const Node& from);
    /// Ends the timers, actions, touches and observers of the node and its subtree.
    virtual void endAllCalls();

private:
    friend class Stage;
    friend class Composite;

    bool isOn(const Rect& part, Point world) const;
    bool addChild(Node* child, const Place& place);
    void insert(const Ref<Node>& child);
    /// Leaves the stage, if it is on it, and its parent.
    void depart();
    // Each enter has its leave, whatever the overrides of onEnter and onExit do.
    void enter();
    void leave();
    bool isStaying() const { return m_bRunning && !m_bLeaving; }

    std::vector<Ref<Node>> m_vecChildren;
    Node* m_pParent = nullptr;
    Ref<Object> m_pUserData;
    Point m_oPosition;
    Size m_oContentSize;
    Point m_oAnchor;
    float m_fScaleX = 1;
    float m_fScaleY = 1;
    float m_fRotation = 0;
    float m_fTurn = 0;
    int m_iTag = kNoTag;
    int m_iZOrder = 0;
    int m_iTouchPriority = 0;
    FrameMark m_oEntered;
    Color m_oColor;
    Blend m_oBlend;
    uint8_t m_iOpacity = 255;
    bool m_bVisible = true;
    bool m_bRunning = false;
    bool m_bLeaving = false;
    bool m_bPlacedByAnchor = true;
    bool m_bPassesOpacity = false;
    bool m_bClipping = false;
    bool m_bDecoration = false;
    bool m_bTouchEnabled = false;
    bool m_bSwallowsTouches = false;
    bool m_bModal = false;
};
