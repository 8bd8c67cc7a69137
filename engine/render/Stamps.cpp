/*
 * Keeps ready-painted textures of quads that come back often, so that a scaled, dyed or turned
 * picture becomes a plain copy. findQuad recognizes two triangles as such a quad and settles it on
 * whole pixels; draw looks it up by a key of its looks and paints the texture at its third use.
 * endFrame counts the frames and, once there is too much, throws out what the last one didn't
 * show. clear needs the renderer that made the textures to be still there.
 */
#include "engine/render/Stamps.h"

#include <SDL.h>

#include <algorithm>
#include <bit>
#include <cmath>
#include <optional>
#include <string_view>

#include "engine/render/Bitmap.h"

namespace {

/// All of them together, and the longest side of one: of what is larger, mostly only a part is in sight.
constexpr int64_t kMostPixels = 8'000'000;
constexpr float kLongestSide = 1024;
constexpr size_t kMostKnown = 4096;
/// What is shown so many times in one way will be again.
constexpr int kOften = 3;

// Halves go up on both sides of zero: -0.5 becomes 0 and 0.5 becomes 1, so one pixel stays one
// pixel wide.
float toWhole(float pixel) {
    return std::floor(pixel + 0.5f);
}

/// Moves it to whole pixels. Upright ones leave no gap beside their neighbours.
void settle(Stamps::Quad& quad) {
    // Upright neighbours that share an edge round it alike. A turned quad moves as a whole by what
    // its first corner needs, so it keeps its shape.
    const Point start = quad.corners[0].pixel;
    const Point way{toWhole(start.x) - start.x, toWhole(start.y) - start.y};
    for (Corner& corner : quad.corners)
        corner.pixel = quad.isUpright ? Point{toWhole(corner.pixel.x), toWhole(corner.pixel.y)} : corner.pixel + way;
    const auto& [a, b, c, d] = quad.corners;
    const auto [left, right] = std::minmax({a.pixel.x, b.pixel.x, c.pixel.x, d.pixel.x});
    const auto [top, bottom] = std::minmax({a.pixel.y, b.pixel.y, c.pixel.y, d.pixel.y});
    // Grown outwards to whole pixels: 10.3 to 20.6 becomes 10 to 21, which is 11 wide.
    quad.area = {std::floor(left), std::floor(top), std::ceil(right) - std::floor(left),
                 std::ceil(bottom) - std::floor(top)};
}

/// Whether it shows each pixel of the picture as one, in its own colours.
bool isPlain(const Stamps::Quad& quad, Size picture) {
    // The differences keep their signs, so a mirrored picture isn't plain, nor is one that lies on
    // its side.
    const auto& [a, b, c, d] = quad.corners;
    const Point texels = c.texel - a.texel;
    const Point pixels = c.pixel - a.pixel;
    return quad.isUpright && a.color == ColorAlpha{255, 255, 255, 255} && b.pixel.y == a.pixel.y &&
           std::abs(texels.x * picture.width - pixels.x) < 0.01f &&
           std::abs(texels.y * picture.height - pixels.y) < 0.01f;
}

/// Paints the quad alone, so many times as large as it is.
SDL_Texture* paint(SDL_Renderer* renderer, SDL_Texture* picture, Stamps::Quad quad, int times) {
    const auto pixels = [times](float side) { return times * static_cast<int>(side); };
    SDL_Texture* stamp = SDL_CreateTexture(renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_TARGET,
                                           pixels(quad.area.width), pixels(quad.area.height));
    if (stamp == nullptr) return nullptr;
    SDL_Texture* const target = SDL_GetRenderTarget(renderer);
    SDL_SetRenderTarget(renderer, stamp);
    SDL_SetRenderDrawColor(renderer, 0, 0, 0, 0);
    SDL_RenderClear(renderer);
    for (Corner& corner : quad.corners) corner.pixel = (corner.pixel - quad.area.origin()) * static_cast<float>(times);
    constexpr int kTriangles[] = {0, 1, 2, 2, 3, 0};
    constexpr int kStride = sizeof(Corner);
    const Corner& first = quad.corners.front();
    // Colour and alpha are copied as they are. Blending onto the clear stamp would darken half
    // transparent pixels, and the stamp itself is blended later.
    SDL_SetTextureBlendMode(picture, SDL_BLENDMODE_NONE);
    SDL_RenderGeometryRaw(renderer, picture, &first.pixel.x, kStride, reinterpret_cast<const SDL_Color*>(&first.color),
                          kStride, &first.texel.x, kStride, 4, kTriangles, 6, sizeof(int));
    SDL_SetRenderTarget(renderer, target);
    return stamp;
}

/// What is turned gets smooth edges: it is painted larger first.
SDL_Texture* paintTurned(SDL_Renderer* renderer, SDL_Texture* picture, const Stamps::Quad& quad) {
    constexpr int kTimes = 2;
    SDL_Texture* large = paint(renderer, picture, quad, kTimes);
    if (large == nullptr) return nullptr;
    Bitmap bitmap(kTimes * static_cast<int>(quad.area.width), kTimes * static_cast<int>(quad.area.height));
    SDL_Texture* const target = SDL_GetRenderTarget(renderer);
    SDL_SetRenderTarget(renderer, large);
    SDL_RenderReadPixels(renderer, nullptr, SDL_PIXELFORMAT_RGBA32, bitmap.pixels.data(), bitmap.width * 4);
    SDL_SetRenderTarget(renderer, target);
    SDL_DestroyTexture(large);
    // Averages must weigh colours by their alpha, or the edges would take on the colour of empty
    // pixels.
    bitmap.multiply();
    Bitmap half = bitmap.halved();
    half.unmultiply();
    SDL_Texture* stamp =
        SDL_CreateTexture(renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, half.width, half.height);
    if (stamp != nullptr) SDL_UpdateTexture(stamp, nullptr, half.pixels.data(), half.width * 4);
    return stamp;
}

}  // namespace

// The key is nothing but 32-bit numbers without gaps, so equal keys have equal bytes.
size_t Stamps::Hash::operator()(const Key& key) const {
    return std::hash<std::string_view>()({reinterpret_cast<const char*>(key.data()), sizeof key});
}

std::optional<Stamps::Quad> Stamps::findQuad(std::span<const Corner> corners, std::span<const int, 6> indices,
                                             const Picture& picture) {
    // The triangles must run a, b, c and c, d, a; the fifth index is then d.
    if (indices[2] != indices[3] || indices[0] != indices[5]) return {};
    const auto corner = [&](size_t i) { return corners[static_cast<size_t>(indices[i])]; };
    Quad quad{{corner(0), corner(1), corner(2), corner(4)}, {}};
    const auto& [a, b, c, d] = quad.corners;
    constexpr float kNearly = 0.1f;
    // In a parallelogram a + c equals b + d.
    if ((a.pixel + c.pixel - b.pixel - d.pixel).length() > kNearly) return {};
    if (b.color != a.color || c.color != a.color || d.color != a.color) return {};
    const bool isLevel = a.pixel.y == b.pixel.y && a.pixel.x == d.pixel.x;
    const bool isOnItsSide = a.pixel.x == b.pixel.x && a.pixel.y == d.pixel.y;
    quad.isUpright = isLevel || isOnItsSide;
    settle(quad);
    const auto isFit = [](float side) { return side >= 1 && side <= kLongestSide; };
    if (!isFit(quad.area.width) || !isFit(quad.area.height) || isPlain(quad, picture.size)) return {};
    return quad;
}

bool Stamps::draw(SDL_Renderer* renderer, const Picture& picture, const Quad& quad, int blend) {
    const ColorAlpha color = quad.corners.front().color;
    // Two numbers for the edition, one for the colour and four for each of the four corners make
    // 19. Pixels count from the area's corner in eighths, so a quad that moved by whole pixels
    // finds its stamp again.
    Key key{static_cast<int32_t>(picture.edition), static_cast<int32_t>(picture.edition >> 32),
            std::bit_cast<int32_t>(color)};
    auto part = key.begin() + 3;
    const auto add = [&part](float length, float steps) {
        *part++ = static_cast<int32_t>(std::lround(length * steps));
    };
    for (const Corner& corner : quad.corners) {
        add(corner.pixel.x - quad.area.x, 8);
        add(corner.pixel.y - quad.area.y, 8);
        add(corner.texel.x, 1 << 20);
        add(corner.texel.y, 1 << 20);
    }
    Stamp& stamp = m_mapStamps[key];
    stamp.lastFrame = m_lFrame;
    // It counts draws, not frames: with kOften at 3 the first two are turned down and the third
    // gets a stamp.
    if (++stamp.uses < kOften) return false;
    if (stamp.texture == nullptr) {
        stamp.texture =
            quad.isUpright ? paint(renderer, picture.texture, quad, 1) : paintTurned(renderer, picture.texture, quad);
        if (stamp.texture == nullptr) return false;
        stamp.pixels = static_cast<int64_t>(quad.area.width * quad.area.height);
        m_lPixels += stamp.pixels;
    }
    // When the corners lie in the opaque part, so does what is between them, and copying without
    // blending gives the same picture.
    const bool isOpaque =
        quad.isUpright && color.alpha == 255 &&
        std::ranges::all_of(quad.corners, [&](const Corner& one) { return picture.opaque.contains(one.texel); });
    const auto mode = static_cast<SDL_BlendMode>(blend);
    SDL_SetTextureBlendMode(stamp.texture, isOpaque && mode == SDL_BLENDMODE_BLEND ? SDL_BLENDMODE_NONE : mode);
    const SDL_Rect area{static_cast<int>(quad.area.x), static_cast<int>(quad.area.y), static_cast<int>(quad.area.width),
                        static_cast<int>(quad.area.height)};
    return SDL_RenderCopy(renderer, stamp.texture, nullptr, &area) == 0;
}

void Stamps::endFrame() {
    const int64_t frame = m_lFrame++;
    if (m_lPixels < kMostPixels && m_mapStamps.size() < kMostKnown) return;
    std::erase_if(m_mapStamps, [this, frame](const auto& entry) {
        const Stamp& stamp = entry.second;
        // What the frame showed stays even beyond the limits, or it would have to be painted
        // again. Entries without a texture take no pixels off the sum.
        if (stamp.lastFrame == frame) return false;
        if (stamp.texture != nullptr) SDL_DestroyTexture(stamp.texture);
        m_lPixels -= stamp.pixels;
        return true;
    });
}

void Stamps::clear() {
    for (const auto& [key, stamp] : m_mapStamps) {
        if (stamp.texture != nullptr) SDL_DestroyTexture(stamp.texture);
    }
    m_mapStamps.clear();
    m_lPixels = 0;
}
