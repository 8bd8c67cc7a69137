/*
 * Opens a bare SDL window, fills textures for it and presents frames, waiting each time until the
 * frame has really been drawn.
 */
#include "bench/PlainWindow.h"

PlainWindow::PlainWindow() {
    SDL_InitSubSystem(SDL_INIT_VIDEO);
    // The hints have to be set before the renderer is created, as that is when the driver is
    // chosen.
    SDL_SetHint(SDL_HINT_RENDER_BATCHING, "1");
    SDL_SetHint(SDL_HINT_RENDER_DRIVER, "opengles2");
    m_pWindow = SDL_CreateWindow("", 0, 0, kWidth, kHeight, 0);
    m_pRenderer = SDL_CreateRenderer(m_pWindow, -1, 0);
}

PlainWindow::~PlainWindow() {
    SDL_DestroyRenderer(m_pRenderer);
    SDL_DestroyWindow(m_pWindow);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

SDL_Texture* PlainWindow::makeTexture(const Bitmap& bitmap) const {
    SDL_Texture* texture =
        SDL_CreateTexture(m_pRenderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, bitmap.width, bitmap.height);
    // The last argument is the length of a row in bytes, at four bytes a pixel: 3072 for a width
    // of 768.
    SDL_UpdateTexture(texture, nullptr, bitmap.pixels.data(), bitmap.width * 4);
    SDL_SetTextureScaleMode(texture, SDL_ScaleModeLinear);
    SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_BLEND);
    return texture;
}

void PlainWindow::present() const {
    SDL_RenderPresent(m_pRenderer);
    // Without a screen the driver piles up what frames are made of until somebody looks: the engine does as well.
    constexpr SDL_Rect kCorner{0, 0, 1, 1};
    uint32_t pixel = 0;
    SDL_RenderReadPixels(m_pRenderer, &kCorner, SDL_PIXELFORMAT_RGBA32, &pixel, sizeof pixel);
}
