/*
 * Turns packed colours into light, leads a soft curve through points and builds the frames that
 * other parts are placed in. A Place is an origin with three axes: along makes one from a
 * direction, around and from carry one between frames, and at hangs a turned one within another.
 * The axes must stay perpendicular and of length 1, or in no longer undoes out.
 */
#include "sandbox/painter/sculpture/Space.h"

#include <numbers>

namespace sculpture {

Vector colour(uint32_t color) {
    // The power of 2.2 undoes the curve of screen colours, so that sums act on light: 0x80 becomes
    // about 0.22.
    const auto part = [color](int shift) { return std::pow(static_cast<float>(color >> shift & 0xff) / 255, 2.2f); };
    return {part(16), part(8), part(0)};
}

Vector onWay(const std::vector<Vector>& through, float share) {
    const auto last = static_cast<int>(through.size()) - 1;
    const float at = share * static_cast<float>(last);
    // At a share of 1 this still leaves a stretch ahead, with t reaching 1. Four places and a
    // share of 0.5 give at 1.5, from 1 and t 0.5.
    const int from = std::min(static_cast<int>(at), last - 1);
    // Both ends repeat their last place, since the slopes ask for one neighbour beyond the
    // stretch. The list must not be empty.
    const auto point = [&](int index) { return through[static_cast<size_t>(std::clamp(index, 0, last))]; };
    const Vector start = (point(from + 1) - point(from - 1)) * 0.5f;
    const Vector end = (point(from + 2) - point(from)) * 0.5f;
    const float t = at - static_cast<float>(from);
    const float square = t * t;
    const float cube = square * t;
    return point(from) * (2 * cube - 3 * square + 1) + start * (cube - 2 * square + t) +
           point(from + 1) * (3 * square - 2 * cube) + end * (cube - square);
}

Place Place::along(const Vector& origin, const Vector& way, const Vector& front) {
    Place place(origin);
    place.m_oUp = way.unit();
    const Vector flat = front - place.m_oUp * front.dot(place.m_oUp);
    // A way straight to the front leaves its own front below.
    place.m_oFront = flat.length() > 0.01f ? flat.unit() : Vector{0, -1, 0};
    place.m_oRight = place.m_oUp.cross(place.m_oFront);
    return place;
}

Place Place::around(const Place& inner) const {
    Place place(out(inner.m_oOrigin));
    place.m_oRight = way(inner.m_oRight);
    place.m_oUp = way(inner.m_oUp);
    place.m_oFront = way(inner.m_oFront);
    return place;
}

Place Place::from(const Place& outer) const {
    Place place(outer.in(m_oOrigin));
    place.m_oRight = outer.wayIn(m_oRight);
    place.m_oUp = outer.wayIn(m_oUp);
    place.m_oFront = outer.wayIn(m_oFront);
    return place;
}

Place Place::at(const Vector& origin, const Turn& turn) const {
    constexpr float kRadians = std::numbers::pi_v<float> / 180;
    // Lean comes first, then nod, then aside; another order gives another direction. A lean of 90
    // takes up to right.
    const auto turned = [&turn, this](Vector by) {
        const auto [sineLean, cosineLean] = std::pair{std::sin(turn.lean * kRadians), std::cos(turn.lean * kRadians)};
        by = {cosineLean * by.x + sineLean * by.y, cosineLean * by.y - sineLean * by.x, by.z};
        const auto [sineNod, cosineNod] = std::pair{std::sin(turn.nod * kRadians), std::cos(turn.nod * kRadians)};
        by = {by.x, cosineNod * by.y - sineNod * by.z, sineNod * by.y + cosineNod * by.z};
        const auto [sine, cosine] = std::pair{std::sin(turn.aside * kRadians), std::cos(turn.aside * kRadians)};
        return way({cosine * by.x + sine * by.z, by.y, cosine * by.z - sine * by.x});
    };
    Place place(out(origin));
    place.m_oRight = turned({1, 0, 0});
    place.m_oUp = turned({0, 1, 0});
    place.m_oFront = turned({0, 0, 1});
    return place;
}

}  // namespace sculpture
