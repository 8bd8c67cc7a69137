#include "engine/render/Renderer.h"

#include <SDL.h>

#include <algorithm>
#include <utility>

#include "engine/core/Log.h"
#include "engine/render/Window.h"
#include "engine/scene/Stage.h"

namespace {

constexpr ColorAlpha kBorder{0, 0, 0, 255};

ColorAlpha multiplied(ColorAlpha color) {
    const auto part = [alpha = color.alpha](unsigned value) {
        return static_cast<uint8_t>((value * alpha + 127) / 255);
    };
    return {part(color.red), part(color.green), part(color.blue), color.alpha};
}

Texels around(const Rect& part) {
    return {Point{part.x, part.top()}, {part.right(), part.top()}, {part.right(), part.y}, {part.x, part.y}};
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
}

void Renderer::close() {
    if (!m_oDevice.isOffscreen()) m_oDevice.close();
    m_pWindow = nullptr;
}

bool Renderer::begin() {
    if (m_pWindow == nullptr) return false;
    checkWindow();
    if (m_oDevice.get() == nullptr || m_oDevice.isOffscreen()) return true;
    m_oDevice.recover();
    m_oToPixels = frame().toPixels;
    m_bPainting = true;
    SDL_SetRenderDrawColor(m_oDevice.get(), kBorder.red, kBorder.green, kBorder.blue, kBorder.alpha);
    SDL_RenderClear(m_oDevice.get());
    pushClip({0, 0, stage().size().width, stage().size().height});
    return true;
}

void Renderer::end() {
    if (!m_bPainting) return;
    popClip();
    m_bPainting = false;
    m_oDevice.present();
}

Canvas Renderer::frame() {
    const Size size = stage().frameSize();
    const float scale = stage().pixelsPerUnit();
    const Point origin = stage().toPixels({0, 0});
    return {static_cast<int>(size.width),
            static_cast<int>(size.height),
            {scale, 0, 0, -scale, origin.x, origin.y},
            kBorder};
}

void Renderer::checkWindow() {
    if (m_oDevice.get() == nullptr || m_oDevice.isOffscreen()) return;
    if (m_pWindow != nullptr && m_pWindow->get() != nullptr) return;
    engineError("The window was destroyed; the program goes on without one");
    m_oDevice.abandon();
}

Bitmap Renderer::paint(const Canvas& canvas, const std::function<void()>& draw) {
    checkWindow();
    if (m_oDevice.get() == nullptr) m_oDevice.openOffscreen(m_bSoftware);
    SDL_Renderer* device = m_oDevice.get();
    if (device == nullptr) return {};
    if (!m_bPainting) m_oDevice.recover();
    flush();
    SDL_Texture* outer = SDL_GetRenderTarget(device);
    SDL_Texture* target =
        SDL_CreateTexture(device, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_TARGET, canvas.width, canvas.height);
    if (target == nullptr || SDL_SetRenderTarget(device, target) != 0) {
        engineWarning("Can't paint {} x {} pixels: {}", canvas.width, canvas.height, SDL_GetError());
        SDL_DestroyTexture(target);
        return {};
    }
    const Rect whole{0, 0, static_cast<float>(canvas.width), static_cast<float>(canvas.height)};
    const auto clips = std::exchange(m_vecClips, {whole});
    const Affine toPixels = std::exchange(m_oToPixels, canvas.toPixels);
    const bool painting = std::exchange(m_bPainting, true);
    const ColorAlpha background = multiplied(canvas.background);
    SDL_SetRenderDrawColor(device, background.red, background.green, background.blue, background.alpha);
    SDL_RenderClear(device);
    applyClip();
    draw();
    flush();
    Bitmap bitmap(canvas.width, canvas.height);
    SDL_RenderReadPixels(device, nullptr, SDL_PIXELFORMAT_RGBA32, bitmap.pixels.data(), canvas.width * 4);
    bitmap.unmultiply();

    SDL_SetRenderTarget(device, outer);
    SDL_DestroyTexture(target);
    m_vecClips = clips;
    m_oToPixels = toPixels;
    m_bPainting = painting;
    applyClip();
    return bitmap;
}

Renderer::Corners Renderer::cornersOf(const Rect& target, const Affine& toWorld) const {
    const Affine toPixels = m_oToPixels.around(toWorld);
    const Point start = toPixels.apply(target.origin());
    const Point across{toPixels.a * target.width, toPixels.b * target.width};
    const Point up{toPixels.c * target.height, toPixels.d * target.height};
    return {start, start + across, start + across + up, start + up};
}

bool Renderer::isInSight(const Corners& corners) const {
    if (!m_bPainting) return false;
    const Rect& clip = m_vecClips.back();
    const auto [left, right] = std::minmax({corners[0].x, corners[1].x, corners[2].x, corners[3].x});
    const auto [top, bottom] = std::minmax({corners[0].y, corners[1].y, corners[2].y, corners[3].y});
    return left < clip.right() && right > clip.x && top < clip.top() && bottom > clip.y;
}

bool Renderer::isInSight(const Rect& area, const Affine& toWorld) const {
    return isInSight(cornersOf(area, toWorld));
}

ColorAlpha Renderer::packed(ColorAlpha color) const {
    return m_oDevice.isSoftware() || color.alpha == 255 ? color : multiplied(color);
}

bool Renderer::use(Texture* texture, Blend blend) {
    if (!m_bPainting) return false;
    if (m_vecClips.back().width <= 0 || m_vecClips.back().height <= 0) return false;
    if (m_pTexture.get() == texture && m_oBlend == blend) return true;
    flush();
    m_pTexture = texture;
    m_oBlend = blend;
    if (texture != nullptr) {
        m_oTexel = {1 / static_cast<float>(texture->getPixelsWide()), 1 / static_cast<float>(texture->getPixelsHigh())};
    }
    return true;
}

void Renderer::corner(Point pixel, Point texel, ColorAlpha color) {
    // The library refuses all of a call when one corner lies outside its texture.
    m_oTriangles.corners.push_back(
        {pixel,
         color,
         {std::clamp(texel.x * m_oTexel.width, 0.0f, 1.0f), std::clamp(texel.y * m_oTexel.height, 0.0f, 1.0f)}});
}

void Renderer::rectangle(Texture* texture, const Texels& texels, const Corners& corners, ColorAlpha color,
                         Blend blend) {
    if (!isInSight(corners) || !use(texture, blend)) return;
    const ColorAlpha shade = packed(color);
    const int first = static_cast<int>(m_oTriangles.corners.size());
    for (size_t i = 0; i < corners.size(); ++i) corner(corners[i], texels[i], shade);
    m_oTriangles.indices.insert(m_oTriangles.indices.end(), {first, first + 1, first + 2, first + 2, first + 3, first});
}

void Renderer::turnedQuad(Texture& texture, const Texels& texels, const Rect& target, const Affine& toWorld,
                          ColorAlpha tint, Blend blend) {
    rectangle(&texture, texels, cornersOf(target, toWorld), tint, blend);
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
    if (!use(texture, blend)) return;
    const int first = static_cast<int>(m_oTriangles.corners.size());
    for (const Vertex& vertex : vertices) {
        corner(m_oToPixels.apply(vertex.position), vertex.texel, packed(vertex.color));
    }
    for (const int index : indices) m_oTriangles.indices.push_back(first + index);
}

void Renderer::flush() {
    const Ref<Texture> texture = std::exchange(m_pTexture, nullptr);
    if (m_oTriangles.indices.empty()) return;
    SDL_Texture* uploaded = texture != nullptr ? m_oDevice.upload(*texture) : nullptr;
    if (texture == nullptr || uploaded != nullptr) {
        if (texture != nullptr && m_oDevice.isSoftware()) {
            m_oTriangles = cutForSoftware(m_oTriangles, m_vecClips.back(), {1 / m_oTexel.width, 1 / m_oTexel.height});
        }
        m_oDevice.setBlend(uploaded, m_oBlend);
        m_oDevice.draw(m_oTriangles, uploaded);
    }
    m_oTriangles.clear();
}

void Renderer::pushClip(const Rect& world) {
    flush();
    const Rect pixels = m_oToPixels.apply(world);
    const float left = std::round(pixels.x);
    const float top = std::round(pixels.y);
    const Rect whole{left, top, std::round(pixels.right()) - left, std::round(pixels.top()) - top};
    m_vecClips.push_back(m_vecClips.empty() ? whole : m_vecClips.back().intersection(whole));
    applyClip();
}

void Renderer::popClip() {
    flush();
    m_vecClips.pop_back();
    applyClip();
}

void Renderer::applyClip() const {
    if (!m_bPainting) return;
    SDL_Rect clip{};
    if (!m_vecClips.empty()) {
        const Rect& last = m_vecClips.back();
        clip = {static_cast<int>(last.x), static_cast<int>(last.y), static_cast<int>(last.width),
                static_cast<int>(last.height)};
    }
    SDL_RenderSetClipRect(m_oDevice.get(), m_vecClips.empty() ? nullptr : &clip);
}
