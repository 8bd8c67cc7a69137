/*
 * Keeps a picture's pixels together with what is known about them: which part can be seen, which
 * part hides what lies behind it, how many pixels make a unit, and a grey twin made on demand. A
 * picture with a source may drop its pixels and read them again later, while its width and height
 * stay. Once a part is changed the source is given up, because it would bring back the old
 * picture, and from then on the pixels must stay.
 */
#include "engine/render/Texture.h"

#include <algorithm>
#include <utility>

#include "engine/render/GraphicsMemory.h"

namespace {

Rect wholeOf(const Bitmap& bitmap) {
    return {0, 0, static_cast<float>(bitmap.width), static_cast<float>(bitmap.height)};
}

/// Pictures with a longer side are kept only as fine as they are shown.
constexpr int kLargeSide = 2048;
/// Where nothing shines through so much of a picture, all of it is painted.
constexpr float kMostOfIt = 0.75f;

/// How often a picture was halved until it had as few pixels as its copy.
int countHalvings(const Bitmap& picture, const Bitmap& copy) {
    // The longer side is halved, rounding up: from 3000 to 750 takes two steps, 3000, 1500, 750.
    int times = 0;
    for (int side = std::max(picture.width, picture.height); side > std::max(copy.width, copy.height); ++times)
        side = (side + 1) / 2;
    return times;
}

}  // namespace

Ref<Texture> Texture::create(Bitmap bitmap, Size units) {
    if (bitmap.isEmpty()) return nullptr;
    auto texture = Ref<Texture>::adopt(new Texture);
    texture->setBitmap(std::move(bitmap), units);
    return texture;
}

Ref<Texture> Texture::create(Bitmap bitmap, float pixelsPerUnit, Source source) {
    if (bitmap.isEmpty()) return nullptr;
    auto texture = Ref<Texture>::adopt(new Texture);
    texture->setBitmap(std::move(bitmap), pixelsPerUnit, std::move(source));
    return texture;
}

Texture::~Texture() {
    if (m_pMemory != nullptr) m_pMemory->forget(*this);
}

void Texture::setBitmap(Bitmap bitmap, Size units) {
    if (m_pMemory != nullptr) m_pMemory->forget(*this);
    m_oBitmap = std::move(bitmap);
    m_oSource = {};
    m_oVisible = wholeOf(m_oBitmap);
    m_oOpaque = {};
    m_oOutline = {};
    m_oSize = units;
    m_oPixelsPerUnit = {static_cast<float>(m_oBitmap.width) / units.width,
                        static_cast<float>(m_oBitmap.height) / units.height};
    m_fFineness = 1;
    m_bStaysCoarse = false;
    m_bGetsFiner = false;
    m_pGrey = nullptr;
    m_bRefused = false;
}

void Texture::setBitmap(Bitmap bitmap, float pixelsPerUnit, Source source) {
    // Taken before the bitmap is moved away in the next line.
    const Size pixels{static_cast<float>(bitmap.width), static_cast<float>(bitmap.height)};
    setBitmap(std::move(bitmap), pixels / pixelsPerUnit);
    // Puts the given number back in place of the one the other overload got by dividing, which may
    // be rounded.
    m_oPixelsPerUnit = {pixelsPerUnit, pixelsPerUnit};
    m_oSource = std::move(source);
    if (!m_oSource) return;
    // Between two pixels a picture shows a little of what lies beside it.
    const Rect visible = m_oBitmap.findVisible();
    if (visible.width <= 0) {
        m_oVisible = {};
        return forgetPixels();
    }
    // The margin of one pixel is cut off at the picture's edge, since m_oVisible is still the
    // whole picture here.
    m_oVisible = Rect{visible.x - 1, visible.y - 1, visible.width + 2, visible.height + 2}.intersection(m_oVisible);
    m_bStudied = false;
}

void Texture::study(const Bitmap& pixels) {
    if (!m_oSource) return;
    m_bStudied = true;
    m_oOpaque = {};
    m_oOutline = {};
    const Rect whole = wholeOf(m_oBitmap);
    // The pixels may be a smaller copy, so all that is found in them is scaled by a power of two.
    // Sides were rounded up, so the result is clipped: 1001 pixels halve to 501, which scale back
    // to 1002.
    const int times = countHalvings(m_oBitmap, pixels);
    const auto step = static_cast<float>(1 << times);
    const Rect found = pixels.findOpaque();
    const Rect opaque =
        Rect{step * found.x, step * found.y, step * found.width, step * found.height}.intersection(whole);
    if (opaque.width * opaque.height < kMostOfIt * m_oVisible.width * m_oVisible.height)
        m_oOutline = Outline(pixels, 1 << times);
    // Half a step is taken off at either side below, so a single pixel would leave nothing.
    if (found.width <= 1 || found.height <= 1) return;
    // Beyond the middle of its last pixels, unless the picture ends there.
    const float left = opaque.x > 0 ? opaque.x + step / 2 : 0;
    const float top = opaque.y > 0 ? opaque.y + step / 2 : 0;
    const float right = opaque.right() < whole.width ? opaque.right() - step / 2 : whole.width;
    const float bottom = opaque.top() < whole.height ? opaque.top() - step / 2 : whole.height;
    // Kept as fractions of the picture: with 100 pixels across, a step of 2 and the first opaque
    // pixel at 10, left is 21 and is stored as 0.21.
    m_oOpaque = {left / whole.width, top / whole.height, (right - left) / whole.width, (bottom - top) / whole.height};
}

bool Texture::isKeptAsShown() const {
    return m_bKeptAsShown || std::max(getPixelsWide(), getPixelsHigh()) >= kLargeSide;
}

bool Texture::restorePixels() {
    if (hasPixels()) return true;
    Bitmap bitmap = m_oSource.read();
    // A file may have been exchanged or lost meanwhile.
    if (bitmap.isEmpty() || bitmap.width != m_oBitmap.width || bitmap.height != m_oBitmap.height) return false;
    m_oBitmap = std::move(bitmap);
    return true;
}

void Texture::forgetPixels() {
    if (!m_oSource) return;
    // Must come before the pixels go, as it looks at them.
    study();
    m_oBitmap.pixels = {};
}

void Texture::forgetUnseen() {
    // Smaller ones may be needed at any moment, as the next pose of somebody who moves.
    constexpr size_t kMany = 64'000;
    const bool isShownSmall = m_pMemory != nullptr;
    if (m_oSource && (isShownSmall || m_oBitmap.pixels.size() >= kMany)) m_oBitmap.pixels = {};
}

Bitmap& Texture::changePart(const Rect& part) {
    m_bLooksNew = true;
    return fillPart(part);
}

Bitmap& Texture::fillPart(const Rect& part) {
    // Needs the source, so it comes before the source is cleared. If reading fails, a new bitmap
    // of the same size takes its place.
    if (!restorePixels()) m_oBitmap = Bitmap(m_oBitmap.width, m_oBitmap.height);
    m_oSource = {};
    m_oVisible = wholeOf(m_oBitmap);
    m_oOpaque = {};
    m_oOutline = {};
    if (m_fFineness < 1 && m_pMemory != nullptr) m_pMemory->forget(*this);
    m_fFineness = 1;
    // Changes add up to one rectangle around them all; a width of 0 means none is waiting.
    m_oChanged = m_oChanged.width > 0 ? m_oChanged.united(part) : part;
    m_pGrey = nullptr;
    return m_oBitmap;
}

Size Texture::toUnits(Size pixels) const {
    // The whole picture measures exactly what it was made for.
    const auto convert = [](float part, int whole, float units, float pixelsPerUnit) {
        return part == static_cast<float>(whole) ? units : part / pixelsPerUnit;
    };
    return {convert(pixels.width, m_oBitmap.width, m_oSize.width, m_oPixelsPerUnit.width),
            convert(pixels.height, m_oBitmap.height, m_oSize.height, m_oPixelsPerUnit.height)};
}

Texture& Texture::getGrey() {
    if (m_pGrey == nullptr) {
        const auto turnGrey = [](Bitmap bitmap) {
            bitmap.turnGrey();
            return bitmap;
        };
        // The bitmap is passed by value, so the coloured pixels stay as they are. Pixels read here
        // aren't kept in this texture.
        Bitmap grey = turnGrey(hasPixels() ? m_oBitmap : m_oSource.read());
        Source source;
        // The reader is copied, so the grey twin can read again by itself.
        if (m_oSource) source = {[turnGrey, read = m_oSource.read] { return turnGrey(read()); }, m_oSource.readAhead};
        m_pGrey = create(std::move(grey), getPixelsPerUnit(), std::move(source));
    }
    return m_pGrey != nullptr ? *m_pGrey : *this;
}
