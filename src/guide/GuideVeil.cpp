#include "guide/GuideVeil.h"

#include <cmath>
#include <numbers>

#include "engine/scene/Stage.h"
#include "engine/views/TableCell.h"
#include "uikit/BMLayout.h"
#include "uikit/WindowArea.h"
#include "uikit/widgets/RookieGuide.h"

namespace {

constexpr ColorAlpha kVeil{34, 18, 10, 58};
constexpr int kCorners = 200;
/// Of the longer side of what it shows.
constexpr float kHoleRadius = 1.1f;
constexpr float kSmallestHole = 90;
constexpr float kSoftEdge = 14;
/// Around a board, and how round its corners are.
constexpr float kBoardEdge = 16;
constexpr float kBoardCorner = 30;
/// Boards are lower than the window.
constexpr float kHighestBoard = 0.9f;

Point getMiddle(const Rect& area) {
    return {area.x + area.width / 2, area.y + area.height / 2};
}

Rect widen(const Rect& area, float edge) {
    return {area.x - edge, area.y - edge, area.width + 2 * edge, area.height + 2 * edge};
}

/// What the player shall read before he presses a control lies in the light as well: the whole board of an open screen.
/// On maps and in the bars around them only the row of a list, if any.
Rect findBoard(const Node& control) {
    Rect board = getPointedArea(control);
    Rect row;
    for (const Node* around = control.getParent(); around != nullptr; around = around->getParent()) {
        if (around->isModal()) return widen(board, BMLayout::toUnits(kBoardEdge));
        const Rect area = getAreaInWindow(*around);
        if (dynamic_cast<const TableCell*>(around) != nullptr) row = area;
        if (area.height > 0 && area.height < kHighestBoard * stage().size().height) board = board.united(area);
    }
    return row;
}

/// Round where the corners reach as far as half its sides.
std::vector<Point> makeHole(const Rect& area, float corner) {
    const Rect inner = widen(area, -corner);
    std::vector<Point> corners;
    for (int i = 0; i < kCorners; ++i) {
        const float angle = 2 * std::numbers::pi_v<float> * (static_cast<float>(i) + 0.5f) / kCorners;
        const Point way{std::cos(angle), std::sin(angle)};
        corners.push_back(Point{way.x > 0 ? inner.right() : inner.x, way.y > 0 ? inner.top() : inner.y} + way * corner);
    }
    return corners;
}

}  // namespace

bool GuideVeil::init() {
    if (!DimSheet::init(kVeil)) return false;
    // Twice as large as the window, so that it covers it wherever its middle lies.
    setContentSize(getContentSize() * 2);
    setVisible(false);
    return true;
}

void GuideVeil::light(const Node& shown) {
    const Rect area = getPointedArea(shown);
    const Rect board = findBoard(shown);
    float corner = BMLayout::toUnits(kBoardCorner);
    m_oHole = board;
    if (board.width <= 0 && area.width > 2 * area.height) {
        m_oHole = widen(area, BMLayout::toUnits(kBoardEdge));
    } else if (board.width <= 0) {
        corner = std::max(kHoleRadius * std::max(area.width, area.height), BMLayout::toUnits(kSmallestHole));
        m_oHole = widen({getMiddle(area).x, getMiddle(area).y, 0, 0}, corner);
    }
    m_oHole.x -= getMiddle(area).x;
    m_oHole.y -= getMiddle(area).y;
    const float edge = BMLayout::toUnits(kSoftEdge);
    const Rect onVeil{m_oHole.x + getWidth() / 2, m_oHole.y + getHeight() / 2, m_oHole.width, m_oHole.height};
    setHole(makeHole(onVeil, corner), makeHole(widen(onVeil, -edge), corner - edge));
}

void GuideVeil::follow(const Node& shown) {
    setPosition(getMiddle(getPointedArea(shown)) - at(0.5f, 0.5f));
}

bool GuideVeil::isLit(const Node& shown, Point place) const {
    return m_oHole.contains(place - getMiddle(getPointedArea(shown)));
}
