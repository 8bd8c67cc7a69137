/*
 * Sets up a Cairo surface for a whole picture, for some of its rows or for a smaller copy, and
 * hands the result out as a bitmap with a list of what stirs in it. Methods that take a callback
 * change shared state such as matrix, clip, size or eye while it runs and then put it back, so
 * they can be nested. Stirs are noted in shares of the picture, whatever the number of pixels. The
 * order of calls counts: hiding and resting look only at stirs noted before.
 */
#include "sandbox/painter/Brush.h"

#include <cmath>
#include <utility>

#include "sandbox/painter/Grain.h"
#include "sandbox/painter/OnCairo.h"

using oncairo::Pixels;

namespace {

// Stirs of these kinds are never dropped by hide; rest stops them with a mark of its own instead.
bool isFar(const Stir& stir) {
    using enum Stir::Kind;
    return stir.kind == Drift || stir.kind == Water || stir.kind == Beams || stir.kind == Birds;
}

}  // namespace

// Works on the lowest three bytes, so the highest one of the result is 0. The added 0.5 rounds:
// half of the way from 00 to ff is 127.5, which becomes 80. A share outside 0 to 1 could spill
// into the neighbouring byte.
uint32_t mixed(uint32_t from, uint32_t to, float share) {
    uint32_t color = 0;
    for (const int shift : {0, 8, 16}) {
        const auto one = static_cast<float>(from >> shift & 0xff);
        const auto other = static_cast<float>(to >> shift & 0xff);
        color |= static_cast<uint32_t>(one + (other - one) * share + 0.5f) << shift;
    }
    return color;
}

// The end is left out: from 0 below 1 by 0.5 gives 0 and 0.5. The step has to be above 0, or the
// loop wouldn't end.
std::vector<float> steps(float from, float below, float by) {
    std::vector<float> numbers;
    while (from < below) {
        numbers.push_back(from);
        from += by;
    }
    return numbers;
}

// m_oInPicture undoes what the matrix does to a row: with a height of 100, first row 50 and
// fineness 2, pixel row 20 is 20 / 200 + 0.5 = 0.6 of the picture, which is row 60. The members
// depend on their order in the class: the size comes before the shares, and the surface before its
// context.
Brush::Brush(int width, int height, int firstRow, int rows, int fineness)
    : m_oSize{static_cast<float>(width), static_cast<float>(height)},
      m_iFirstRow(firstRow * fineness),
      m_oInPicture{
          1 / (m_oSize.width * static_cast<float>(fineness)),  0, 0,
          1 / (m_oSize.height * static_cast<float>(fineness)), 0, static_cast<float>(firstRow) / m_oSize.height},
      m_pSurface(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width * fineness, rows * fineness)),
      m_pCairo(oncairo::contextOn(m_pSurface, 0.25)) {
    cairo_scale(m_pCairo, fineness, fineness);
    cairo_translate(m_pCairo, 0, -firstRow);
}

// Pixels are rounded up so that the last part of one isn't lost, but the shares use the exact
// size: 101 units at a share of 0.5 get 51 pixels, and the right edge still lies at 50.5 / 50.5 =
// 1.
Brush::Brush(int width, int height, float share)
    : m_oSize{static_cast<float>(width), static_cast<float>(height)},
      m_iFirstRow(0),
      m_oInPicture{1 / (m_oSize.width * share), 0, 0, 1 / (m_oSize.height * share), 0, 0},
      m_pSurface(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, static_cast<int>(std::ceil(m_oSize.width * share)),
                                            static_cast<int>(std::ceil(m_oSize.height * share)))),
      m_pCairo(oncairo::contextOn(m_pSurface, 0.25)) {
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
    // Cairo keeps colours multiplied by their opacity, so this comes last, when the opacity has
    // its final value.
    bitmap.unmultiply();
    bitmap.stirs = m_vecStirs;
    return bitmap;
}

// First the current matrix leads from units to pixels, then m_oInPicture from pixels to shares.
// The result holds only until the matrix changes.
Affine Brush::inPicture() const {
    cairo_matrix_t now;
    cairo_get_matrix(m_pCairo, &now);
    return m_oInPicture.around(oncairo::affineOf(now));
}

void Brush::stir(Stir::Kind kind, const Rect& place, Point root, Point end) {
    if (m_eWorks != Works::Finished) return;
    // Whoever paints those rows knows whether it is hidden.
    if (kind == Stir::Kind::Eye && !sight().contains((root + end) * 0.5f)) return;
    m_vecStirs.push_back({kind, inPicture().apply(place), inPicture().apply(root), inPicture().apply(end)});
}

// The area is given in pixels, and the picture holds its rows one after another. An eye goes when
// the pixel at the middle between its root and end is more than half opaque. Places outside are
// sorted out first, since they would give an index beyond the picture.
void Brush::coverEyes(const Rect& seen, const Grain& picture) {
    const Affine toPixels = m_oInPicture.inverse();
    std::erase_if(m_vecStirs, [&](const Stir& stir) {
        if (stir.kind != Stir::Kind::Eye) return false;
        const Point at = toPixels.apply((stir.root + stir.end) * 0.5f) - seen.origin();
        if (at.x < 0 || at.y < 0 || at.x >= seen.width || at.y >= seen.height) return false;
        constexpr uint32_t kHalf = 128;
        const size_t pixel = static_cast<size_t>(at.y) * static_cast<size_t>(picture.width) + static_cast<size_t>(at.x);
        return picture.pixels[pixel] >> 24 > kHalf;
    });
}

// Overlaps with all solids are added up, and a stir goes when they exceed 15 percent of its place:
// one of 0.1 by 0.1 is dropped above 0.0015. Figures stay, and far stirs are left to rest.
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
    // The far stirs get one mark for the rectangle around all solids, gaps included.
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
    // Without a far stir that overlaps the place, no mark is needed. Water or clouds therefore
    // have to be noted before this is called.
    if (std::ranges::any_of(m_vecStirs, isBehind)) stir(Stir::Kind::Rest, place, place.origin());
}

Rect Brush::sight() const {
    return oncairo::extentsOf(m_pCairo, cairo_clip_extents);
}

bool Brush::reaches(const Rect& area) const {
    const Rect sight = this->sight();
    // Areas that only touch at an edge don't count. As y grows downwards, top() is the lower edge.
    return area.x < sight.right() && area.right() > sight.x && area.y < sight.top() && area.top() > sight.y;
}

void Brush::seenFrom(const Eye& eye, const std::function<void()>& paint) {
    const std::optional<Eye> before = std::exchange(m_oEye, eye);
    paint();
    m_oEye = before;
}

// A target of 300 by 200 gives a scale of 2 and a corner 50 units from its left. The eye moves
// into the new units as well: a horizon at (150, 60) becomes (50, 30), and a distance of 400
// becomes 200.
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
    // Read after scaling, so that the enlargement counts: at 5.6 pixels for a unit, edges get the
    // square root of 1.4 / 5.6, half their width.
    const float edge = std::exchange(m_fEdge, enlarged > 1.4f ? std::sqrt(1.4f / enlarged) : 1);
    paint();
    m_fEdge = edge;
    cairo_restore(m_pCairo);
    m_oEye = eye;
}

void Brush::turned(Point about, float degrees, const std::function<void()>& paint) {
    cairo_save(m_pCairo);
    cairo_translate(m_pCairo, about.x, about.y);
    cairo_rotate(m_pCairo, degrees * oncairo::kRadians);
    cairo_translate(m_pCairo, -about.x, -about.y);
    paint();
    cairo_restore(m_pCairo);
}

// Takes x to 2 * middle - x: around 50, 10 becomes 90. This makes area() change its sign, by which
// shade finds its light.
void Brush::mirrored(float middle, const std::function<void()>& paint) {
    cairo_save(m_pCairo);
    cairo_translate(m_pCairo, 2 * middle, 0);
    cairo_scale(m_pCairo, -1, 1);
    paint();
    cairo_restore(m_pCairo);
}

// The group is laid down as one, so shapes that overlap in it don't show through each other.
void Brush::faint(float opacity, const std::function<void()>& paint) {
    cairo_push_group(m_pCairo);
    paint();
    cairo_pop_group_to_source(m_pCairo);
    cairo_paint_with_alpha(m_pCairo, opacity);
}

// Only the address is kept, so the way has to live until paint returns. An inner way replaces the
// outer one; they aren't combined.
void Brush::bent(const std::function<Point(Point)>& way, const std::function<void()>& paint) {
    const auto* outer = std::exchange(m_pWay, &way);
    paint();
    m_pWay = outer;
}

// The start counts in units before enlarging. Size follows the scale, so that width() tells the
// whole picture: 800 units at a scale of 2 are 400 inside.
void Brush::spread(float wholeWidth, float from, float scale, const std::function<void()>& paint) {
    cairo_save(m_pCairo);
    cairo_translate(m_pCairo, -from, 0);
    cairo_scale(m_pCairo, scale, scale);
    const Size own = std::exchange(m_oSize, {wholeWidth / scale, height() / scale});
    paint();
    m_oSize = own;
    cairo_restore(m_pCairo);
}

// Clipping uses up the path, and saving the state doesn't keep it. So its extents and a copy are
// taken first, and the copy is put back after the matrix it was measured in is restored.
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

float Brush::area() const {
    cairo_matrix_t matrix;
    cairo_get_matrix(m_pCairo, &matrix);
    return static_cast<float>(matrix.xx * matrix.yy - matrix.xy * matrix.yx);
}

Rect Brush::extents() const {
    return oncairo::extentsOf(m_pCairo, cairo_path_extents);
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
