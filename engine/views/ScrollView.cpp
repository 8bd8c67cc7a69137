#include "engine/views/ScrollView.h"

#include "engine/touch/TouchDispatcher.h"

Ref<ScrollView> ScrollView::create(const ScrollViewOptions& options) {
    return make<ScrollView>(options);
}

bool ScrollView::init(const ScrollViewOptions& options) {
    if (!ClipNode::init()) return false;
    setContentSize(options.size);
    m_eDirection = options.direction;
    m_bBounces = options.bounces;
    m_oScrolled = options.scrolled;
    setTouchPriority(options.priority);
    setTouchEnabled(true);
    setContainer(options.container != nullptr ? options.container : Node::create());
    return m_pContainer != nullptr;
}

void ScrollView::setContainer(const Ref<Node>& container) {
    if (add(container) == nullptr) return;
    rest();
    const Ref<Node> old = std::exchange(m_pContainer, container);
    remove(old);
}

void ScrollView::removeAll() {
    m_pContainer->removeAll();
}

void ScrollView::setDirection(Direction direction) {
    rest();
    m_eDirection = direction;
}

ScrollRange ScrollView::getRange() const {
    if (m_eDirection == Direction::Horizontal) return {std::min(0.0f, getWidth() - m_pContainer->getWidth()), 0};
    const float top = getHeight() - m_pContainer->getHeight();
    return {top, std::max(0.0f, top)};
}

void ScrollView::setOffset(Point offset, float seconds) {
    rest();
    if (seconds <= 0) return moveTo(offset);
    m_oMotion.stop();
    m_oWay = {getOffset(), offset, seconds, 0};
    schedule({this, &ScrollView::advance});
}

void ScrollView::moveTo(Point offset) {
    if (offset == getOffset()) return;
    m_pContainer->setPosition(offset);
    offsetChanged();
    m_oScrolled(this);
    m_oMark = getMark();
}

void ScrollView::moveAlong(float offset) {
    moveTo(m_eDirection == Direction::Vertical ? Point{getOffset().x, offset} : Point{offset, getOffset().y});
}

ScrollView::Mark ScrollView::getMark() const {
    const std::vector<Ref<Node>>& content = m_pContainer->getChildren();
    return {getOffset(), m_pContainer->getContentSize(), content.empty() ? nullptr : content.front().get(),
            content.size()};
}

void ScrollView::rest() {
    m_oWay = {};
    // A finger goes on from wherever the content is put.
    if (m_oMotion.isHeld()) return;
    m_oMotion.stop();
    unschedule({this, &ScrollView::advance});
}

void ScrollView::advance(float seconds) {
    if (m_oWay.m_fSeconds > 0) return goOnWay(seconds);
    // Whoever has rebuilt the content has put it where it belongs.
    if (!m_oMotion.isHeld() && getMark() != m_oMark) return rest();
    const float at = m_oMotion.step(along(getOffset()), seconds, getRange(), m_bBounces);
    if (!m_oMotion.isMoving()) rest();
    moveAlong(at);
}

void ScrollView::goOnWay(float seconds) {
    m_oWay.m_fPassed += seconds;
    const Way way = m_oWay;
    if (way.m_fPassed >= way.m_fSeconds) rest();
    const bool there = way.m_fPassed >= way.m_fSeconds;
    moveTo(there ? way.m_oTo : way.m_oFrom + (way.m_oTo - way.m_oFrom) * (way.m_fPassed / way.m_fSeconds));
}

bool ScrollView::touchBegan(const Touch& touch) {
    if (!containsWorldPoint(touch.m_oLocation)) return false;
    if (m_oMotion.isHeld()) return true;
    rest();
    m_iFinger = touch.m_iFinger;
    m_oMotion.hold();
    m_oMark = getMark();
    schedule({this, &ScrollView::advance});
    return true;
}

void ScrollView::touchMoved(const Touch& touch) {
    if (!m_oMotion.isHeld() || touch.m_iFinger != m_iFinger) return;
    const float by = along(toNode(touch.m_oLocation) - toNode(touch.m_oPrevious));
    const float offset = along(getOffset()) + by;
    m_oMotion.drag(by);
    moveAlong(m_bBounces ? offset : getRange().clamp(offset));
}

void ScrollView::touchEnded(const Touch& touch) {
    if (touch.m_iFinger != m_iFinger) return;
    // It moves on with the next frame, when everybody has heard of the release.
    m_oMotion.letGo();
}

void ScrollView::touchCancelled(const Touch& touch) {
    touchEnded(touch);
}

void ScrollView::setVisible(bool visible) {
    ClipNode::setVisible(visible);
    if (!visible) touches().cancel(this);
}

void ScrollView::setTouchEnabled(bool enabled) {
    if (!enabled) touches().cancel(this);
    ClipNode::setTouchEnabled(enabled);
}

void ScrollView::onExit() {
    m_oMotion.letGo();
    ClipNode::onExit();
}
