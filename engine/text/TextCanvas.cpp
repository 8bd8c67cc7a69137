/*
 * Gives a text a Cairo surface to be drawn on and turns the result into a frame on a shared sheet.
 * The constructor fixes the resolution, the blur radius and the whole pixels that the surface
 * covers; then the caller draws in units, and finish blurs, copies and describes the picture. Up
 * to there y points down from the text's upper left corner, while the frame's rectangle counts
 * from the bottom.
 */
#include "engine/text/TextCanvas.h"

#include <algorithm>
#include <cmath>
#include <cstring>
#include <numeric>
#include <vector>

#include "engine/text/TextSheets.h"

namespace {

constexpr float kLargestTexture = 8192;
/// Hinting may move edges by a pixel, and a turned picture needs an empty rim.
constexpr int kRim = 2;
/// So many averages in a row look like a soft brush.
constexpr int kBlurPasses = 3;

/// Averages each pixel of a row or column with those up to the radius before and behind it.
void average(uint8_t* pixels, ptrdiff_t count, ptrdiff_t stride, ptrdiff_t radius, std::vector<int>& old) {
    // The row is copied with empty pixels on both sides, because it is overwritten while old
    // values are still needed. The sum then slides along: with radius 1, the pixels 0, 90, 0
    // become 30, 30, 30.
    old.assign(static_cast<size_t>(count + 2 * radius), 0);
    for (ptrdiff_t i = 0; i < count; ++i) old[static_cast<size_t>(i + radius)] = pixels[i * stride];
    const auto width = static_cast<int>(2 * radius + 1);
    auto first = old.begin();
    int sum = std::accumulate(first, first + 2 * radius, 0);
    for (ptrdiff_t i = 0; i < count; ++i, ++first) {
        sum += first[2 * radius];
        pixels[i * stride] = static_cast<uint8_t>(sum / width);
        sum -= *first;
    }
}

void copyWhite(const uint8_t* from, uint8_t* target, int count) {
    for (int i = 0; i < count; ++i) {
        // White at full strength, with the coverage as opacity, so that a tint can give it any
        // colour later.
        const uint32_t pixel = 0xffffff | static_cast<uint32_t>(from[i]) << 24;
        std::memcpy(target + 4 * static_cast<ptrdiff_t>(i), &pixel, sizeof pixel);
    }
}

/// Cairo's colours are multiplied by their opacity and lie in one number.
void copyColors(const uint8_t* from, uint8_t* target, int count) {
    for (const uint8_t* end = target + 4 * static_cast<ptrdiff_t>(count); target != end; from += 4, target += 4) {
        uint32_t pixel = 0;
        std::memcpy(&pixel, from, sizeof pixel);
        const uint32_t alpha = pixel >> 24;
        for (int i = 0; i < 3; ++i) {
            const uint32_t multiplied = (pixel >> (16 - 8 * i)) & 0xff;
            // Divides the opacity out again, rounded: 64 at an opacity of 128 becomes (16320 + 64)
            // / 128 = 128. Where nothing was drawn there is nothing to divide by.
            target[i] = alpha > 0 ? static_cast<uint8_t>((multiplied * 255 + alpha / 2) / alpha) : 0;
        }
        target[3] = static_cast<uint8_t>(alpha);
    }
}

}  // namespace

// The resolution is settled first, since the radius is counted in its pixels. Ink 1000 units wide
// without blur gets at most 8192 / 1004, about 8.16 pixels per unit. A blur of 5 units at
// resolution 2 gives a radius of 4, the 3.33 rounded up.
TextCanvas::TextCanvas(const Rect& ink, float resolution, Colors colors, float blur)
    : m_fResolution(std::min(resolution, kLargestTexture / (std::max(ink.width, ink.height) + 2 * blur + 2 * kRim))),
      m_eColors(colors),
      m_iBlurRadius(static_cast<int>(std::ceil(blur * m_fResolution / kBlurPasses))) {
    // Without ink the surface stays a single empty pixel, so that a frame can still be made.
    if (ink.width > 0 && ink.height > 0) {
        // Each pass carries ink one radius further, so the margin has room for all of them: 2 + 3
        // * 4 = 14 pixels for radius 4.
        const int margin = kRim + kBlurPasses * m_iBlurRadius;
        m_iLeft = static_cast<int>(std::floor(ink.x * m_fResolution)) - margin;
        m_iTop = static_cast<int>(std::floor(ink.y * m_fResolution)) - margin;
        m_iWidth = static_cast<int>(std::ceil(ink.right() * m_fResolution)) + margin - m_iLeft;
        m_iHeight = static_cast<int>(std::ceil(ink.top() * m_fResolution)) + margin - m_iTop;
    }
    m_pSurface.reset(cairo_image_surface_create(colors == Colors::White ? CAIRO_FORMAT_A8 : CAIRO_FORMAT_ARGB32,
                                                m_iWidth, m_iHeight));
    m_pCairo.reset(cairo_create(m_pSurface.get()));
    // Points are scaled first and moved afterwards, so this shift is in whole pixels and leaves
    // the ink's place on the pixel grid alone.
    cairo_translate(cairo(), -m_iLeft, -m_iTop);
    cairo_scale(cairo(), static_cast<double>(m_fResolution), static_cast<double>(m_fResolution));
}

void TextCanvas::clip(const Rect& area) const {
    cairo_rectangle(cairo(), static_cast<double>(area.x), static_cast<double>(area.y), static_cast<double>(area.width),
                    static_cast<double>(area.height));
    cairo_clip(cairo());
}

Ref<SpriteFrame> TextCanvas::finish(Size size) {
    // Cairo may still hold back drawing. The pixels can be read directly only after this.
    cairo_surface_flush(m_pSurface.get());
    if (m_iBlurRadius > 0) blurPixels();
    const TextSheets::Place there = textSheets().reserve(m_iWidth, m_iHeight, m_fResolution);
    const Rect texels{static_cast<float>(there.x), static_cast<float>(there.y), static_cast<float>(m_iWidth),
                      static_cast<float>(m_iHeight)};
    copyPixels(there.texture->fillPart(texels), there.x, there.y);
    const Size whole = size * m_fResolution;
    // Turns y around. For a text 40 pixels high, a surface that starts at -2 and is 44 high begins
    // at 40 + 2 - 44 = -2, two pixels below the text.
    const Rect trimmed{static_cast<float>(m_iLeft), whole.height - static_cast<float>(m_iTop) - texels.height,
                       texels.width, texels.height};
    return SpriteFrame::create(there.texture, {texels, whole, trimmed});
}

void TextCanvas::blurPixels() const {
    // A pixel is taken to be one byte here, as on the surface for Colors::White.
    uint8_t* pixels = cairo_image_surface_get_data(m_pSurface.get());
    const ptrdiff_t stride = cairo_image_surface_get_stride(m_pSurface.get());
    std::vector<int> old;
    for (int pass = 0; pass < kBlurPasses; ++pass) {
        for (int y = 0; y < m_iHeight; ++y) average(pixels + y * stride, m_iWidth, 1, m_iBlurRadius, old);
        for (int x = 0; x < m_iWidth; ++x) average(pixels + x, m_iHeight, stride, m_iBlurRadius, old);
    }
}

void TextCanvas::copyPixels(Bitmap& target, int x, int y) const {
    const uint8_t* pixels = cairo_image_surface_get_data(m_pSurface.get());
    // Cairo may pad its rows, so the step from one to the next is asked for and not taken from the
    // width.
    const ptrdiff_t stride = cairo_image_surface_get_stride(m_pSurface.get());
    const auto copyRow = m_eColors == Colors::White ? copyWhite : copyColors;
    for (int row = 0; row < m_iHeight; ++row) copyRow(pixels + row * stride, target.at(x, y + row), m_iWidth);
}
