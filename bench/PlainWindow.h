#pragma once

#include <SDL.h>

#include "engine/render/Bitmap.h"

/// A window that SDL alone draws into, as a measure for what the engine does.
class PlainWindow {
public:
    static constexpr int kWidth = 768;
    static constexpr int kHeight = 1024;

    PlainWindow();
    ~PlainWindow();
    PlainWindow(const PlainWindow&) = delete;
    PlainWindow& operator=(const PlainWindow&) = delete;

    SDL_Renderer* get() const { return m_pRenderer; }
    /// It is blended, and goes with the window.
    SDL_Texture* makeTexture(const Bitmap& bitmap) const;
    void present() const;

private:
    SDL_Window* m_pWindow;
    SDL_Renderer* m_pRenderer;
};
