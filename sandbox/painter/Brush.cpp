#include "sandbox/painter/Brush.h"

#include <memory>
#include <numbers>
#include <utility>

#include "sandbox/painter/Grain.h"
#include "sandbox/painter/Letters.h"
#include "sandbox/painter/Sunlight.h"

namespace {

constexpr double kRadians = std::numbers::pi / 180;

struct Channels {
    explicit Channels(uint32_t color)
        : red((color >> 16 & 0xff) / 255.0), green((color >> 8 & 0xff) / 255.0), blue((color & 0xff) / 255.0) {}
    double red;
    double green;
    double blue;
};

/// Lines with round ends and corners; curves may be so many pixels wrong.
cairo_t* contextOn(cairo_surface_t* surface, double tolerance) {
    cairo_t* context = cairo_create(surface);
    cairo_set_tolerance(context, tolerance);
    cairo_set_antialias(context, CAIRO_ANTIALIAS_FAST);
    cairo_set_line_join(context, CAIRO_LINE_JOIN_ROUND);
    cairo_set_line_cap(context, CAIRO_LINE_CAP_ROUND);
    return context;
}

/// Each pixel gets a part of its neighbours, so far apart, along rows or columns.
void smudge(uint32_t* pixels, int count, int lines, int along, int across) {
    constexpr uint32_t kHalf = 0x00ff00ff;
    for (int line = 0; line < lines; ++line) {
        uint32_t* pixel = pixels + static_cast<ptrdiff_t>(line) * across;
        uint32_t before = *pixel;
        for (int i = 0; i < count; ++i, pixel += along) {
            const uint32_t here = *pixel;
            const uint32_t after = i + 1 < count ? pixel[along] : here;
            // Two channels at a time.
            const uint32_t even = (before & kHalf) + (here & kHalf) * 2 + (after & kHalf) + 0x00020002;
            const uint32_t odd = (before >> 8 & kHalf) + (here >> 8 & kHalf) * 2 + (after >> 8 & kHalf) + 0x00020002;
            *pixel = (even >> 2 & kHalf) | (odd >> 2 & kHalf) << 8;
            before = here;
        }
    }
}

/// Takes the way between two places to the one from 0 to 1.
Affine alongWay(Point from, Point to) {
    const Point way = to - from;
    const Point share = way / std::max(way.x * way.x + way.y * way.y, 0.0001f);
    return {share.x, 0, share.y, 0, -from.x * share.x - from.y * share.y, 0};
}

/// Paints with pixels that lie at a place of the picture, each on one of its own.
void withPixels(cairo_t* cairo, uint32_t* pixels, const Rect& place, void (*paint)(cairo_t*)) {
    const int width = static_cast<int>(place.width);
    cairo_surface_t* surface =
        cairo_image_surface_create_for_data(reinterpret_cast<unsigned char*>(pixels), CAIRO_FORMAT_ARGB32, width,
                                            static_cast<int>(place.height), width * 4);
    cairo_set_source_surface(cairo, surface, place.x, place.y);
    cairo_pattern_set_filter(cairo_get_source(cairo), CAIRO_FILTER_NEAREST);
    paint(cairo);
    cairo_set_source_rgb(cairo, 0, 0, 0);
    cairo_surface_destroy(surface);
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
Rect extentsOf(cairo_t* cairo, void (*tell)(cairo_t*, double*, double*, double*, double*)) {
    double left = 0;
    double top = 0;
    double right = 0;
    double bottom = 0;
    tell(cairo, &left, &top, &right, &bottom);
    return {static_cast<float>(left), static_cast<float>(top), static_cast<float>(right - left),
            static_cast<float>(bottom - top)};
}

/// As cairo has it.
Affine affineOf(const cairo_matrix_t& place) {
    return {static_cast<float>(place.xx), static_cast<float>(place.yx), static_cast<float>(place.xy),
            static_cast<float>(place.yy), static_cast<float>(place.x0), static_cast<float>(place.y0)};
}

bool isFar(const Stir& stir) {
    return stir.kind == Stir::Kind::Drift || stir.kind == Stir::Kind::Water;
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
      m_iFirstRow(firstRow),
      m_oInPicture{1 / m_oSize.width, 0, 0, 1 / m_oSize.height, 0, static_cast<float>(firstRow) / m_oSize.height},
      m_pSurface(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, rows)),
      m_pCairo(contextOn(m_pSurface, 0.25)) {
    cairo_translate(m_pCairo, 0, -firstRow);
}

Brush::Brush(int width, int height, float share)
    : m_oSize{static_cast<float>(width), static_cast<float>(height)},
      m_iFirstRow(0),
      m_oInPicture{1 / (m_oSize.width * share), 0, 0, 1 / (m_oSize.height * share), 0, 0},
      m_pSurface(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, static_cast<int>(std::ceil(m_oSize.width * share)),
                                            static_cast<int>(std::ceil(m_oSize.height * share)))),
      m_pCairo(contextOn(m_pSurface, 0.25)) {
    cairo_scale(m_pCairo, share, share);
}

Brush::~Brush() {
    cairo_destroy(m_pCairo);
    cairo_surface_destroy(m_pSurface);
}

Bitmap Brush::take() const {
    const Pixels pixels(m_pSurface);
    Bitmap bitmap(pixels.width, pixels.height);
    const int width = bitmap.width;
    for (int y = 0; y < bitmap.height; ++y) {
        const uint32_t* row = &pixels.at(0, y);
        auto* out = reinterpret_cast<uint32_t*>(bitmap.at(0, y));
        for (int x = 0; x < width; ++x) {
            // Red and blue change places.
            out[x] = (row[x] & 0xff00ff00) | (row[x] >> 16 & 0xff) | (row[x] & 0xff) << 16;
            // Where soft edges meet, rounding leaves a gap that nobody sees, but which all of the picture is mixed for.
            if (out[x] >> 24 == 254) out[x] |= 0xff000000;
        }
    }
    bitmap.unmultiply();
    bitmap.stirs = m_vecStirs;
    return bitmap;
}

Affine Brush::inPicture() const {
    cairo_matrix_t now;
    cairo_get_matrix(m_pCairo, &now);
    return m_oInPicture.around(affineOf(now));
}

void Brush::stir(Stir::Kind kind, const Rect& place, Point root) {
    if (m_eWorks != Works::Finished) return;
    m_vecStirs.push_back({kind, inPicture().apply(place), inPicture().apply(root)});
}

void Brush::hide(std::span<const Rect> solids) {
    const Affine inPicture = this->inPicture();
    std::erase_if(m_vecStirs, [&](const Stir& stir) {
        if (stir.kind == Stir::Kind::Figure || isFar(stir)) return false;
        constexpr float kMost = 0.15f;
        float hidden = 0;
        for (const Rect& solid : solids) {
            const Rect common = stir.place.intersection(inPicture.apply(solid));
            hidden += common.width * common.height;
        }
        return hidden > kMost * stir.place.width * stir.place.height;
    });
    Rect all;
    for (const Rect& solid : solids) all = all.width > 0 ? all.united(solid) : solid;
    rest(all);
}

void Brush::rest(const Rect& place) {
    const Rect there = inPicture().apply(place);
    const auto isBehind = [&](const Stir& stir) {
        const Rect common = stir.place.intersection(there);
        return isFar(stir) && common.width > 0 && common.height > 0;
    };
    if (std::ranges::any_of(m_vecStirs, isBehind)) stir(Stir::Kind::Rest, place, place.origin());
}

Rect Brush::sight() const {
    return extentsOf(m_pCairo, cairo_clip_extents);
}

bool Brush::reaches(const Rect& area) const {
    const Rect sight = this->sight();
    return area.x < sight.right() && area.right() > sight.x && area.y < sight.top() && area.top() > sight.y;
}

void Brush::seenFrom(const Eye& eye, const std::function<void()>& paint) {
    const std::optional<Eye> before = std::exchange(m_oEye, eye);
    paint();
    m_oEye = before;
}

void Brush::within(const Rect& target, const std::function<void()>& paint) {
    const float scale = std::min(target.width, target.height) / 100;
    const Point corner{target.x + (target.width - 100 * scale) / 2, target.y + (target.height - 100 * scale) / 2};
    const std::optional<Eye> eye = m_oEye;
    if (eye) m_oEye = {(eye->horizon - corner) * (1 / scale), eye->far / scale};
    cairo_save(m_pCairo);
    cairo_translate(m_pCairo, corner.x, corner.y);
    cairo_scale(m_pCairo, scale, scale);
    // What is painted large gets finer edges.
    const float enlarged = pixels();
    const float edge = std::exchange(m_fEdge, enlarged > 1.4f ? std::sqrt(1.4f / enlarged) : 1);
    paint();
    m_fEdge = edge;
    cairo_restore(m_pCairo);
    m_oEye = eye;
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

void Brush::soft(float reach, const std::function<void()>& paint) {
    const float blur = reach * pixels();
    // Less than a pixel isn't seen.
    constexpr float kLeast = 0.7f;
    if (blur <= kLeast) return paint();
    // Nothing fine is left of what is blurred: it is painted small.
    const double step = std::max(1.0f, blur * 0.6f);
    constexpr int kMargin = 3;
    aside(step, kMargin, paint, [&](cairo_surface_t* surface, const Rect& touched) {
        const Pixels pixels(surface);
        const Pixels::Part part = pixels.around(touched, kMargin);
        if (part.width == 0 || part.height == 0) return Rect{};
        uint32_t* first = &pixels.at(part.x, part.y);
        for (int i = 0; i < (step > 1 ? 2 : 1); ++i) {
            smudge(first, part.width, part.height, 1, pixels.stride);
            smudge(first, part.height, part.width, pixels.stride, 1);
        }
        return Rect{static_cast<float>(part.x), static_cast<float>(part.y), static_cast<float>(part.width),
                    static_cast<float>(part.height)};
    });
}

void Brush::lit(const std::function<void()>& paint, const std::function<void()>& light) {
    // What lies a little outside casts its light on what is seen.
    constexpr int kMargin = 10;
    const auto both = [&] {
        paint();
        cairo_set_operator(m_pCairo, CAIRO_OPERATOR_ATOP);
        light();
    };
    aside(1, kMargin, both, [](cairo_surface_t* /*surface*/, const Rect& touched) { return touched; });
}

void Brush::sunlit(const std::function<void()>& light) {
    cairo_set_operator(m_pCairo, CAIRO_OPERATOR_OVERLAY);
    light();
    cairo_set_operator(m_pCairo, CAIRO_OPERATOR_OVER);
}

void Brush::modelled(const std::function<void()>& paint) {
    if (std::exchange(m_bIsModelled, true)) return paint();
    m_bIsPlain = false;
    // Where its 100 by 100 units lie on what is painted aside.
    Rect place;
    const auto paintAndFind = [&] {
        double x = 0;
        double y = 0;
        double width = 100;
        double height = 100;
        cairo_user_to_device(m_pCairo, &x, &y);
        cairo_user_to_device_distance(m_pCairo, &width, &height);
        place = {static_cast<float>(x), static_cast<float>(y), static_cast<float>(std::abs(width)),
                 static_cast<float>(std::abs(height))};
        if (width < 0) place.x -= place.width;
        paint();
    };
    aside(1, sunlight::kReach, paintAndFind, [&](cairo_surface_t* surface, const Rect& touched) {
        if (m_bIsPlain) return touched;
        const Pixels pixels(surface);
        const Pixels::Part part = pixels.around(touched);
        place.x -= static_cast<float>(part.x);
        place.y -= static_cast<float>(part.y);
        sunlight::swell(&pixels.at(part.x, part.y), part.width, part.height, pixels.stride, place);
        return touched;
    });
    m_bIsModelled = false;
}

void Brush::aside(double step, int margin, const std::function<void()>& paint, const Finish& finish) {
    cairo_matrix_t place;
    cairo_get_matrix(m_pCairo, &place);
    cairo_save(m_pCairo);
    cairo_identity_matrix(m_pCairo);
    const Rect seen = sight();
    if (seen.width <= 0 || seen.height <= 0) return cairo_restore(m_pCairo);
    // The same places are painted, whichever rows of the picture are asked for.
    const double left = (std::floor(seen.x / step) - margin) * step;
    const double top = (std::floor((seen.y + m_iFirstRow) / step) - margin) * step - m_iFirstRow;
    cairo_surface_t* surface =
        cairo_image_surface_create(CAIRO_FORMAT_ARGB32, static_cast<int>((seen.right() - left) / step) + margin + 1,
                                   static_cast<int>((seen.top() - top) / step) + margin + 1);
    Rect touched;
    Rect* outer = std::exchange(m_pTouched, &touched);
    cairo_t* whole = std::exchange(m_pCairo, contextOn(surface, step > 1 ? 0.4 : 0.25));
    const auto pixel = static_cast<float>(step);
    const Affine inPicture = std::exchange(
        m_oInPicture, m_oInPicture.around({pixel, 0, 0, pixel, static_cast<float>(left), static_cast<float>(top)}));
    const int firstRow = std::exchange(m_iFirstRow, static_cast<int>(std::lround((top + m_iFirstRow) / step)));
    cairo_scale(m_pCairo, 1 / step, 1 / step);
    cairo_translate(m_pCairo, -left, -top);
    cairo_transform(m_pCairo, &place);
    paint();
    m_iFirstRow = firstRow;
    m_oInPicture = inPicture;
    cairo_destroy(std::exchange(m_pCairo, whole));
    m_pTouched = outer;
    const Rect part = finish(surface, touched);
    cairo_new_path(m_pCairo);
    cairo_rectangle(m_pCairo, std::floor(left + part.x * step), std::floor(top + part.y * step),
                    std::ceil(part.width * step) + 1, std::ceil(part.height * step) + 1);
    touch();
    cairo_translate(m_pCairo, left, top);
    cairo_scale(m_pCairo, step, step);
    cairo_set_source_surface(m_pCairo, surface, 0, 0);
    cairo_pattern_set_filter(cairo_get_source(m_pCairo), step > 1   ? CAIRO_FILTER_BILINEAR
                                                         : step < 1 ? CAIRO_FILTER_GOOD
                                                                    : CAIRO_FILTER_NEAREST);
    cairo_fill(m_pCairo);
    cairo_restore(m_pCairo);
    cairo_surface_destroy(surface);
}

void Brush::gleam(Point towards, uint32_t color, float opacity) {
    const Pixels pixels(cairo_get_target(m_pCairo));
    const Point reach = towards * this->pixels();
    // It fades over so many steps.
    constexpr int kSteps = 4;
    std::array<std::pair<int, int>, kSteps> steps;
    for (int i = 0; i < kSteps; ++i) {
        const Point step = reach * (static_cast<float>(i + 1) / kSteps);
        steps[static_cast<size_t>(i)] = {static_cast<int>(std::lround(step.x)), static_cast<int>(std::lround(step.y))};
    }
    const auto most = static_cast<uint32_t>(opacity * 256);
    // What another pixel hides from the light.
    const auto cover = [&](int x, int y) {
        return x < 0 || y < 0 || x >= pixels.width || y >= pixels.height ? 0 : pixels.at(x, y) >> 24;
    };
    // Nothing is lit where nothing was painted.
    const Pixels::Part part =
        m_pTouched != nullptr ? pixels.around(*m_pTouched) : Pixels::Part{0, 0, pixels.width, pixels.height};
    for (int y = part.y; y < part.y + part.height; ++y) {
        for (int x = part.x; x < part.x + part.width; ++x) {
            uint32_t& pixel = pixels.at(x, y);
            const uint32_t solid = pixel >> 24;
            if (solid == 0) continue;
            uint32_t open = 0;
            for (const auto& [byX, byY] : steps) open += 255 - cover(x + byX, y + byY);
            if (open == 0) continue;
            const uint32_t share = open * open / (kSteps * kSteps * 255) * most / 255;
            uint32_t lit = solid << 24;
            for (const int shift : {0, 8, 16}) {
                // What it falls on keeps its own colour.
                const uint32_t own = pixel >> shift & 0xff;
                const uint32_t light = color >> shift & 0xff;
                const uint32_t bright = std::min(own * light / 160 + light * solid / 765, solid);
                lit |= (own * (256 - share) + bright * share) >> 8 << shift;
            }
            pixel = lit;
        }
    }
}

void Brush::graded(Point from, uint32_t light, Point to, uint32_t shade) {
    const Pixels pixels(cairo_get_target(m_pCairo));
    // The same way in pixels.
    const auto pixelOf = [&](Point at) {
        double x = at.x;
        double y = at.y;
        cairo_user_to_device(m_pCairo, &x, &y);
        return Point{static_cast<float>(x), static_cast<float>(y)};
    };
    const Point start = pixelOf(from);
    const Point way = pixelOf(to) - start;
    const float length = way.x * way.x + way.y * way.y;
    constexpr int kSteps = 255;
    std::array<std::array<uint32_t, 3>, kSteps + 1> shares;
    for (int i = 0; i <= kSteps; ++i) {
        const float far = static_cast<float>(i) / kSteps;
        const uint32_t color = mixed(light, shade, far * far * (3 - 2 * far));
        shares[static_cast<size_t>(i)] = {color & 0xff, color >> 8 & 0xff, color >> 16 & 0xff};
    }
    for (int y = 0; y < pixels.height; ++y) {
        for (int x = 0; x < pixels.width; ++x) {
            uint32_t& pixel = pixels.at(x, y);
            const uint32_t solid = pixel >> 24;
            if (solid == 0) continue;
            const float far =
                ((static_cast<float>(x) - start.x) * way.x + (static_cast<float>(y) - start.y) * way.y) / length;
            const auto& share = shares[static_cast<size_t>(std::clamp(far, 0.0f, 1.0f) * kSteps)];
            uint32_t lit = solid << 24;
            for (size_t i = 0; i < share.size(); ++i)
                lit |= std::min((pixel >> (8 * i) & 0xff) * share[i] / 128, solid) << (8 * i);
            pixel = lit;
        }
    }
}

void Brush::bent(const std::function<Point(Point)>& way, const std::function<void()>& paint) {
    const auto* outer = std::exchange(m_pWay, &way);
    paint();
    m_pWay = outer;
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
    const Rect all = extents();
    cairo_path_t* shape = cairo_copy_path(m_pCairo);
    cairo_save(m_pCairo);
    cairo_clip(m_pCairo);
    if (reaches(all)) {
        cairo_append_path(m_pCairo, shape);
        paint();
    }
    cairo_restore(m_pCairo);
    cairo_new_path(m_pCairo);
    cairo_append_path(m_pCairo, shape);
    cairo_path_destroy(shape);
}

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
    const bool isMany = std::exchange(m_iGathered, 0) > kMany;
    cairo_set_antialias(m_pCairo, isMany ? CAIRO_ANTIALIAS_GOOD : CAIRO_ANTIALIAS_FAST);
    return *this;
}

Brush& Brush::box(const Rect& area, float radius) {
    startShape();
    const Point half{area.width / 2, area.height / 2};
    const Point corner = placeOf(Point{area.x, area.y} + half) - half;
    const Rect box{corner.x, corner.y, area.width, area.height};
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
        cairo_line_to(m_pCairo, at.x, at.y);
    }
    return *this;
}

Brush& Brush::curve(std::span<const Point> points) {
    bendThrough(points, true);
    cairo_close_path(m_pCairo);
    return *this;
}

Brush& Brush::tufts(std::span<const Point> points) {
    std::vector<Point> outline;
    for (size_t i = 0; i < points.size(); ++i) outline.insert(outline.end(), i % 2 == 0 ? 1 : 2, points[i]);
    return curve(outline);
}

Brush& Brush::bend(std::span<const Point> points) {
    bendThrough(points, false);
    return *this;
}

void Brush::bendThrough(std::span<const Point> points, bool closed) {
    const auto count = static_cast<int>(points.size());
    const auto at = [&](int i) {
        return placeOf(points[static_cast<size_t>(closed ? (i + count) % count : std::clamp(i, 0, count - 1))]);
    };
    startShape();
    cairo_move_to(m_pCairo, at(0).x, at(0).y);
    for (int i = 0; i < (closed ? count : count - 1); ++i) {
        if (at(i) == at(i + 1)) continue;
        const Point leave = at(i) + (at(i + 1) - at(i - 1)) / 6;
        const Point arrive = at(i + 1) - (at(i + 2) - at(i)) / 6;
        cairo_curve_to(m_pCairo, leave.x, leave.y, arrive.x, arrive.y, at(i + 1).x, at(i + 1).y);
    }
}

Brush& Brush::sweep(std::span<const Point> points, float thick, float start) {
    const size_t last = points.size() - 1;
    std::vector<Point> outline;
    const auto side = [&](size_t i, float half) {
        const Point way = points[std::min(i + 1, last)] - points[i > 0 ? i - 1 : 0];
        const float length = std::max(std::hypot(way.x, way.y), 0.001f);
        const float share = static_cast<float>(i) / static_cast<float>(last);
        const float width = (1 - share) * (start + 4 * share * (1 - start * 0.5f)) * thick * half;
        outline.push_back(points[i] + Point{-way.y, way.x} / length * width);
    };
    for (size_t i = 0; i <= last; ++i) side(i, 0.5f);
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
    return extentsOf(m_pCairo, cairo_path_extents);
}

void Brush::touch(double lineWidth) {
    if (m_pTouched == nullptr) return;
    cairo_matrix_t place;
    cairo_get_matrix(m_pCairo, &place);
    cairo_identity_matrix(m_pCairo);
    const Rect shape = extents();
    cairo_set_matrix(m_pCairo, &place);
    const auto more = static_cast<float>(lineWidth) * pixels() / 2;
    const Rect painted{shape.x - more, shape.y - more, shape.width + 2 * more, shape.height + 2 * more};
    *m_pTouched = m_pTouched->width > 0 ? m_pTouched->united(painted) : painted;
}

Brush& Brush::fillWith(std::initializer_list<GradientStop> stops, GradientForm form, const Affine& toGradient) {
    touch();
    cairo_matrix_t place;
    cairo_get_matrix(m_pCairo, &place);
    cairo_identity_matrix(m_pCairo);
    const Rect seen = extents().intersection(sight());
    const float left = std::floor(seen.x);
    const float top = std::floor(seen.y);
    const int width = static_cast<int>(std::ceil(seen.right()) - left);
    const int height = static_cast<int>(std::ceil(seen.top()) - top);
    if (seen.width > 0 && seen.height > 0) {
        const Affine toPixels = affineOf(place);
        const auto count = static_cast<size_t>(width) * static_cast<size_t>(height);
        const auto pixels = std::make_unique_for_overwrite<uint32_t[]>(count);
        paintGradient({pixels.get(), count}, width, stops, form,
                      toGradient.around(toPixels.inverse()).around({1, 0, 0, 1, left, top}));
        withPixels(m_pCairo, pixels.get(), {left, top, static_cast<float>(width), static_cast<float>(height)},
                   cairo_fill_preserve);
    }
    cairo_set_matrix(m_pCairo, &place);
    return *this;
}

Brush& Brush::fill(uint32_t color, float opacity) {
    touch();
    const Channels part(color);
    cairo_set_source_rgba(m_pCairo, part.red, part.green, part.blue, opacity);
    cairo_fill_preserve(m_pCairo);
    return *this;
}

Brush& Brush::fillDown(uint32_t top, uint32_t bottom, float opacity) {
    const Rect shape = extents();
    return fillAlong({0, shape.y}, top, {0, shape.top()}, bottom, opacity, opacity);
}

Brush& Brush::fillAlong(Point from, uint32_t color, Point to, uint32_t otherColor, float opacity, float otherOpacity) {
    return fillWith({{0, color, opacity}, {1, otherColor, otherOpacity}}, GradientForm::Straight, alongWay(from, to));
}

Brush& Brush::fillOut(uint32_t middle, uint32_t edge, float middleOpacity, float edgeOpacity) {
    const Rect shape = extents();
    // The circle is pressed into the shape's own proportions.
    const float across = 2 / std::max(shape.width, 0.01f);
    const float up = 2 / std::max(shape.height, 0.01f);
    return fillWith({{0, middle, middleOpacity}, {1, edge, edgeOpacity}}, GradientForm::Round,
                    {across, 0, 0, up, -(shape.x + shape.width / 2) * across, -(shape.y + shape.height / 2) * up});
}

Brush& Brush::line(uint32_t color, float width, float opacity) {
    touch(width);
    const Channels part(color);
    cairo_set_source_rgba(m_pCairo, part.red, part.green, part.blue, opacity);
    cairo_set_line_width(m_pCairo, width);
    cairo_stroke_preserve(m_pCairo);
    return *this;
}

Brush& Brush::shade(const Ink& ink, float edge) {
    const Rect shape = extents();
    // The light comes from the upper left, for a mirrored thing too.
    const float lit = area() < 0 ? 0.7f : 0.3f;
    const Point from{shape.x + shape.width * lit, shape.y};
    const Point to{shape.x + shape.width * (1 - lit), shape.top()};
    fillWith({{0, ink.light, 1}, {0.45f, ink.middle, 1}, {1, mixed(ink.middle, ink.dark, 0.5f), 1}},
             GradientForm::Straight, alongWay(from, to));
    return edge > 0 ? rim(ink.dark, edge) : *this;
}

Brush& Brush::cut() {
    cairo_set_operator(m_pCairo, CAIRO_OPERATOR_CLEAR);
    cairo_fill_preserve(m_pCairo);
    cairo_set_operator(m_pCairo, CAIRO_OPERATOR_OVER);
    return *this;
}

void Brush::fade(float whole, float gone) {
    cairo_pattern_t* strength = cairo_pattern_create_linear(0, whole, 0, gone);
    // It begins and ends softly.
    for (const double way : {0.0, 0.25, 0.5, 0.75, 1.0})
        cairo_pattern_add_color_stop_rgba(strength, way, 0, 0, 0, 1 - way * way * (3 - 2 * way));
    cairo_set_operator(m_pCairo, CAIRO_OPERATOR_DEST_IN);
    cairo_set_source(m_pCairo, strength);
    cairo_paint(m_pCairo);
    cairo_pattern_destroy(strength);
    cairo_set_operator(m_pCairo, CAIRO_OPERATOR_OVER);
}

Brush& Brush::lay(const Grain& grain, float opacity, Point from) {
    touch();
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

Brush& Brush::print(const Grain& picture, const Rect& area, float opacity) {
    touch();
    inside([&] {
        auto* pixels = reinterpret_cast<unsigned char*>(const_cast<uint32_t*>(picture.pixels.data()));
        cairo_surface_t* surface = cairo_image_surface_create_for_data(pixels, CAIRO_FORMAT_ARGB32, picture.width,
                                                                       picture.height, picture.width * 4);
        cairo_translate(m_pCairo, area.x, area.y);
        cairo_scale(m_pCairo, area.width / static_cast<float>(picture.width),
                    area.height / static_cast<float>(picture.height));
        cairo_set_source_surface(m_pCairo, surface, 0, 0);
        cairo_pattern_set_extend(cairo_get_source(m_pCairo), CAIRO_EXTEND_PAD);
        cairo_pattern_set_filter(cairo_get_source(m_pCairo), CAIRO_FILTER_BILINEAR);
        cairo_paint_with_alpha(m_pCairo, opacity);
        cairo_set_source_rgb(m_pCairo, 0, 0, 0);
        cairo_surface_destroy(surface);
    });
    return *this;
}

void Brush::finely(int times, const std::function<void()>& paint) {
    aside(1.0 / times, times, paint, [](cairo_surface_t* surface, const Rect& /*touched*/) {
        return Rect{0, 0, static_cast<float>(cairo_image_surface_get_width(surface)),
                    static_cast<float>(cairo_image_surface_get_height(surface))};
    });
}

void Brush::pixelwise(const Rect& area, const std::function<void(const Affine& toBrush, Grain& picture)>& paint) {
    cairo_new_path(m_pCairo);
    box(area);
    touch();
    cairo_matrix_t place;
    cairo_get_matrix(m_pCairo, &place);
    cairo_identity_matrix(m_pCairo);
    const Rect seen = extents().intersection(sight());
    const float left = std::floor(seen.x);
    const float top = std::floor(seen.y);
    if (seen.width > 0 && seen.height > 0) {
        Grain picture{static_cast<int>(std::ceil(seen.right()) - left), static_cast<int>(std::ceil(seen.top()) - top)};
        picture.pixels.resize(static_cast<size_t>(picture.width) * static_cast<size_t>(picture.height));
        const Affine toPixels = affineOf(place);
        paint(toPixels.inverse().around({1, 0, 0, 1, left, top}), picture);
        withPixels(m_pCairo, picture.pixels.data(),
                   {left, top, static_cast<float>(picture.width), static_cast<float>(picture.height)}, cairo_paint);
    }
    cairo_set_matrix(m_pCairo, &place);
    cairo_new_path(m_pCairo);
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

Brush& Brush::letters(std::string_view text, Point middle, float height, float space) {
    chooseLetters(text, middle, height, space);
    return *this;
}

void Brush::text(std::string_view text, Point middle, float height, float space, const Ink& ink) {
    const float shrink = chooseLetters(text, middle, height, space);
    line(ink.dark, height * 0.16f * shrink).fillDown(ink.light, ink.middle);
}

float Brush::chooseLetters(std::string_view text, Point middle, float height, float space) {
    const Letters& letters = lettersOf(std::string(text));
    const float scale = height / kLetterHeight;
    const float shrink = std::min(space / (letters.place.width * scale), 1.0f);
    cairo_save(m_pCairo);
    cairo_translate(m_pCairo, middle.x, middle.y);
    cairo_scale(m_pCairo, scale * shrink, scale * shrink);
    cairo_translate(m_pCairo, -letters.place.x - letters.place.width / 2, -letters.place.y - letters.place.height / 2);
    cairo_new_path(m_pCairo);
    cairo_append_path(m_pCairo, letters.outline);
    cairo_restore(m_pCairo);
    return shrink;
}
