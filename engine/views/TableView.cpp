#include "engine/views/TableView.h"

#include <algorithm>
#include <numeric>

#include "engine/controls/EditBox.h"
#include "engine/touch/Touch.h"

Ref<TableView> TableView::create(const TableViewOptions& options) {
    return make<TableView>(options);
}

bool TableView::init(const TableViewOptions& options) {
    m_oCellSize = options.cellSize;
    m_oFill = options.fill;
    m_oTouched = options.touched;
    m_oHighlighted = options.highlighted;
    m_oUnhighlighted = options.unhighlighted;
    return ScrollView::init({.size = options.size,
                             .direction = options.direction,
                             .container = nullptr,
                             .bounces = options.bounces,
                             .priority = options.priority,
                             .scrolled = options.scrolled});
}

void TableView::reload(int count) {
    const bool vertical = getDirection() == Direction::Vertical;
    reload(std::vector(static_cast<size_t>(std::max(count, 0)), vertical ? m_oCellSize.height : m_oCellSize.width));
}

void TableView::reload(std::vector<float> lengths) {
    m_iHighlighted = kNone;
    m_bEmptying = true;
    for (const auto& [index, cell] : std::exchange(m_mapCells, {})) cell->removeFromParent();
    // What lay in a cell may have reloaded the table as it left, and knows better.
    if (!std::exchange(m_bEmptying, false)) return;
    const float passed = m_vecEnds.empty() ? 0 : getPassed();

    std::partial_sum(lengths.begin(), lengths.end(), lengths.begin());
    m_vecEnds = std::move(lengths);
    showFrom(passed);
}

void TableView::showFrom(float passed) {
    const bool vertical = getDirection() == Direction::Vertical;
    const float view = vertical ? getHeight() : getWidth();
    const float first = std::clamp(passed, 0.0f, std::max(0.0f, getLength() - view));
    getContainer()->setContentSize(vertical ? Size{getWidth(), getLength()} : Size{getLength(), getHeight()});
    setOffset(vertical ? Point{getOffset().x, first + view - getLength()} : Point{-first, getOffset().y});
    showCells();
}

void TableView::scrollToCell(int index) {
    showFrom(getStart(std::min(index, getCount())));
}

float TableView::getPassed() const {
    if (getDirection() == Direction::Vertical) return getLength() + getOffset().y - getHeight();
    return -getOffset().x;
}

TableCell* TableView::getCell(int index) const {
    const auto found = m_mapCells.find(index);
    return found != m_mapCells.end() ? found->second.get() : nullptr;
}

void TableView::showCells() {
    // Cells of the old data would outlast the reload.
    if (m_bEmptying) return;
    const int64_t shows = ++m_lShows;
    const float from = getPassed();
    const float to = from + (getDirection() == Direction::Vertical ? getHeight() : getWidth());
    const auto first = static_cast<int>(std::upper_bound(m_vecEnds.begin(), m_vecEnds.end(), from) - m_vecEnds.begin());
    int last = first;
    while (last < getCount() && getStart(last) < to) ++last;

    std::vector<Ref<TableCell>> gone;
    std::erase_if(m_mapCells, [&](const auto& entry) {
        const auto& [index, cell] = entry;
        const bool seen = index >= first && index < last;
        if (!seen) gone.push_back(cell);
        return !seen;
    });
    for (const Ref<TableCell>& cell : gone) cell->removeFromParent();
    // What comes or leaves with a cell may reload or move the table, which then shows other cells already.
    for (int index = first; index < last && shows == m_lShows; ++index) {
        if (!m_mapCells.contains(index)) showCell(index);
    }
}

void TableView::showCell(int index) {
    const Ref<TableCell> cell = TableCell::create();
    const float start = getStart(index);
    const float end = m_vecEnds[static_cast<size_t>(index)];
    cell->m_iIndex = index;
    if (getDirection() == Direction::Vertical) {
        cell->setContentSize({getWidth(), end - start});
        cell->setPosition({0, getLength() - end});
    } else {
        cell->setContentSize({end - start, getHeight()});
        cell->setPosition({start, 0});
    }
    m_mapCells[index] = cell;
    getContainer()->add(cell);
    m_oFill(cell.get(), index);
}

void TableView::offsetChanged() {
    showCells();
}

void TableView::setContentSize(Size size) {
    const Size old = getContentSize();
    ScrollView::setContentSize(size);
    if (m_vecEnds.empty()) return;
    const bool isAcross = getDirection() == Direction::Vertical ? size.width != old.width : size.height != old.height;
    if (!isAcross) return showFrom(getPassed());
    // Cells are as wide as the table.
    std::vector<float> lengths(m_vecEnds.size());
    std::adjacent_difference(m_vecEnds.begin(), m_vecEnds.end(), lengths.begin());
    reload(std::move(lengths));
}

void TableView::setDirection(Direction direction) {
    const int count = getCount();
    m_vecEnds.clear();
    ScrollView::setDirection(direction);
    setOffset({});
    reload(count);
}

int TableView::findCell(const Touch& touch) const {
    for (const auto& [index, cell] : m_mapCells) {
        if (cell->containsWorldPoint(touch.location)) return index;
    }
    return kNone;
}

void TableView::unhighlight() {
    const int index = std::exchange(m_iHighlighted, kNone);
    if (index != kNone) m_oUnhighlighted(index);
}

bool TableView::touchBegan(const Touch& touch) {
    if (!ScrollView::touchBegan(touch)) return false;
    if (m_iHighlighted != kNone) return true;
    m_iHighlighted = findCell(touch);
    if (m_iHighlighted == kNone) return true;
    EditBox::endEditing();
    m_oHighlighted(m_iHighlighted);
    return true;
}

void TableView::touchMoved(const Touch& touch) {
    if (touch.movedSinceStart().length() > Touch::kListTapLength) unhighlight();
    ScrollView::touchMoved(touch);
}

void TableView::touchEnded(const Touch& touch) {
    ScrollView::touchEnded(touch);
    const int index = m_iHighlighted;
    unhighlight();
    if (index != kNone && index < getCount()) m_oTouched(index);
}

void TableView::touchCancelled(const Touch& touch) {
    ScrollView::touchCancelled(touch);
    unhighlight();
}
