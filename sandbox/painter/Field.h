#pragma once

#include <algorithm>
#include <functional>
#include <vector>

#include "engine/core/Geometry.h"

/// What takes long to find out about a place: it is measured every few pixels of an area, and lies evenly in between.
class Field {
public:
    Field(const Rect& area, const std::function<float(Point at)>& measure)
        : m_oOrigin(area.origin()),
          m_iColumns(static_cast<int>(area.width / kStep) + 2),
          m_iRows(static_cast<int>(area.height / kStep) + 2) {
        for (int row = 0; row < m_iRows; ++row) {
            for (int column = 0; column < m_iColumns; ++column)
                m_vecValues.push_back(
                    measure(m_oOrigin + Point{static_cast<float>(column), static_cast<float>(row)} * kStep));
        }
    }

    /// Outside the area it is as at its edge.
    float at(Point place) const {
        const float x = std::clamp((place.x - m_oOrigin.x) / kStep, 0.0f, static_cast<float>(m_iColumns) - 1.001f);
        const float y = std::clamp((place.y - m_oOrigin.y) / kStep, 0.0f, static_cast<float>(m_iRows) - 1.001f);
        const int column = static_cast<int>(x);
        const int row = static_cast<int>(y);
        const auto between = [&](int line) {
            const float* values = &m_vecValues[static_cast<size_t>(line * m_iColumns + column)];
            return values[0] + (values[1] - values[0]) * (x - static_cast<float>(column));
        };
        const float above = between(row);
        return above + (between(row + 1) - above) * (y - static_cast<float>(row));
    }

private:
    static constexpr float kStep = 6;

    Point m_oOrigin;
    int m_iColumns;
    int m_iRows;
    std::vector<float> m_vecValues = {};
};
