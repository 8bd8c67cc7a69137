#pragma once

#include <cstdint>

struct SDL_Window;
struct StageOptions;

/// The program's window. Off screen, or where there is no display, there is none, and everything runs without it.
class Window {
public:
    void open(const StageOptions& options);
    void close();
    /// Null as soon as the window is gone, whoever destroyed it.
    SDL_Window* get() const;

private:
    uint32_t m_uId = 0;
    bool m_bHasVideo = false;
};
