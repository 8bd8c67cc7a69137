/*
 * Turns progress along a march's path into a spot on its drawn way. Without at least two bends the
 * path itself is the way.
 */
#include "uikit/maps/SeenWay.h"

namespace {

float getLength(const std::vector<Point>& path) {
    float length = 0;
    for (size_t i = 1; i < path.size(); ++i) length += (path[i] - path[i - 1]).length();
    return length;
}

}  // namespace

SeenWay::SeenWay(const std::vector<Point>& path, const std::vector<Point>& bends)
    : m_vecBends(bends.size() > 1 ? bends : path) {
    if (bends.size() > 1) m_fDetour = getLength(bends) / getLength(path);
}

SeenWay::Spot SeenWay::find(float passed) const {
    // Both ways take equally long: with a path of 4 cells and bends of 5, 2 cells passed are 2.5
    // along the bends. Whatever goes beyond the end stays at the last bend.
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
