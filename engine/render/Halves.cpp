/*
 * Makes and keeps smaller copies of one picture, each half as large as the one before. find lets
 * the renderer halve a picture that is in graphics memory, while make halves a bitmap on the
 * processor and uploads just the result. Both fill the same slots, where findMade looks without
 * making anything. The copies belong to this object until clear destroys them or abandon drops
 * them.
 */
#include "engine/render/Halves.h"

#include <SDL.h>

#include <algorithm>
#include <utility>

#include "engine/render/Bitmap.h"

namespace {

/// So little more than the copy has can't be seen.
constexpr float kNearly = 1.01f;

/// How often a picture can be halved, at most, that is shown so many times as large as it is.
size_t countHalvings(float shown, size_t most) {
    // Shown at 0.25, a picture is halved twice: 0.5 and 1 are within kNearly, 2 is not. At 0.6 it
    // isn't halved at all, as 1.2 would already be stretched.
    size_t times = 0;
    for (; times < most && 2 * shown <= kNearly; ++times) shown *= 2;
    return times;
}

SDL_Texture* halve(SDL_Renderer* renderer, SDL_Texture* picture) {
    int width = 0;
    int height = 0;
    SDL_QueryTexture(picture, nullptr, nullptr, &width, &height);
    SDL_Texture* half = SDL_CreateTexture(renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_TARGET, (width + 1) / 2,
                                          (height + 1) / 2);
    if (half == nullptr) return nullptr;
    SDL_SetTextureScaleMode(half, SDL_ScaleModeLinear);
    SDL_Texture* const target = SDL_GetRenderTarget(renderer);
    SDL_SetRenderTarget(renderer, half);
    // Without blending, transparency is copied too, instead of being mixed with whatever the new
    // texture holds.
    SDL_SetTextureBlendMode(picture, SDL_BLENDMODE_NONE);
    // Whatever it was drawn with last.
    SDL_SetTextureScaleMode(picture, SDL_ScaleModeLinear);
    SDL_RenderCopy(renderer, picture, nullptr, nullptr);
    SDL_SetRenderTarget(renderer, target);
    return half;
}

/// With its colours multiplied, as the graphics card mixes them.
Bitmap halve(const Bitmap& picture) {
    // In strips that fit into the processor's cache.
    constexpr int kRows = 16;
    Bitmap half = Bitmap::unwritten((picture.width + 1) / 2, (picture.height + 1) / 2);
    Bitmap strip = Bitmap::unwritten(picture.width, kRows);
    // The number of rows in a strip must be even, so that no pair of rows is torn apart. A height
    // of 40 gives strips at 0, 16 and 32, which land at 0, 8 and 16.
    for (int top = 0; top < picture.height; top += kRows) {
        strip.height = std::min(kRows, picture.height - top);
        std::copy_n(picture.at(0, top), 4 * strip.width * strip.height, strip.pixels.begin());
        strip.multiply();
        strip.halveInto(half, top / 2);
    }
    return half;
}

SDL_Texture* upload(SDL_Renderer* renderer, const Bitmap& picture) {
    SDL_Texture* uploaded =
        SDL_CreateTexture(renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, picture.width, picture.height);
    if (uploaded == nullptr) return nullptr;
    SDL_SetTextureScaleMode(uploaded, SDL_ScaleModeLinear);
    SDL_UpdateTexture(uploaded, nullptr, picture.pixels.data(), picture.width * 4);
    return uploaded;
}

}  // namespace

SDL_Texture* Halves::find(SDL_Renderer* renderer, SDL_Texture* picture, float shown) {
    SDL_Texture* found = picture;
    for (SDL_Texture*& copy : m_vCopies) {
        shown *= 2;
        if (shown > kNearly) break;
        // Each copy is made from the next larger one. If that fails, the larger one is drawn, and
        // the next call tries again.
        if (copy == nullptr) copy = halve(renderer, found);
        if (copy == nullptr) break;
        found = copy;
    }
    return found;
}

SDL_Texture* Halves::findMade(float shown) const {
    const size_t times = countHalvings(shown, m_vCopies.size());
    return times > 0 ? m_vCopies[times - 1] : nullptr;
}

SDL_Texture* Halves::make(SDL_Renderer* renderer, const Bitmap& picture, float shown, Bitmap& made) {
    const size_t times = countHalvings(shown, m_vCopies.size());
    if (times == 0) return nullptr;
    made = halve(picture);
    for (size_t i = 1; i < times; ++i) made = made.halved();
    // Only this slot is filled, and what it held is not destroyed: call this only after findMade
    // has returned null for the same size.
    return m_vCopies[times - 1] = upload(renderer, made);
}

void Halves::clear() {
    for (SDL_Texture*& copy : m_vCopies) {
        if (copy != nullptr) SDL_DestroyTexture(std::exchange(copy, nullptr));
    }
}
