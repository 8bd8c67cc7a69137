#pragma once

struct SDL_Window;
struct StageOptions;

/// The window, or the place off screen that stands for it.
class Window {
public:
    void open(const StageOptions& options);
    void close();
    SDL_Window* get() const { return m_pWindow; }

private:
    SDL_Window* m_pWindow = nullptr;
};
