#include "uikit/maps/SeenWay.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace {

/// In cells.
constexpr float kBend = 0.15f;

float getLength(const std::vector<Point>& path) {
    float length = 0;
    for (size_t i = 1; i < path.size(); ++i) length += (path[i] - path[i - 1]).length();
    return length;
}

/// From one side of a place to another, on the shorter way. Angles begin at its gate.
std::vector<Point> getArc(Point place, float around, float from, float to) {
    const float turn = std::remainder(to - from, 2 * std::numbers::pi_v<float>);
    const float bends = std::ceil(std::abs(turn) * around / kBend);
    std::vector<Point> arc;
    for (float bend = 1; bend <= bends; ++bend) {
        const float turned = from + turn * bend / bends;
        arc.push_back(place + Point{std::sin(turned), std::cos(turned)} * around);
    }
    return arc;
}

float getAngle(Point side) {
    return std::atan2(side.x, side.y);
}

/// Whoever begins at the gate goes around the place, on the shorter side.
void goAround(std::vector<Point>& way, Point place, float around) {
    while (way.size() > 2 && (way[1] - place).length() < around) way.erase(way.begin() + 1);
    const Point gate = way.front();
    const Point line = way[1] - gate;
    const float length = line.length();
    // He would go up to here through the place.
    const float inside = length > 0 ? std::min(length, -2 * around * line.y / length) : 0;
    if (inside <= 0) return;
    const Point out = gate + line * (inside / length) - place;
    const std::vector<Point> arc = getArc(place, around, 0, getAngle(out));
    way.insert(way.begin() + 1, arc.begin(), arc.end());
}

/// Nobody rides through a place on his way.
void goPast(std::vector<Point>& way, Point place, float around) {
    for (size_t next = 1; next < way.size(); ++next) {
        const Point from = way[next - 1] - place;
        const Point line = way[next] - way[next - 1];
        const float length = line.length();
        if (length <= 0) continue;
        const float nearest = -(from.x * line.x + from.y * line.y) / length;
        const float aside = (from.x * line.y - from.y * line.x) / length;
        if (std::abs(aside) >= around) continue;
        const float half = std::sqrt(around * around - aside * aside);
        if (nearest <= half || nearest + half >= length) continue;
        const auto getSide = [=](float passed) { return getAngle(from + line * (passed / length)); };
        std::vector<Point> arc = getArc(place, around, getSide(nearest - half), getSide(nearest + half));
        arc.insert(arc.begin(), way[next - 1] + line * ((nearest - half) / length));
        way.insert(way.begin() + static_cast<std::ptrdiff_t>(next), arc.begin(), arc.end());
        return;
    }
}

}  // namespace

SeenWay::SeenWay(const std::vector<Point>& path, float around, const std::vector<Point>& between) : m_vecBends(path) {
    if (around <= 0 || path.size() < 2) return;
    for (Point* end : {&m_vecBends.front(), &m_vecBends.back()}) *end += Point{0, around};
    goAround(m_vecBends, path.front(), around);
    std::ranges::reverse(m_vecBends);
    goAround(m_vecBends, path.back(), around);
    std::ranges::reverse(m_vecBends);
    for (const Point place : between) goPast(m_vecBends, place, around);
    m_vecBends.push_back(path.back() + Point{0, kDoor * around});
    m_fDetour = getLength(m_vecBends) / getLength(path);
}

SeenWay::Spot SeenWay::find(float passed) const {
    float left = passed * m_fDetour;
    for (size_t next = 1; next < m_vecBends.size(); ++next) {
        const Point from = m_vecBends[next - 1];
        const Point line = m_vecBends[next] - from;
        const float length = line.length();
        if (left < length) return {from + line * (left / length), next};
        left -= length;
    }
    return {m_vecBends.back(), m_vecBends.size() - 1};
}
