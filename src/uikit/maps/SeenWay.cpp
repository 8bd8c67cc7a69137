#include "uikit/maps/SeenWay.h"

#include <algorithm>
#include <cmath>

namespace {

/// In cells.
constexpr float kBend = 0.15f;

float getLength(const std::vector<Point>& path) {
    float length = 0;
    for (size_t i = 1; i < path.size(); ++i) length += (path[i] - path[i - 1]).length();
    return length;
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
    const float angle = std::atan2(out.x, out.y);
    const float bends = std::ceil(std::abs(angle) * around / kBend);
    std::vector<Point> arc;
    for (float bend = 1; bend <= bends; ++bend) {
        const float turned = angle * bend / bends;
        arc.push_back(place + Point{std::sin(turned), std::cos(turned)} * around);
    }
    way.insert(way.begin() + 1, arc.begin(), arc.end());
}

}  // namespace

SeenWay::SeenWay(const std::vector<Point>& path, float around) : m_vecBends(path) {
    if (around <= 0 || path.size() < 2) return;
    for (Point* end : {&m_vecBends.front(), &m_vecBends.back()}) *end += Point{0, around};
    goAround(m_vecBends, path.front(), around);
    std::ranges::reverse(m_vecBends);
    goAround(m_vecBends, path.back(), around);
    std::ranges::reverse(m_vecBends);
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
