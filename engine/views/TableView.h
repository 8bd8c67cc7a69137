#pragma once

#include <map>
#include <vector>

#include "engine/views/ScrollView.h"
#include "engine/views/TableCell.h"

struct TableViewOptions {
    Size size;
    Direction direction = Direction::Vertical;
    Size cellSize;
    /// Puts something on an empty cell: fillCell(TableCell* cell, int index).
    Callback<TableCell*, int> fill;
    /// A tap on a cell, by its index. Highlighted is the cell under a finger, until it is lifted or drags the table.
    Callback<int> touched;
    Callback<int> highlighted;
    Callback<int> unhighlighted;
    bool bounces = true;
    int priority = 0;
    Callback<ScrollView*> scrolled;
};

/// A list that makes only the cells in sight, from the top down or from the left to the right. When its container is
/// mirrored before the first reload, it begins on the right.
///
/// reload(count) shows new data. It may be called from within every callback.
class TableView : public ScrollView {
public:
    static Ref<TableView> create(const TableViewOptions& options);
    bool init(const TableViewOptions& options);

    /// Fills all cells anew. What was first in sight stays there as far as the data reaches.
    void reload(int count);
    /// For cells that differ in length along the axis.
    void reload(std::vector<float> lengths);
    /// Shows this cell first, as far as the cells behind it reach.
    void scrollToCell(int index);
    int getCount() const { return static_cast<int>(m_vecEnds.size()); }
    /// Null while the cell is out of sight.
    TableCell* getCell(int index) const;

    void setContentSize(Size size) override;
    void setDirection(Direction direction) override;
    bool touchBegan(const Touch& touch) override;
    void touchMoved(const Touch& touch) override;
    void touchEnded(const Touch& touch) override;
    void touchCancelled(const Touch& touch) override;

protected:
    void offsetChanged() override;
    /// How far a cell lies from the beginning; the one behind the last begins where the table ends.
    float getStart(int index) const { return index > 0 ? m_vecEnds[static_cast<size_t>(index) - 1] : 0; }

private:
    static constexpr int kNone = -1;

    float getLength() const { return m_vecEnds.empty() ? 0 : m_vecEnds.back(); }
    /// How far the first point in sight lies from the beginning.
    float getPassed() const;
    /// Puts what lies so far from the beginning first in sight, as far as the cells reach.
    void showFrom(float passed);
    void showCells();
    void showCell(int index);
    int findCell(const Touch& touch) const;
    void unhighlight();

    Size m_oCellSize;
    Callback<TableCell*, int> m_oFill;
    Callback<int> m_oTouched;
    Callback<int> m_oHighlighted;
    Callback<int> m_oUnhighlighted;
    /// Where each cell ends, counted from the beginning.
    std::vector<float> m_vecEnds;
    std::map<int, Ref<TableCell>> m_mapCells;
    int m_iHighlighted = kNone;
    /// Counts the calls of showCells, so that one notices another within it.
    int64_t m_lShows = 0;
    /// While a reload takes the old cells away.
    bool m_bEmptying = false;
};
