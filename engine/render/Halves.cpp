#include "engine/render/Halves.h"

#include <SDL.h>

#include <utility>

namespace {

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
    SDL_SetTextureBlendMode(picture, SDL_BLENDMODE_NONE);
    SDL_RenderCopy(renderer, picture, nullptr, nullptr);
    SDL_SetRenderTarget(renderer, target);
    return half;
}

}  // namespace

SDL_Texture* Halves::find(SDL_Renderer* renderer, SDL_Texture* picture, float shown) {
    SDL_Texture* found = picture;
    for (SDL_Texture*& copy : m_vCopies) {
        shown *= 2;
        if (shown > 1) break;
        if (copy == nullptr) copy = halve(renderer, found);
        if (copy == nullptr) break;
        found = copy;
    }
    return found;
}

void Halves::clear() {
    for (SDL_Texture*& copy : m_vCopies) {
        if (copy != nullptr) SDL_DestroyTexture(std::exchange(copy, nullptr));
    }
}
