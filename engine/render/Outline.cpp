/*
 * Divides a picture into squares and tells which parts of it are worth painting. findSeen goes
 * through the rows of squares, has findSeenInRow trim each one at both ends, and joins neighbours
 * where that wastes little.
 */
#include "engine/render/Outline.h"

#include <algorithm>
#include <cmath>

#include "engine/render/Bitmap.h"

namespace {

constexpr int kSide = 8;

float areaOf(const Rect& part) {
    return part.width * part.height;
}

}  // namespace

Outline::Outline(const Bitmap& bitmap, int pixels)
    : m_iSide(kSide * pixels),
      m_iColumns((bitmap.width + kSide - 1) / kSide),
      m_iRows((bitmap.height + kSide - 1) / kSide),
      m_vecSquares(bitmap.findSeenSquares(kSide)) {}

// A part must not begin before the picture does, as the rows and columns index the squares.
std::vector<Rect> Outline::findSeen(const Rect& part, float worth) const {
    std::vector<Rect> seen;
    const int last = std::min(static_cast<int>(std::ceil(part.top() / m_iSide)), m_iRows);
    for (int row = static_cast<int>(part.y / m_iSide); row < last; ++row) {
        const Rect next = findSeenInRow(part, row);
        if (next.width <= 0) continue;
        const Rect both = seen.empty() ? next : seen.back().united(next);
        // Rows of 64 x 8 and 48 x 8 with the same left edge join into 64 x 16, which paints 128
        // pixels in vain: they stay apart if worth is 100.
        if (!seen.empty() && areaOf(both) - areaOf(seen.back()) - areaOf(next) <= worth) {
            seen.back() = both;
        } else {
            seen.push_back(next);
        }
    }
    return seen;
}

Rect Outline::findSeenInRow(const Rect& part, int row) const {
    int left = static_cast<int>(part.x / m_iSide);
    int right = std::min(static_cast<int>(std::ceil(part.right() / m_iSide)), m_iColumns);
    const auto isSeen = [&](int column) { return m_vecSquares[static_cast<size_t>(row * m_iColumns + column)]; };
    while (left < right && !isSeen(left)) ++left;
    while (left < right && !isSeen(right - 1)) --right;
    const auto pixels = [this](int squares) { return static_cast<float>(squares * m_iSide); };
    return Rect{pixels(left), pixels(row), pixels(right - left), pixels(1)}.intersection(part);
}
