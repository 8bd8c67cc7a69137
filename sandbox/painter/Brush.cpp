#include "sandbox/painter/Brush.h"

#include <cstring>
#include <numbers>
#include <string>
#include <utility>

#include "engine/text/PangoTools.h"
#include "sandbox/painter/Grain.h"

namespace {

constexpr double kRadians = std::numbers::pi / 180;

struct Channels {
    explicit Channels(uint32_t color)
        : red((color >> 16 & 0xff) / 255.0), green((color >> 8 & 0xff) / 255.0), blue((color & 0xff) / 255.0) {}
    double red;
    double green;
    double blue;
};

void addStop(cairo_pattern_t* pattern, double at, uint32_t color, double opacity) {
    const Channels part(color);
    cairo_pattern_add_color_stop_rgba(pattern, at, part.red, part.green, part.blue, opacity);
}

void fillWith(cairo_t* cairo, cairo_pattern_t* pattern) {
    cairo_set_source(cairo, pattern);
    cairo_fill_preserve(cairo);
    cairo_pattern_destroy(pattern);
}

}  // namespace

uint32_t mixed(uint32_t from, uint32_t to, float share) {
    uint32_t color = 0;
    for (const int shift : {0, 8, 16}) {
        const auto one = static_cast<float>(from >> shift & 0xff);
        const auto other = static_cast<float>(to >> shift & 0xff);
        color |= static_cast<uint32_t>(one + (other - one) * share + 0.5f) << shift;
    }
    return color;
}

std::vector<float> steps(float from, float below, float by) {
    std::vector<float> numbers;
    while (from < below) {
        numbers.push_back(from);
        from += by;
    }
    return numbers;
}

Brush::Brush(int width, int height, int firstRow, int rows)
    : m_oSize{static_cast<float>(width), static_cast<float>(height)},
      m_iRows(rows),
      m_pSurface(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, rows)),
      m_pCairo(cairo_create(m_pSurface)) {
    cairo_translate(m_pCairo, 0, -firstRow);
    cairo_set_line_join(m_pCairo, CAIRO_LINE_JOIN_ROUND);
    cairo_set_line_cap(m_pCairo, CAIRO_LINE_CAP_ROUND);
}

Brush::~Brush() {
    cairo_destroy(m_pCairo);
    cairo_surface_destroy(m_pSurface);
}

Bitmap Brush::take() const {
    cairo_surface_flush(m_pSurface);
    Bitmap bitmap(static_cast<int>(width()), m_iRows);
    const unsigned char* data = cairo_image_surface_get_data(m_pSurface);
    const int stride = cairo_image_surface_get_stride(m_pSurface);
    for (int y = 0; y < bitmap.height; ++y) {
        const auto* row = reinterpret_cast<const uint32_t*>(data + static_cast<ptrdiff_t>(y) * stride);
        uint8_t* out = bitmap.at(0, y);
        for (int x = 0; x < bitmap.width; ++x, out += 4) {
            // Red and blue change places.
            const uint32_t pixel = (row[x] & 0xff00ff00) | (row[x] >> 16 & 0xff) | (row[x] & 0xff) << 16;
            std::memcpy(out, &pixel, sizeof pixel);
        }
    }
    bitmap.unmultiply();
    return bitmap;
}

bool Brush::reaches(const Rect& area) const {
    double left = 0;
    double top = 0;
    double right = 0;
    double bottom = 0;
    cairo_clip_extents(m_pCairo, &left, &top, &right, &bottom);
    return area.x < right && area.right() > left && area.y < bottom && area.top() > top;
}

void Brush::within(const Rect& target, const std::function<void()>& paint) {
    const float scale = std::min(target.width, target.height) / 100;
    cairo_save(m_pCairo);
    cairo_translate(m_pCairo, target.x + (target.width - 100 * scale) / 2,
                    target.y + (target.height - 100 * scale) / 2);
    cairo_scale(m_pCairo, scale, scale);
    // What is painted large gets finer edges.
    const float enlarged = std::sqrt(std::abs(area()));
    const float edge = std::exchange(m_fEdge, enlarged > 1.4f ? std::sqrt(1.4f / enlarged) : 1);
    paint();
    m_fEdge = edge;
    cairo_restore(m_pCairo);
}

void Brush::turned(Point about, float degrees, const std::function<void()>& paint) {
    cairo_save(m_pCairo);
    cairo_translate(m_pCairo, about.x, about.y);
    cairo_rotate(m_pCairo, degrees * kRadians);
    cairo_translate(m_pCairo, -about.x, -about.y);
    paint();
    cairo_restore(m_pCairo);
}

void Brush::mirrored(float middle, const std::function<void()>& paint) {
    cairo_save(m_pCairo);
    cairo_translate(m_pCairo, 2 * middle, 0);
    cairo_scale(m_pCairo, -1, 1);
    paint();
    cairo_restore(m_pCairo);
}

void Brush::faint(float opacity, const std::function<void()>& paint) {
    cairo_push_group(m_pCairo);
    paint();
    cairo_pop_group_to_source(m_pCairo);
    cairo_paint_with_alpha(m_pCairo, opacity);
}

void Brush::spread(float wholeWidth, float from, float scale, const std::function<void()>& paint) {
    cairo_save(m_pCairo);
    cairo_translate(m_pCairo, -from, 0);
    cairo_scale(m_pCairo, scale, scale);
    const Size own = std::exchange(m_oSize, {wholeWidth / scale, height() / scale});
    paint();
    m_oSize = own;
    cairo_restore(m_pCairo);
}

void Brush::inside(const std::function<void()>& paint) {
    cairo_path_t* shape = cairo_copy_path(m_pCairo);
    cairo_save(m_pCairo);
    cairo_clip(m_pCairo);
    cairo_append_path(m_pCairo, shape);
    paint();
    cairo_restore(m_pCairo);
    cairo_new_path(m_pCairo);
    cairo_append_path(m_pCairo, shape);
    cairo_path_destroy(shape);
}

Brush& Brush::box(const Rect& box, float radius) {
    cairo_new_path(m_pCairo);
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
    cairo_new_path(m_pCairo);
    for (const Point& corner : corners) cairo_line_to(m_pCairo, corner.x, corner.y);
    cairo_close_path(m_pCairo);
    return *this;
}

Brush& Brush::path(std::span<const Point> points) {
    cairo_new_path(m_pCairo);
    for (const Point& point : points) cairo_line_to(m_pCairo, point.x, point.y);
    return *this;
}

Brush& Brush::curve(std::span<const Point> points) {
    bendThrough(points, true);
    cairo_close_path(m_pCairo);
    return *this;
}

Brush& Brush::bend(std::span<const Point> points) {
    bendThrough(points, false);
    return *this;
}

void Brush::bendThrough(std::span<const Point> points, bool closed) {
    const auto count = static_cast<int>(points.size());
    const auto at = [&](int i) {
        return points[static_cast<size_t>(closed ? (i + count) % count : std::clamp(i, 0, count - 1))];
    };
    cairo_new_path(m_pCairo);
    cairo_move_to(m_pCairo, at(0).x, at(0).y);
    for (int i = 0; i < (closed ? count : count - 1); ++i) {
        if (at(i) == at(i + 1)) continue;
        const Point leave = at(i) + (at(i + 1) - at(i - 1)) / 6;
        const Point arrive = at(i + 1) - (at(i + 2) - at(i)) / 6;
        cairo_curve_to(m_pCairo, leave.x, leave.y, arrive.x, arrive.y, at(i + 1).x, at(i + 1).y);
    }
}

Brush& Brush::ellipse(Point middle, float across, float up) {
    cairo_new_path(m_pCairo);
    cairo_save(m_pCairo);
    cairo_translate(m_pCairo, middle.x, middle.y);
    cairo_scale(m_pCairo, across, up);
    cairo_arc(m_pCairo, 0, 0, 1, 0, 360 * kRadians);
    cairo_restore(m_pCairo);
    cairo_close_path(m_pCairo);
    return *this;
}

Brush& Brush::arc(Point middle, float radius, float from, float to) {
    cairo_new_path(m_pCairo);
    cairo_arc(m_pCairo, middle.x, middle.y, radius, from * kRadians, to * kRadians);
    return *this;
}

Brush& Brush::star(Point middle, int points, float outer, float inner, float turn) {
    std::vector<Point> corners;
    for (int i = 0; i < points * 2; ++i) {
        const double angle = (turn - 90 + 180.0 * i / points) * kRadians;
        const float radius = i % 2 == 0 ? outer : inner;
        corners.push_back(middle +
                          Point{static_cast<float>(std::cos(angle)), static_cast<float>(std::sin(angle))} * radius);
    }
    return polygon(corners);
}

float Brush::area() const {
    cairo_matrix_t matrix;
    cairo_get_matrix(m_pCairo, &matrix);
    return static_cast<float>(matrix.xx * matrix.yy - matrix.xy * matrix.yx);
}

Rect Brush::extents() const {
    double left = 0;
    double top = 0;
    double right = 0;
    double bottom = 0;
    cairo_path_extents(m_pCairo, &left, &top, &right, &bottom);
    return {static_cast<float>(left), static_cast<float>(top), static_cast<float>(right - left),
            static_cast<float>(bottom - top)};
}

Brush& Brush::fill(uint32_t color, float opacity) {
    const Channels part(color);
    cairo_set_source_rgba(m_pCairo, part.red, part.green, part.blue, opacity);
    cairo_fill_preserve(m_pCairo);
    return *this;
}

Brush& Brush::fillDown(uint32_t top, uint32_t bottom, float opacity) {
    const Rect shape = extents();
    cairo_pattern_t* pattern = cairo_pattern_create_linear(0, shape.y, 0, shape.top());
    addStop(pattern, 0, top, opacity);
    addStop(pattern, 1, bottom, opacity);
    fillWith(m_pCairo, pattern);
    return *this;
}

Brush& Brush::fillOut(uint32_t middle, uint32_t edge, float middleOpacity, float edgeOpacity) {
    const Rect shape = extents();
    const double radius = std::max(shape.width, shape.height) / 2;
    cairo_pattern_t* pattern = cairo_pattern_create_radial(0, 0, 0, 0, 0, radius);
    cairo_matrix_t toCircle;
    // The circle is pressed into the shape's own proportions.
    cairo_matrix_init_scale(&toCircle, radius * 2 / std::max(shape.width, 0.01f),
                            radius * 2 / std::max(shape.height, 0.01f));
    cairo_matrix_translate(&toCircle, -shape.x - shape.width / 2, -shape.y - shape.height / 2);
    cairo_pattern_set_matrix(pattern, &toCircle);
    addStop(pattern, 0, middle, middleOpacity);
    addStop(pattern, 1, edge, edgeOpacity);
    fillWith(m_pCairo, pattern);
    return *this;
}

Brush& Brush::line(uint32_t color, float width, float opacity) {
    const Channels part(color);
    cairo_set_source_rgba(m_pCairo, part.red, part.green, part.blue, opacity);
    cairo_set_line_width(m_pCairo, width);
    cairo_stroke_preserve(m_pCairo);
    return *this;
}

Brush& Brush::shade(const Ink& ink, float edge) {
    const Rect shape = extents();
    // The light comes from the upper left, for a mirrored thing too.
    const double lit = area() < 0 ? 0.7 : 0.3;
    cairo_pattern_t* pattern = cairo_pattern_create_linear(shape.x + shape.width * lit, shape.y,
                                                           shape.x + shape.width * (1 - lit), shape.top());
    addStop(pattern, 0, ink.light, 1);
    addStop(pattern, 0.45, ink.middle, 1);
    const auto darker = [&](int shift) {
        return ((ink.middle >> shift & 0xff) + (ink.dark >> shift & 0xff)) / 2 << shift;
    };
    addStop(pattern, 1, darker(16) | darker(8) | darker(0), 1);
    fillWith(m_pCairo, pattern);
    return edge > 0 ? rim(ink.dark, edge) : *this;
}

Brush& Brush::cut() {
    cairo_set_operator(m_pCairo, CAIRO_OPERATOR_CLEAR);
    cairo_fill_preserve(m_pCairo);
    cairo_set_operator(m_pCairo, CAIRO_OPERATOR_OVER);
    return *this;
}

Brush& Brush::lay(const Grain& grain, float opacity, Point from) {
    inside([&] {
        // Pictures are painted at the same time, and each needs a surface of its own.
        auto* pixels = reinterpret_cast<unsigned char*>(const_cast<uint32_t*>(grain.pixels.data()));
        cairo_surface_t* surface = cairo_image_surface_create_for_data(pixels, CAIRO_FORMAT_ARGB32, grain.width,
                                                                       grain.height, grain.width * 4);
        cairo_pattern_t* pattern = cairo_pattern_create_for_surface(surface);
        cairo_pattern_set_extend(pattern, CAIRO_EXTEND_REPEAT);
        cairo_pattern_set_filter(pattern, CAIRO_FILTER_NEAREST);
        // It stays as fine, however large a thing is painted.
        cairo_matrix_t toPixels;
        cairo_get_matrix(m_pCairo, &toPixels);
        cairo_matrix_translate(&toPixels, from.x, from.y);
        const double left = std::round(toPixels.x0);
        const double top = std::round(toPixels.y0);
        cairo_get_matrix(m_pCairo, &toPixels);
        toPixels.x0 -= left;
        toPixels.y0 -= top;
        cairo_pattern_set_matrix(pattern, &toPixels);
        cairo_set_source(m_pCairo, pattern);
        cairo_pattern_destroy(pattern);
        cairo_paint_with_alpha(m_pCairo, opacity);
        cairo_surface_destroy(surface);
    });
    return *this;
}

Brush& Brush::hollow(float depth, float opacity) {
    constexpr int kSteps = 5;
    inside([&] {
        for (int i = 1; i <= kSteps; ++i) line(0, depth * 2 * static_cast<float>(i) / kSteps, opacity / kSteps);
    });
    return *this;
}

Brush& Brush::shadow(float reach, float opacity) {
    constexpr int kSteps = 5;
    for (int i = 1; i <= kSteps; ++i) line(0, reach * 2 * static_cast<float>(i) / kSteps, opacity / kSteps);
    return *this;
}

void Brush::tint(uint32_t color, float opacity) {
    cairo_set_operator(m_pCairo, CAIRO_OPERATOR_ATOP);
    box(all()).fill(color, opacity);
    cairo_set_operator(m_pCairo, CAIRO_OPERATOR_OVER);
}

void Brush::text(std::string_view text, Point middle, float height, float space, const Ink& ink) {
    const PangoPtr<PangoLayout> letters(pango_cairo_create_layout(m_pCairo));
    const PangoPtr<PangoFontDescription> font(pango_font_description_from_string("Vollkorn Heavy"));
    pango_font_description_set_absolute_size(font.get(), static_cast<double>(height) * PANGO_SCALE);
    pango_layout_set_font_description(letters.get(), font.get());
    // Digits as high as capitals.
    const PangoPtr<PangoAttrList> attributes(pango_attr_list_new());
    pango_attr_list_insert(attributes.get(), pango_attr_font_features_new("lnum"));
    pango_layout_set_attributes(letters.get(), attributes.get());
    pango_layout_set_text(letters.get(), text.data(), static_cast<int>(text.size()));
    PangoRectangle size;
    pango_layout_get_extents(letters.get(), &size, nullptr);
    const double width = pango_units_to_double(size.width);
    const double shrink = width > space ? space / width : 1;
    cairo_save(m_pCairo);
    cairo_translate(m_pCairo, middle.x, middle.y);
    cairo_scale(m_pCairo, shrink, shrink);
    cairo_new_path(m_pCairo);
    cairo_move_to(m_pCairo, -pango_units_to_double(size.x) - width / 2,
                  -pango_units_to_double(size.y) - pango_units_to_double(size.height) / 2);
    pango_cairo_layout_path(m_pCairo, letters.get());
    line(ink.dark, height * 0.16f).fillDown(ink.light, ink.middle);
    cairo_restore(m_pCairo);
}
