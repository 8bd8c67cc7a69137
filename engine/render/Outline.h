#pragma once

#include <vector>

#include "engine/core/Geometry.h"

struct Bitmap;

/// Roughly where a picture shows anything, so that its transparent parts needn't be painted.
class Outline {
public:
    Outline() = default;
    /// Each of the bitmap's pixels may stand for so many of the picture, across and down.
    explicit Outline(const Bitmap& bitmap, int pixels = 1);

    bool isEmpty() const { return m_vecSquares.empty(); }
    /// Rectangles above one another that hold all that this part of the picture shows, all in its pixels. Another one
    /// is worth so many pixels that it saves.
    std::vector<Rect> findSeen(const Rect& part, float worth) const;

private:
    /// What squares in a row show of the part.
    Rect findSeenInRow(const Rect& part, int row) const;

    /// Of a square, in pixels of the picture.
    int m_iSide = 1;
    int m_iColumns = 0;
    int m_iRows = 0;
    /// Whether anything is seen in them or close beside them, row by row.
    std::vector<bool> m_vecSquares;
};
