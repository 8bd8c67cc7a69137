#include "engine/views/Scroller.h"

#include "engine/scene/Mirror.h"
#include "engine/touch/Touch.h"

namespace {

constexpr const char* kTimer = "Scroller::advance";

}  // namespace

void ScrollContainer::setPosition(Point position) {
    Node::setPosition(position);
    if (m_pScroller != nullptr) m_pScroller->report();
}

Scroller::Scroller(Node& view, std::function<void()> changed) : m_oView(view), m_oChanged(std::move(changed)) {}

void Scroller::setContainer(const Ref<Node>& container) {
    if (m_oView.add(container) == nullptr) return;
    rest();
    watch(nullptr);
    const Ref<Node> old = std::exchange(m_pContainer, container);
    m_oReported = getOffset();
    watch(this);
    m_oView.remove(old);
}

void Scroller::watch(Scroller* scroller) const {
    if (auto* container = dynamic_cast<ScrollContainer*>(m_pContainer.get())) container->m_pScroller = scroller;
}

void Scroller::setDirection(Direction direction) {
    rest();
    m_eDirection = direction;
}

ScrollRange Scroller::getRange() const {
    const Size view = m_oView.getContentSize();
    const Size content = m_pContainer->getContentSize();
    if (m_eDirection == Direction::Horizontal) return {std::min(0.0f, view.width - content.width), 0};
    const float top = view.height - content.height;
    return {top, std::max(0.0f, top)};
}

Point Scroller::getTopOffset() const {
    return {getOffset().x, m_oView.getHeight() - m_pContainer->getHeight()};
}

void Scroller::setOffset(Point offset, float seconds) {
    rest();
    if (seconds <= 0) return moveTo(offset);
    m_oMotion.stop();
    m_oWay = {getOffset(), offset, seconds, 0};
    start();
}

void Scroller::moveTo(Point offset) {
    if (offset == getOffset()) return;
    m_pContainer->setPosition(offset);
    report();
    remember();
}

void Scroller::report() {
    if (std::exchange(m_oReported, getOffset()) != getOffset()) m_oChanged();
}

void Scroller::remember() {
    m_oOffset = getOffset();
    m_oMark = getMark();
}

void Scroller::moveAlong(float offset) {
    moveTo(m_eDirection == Direction::Vertical ? Point{getOffset().x, offset} : Point{offset, getOffset().y});
}

Scroller::Mark Scroller::getMark() const {
    const std::vector<Ref<Node>>& content = m_pContainer->getChildren();
    if (content.empty()) return {.size = m_pContainer->getContentSize()};
    return {m_pContainer->getContentSize(), content.front().get(), content.back().get(), content.size()};
}

void Scroller::start() {
    m_oView.schedule({&m_oView, kTimer, [this](float seconds) { advance(seconds); }});
}

void Scroller::rest() {
    m_oWay = {};
    // A finger goes on from wherever the content is put.
    if (m_oMotion.isHeld()) return m_oMotion.hold();
    m_oMotion.stop();
    m_oView.unschedule(kTimer);
}

void Scroller::advance(float seconds) {
    if (m_oWay.seconds > 0) return goOnWay(seconds);
    if (!m_oMotion.isHeld()) {
        // Whoever has moved the content has put it where it belongs; new content doesn't take over the old one's way.
        if (getOffset() != m_oOffset) return rest();
        if (getMark() != m_oMark) m_oMotion.slowDown();
    }
    const float at = m_oMotion.step(along(getOffset()), seconds, getRange(), m_bBounces);
    if (!m_oMotion.isMoving()) rest();
    moveAlong(at);
}

void Scroller::goOnWay(float seconds) {
    m_oWay.passed += seconds;
    const Way way = m_oWay;
    const bool there = way.passed >= way.seconds;
    if (there) rest();
    moveTo(there ? way.to : way.from + (way.to - way.from) * (way.passed / way.seconds));
}

void Scroller::hold() {
    rest();
    m_oMotion.hold();
    remember();
    start();
}

float Scroller::alongOffset(Point way) const {
    const bool isBackwards = m_eDirection == Direction::Horizontal && isMirrored(m_oView);
    return isBackwards ? -along(way) : along(way);
}

bool Scroller::isDragged(const Touch& touch) const {
    return std::abs(along(touch.movedSinceStart())) > Touch::kListTapLength;
}

void Scroller::follow(const Touch& touch) {
    if (!m_oMotion.isHeld()) return;
    const float by = alongOffset(m_oView.toNode(touch.location) - m_oView.toNode(touch.previous));
    const float offset = along(getOffset()) + by;
    m_oMotion.drag(by);
    moveAlong(m_bBounces ? offset : getRange().clamp(offset));
}
