/*
 * Builds paths for a brush to fill or stroke; no ink is laid down here. Shapes other than letters
 * pass through startShape, which clears the old path or, while gather runs, adds to it and counts.
 * Straight outlines go through path and smooth ones through bendThrough, while tufts, sweep and
 * star just work out points for these. Most points are moved by placeOf, but arc and letters take
 * their middle as given.
 */
#include <cmath>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Letters.h"
#include "sandbox/painter/OnCairo.h"

using oncairo::kRadians;

void Brush::startShape() {
    if (m_iGathered > 0) {
        ++m_iGathered;
        return cairo_new_sub_path(m_pCairo);
    }
    cairo_new_path(m_pCairo);
    cairo_set_antialias(m_pCairo, CAIRO_ANTIALIAS_FAST);
}

Brush& Brush::gather(const std::function<void()>& shapes) {
    cairo_new_path(m_pCairo);
    m_iGathered = 1;
    shapes();
    // The fast way writes past its memory where a row has edges in each of its pixels, as many thin shapes do.
    constexpr int kMany = 12;
    // The count began at 1, so 11 shapes give 12 and stay fast, while 12 give 13 and don't.
    const bool isMany = std::exchange(m_iGathered, 0) > kMany;
    cairo_set_antialias(m_pCairo, isMany ? CAIRO_ANTIALIAS_GOOD : CAIRO_ANTIALIAS_FAST);
    return *this;
}

Brush& Brush::box(const Rect& area, float radius) {
    startShape();
    const Point half{area.width / 2, area.height / 2};
    // Only the middle goes through placeOf, so the box keeps its size and stays upright.
    const Point corner = placeOf(Point{area.x, area.y} + half) - half;
    const Rect box{corner.x, corner.y, area.width, area.height};
    // More than half the shorter side would make the arcs cross. Cairo joins them with straight
    // lines by itself. As y runs down, top() is the lower edge.
    const float r = std::min({radius, box.width / 2, box.height / 2});
    if (r <= 0) {
        cairo_rectangle(m_pCairo, box.x, box.y, box.width, box.height);
        return *this;
    }
    cairo_arc(m_pCairo, box.right() - r, box.y + r, r, -90 * kRadians, 0);
    cairo_arc(m_pCairo, box.right() - r, box.top() - r, r, 0, 90 * kRadians);
    cairo_arc(m_pCairo, box.x + r, box.top() - r, r, 90 * kRadians, 180 * kRadians);
    cairo_arc(m_pCairo, box.x + r, box.y + r, r, 180 * kRadians, 270 * kRadians);
    cairo_close_path(m_pCairo);
    return *this;
}

Brush& Brush::polygon(std::span<const Point> corners) {
    path(corners);
    cairo_close_path(m_pCairo);
    return *this;
}

Brush& Brush::path(std::span<const Point> points) {
    startShape();
    for (const Point& point : points) {
        const Point at = placeOf(point);
        // On an empty path the first of these only sets the starting point.
        cairo_line_to(m_pCairo, at.x, at.y);
    }
    return *this;
}

Brush& Brush::curve(std::span<const Point> points) {
    bendThrough(points, true);
    cairo_close_path(m_pCairo);
    return *this;
}

// Odd points are doubled, which makes a corner there, and the outline bulges between them.
Brush& Brush::tufts(std::span<const Point> points) {
    std::vector<Point> outline;
    for (size_t i = 0; i < points.size(); ++i) outline.insert(outline.end(), i % 2 == 0 ? 1 : 2, points[i]);
    return curve(outline);
}

Brush& Brush::bend(std::span<const Point> points) {
    bendThrough(points, false);
    return *this;
}

// Each piece leaves a point parallel to the line between its neighbours, by a sixth of that line.
// A closed path wraps round, an open one repeats its ends. A doubled point takes the direction of
// the piece itself, which makes a corner. There must be at least one point.
void Brush::bendThrough(std::span<const Point> points, bool closed) {
    const auto count = static_cast<int>(points.size());
    const auto at = [&](int i) {
        return placeOf(points[static_cast<size_t>(closed ? (i + count) % count : std::clamp(i, 0, count - 1))]);
    };
    startShape();
    cairo_move_to(m_pCairo, at(0).x, at(0).y);
    for (int i = 0; i < (closed ? count : count - 1); ++i) {
        if (at(i) == at(i + 1)) continue;
        // Where placeOf changes nothing, an open path by (0, 0), (6, 0) and (12, 6) leaves by (1,
        // 0) and arrives by (4, -1).
        const Point leave = at(i) + (at(i + 1) - at(i - 1)) / 6;
        const Point arrive = at(i + 1) - (at(i + 2) - at(i)) / 6;
        cairo_curve_to(m_pCairo, leave.x, leave.y, arrive.x, arrive.y, at(i + 1).x, at(i + 1).y);
    }
}

// The outline runs up one side, round the tip and back down the other. It takes at least two
// points, as last divides.
Brush& Brush::sweep(std::span<const Point> points, float thick, float start) {
    const size_t last = points.size() - 1;
    std::vector<Point> outline;
    const auto side = [&](size_t i, float half) {
        const Point way = points[std::min(i + 1, last)] - points[i > 0 ? i - 1 : 0];
        const float length = std::max(std::hypot(way.x, way.y), 0.001f);
        const float share = static_cast<float>(i) / static_cast<float>(last);
        // This is start * thick at first, thick halfway whatever start is, and nothing at the tip.
        // With thick 10 and start 0.4 that is 4, 10 and 0.
        const float width = (1 - share) * (start + 4 * share * (1 - start * 0.5f)) * thick * half;
        outline.push_back(points[i] + Point{-way.y, way.x} / length * width);
    };
    for (size_t i = 0; i <= last; ++i) side(i, 0.5f);
    // The side before ended here without any width, so the point is doubled and the tip sharp. The
    // next two lines do the same for both corners of the start.
    outline.push_back(points[last]);
    for (size_t i = last; i-- > 0;) side(i, -0.5f);
    outline.push_back(outline.back());
    outline.insert(outline.begin(), outline.front());
    return curve(outline);
}

Brush& Brush::ellipse(Point at, float across, float up) {
    startShape();
    const Point middle = placeOf(at);
    cairo_save(m_pCairo);
    cairo_translate(m_pCairo, middle.x, middle.y);
    cairo_scale(m_pCairo, across, up);
    cairo_arc(m_pCairo, 0, 0, 1, 0, 360 * kRadians);
    // Undone before any stroke, so that a line round the ellipse keeps an even width. The path
    // itself outlives it.
    cairo_restore(m_pCairo);
    cairo_close_path(m_pCairo);
    return *this;
}

Brush& Brush::arc(Point middle, float radius, float from, float to) {
    startShape();
    cairo_arc(m_pCairo, middle.x, middle.y, radius, from * kRadians, to * kRadians);
    return *this;
}

Brush& Brush::star(Point middle, int points, float outer, float inner, float turn) {
    std::vector<Point> corners;
    for (int i = 0; i < points * 2; ++i) {
        // Minus 90 turns the first outer corner upwards. Five points give ten corners, 36 degrees
        // apart.
        const double angle = (turn - 90 + 180.0 * i / points) * kRadians;
        const float radius = i % 2 == 0 ? outer : inner;
        corners.push_back(middle +
                          Point{static_cast<float>(std::cos(angle)), static_cast<float>(std::sin(angle))} * radius);
    }
    return polygon(corners);
}

Brush& Brush::letters(std::string_view text, Point middle, float height, float space) {
    chooseLetters(text, middle, height, space);
    return *this;
}

float Brush::chooseLetters(std::string_view text, Point middle, float height, float space) {
    const Letters& letters = lettersOf(std::string(text));
    const float scale = height / kLetterHeight;
    // Letters 50 wide in a space of 40 shrink to 0.8 both ways. Short text isn't enlarged.
    const float shrink = std::min(space / (letters.place.width * scale), 1.0f);
    cairo_save(m_pCairo);
    cairo_translate(m_pCairo, middle.x, middle.y);
    cairo_scale(m_pCairo, scale * shrink, scale * shrink);
    cairo_translate(m_pCairo, -letters.place.x - letters.place.width / 2, -letters.place.y - letters.place.height / 2);
    // The path is cleared even while gather runs, so shapes gathered before the letters are gone.
    cairo_new_path(m_pCairo);
    cairo_append_path(m_pCairo, letters.outline);
    cairo_restore(m_pCairo);
    return shrink;
}
