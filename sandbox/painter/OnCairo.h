#pragma once

#include <cairo.h>

#include <algorithm>
#include <cstddef>
#include <cstdint>
#include <numbers>

#include "engine/core/Geometry.h"

/// What the parts of the brush share when they work with cairo.
namespace oncairo {

constexpr double kRadians = std::numbers::pi / 180;

/// Lines with round ends and corners; curves may be so many pixels wrong.
inline cairo_t* contextOn(cairo_surface_t* surface, double tolerance) {
    cairo_t* context = cairo_create(surface);
    cairo_set_tolerance(context, tolerance);
    cairo_set_antialias(context, CAIRO_ANTIALIAS_FAST);
    cairo_set_line_join(context, CAIRO_LINE_JOIN_ROUND);
    cairo_set_line_cap(context, CAIRO_LINE_CAP_ROUND);
    return context;
}

/// The pixels of a surface as they are painted, in rows that are so far apart. They may be changed meanwhile.
struct Pixels {
    explicit Pixels(cairo_surface_t* painted)
        : surface((cairo_surface_flush(painted), painted)),
          first(reinterpret_cast<uint32_t*>(cairo_image_surface_get_data(surface))),
          width(cairo_image_surface_get_width(surface)),
          height(cairo_image_surface_get_height(surface)),
          stride(cairo_image_surface_get_stride(surface) / 4) {}
    ~Pixels() { cairo_surface_mark_dirty(surface); }
    Pixels(const Pixels&) = delete;
    Pixels& operator=(const Pixels&) = delete;

    uint32_t& at(int x, int y) const { return first[static_cast<ptrdiff_t>(y) * stride + x]; }

    struct Part {
        int x;
        int y;
        int width;
        int height;
    };
    /// Whole ones around a place, and so many more on each side, as far as they are there.
    Part around(const Rect& place, int more = 0) const {
        const int x = std::clamp(static_cast<int>(place.x) - more, 0, width);
        const int y = std::clamp(static_cast<int>(place.y) - more, 0, height);
        return {x, y, std::clamp(static_cast<int>(place.right()) + more + 1, x, width) - x,
                std::clamp(static_cast<int>(place.top()) + more + 1, y, height) - y};
    }

    cairo_surface_t* surface;
    uint32_t* first;
    int width;
    int height;
    int stride;
};

/// Of a path, or of what can be painted on.
inline Rect extentsOf(cairo_t* cairo, void (*tell)(cairo_t*, double*, double*, double*, double*)) {
    double left = 0;
    double top = 0;
    double right = 0;
    double bottom = 0;
    tell(cairo, &left, &top, &right, &bottom);
    return {static_cast<float>(left), static_cast<float>(top), static_cast<float>(right - left),
            static_cast<float>(bottom - top)};
}

/// As cairo has it.
inline Affine affineOf(const cairo_matrix_t& place) {
    return {static_cast<float>(place.xx), static_cast<float>(place.yx), static_cast<float>(place.xy),
            static_cast<float>(place.yy), static_cast<float>(place.x0), static_cast<float>(place.y0)};
}

}  // namespace oncairo
