/*
 * Turns a few points into a smooth line and spreads places evenly along a line. Both work on plain
 * point lists and keep no state, so the result of soften() can go straight into walk().
 */
#include "engine/core/Curve.h"

#include <algorithm>
#include <cmath>

std::vector<Point> soften(const std::vector<Point>& points) {
    const auto last = static_cast<int>(points.size()) - 1;
    const auto at = [&](int i) { return points[static_cast<size_t>(std::clamp(i, 0, last))]; };
    std::vector<Point> line;
    for (int i = 0; i < last; ++i) {
        // The two control points of a cubic Bézier curve, from the neighbours on both sides; at()
        // repeats the end points where there is no neighbour. With x at 0, 6 and 12, the first
        // bend leaves towards 1 and arrives from 4.
        const Point leave = at(i) + (at(i + 1) - at(i - 1)) / 6;
        const Point arrive = at(i + 1) - (at(i + 2) - at(i)) / 6;
        for (size_t piece = 0; piece < kBendPieces; ++piece) {
            const float t = static_cast<float>(piece) / kBendPieces;
            const float s = 1 - t;
            line.push_back(at(i) * (s * s * s) + leave * (3 * s * s * t) + arrive * (3 * s * t * t) +
                           at(i + 1) * (t * t * t));
        }
    }
    line.push_back(at(last));
    return line;
}

std::vector<Point> walk(const std::vector<Point>& line, float step) {
    float length = 0;
    for (size_t i = 1; i < line.size(); ++i) length += (line[i] - line[i - 1]).length();
    if (line.empty() || length <= 0) return line;
    // Stretches the step so that a whole number fits: length 100 with step 30 gives three steps of
    // 33.3. At least one remains, however short the line.
    const float even = length / std::max(std::round(length / step), 1.0f);
    std::vector<Point> places{line.front()};
    float done = 0;
    for (size_t i = 1; i < line.size(); ++i) {
        const Point way = line[i] - line[i - 1];
        const float piece = way.length();
        // The last one is the line's own end, however the steps add up.
        while (piece > 0 && done + piece >= even * static_cast<float>(places.size()) &&
               length - even * static_cast<float>(places.size()) > even / 2)
            places.push_back(line[i - 1] + way * ((even * static_cast<float>(places.size()) - done) / piece));
        done += piece;
    }
    places.push_back(line.back());
    return places;
}
