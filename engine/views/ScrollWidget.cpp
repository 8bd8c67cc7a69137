/*
 * Scrolls a container and, as a list, lays its items out in a row or column. ItemContainer reports
 * children that come or go, and changes of gap, direction or size lead to arrange as well. That
 * measures the items, places them and resizes the content while keeping the scroll position.
 * Outside list mode arrange does nothing, and items stay where they were put.
 */
#include "engine/views/ScrollWidget.h"

namespace {

/// Tells its list when items come or go.
class ItemContainer : public ScrollContainer {
protected:
    void childrenChanged() override {
        // The cast gives null while the container has no parent, so nothing is arranged then.
        if (auto* list = dynamic_cast<ScrollWidget*>(getParent())) list->arrange();
    }
};

}  // namespace

ScrollWidget::ScrollWidget() : m_oScroller(*this, [this] { m_oScrolled(this); }) {}

Ref<ScrollWidget> ScrollWidget::create() {
    return make<ScrollWidget>();
}

bool ScrollWidget::init() {
    m_oScroller.setContainer(make<ItemContainer>());
    setClipping(true);
    setTouchEnabled(true);
    return Widget::init();
}

void ScrollWidget::removeAll() {
    m_oScroller.getContainer()->removeAll();
}

void ScrollWidget::setList(bool list, Direction direction) {
    m_bList = list;
    m_oScroller.setDirection(direction);
    arrange();
}

void ScrollWidget::setGap(float gap) {
    m_fGap = gap;
    arrange();
}

int ScrollWidget::getItemCount() const {
    return static_cast<int>(m_oScroller.getContainer()->getChildren().size());
}

Widget* ScrollWidget::getItem(int index) const {
    if (index < 0 || index >= getItemCount()) return nullptr;
    return dynamic_cast<Widget*>(m_oScroller.getContainer()->getChildren()[static_cast<size_t>(index)].get());
}

void ScrollWidget::insertItem(const Ref<Widget>& item, int index) {
    Node* content = m_oScroller.getContainer();
    // A copy, because the calls below change the order of the children. Inserting X at 1 into A,
    // B, C first gives A, B, C, X; then B and C move behind it: A, X, B, C. A negative index means
    // the front, one past the end appends.
    const std::vector<Ref<Node>> before = content->getChildren();
    if (content->add(item) == nullptr) return;
    // What is to follow the new item goes behind it, one by one.
    for (size_t i = static_cast<size_t>(std::max(index, 0)); i < before.size(); ++i) {
        before[i]->setZOrder(before[i]->getZOrder());
    }
    arrange();
}

void ScrollWidget::arrange() {
    if (!m_bList) return;
    const bool vertical = isVertical();
    // Starts one gap short, as there is none before the first item: heights 40 and 60 with a gap
    // of 10 give -10 + 50 + 70 = 110. The view's own length is the least, which also covers an
    // empty list.
    float length = -m_fGap;
    for (const Ref<Node>& item : m_oScroller.getContainer()->getChildren()) {
        const Size box = item->getBoundingBox().size();
        length += m_fGap + (vertical ? box.height : box.width);
    }
    const Size size =
        vertical ? Size{getWidth(), std::max(getHeight(), length)} : Size{std::max(getWidth(), length), getHeight()};
    placeItems(size);
    resizeContent(size);
}

void ScrollWidget::placeItems(Size size) {
    float passed = 0;
    for (const Ref<Node>& item : m_oScroller.getContainer()->getChildren()) {
        const Rect box = item->getBoundingBox();
        // The y axis points up, so a column is filled from the top: in a height of 200, an item of
        // 40 lies at 160 and the next of 60, after a gap of 10, at 90.
        const Point corner = isVertical() ? Point{(size.width - box.width) / 2, size.height - passed - box.height}
                                          : Point{passed, (size.height - box.height) / 2};
        // Shifts by the distance between the box and its goal, so the item's anchor doesn't
        // matter.
        item->setPosition(item->getPosition() + corner - box.origin());
        passed += m_fGap + (isVertical() ? box.height : box.width);
    }
}

void ScrollWidget::resizeContent(Size size) {
    Node* content = m_oScroller.getContainer();
    Point offset = m_oScroller.getOffset();
    // What was first in sight stays there, as far as the items reach.
    if (isVertical()) {
        // Must be worked out before the content gets its new height. In a view of 200, content of
        // 500 at -100 has 200 hidden above; grown to 600 it goes to -200, which still hides 200.
        const float passed = std::max(0.0f, content->getHeight() + offset.y - getHeight());
        offset.y = std::min(0.0f, passed + getHeight() - size.height);
    } else {
        offset.x = std::max(offset.x, getWidth() - size.width);
    }
    content->setContentSize(size);
    m_oScroller.setOffset(offset, 0);
}

void ScrollWidget::showPercent(float percent) {
    const float share = std::clamp(percent, 0.0f, 100.0f) / 100;
    const Node* content = m_oScroller.getContainer();
    const Point offset = m_oScroller.getOffset();
    if (isVertical()) {
        const float hidden = std::max(0.0f, content->getHeight() - getHeight());
        // 0 shows the top and 100 the bottom: content of 500 in a view of 200 hides 300, so 50
        // gives -300 + 150 = -150.
        m_oScroller.setOffset({offset.x, m_oScroller.getTopOffset().y + share * hidden}, 0);
    } else {
        m_oScroller.setOffset({-share * std::max(0.0f, content->getWidth() - getWidth()), offset.y}, 0);
    }
}

void ScrollWidget::setContentSize(Size size) {
    Widget::setContentSize(size);
    arrange();
}

void ScrollWidget::copyLooks(const Widget& from) {
    Widget::copyLooks(from);
    const auto& scroll = static_cast<const ScrollWidget&>(from);
    // Set directly, because setList below arranges with it anyway.
    m_fGap = scroll.m_fGap;
    m_oScroller.setBouncing(scroll.m_oScroller.isBouncing());
    setList(scroll.m_bList, scroll.m_oScroller.getDirection());
    // A list works out its content size from its items; a plain one has to take it over.
    if (!m_bList) m_oScroller.getContainer()->setContentSize(scroll.m_oScroller.getContainer()->getContentSize());
}
