/*
 * Paints things on a surface of their own, changes the finished pixels there and lays the result
 * back on the picture. aside does this for soft, finely, lit and modelled: it swaps the members
 * that say where painting goes, calls the painter, puts them back and hands the surface to a
 * callback. gleam and graded change the pixels of the current target in place instead, so they
 * belong after the painting they light. Colours are premultiplied, so no channel may exceed its
 * alpha.
 */
#include <array>
#include <cmath>
#include <utility>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/OnCairo.h"
#include "sandbox/painter/Sunlight.h"

using oncairo::Pixels;

namespace {

/// Each pixel gets a part of its neighbours, so far apart, along rows or columns.
void smudge(uint32_t* pixels, int count, int lines, int along, int across) {
    // Two channels share a word, with eight free bits above each. A sum is at most 4 * 255 + 2 =
    // 1022, so it never runs into its neighbour, and the 2 rounds the division by four.
    constexpr uint32_t kHalf = 0x00ff00ff;
    for (int line = 0; line < lines; ++line) {
        uint32_t* pixel = pixels + static_cast<ptrdiff_t>(line) * across;
        // The old value is carried along, as the pixel behind is already overwritten. At both ends
        // the edge pixel serves as its own neighbour.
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

}  // namespace

// The picture is painted step times smaller, smudged with weights 1, 2, 1 and stretched back, so a
// wide blur needs no more rounds. A reach of 5 with pixels() of 2 gives a blur of 10 and a step of
// 6.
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
        // Two rounds carry paint two small pixels outwards, which the margin of three can hold. At
        // step 1 the blur is slight and one round does.
        for (int i = 0; i < (step > 1 ? 2 : 1); ++i) {
            smudge(first, part.width, part.height, 1, pixels.stride);
            smudge(first, part.height, part.width, pixels.stride, 1);
        }
        return Rect{static_cast<float>(part.x), static_cast<float>(part.y), static_cast<float>(part.width),
                    static_cast<float>(part.height)};
    });
}

// A step below one makes the surface larger: with times 4 each pixel becomes 4 by 4, and the
// margin of 4 is one whole pixel.
void Brush::finely(int times, const std::function<void()>& paint) {
    aside(1.0 / times, times, paint, [](cairo_surface_t* surface, const Rect& /*touched*/) {
        return Rect{0, 0, static_cast<float>(cairo_image_surface_get_width(surface)),
                    static_cast<float>(cairo_image_surface_get_height(surface))};
    });
}

void Brush::lit(const std::function<void()>& paint, const std::function<void()>& light) {
    // What lies a little outside casts its light on what is seen.
    constexpr int kMargin = 10;
    // Both run on the context that aside puts into m_pCairo. ATOP keeps the alpha that paint left,
    // so light colours only that. The operator goes when that context is dropped.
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
    // Only the outermost call models. Calls inside it just paint, or the same shape would be
    // swollen twice.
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
        // When mirrored, x is the right edge: 80 with a width of -50 becomes 30 with a width of
        // 50.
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

// finish gets the surface and what was touched on it, both in the surface's own pixels, and
// returns the part to lay back. When nothing can be seen, neither paint nor finish is called.
void Brush::aside(double step, int margin, const std::function<void()>& paint, const Finish& finish) {
    cairo_matrix_t place;
    cairo_get_matrix(m_pCairo, &place);
    cairo_save(m_pCairo);
    cairo_identity_matrix(m_pCairo);
    const Rect seen = sight();
    if (seen.width <= 0 || seen.height <= 0) return cairo_restore(m_pCairo);
    // The same places are painted, whichever rows of the picture are asked for.
    const double left = (std::floor(seen.x / step) - margin) * step;
    // With step 4, margin 3, y 0 and first row 10: floor(2.5) - 3 = -1, which is row -4 of the
    // whole picture and so -14 here.
    const double top = (std::floor((seen.y + m_iFirstRow) / step) - margin) * step - m_iFirstRow;
    cairo_surface_t* surface =
        cairo_image_surface_create(CAIRO_FORMAT_ARGB32, static_cast<int>((seen.right() - left) / step) + margin + 1,
                                   static_cast<int>((seen.top() - top) / step) + margin + 1);
    Rect touched;
    // The four members swapped from here on must be back before finish and the drawing below,
    // which belong to the outer picture.
    Rect* outer = std::exchange(m_pTouched, &touched);
    cairo_t* whole = std::exchange(m_pCairo, oncairo::contextOn(surface, step > 1 ? 0.4 : 0.25));
    const auto pixel = static_cast<float>(step);
    const Affine inPicture = std::exchange(
        m_oInPicture, m_oInPicture.around({pixel, 0, 0, pixel, static_cast<float>(left), static_cast<float>(top)}));
    const int firstRow = std::exchange(m_iFirstRow, static_cast<int>(std::lround((top + m_iFirstRow) / step)));
    // Cairo applies the latest first: the old matrix, then the shift to the corner, then the
    // scaling.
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
    // Cairo keeps a path in device pixels, so the shift and scale below move the source but not
    // this rectangle. The extra pixel makes up for the floor: 8.6 with a width of 5.2 covers 8 to
    // 15.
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

// A pixel shines the more, the less alpha lies beside it on the way towards the light. Alpha is
// written back unchanged, so later pixels still read the true cover.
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
            // The square makes it fade fast. All open: 1020 * 1020 / 4080 = 255, and opacity 0.7
            // gives 179. Half open: 63, and then 44. An opacity above 1 would make 256 - share
            // wrap around.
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

// Each pixel is multiplied by a colour that runs from light to shade, where 128 leaves a channel
// as it is. The two points must not coincide, as length divides below.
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
    // This is the length squared, which brings the projection below to 0 at the start and 1 at the
    // end.
    const float length = way.x * way.x + way.y * way.y;
    constexpr int kSteps = 255;
    std::array<std::array<uint32_t, 3>, kSteps + 1> shares;
    for (int i = 0; i <= kSteps; ++i) {
        const float far = static_cast<float>(i) / kSteps;
        // The curve starts and ends gently: 0.25 gives 0.156, and 0.5 stays 0.5.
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
