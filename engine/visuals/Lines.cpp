/*
 * Turns each line into a band of triangles around its points. add works out the edge points once
 * and stores them; draw places them, fades the colour and sends all lines in one call.
 */
#include "engine/visuals/Lines.h"

#include "engine/render/Renderer.h"

namespace {

// Sharper corners are cut off at this many half widths.
constexpr float kLongestCorner = 3;

Point leftOf(Point from, Point to) {
    // The two points must differ, or this divides by zero; add removes repeated neighbours for
    // that reason.
    const Point along = (to - from) / (to - from).length();
    return {-along.y, along.x};
}

/// From a point of the line to its left edge, for half a width of 1.
Point cornerBetween(Point left, Point nextLeft) {
    const Point sum = left + nextLeft;
    const float length = sum.length();
    // The line turns straight back, so the two directions cancel out and there is no middle.
    if (length < 0.001f) return left;
    // At a right angle the sum is 1.41 long, so the corner reaches 2 / 1.41 = 1.41 half widths.
    return sum / length * std::min(2 / length, kLongestCorner);
}

}  // namespace

Ref<Lines> Lines::create() {
    return make<Lines>();
}

void Lines::add(std::vector<Point> points, float width, ColorAlpha color) {
    points.erase(std::unique(points.begin(), points.end()), points.end());
    if (points.size() < 2) return;
    // A closed triangle already has four points, because its first is repeated.
    const bool closed = points.size() > 3 && points.front() == points.back();
    const size_t count = points.size();
    std::vector<Point> edges;
    for (size_t i = 0; i < count; ++i) {
        // On a closed line the first point takes the last segment as the one before it, so both
        // ends get the same edge points and meet without a gap.
        const Point left = i > 0 ? leftOf(points[i - 1], points[i])
                                 : leftOf(points[closed ? count - 2 : 0], points[closed ? count - 1 : 1]);
        const Point next = i + 1 < count ? leftOf(points[i], points[i + 1])
                           : closed      ? leftOf(points[0], points[1])
                                         : left;
        const Point reach = cornerBetween(left, next) * (width / 2);
        edges.push_back(points[i] + reach);
        edges.push_back(points[i] - reach);
    }
    m_vecLines.push_back({std::move(edges), color});
}

void Lines::draw(Renderer& renderer, const Affine& toWorld, float opacity) {
    std::vector<Vertex> vertices;
    std::vector<int> indices;
    for (const Line& line : m_vecLines) {
        const ColorAlpha color = faded(line.color, opacity);
        const int first = static_cast<int>(vertices.size());
        for (const Point& point : line.edges) vertices.push_back({toWorld.apply(point), {}, color});
        const int end = static_cast<int>(vertices.size());
        for (int i = first; i + 3 < end; i += 2) indices.insert(indices.end(), {i, i + 1, i + 2, i + 1, i + 3, i + 2});
    }
    if (!indices.empty()) renderer.triangles(nullptr, vertices, indices, getBlend());
}
