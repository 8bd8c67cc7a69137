/*
 * Puts colour on the path that was chosen before. Plain colours go straight to Cairo, while
 * gradients and pictures made by a callback are worked out pixel by pixel for the part in sight
 * and then used as a source. Fills and lines keep the path, so calls can be chained on one shape.
 * Whatever changes the operator sets it back to OVER, on which the other methods rely.
 */
#include <cmath>
#include <memory>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Grain.h"
#include "sandbox/painter/OnCairo.h"

using oncairo::affineOf;

namespace {

// Cairo wants shares from 0 to 1, so ff becomes 1. The highest byte is ignored; opacity is given
// separately.
struct Channels {
    explicit Channels(uint32_t color)
        : red((color >> 16 & 0xff) / 255.0), green((color >> 8 & 0xff) / 255.0), blue((color & 0xff) / 255.0) {}
    double red;
    double green;
    double blue;
};

/// Takes the way between two places to the one from 0 to 1.
Affine alongWay(Point from, Point to) {
    const Point way = to - from;
    // Dividing by the squared length makes the end come out as 1: from (10, 0) to (30, 0) the
    // share is 20 / 400 = 0.05, and x = 20 gives 1 - 0.5 = 0.5. The lower limit keeps two equal
    // places from dividing by 0.
    const Point share = way / std::max(way.x * way.x + way.y * way.y, 0.0001f);
    return {share.x, 0, share.y, 0, -from.x * share.x - from.y * share.y, 0};
}

/// Paints with pixels that lie at a place of the picture, each on one of its own.
void withPixels(cairo_t* cairo, uint32_t* pixels, const Rect& place, void (*paint)(cairo_t*)) {
    const int width = static_cast<int>(place.width);
    cairo_surface_t* surface =
        cairo_image_surface_create_for_data(reinterpret_cast<unsigned char*>(pixels), CAIRO_FORMAT_ARGB32, width,
                                            static_cast<int>(place.height), width * 4);
    // The surface borrows the pixels, and its place counts in whole pixels, so the matrix has to
    // be the identity here, as onSeenPixels leaves it.
    cairo_set_source_surface(cairo, surface, place.x, place.y);
    cairo_pattern_set_filter(cairo_get_source(cairo), CAIRO_FILTER_NEAREST);
    paint(cairo);
    // Another source makes the context let go of the surface, before the caller frees the pixels
    // under it.
    cairo_set_source_rgb(cairo, 0, 0, 0);
    cairo_surface_destroy(surface);
}

}  // namespace

// The callback runs with the identity matrix, so whatever it paints is placed in pixels. It isn't
// called at all when nothing of the path is in sight.
template <class Paint>
void Brush::onSeenPixels(const Paint& paint) {
    touch();
    cairo_matrix_t place;
    cairo_get_matrix(m_pCairo, &place);
    cairo_identity_matrix(m_pCairo);
    // Both are measured under the identity matrix and so come in pixels. They are then widened to
    // whole ones: from 10.3 to 14.2 becomes 5 pixels from 10 on.
    const Rect seen = extents().intersection(sight());
    const float left = std::floor(seen.x);
    const float top = std::floor(seen.y);
    if (seen.width > 0 && seen.height > 0)
        paint(Rect{left, top, std::ceil(seen.right()) - left, std::ceil(seen.top()) - top},
              affineOf(place).inverse().around({1, 0, 0, 1, left, top}));
    cairo_set_matrix(m_pCairo, &place);
}

Brush& Brush::fillWith(std::initializer_list<GradientStop> stops, GradientForm form, const Affine& toGradient) {
    onSeenPixels([&](const Rect& seen, const Affine& toBrush) {
        const auto width = static_cast<int>(seen.width);
        const size_t count = static_cast<size_t>(width) * static_cast<size_t>(seen.height);
        // This memory starts unset, so paintGradient has to write every one of these pixels.
        const auto pixels = std::make_unique_for_overwrite<uint32_t[]>(count);
        // Each pixel is taken to the brush's units first, and from there to the gradient's.
        paintGradient({pixels.get(), count}, width, stops, form, toGradient.around(toBrush));
        withPixels(m_pCairo, pixels.get(), seen, cairo_fill_preserve);
    });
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
    // Only y differs between the two places, so x has no influence on the colour.
    return fillAlong({0, shape.y}, top, {0, shape.top()}, bottom, opacity, opacity);
}

Brush& Brush::fillAlong(Point from, uint32_t color, Point to, uint32_t otherColor, float opacity, float otherOpacity) {
    return fillWith({{0, color, opacity}, {1, otherColor, otherOpacity}}, GradientForm::Straight, alongWay(from, to));
}

Brush& Brush::fillOut(uint32_t middle, uint32_t edge, float middleOpacity, float edgeOpacity) {
    const Rect shape = extents();
    // The circle is pressed into the shape's own proportions.
    const float across = 2 / std::max(shape.width, 0.01f);
    // A shape 40 wide from x = 10 on has 0.05 across: its middle at 30 comes to 0 and its right
    // edge at 50 to 1. A box's corners lie at about 1.41, beyond the last stop. The lower limits
    // keep a flat shape from dividing by 0.
    const float up = 2 / std::max(shape.height, 0.01f);
    return fillWith({{0, middle, middleOpacity}, {1, edge, edgeOpacity}}, GradientForm::Round,
                    {across, 0, 0, up, -(shape.x + shape.width / 2) * across, -(shape.y + shape.height / 2) * up});
}

Brush& Brush::line(uint32_t color, float width, float opacity) {
    // Half of the width lies outside the path, so the touched area has to know it.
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
    // The light runs from 30 percent of the width at the top to 70 percent at the bottom. For a
    // mirrored thing the two are swapped, and mirroring swaps them back in the picture.
    const Point from{shape.x + shape.width * lit, shape.y};
    const Point to{shape.x + shape.width * (1 - lit), shape.top()};
    // The far end goes only halfway to the dark colour, so that the rim still stands out from it.
    fillWith({{0, ink.light, 1}, {0.45f, ink.middle, 1}, {1, mixed(ink.middle, ink.dark, 0.5f), 1}},
             GradientForm::Straight, alongWay(from, to));
    return edge > 0 ? rim(ink.dark, edge) : *this;
}

// CLEAR takes no notice of the source's colour. The path stays, so the hole can be filled or lined
// afterwards.
Brush& Brush::cut() {
    cairo_set_operator(m_pCairo, CAIRO_OPERATOR_CLEAR);
    cairo_fill_preserve(m_pCairo);
    cairo_set_operator(m_pCairo, CAIRO_OPERATOR_OVER);
    return *this;
}

void Brush::fade(float whole, float gone) {
    // Five stops follow a soft curve: a quarter of the way, 1 - 0.0625 * 2.5 = 0.84 is left, and
    // halfway 0.5. Before the first height and beyond the second, Cairo goes on with the outermost
    // stops, 1 and 0.
    cairo_pattern_t* strength = cairo_pattern_create_linear(0, whole, 0, gone);
    // It begins and ends softly.
    for (const double way : {0.0, 0.25, 0.5, 0.75, 1.0})
        cairo_pattern_add_color_stop_rgba(strength, way, 0, 0, 0, 1 - way * way * (3 - 2 * way));
    // DEST_IN multiplies what is there by the source's opacity; the black of the stops never
    // shows.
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
        // Whole pixels make each dot of the grain fall on exactly one of the picture: a start at
        // 12.4 and 7.8 becomes 12 and 8.
        const double left = std::round(toPixels.x0);
        const double top = std::round(toPixels.y0);
        cairo_get_matrix(m_pCairo, &toPixels);
        // A pattern's matrix leads from units to the pattern. With the current matrix less the
        // start, that is the distance in pixels, and so no scale or turn reaches the grain.
        toPixels.x0 -= left;
        toPixels.y0 -= top;
        cairo_pattern_set_matrix(pattern, &toPixels);
        cairo_set_source(m_pCairo, pattern);
        cairo_pattern_destroy(pattern);
        cairo_paint_with_alpha(m_pCairo, opacity);
        // The source still holds the surface, until inside restores the state. The grain has to
        // outlive that.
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
        // One unit is now one pixel of the picture: 64 pixels over an area of 32 units give a
        // scale of 0.5. The matrix is put back by inside.
        cairo_scale(m_pCairo, area.width / static_cast<float>(picture.width),
                    area.height / static_cast<float>(picture.height));
        cairo_set_source_surface(m_pCairo, surface, 0, 0);
        // Beyond its edge the picture goes on with its last pixels; otherwise smoothing would mix
        // in transparency along the border.
        cairo_pattern_set_extend(cairo_get_source(m_pCairo), CAIRO_EXTEND_PAD);
        cairo_pattern_set_filter(cairo_get_source(m_pCairo), CAIRO_FILTER_BILINEAR);
        cairo_paint_with_alpha(m_pCairo, opacity);
        cairo_set_source_rgb(m_pCairo, 0, 0, 0);
        cairo_surface_destroy(surface);
    });
    return *this;
}

void Brush::pixelwise(const Rect& area, const std::function<void(const Affine& toBrush, Grain& picture)>& paint) {
    // An older path would widen the area whose pixels are worked out.
    cairo_new_path(m_pCairo);
    box(area);
    onSeenPixels([&](const Rect& seen, const Affine& toBrush) {
        Grain picture{static_cast<int>(seen.width), static_cast<int>(seen.height)};
        picture.pixels.resize(static_cast<size_t>(picture.width) * static_cast<size_t>(picture.height));
        paint(toBrush, picture);
        // Reads the opacity of the finished pixels, so it has to follow paint. What paint left
        // transparent covers no eye.
        coverEyes(seen, picture);
        withPixels(m_pCairo, picture.pixels.data(), seen, cairo_paint);
    });
    cairo_new_path(m_pCairo);
}

Brush& Brush::hollow(float depth, float opacity) {
    constexpr int kSteps = 5;
    inside([&] {
        // Lines lie half on each side of the path, hence the 2, and the clip takes the outer half.
        // With a depth of 5 and an opacity of 0.5, they reach 1 to 5 units inwards at 0.1 each.
        // All five overlap at the edge, which makes about 0.41 there, and only the widest gets to
        // the full depth.
        for (int i = 1; i <= kSteps; ++i) line(0, depth * 2 * static_cast<float>(i) / kSteps, opacity / kSteps);
    });
    return *this;
}

Brush& Brush::shadow(float reach, float opacity) {
    constexpr int kSteps = 5;
    // Built like hollow, but without a clip, so it darkens the inner side too. Filling the shape
    // afterwards covers that.
    for (int i = 1; i <= kSteps; ++i) line(0, reach * 2 * static_cast<float>(i) / kSteps, opacity / kSteps);
    return *this;
}

void Brush::tint(uint32_t color, float opacity) {
    // ATOP colours only what is already painted and leaves its opacity alone, so empty places stay
    // empty.
    cairo_set_operator(m_pCairo, CAIRO_OPERATOR_ATOP);
    box(all()).fill(color, opacity);
    cairo_set_operator(m_pCairo, CAIRO_OPERATOR_OVER);
}

void Brush::text(std::string_view text, Point middle, float height, float space, const Ink& ink) {
    const float shrink = chooseLetters(text, middle, height, space);
    // The line comes first, and the fill covers its inner half: letters 20 high get a line of 3.2,
    // of which 1.6 shows. The width shrinks along with letters that had to fit the space.
    line(ink.dark, height * 0.16f * shrink).fillDown(ink.light, ink.middle);
}
