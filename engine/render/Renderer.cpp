/*
 * Turns rectangles and triangles into pixel corners, gathers them in m_oList and hands the
 * complete list to the device. Drawing takes effect between begin and end, or inside the function
 * given to paint or rehearse, and goes through m_oToPixels and the last clip. end compares the new
 * list with the one shown before, so that an unchanged frame costs no painting. paint and rehearse
 * borrow the same fields and put them back, which is why a picture can be taken in the middle of a
 * frame.
 */
#include "engine/render/Renderer.h"

#include <algorithm>
#include <utility>

#include "engine/core/Log.h"
#include "engine/render/Window.h"
#include "engine/scene/Stage.h"

namespace {

constexpr ColorAlpha kBorder{0, 0, 0, 255};
/// The window system may need a moment to follow a change of its own.
constexpr int kFramesAfterChange = 3;

ColorAlpha multiplied(ColorAlpha color) {
    // Adding 127 before the division rounds to the nearest value: 3 at alpha 128 would be 1.506
    // and becomes 2, not 1.
    const auto part = [alpha = color.alpha](unsigned value) {
        return static_cast<uint8_t>((value * alpha + 127) / 255);
    };
    return {part(color.red), part(color.green), part(color.blue), color.alpha};
}

/// From a texture's pixels to the graphics library's share of it.
class TexelScale {
public:
    explicit TexelScale(const Texture* texture) {
        if (texture == nullptr) return;
        m_oTexel = {1 / static_cast<float>(texture->getPixelsWide()), 1 / static_cast<float>(texture->getPixelsHigh())};
    }
    /// The library refuses all of a call when one corner lies outside its texture.
    Point apply(Point texel) const {
        return {std::clamp(texel.x * m_oTexel.width, 0.0f, 1.0f), std::clamp(texel.y * m_oTexel.height, 0.0f, 1.0f)};
    }

private:
    Size m_oTexel;
};

// In the order of Corners, lower left first. Texture rows count downwards, so the larger y, top(),
// is the lower edge of the picture.
Texels around(const Rect& part) {
    return {Point{part.x, part.top()}, {part.right(), part.top()}, {part.right(), part.y}, {part.x, part.y}};
}

/// Where a level edge lies on the middle of a row of pixels, painting into the window and into a texture decide
/// differently whose that row is: it goes a little further up.
Point besideMiddle(Point pixel) {
    constexpr float kLittle = 1.0f / 64;
    // A y of 10.51 is less than 1/64 away from 10.5 and becomes 10.484; 10.52 stays as it is.
    const float middle = std::floor(pixel.y) + 0.5f;
    return {pixel.x, std::abs(pixel.y - middle) < kLittle ? middle - kLittle : pixel.y};
}

/// The part of a way between two texels that lies between the limits, as shares of the way.
std::pair<float, float> sharesWithin(float from, float to, float low, float high) {
    // A way without length counts as a whole, wherever it lies, which also avoids dividing by
    // zero.
    if (from == to) return {0, 1};
    // In a mirrored picture the far limit comes first: from 10 to 0 with limits 2 and 8 the shares
    // are 0.8 and 0.2, and minmax puts them in order. A way outside the limits ends up with start
    // not below end, which trim takes for nothing left.
    const auto [start, end] = std::minmax({(low - from) / (to - from), (high - from) / (to - from)});
    return {std::max(start, 0.0f), std::min(end, 1.0f)};
}

/// Leaves only what shows this part of the texture, unless the picture is turned there. False when nothing is left.
bool trim(std::array<Point, 4>& corners, Texels& texels, const Rect& visible) {
    const Point first = texels[0];
    const Point last = texels[2];
    // Shares along x and y can only be cut apart when the texels' sides are level and upright.
    // Others are kept whole.
    if (texels[1] != Point{last.x, first.y} || texels[3] != Point{first.x, last.y}) return true;
    const auto [left, right] = sharesWithin(first.x, last.x, visible.x, visible.right());
    const auto [low, high] = sharesWithin(first.y, last.y, visible.y, visible.top());
    if (left >= right || low >= high) return false;
    if (left == 0 && right == 1 && low == 0 && high == 1) return true;
    const Point shares[] = {{left, low}, {right, low}, {right, high}, {left, high}};
    // Three corners describe the parallelogram. They are copied before the loop because it
    // overwrites the array they come from.
    const Point start = corners[0];
    const Point across = corners[1] - start;
    const Point up = corners[3] - start;
    for (size_t i = 0; i < corners.size(); ++i) {
        corners[i] = start + across * shares[i].x + up * shares[i].y;
        texels[i] = {std::lerp(first.x, last.x, shares[i].x), std::lerp(first.y, last.y, shares[i].y)};
    }
    return true;
}

/// Whether what is transparent changes nothing.
bool keepsGround(Blend blend) {
    return blend == Blend::Normal || blend == Blend::Add || blend == Blend::Multiply;
}

}  // namespace

void Renderer::open(Window& window, const StageOptions& options) {
    m_pWindow = &window;
    // A device that draws off screen serves all stages without a window, because making one takes long; but it keeps
    // the real screen from being opened.
    if (!options.offscreen || options.software != m_bSoftware) m_oDevice.close();
    m_bSoftware = options.software;
    window.open(options);
    if (window.get() != nullptr) m_oDevice.openFor(window.get(), m_bSoftware);
    repaint();
}

// An off screen device stays open here, for the next stage without a window.
void Renderer::close() {
    m_oShown.clear();
    if (!m_oDevice.isOffscreen()) m_oDevice.close();
    m_pWindow = nullptr;
}

// Also true when there is no device or only an off screen one. m_bPainting then stays false, so
// the frame's nodes can be visited while canDraw turns their drawing away and end returns at once.
bool Renderer::begin() {
    if (m_pWindow == nullptr) return false;
    checkWindow();
    if (m_oDevice.get() == nullptr || m_oDevice.isOffscreen()) return true;
    if (m_oDevice.recover()) repaint();
    m_oToPixels = frame().toPixels;
    m_bPainting = true;
    m_vecClips = {{0, 0, stage().frameSize().width, stage().frameSize().height}};
    return true;
}

void Renderer::end() {
    if (!m_bPainting) return;
    m_vecClips.clear();
    m_bPainting = false;
    m_oDevice.upload(m_oList);
    m_bStill = m_oList.isStillLike(m_oShown);
    m_oList.calm(m_oShown);
    Covers covers(m_oList);
    const std::vector<Rect> changes = m_oList.findChanges(covers, m_oShown, m_oShownCovers);
    // After repaint the whole window is painted for three frames, as a comparison of lists cannot
    // tell what the window lost. Later only the changed areas are painted, and without changes the
    // device shows nothing.
    if (m_iFramesToPaint > 0) {
        m_oDevice.show(kBorder, m_oList, covers);
        --m_iFramesToPaint;
    } else if (!changes.empty()) {
        m_oDevice.show(kBorder, m_oList, covers, changes);
    }
    // The new list becomes the measure for the next frame even when nothing was painted. Its
    // covers have to move along with it, since findChanges takes both.
    std::swap(m_oList, m_oShown);
    m_oShownCovers = std::move(covers);
    m_oShown.letGo();
    m_oList.clear();
}

void Renderer::repaint() {
    // Set rather than added, so several calls before a frame do not pile up.
    m_iFramesToPaint = kFramesAfterChange;
}

Canvas Renderer::frame() {
    const Size size = stage().frameSize();
    const float scale = stage().pixelsPerUnit();
    // The scale of y is negative because pixels count from the top: with scale 2 and origin (100,
    // 600), the point (10, 20) lands on (120, 560).
    const Point origin = stage().toPixels({0, 0});
    return {static_cast<int>(size.width),
            static_cast<int>(size.height),
            {scale, 0, 0, -scale, origin.x, origin.y},
            kBorder};
}

// Run before each frame and each picture, since the window can vanish between them. An off screen
// device has no window to lose.
void Renderer::checkWindow() {
    if (m_oDevice.get() == nullptr || m_oDevice.isOffscreen()) return;
    if (m_pWindow != nullptr && m_pWindow->get() != nullptr) return;
    engineError("The window was destroyed; the program goes on without one");
    m_oDevice.abandon();
}

// Works without a window by opening an off screen device on demand. If that fails, the bitmap is
// empty and draw is never called.
Bitmap Renderer::paint(const Canvas& canvas, const std::function<void()>& draw) {
    checkWindow();
    if (m_oDevice.get() == nullptr) m_oDevice.openOffscreen(m_bSoftware);
    if (m_oDevice.get() == nullptr) return {};
    if (m_oDevice.recover()) repaint();
    DrawList list = rehearse(canvas, draw);
    // The background is multiplied even where the processor paints, unlike the corners' colours,
    // which packed leaves alone there.
    return m_oDevice.paint(canvas.width, canvas.height, multiplied(canvas.background), list);
}

DrawList Renderer::rehearse(const Canvas& canvas, const std::function<void()>& draw) {
    const Rect whole{0, 0, static_cast<float>(canvas.width), static_cast<float>(canvas.height)};
    // Everything an outer frame or picture has under way is set aside, so that draw starts with an
    // empty list and the canvas as its only clip. Clips left over by draw vanish when the old ones
    // return. m_iDecorations is not exchanged: a picture begun within decorations counts as one.
    const auto clips = std::exchange(m_vecClips, {whole});
    const Affine toPixels = std::exchange(m_oToPixels, canvas.toPixels);
    const bool painting = std::exchange(m_bPainting, true);
    DrawList outer = std::exchange(m_oList, {});
    draw();
    DrawList list = std::exchange(m_oList, std::move(outer));
    m_vecClips = clips;
    m_oToPixels = toPixels;
    m_bPainting = painting;
    return list;
}

Renderer::Corners Renderer::cornersOf(const Rect& target, const Affine& toWorld) const {
    const Affine toPixels = m_oToPixels.around(toWorld);
    // Only the start takes the shift of the transform. The sides use its linear part alone, so
    // turned and slanted rectangles come out right.
    const Point start = toPixels.apply(target.origin());
    const Point across{toPixels.a * target.width, toPixels.b * target.width};
    const Point up{toPixels.c * target.height, toPixels.d * target.height};
    return {start, start + across, start + across + up, start + up};
}

bool Renderer::isInSight(const Corners& corners) const {
    if (!m_bPainting) return false;
    const Rect& clip = m_vecClips.back();
    // Fails only if all corners lie beyond the same edge, or on it. A rectangle larger than the
    // clip passes, as different corners meet the conditions: with a clip from 0 to 100, x of -50
    // meets one and 150 the other. A turned one may pass though it just misses the clip's corner.
    const auto isAny = [&corners](const auto& fits) { return std::ranges::any_of(corners, fits); };
    return isAny([&](Point corner) { return corner.x < clip.right(); }) &&
           isAny([&](Point corner) { return corner.x > clip.x; }) &&
           isAny([&](Point corner) { return corner.y < clip.top(); }) &&
           isAny([&](Point corner) { return corner.y > clip.y; });
}

bool Renderer::isInSight(const Rect& area, const Affine& toWorld) const {
    return isInSight(cornersOf(area, toWorld));
}

ColorAlpha Renderer::packed(ColorAlpha color) const {
    // The processor's painting takes colours unmultiplied; for opaque ones multiplying would
    // change nothing.
    return m_oDevice.isSoftware() || color.alpha == 255 ? color : multiplied(color);
}

bool Renderer::canDraw() const {
    // m_bPainting comes first because there may be no clip to look at otherwise.
    return m_bPainting && m_vecClips.back().width > 0 && m_vecClips.back().height > 0;
}

void Renderer::rectangle(Texture* texture, const Texels& texels, const Corners& corners, ColorAlpha color,
                         Blend blend) {
    if (!canDraw() || !isInSight(corners)) return;
    const ColorAlpha shade = packed(color);
    Triangles& triangles = m_oList.add(texture, blend, m_vecClips.back(), m_iDecorations > 0);
    const TexelScale scale(texture);
    for (size_t i = 0; i < corners.size(); ++i)
        triangles.corners.push_back({besideMiddle(corners[i]), shade, scale.apply(texels[i])});
    triangles.closeRectangle();
}

void Renderer::turnedQuad(Texture& texture, const Texels& texels, const Rect& target, const Affine& toWorld,
                          ColorAlpha tint, Blend blend) {
    if (!canDraw()) return;
    Corners corners = cornersOf(target, toWorld);
    Texels shown = texels;
    // Cutting off the transparent rim saves painting it, but is allowed only where transparent
    // pixels leave the ground alone.
    if (keepsGround(blend) && !trim(corners, shown, texture.getVisible())) return;
    rectangle(&texture, shown, corners, tint, blend);
}

void Renderer::quad(Texture& texture, const Rect& texels, const Rect& target, const Affine& toWorld, ColorAlpha tint,
                    Blend blend) {
    turnedQuad(texture, around(texels), target, toWorld, tint, blend);
}

void Renderer::fill(const Rect& target, const Affine& toWorld, ColorAlpha color, Blend blend) {
    rectangle(nullptr, {}, cornersOf(target, toWorld), color, blend);
}

void Renderer::triangles(Texture* texture, std::span<const Vertex> vertices, std::span<const int> indices,
                         Blend blend) {
    if (!canDraw()) return;
    Triangles& triangles = m_oList.add(texture, blend, m_vecClips.back(), m_iDecorations > 0);
    const TexelScale scale(texture);
    // The list may hand out triangles that already have corners, while the caller's indices count
    // from its own first vertex: with 40 corners there, index 2 becomes 42.
    const int first = static_cast<int>(triangles.corners.size());
    for (const Vertex& vertex : vertices) {
        triangles.corners.push_back(
            {besideMiddle(m_oToPixels.apply(vertex.position)), packed(vertex.color), scale.apply(vertex.texel)});
    }
    for (const int index : indices) triangles.indices.push_back(first + index);
}

void Renderer::pushClip(const Rect& world) {
    const Rect pixels = m_oToPixels.apply(world);
    // The edges are rounded, not the size, so that neighbours meet without gap or overlap: 10.4 to
    // 20.6 becomes 10 to 21.
    const float left = std::round(pixels.x);
    const float top = std::round(pixels.y);
    const Rect whole{left, top, std::round(pixels.right()) - left, std::round(pixels.top()) - top};
    // Without a clip around it, as in a frame that is only gone through, the rectangle is pushed
    // as it is, so popClip still finds its match.
    m_vecClips.push_back(m_vecClips.empty() ? whole : m_vecClips.back().intersection(whole));
}

// Needs a pushClip before it; one call too many would take away the clip of the frame itself.
void Renderer::popClip() {
    m_vecClips.pop_back();
}
