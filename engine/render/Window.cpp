/*
 * Opens and closes the SDL window but keeps only its id, from which get() looks the window up each
 * time. As open() first calls close(), it can be called again with other options.
 */
#include "engine/render/Window.h"

#include <SDL.h>

#include "engine/core/Log.h"
#include "engine/scene/Stage.h"

void Window::open(const StageOptions& options) {
    close();
    if (options.offscreen) return;
    // Signals belong to the program that hosts us.
    SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
    m_bHasVideo = SDL_InitSubSystem(SDL_INIT_VIDEO) == 0;
    SDL_Window* window = nullptr;
    // The drawing library makes a window anew that isn't one for the graphics card of this kind.
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 2);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    // The plain window is the fallback if the first can't be made, and the only try with
    // options.software.
    for (const bool forCard : {true, false}) {
        if (!m_bHasVideo || window != nullptr || (forCard && options.software)) continue;
        window = SDL_CreateWindow(options.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED,
                                  static_cast<int>(options.frame.width), static_cast<int>(options.frame.height),
                                  SDL_WINDOW_RESIZABLE | (forCard ? SDL_WINDOW_OPENGL : 0));
    }
    if (window == nullptr) {
        engineWarning("No window: {}", SDL_GetError());
        return;
    }
    m_uId = SDL_GetWindowID(window);
}

void Window::close() {
    if (SDL_Window* window = get()) SDL_DestroyWindow(window);
    m_uId = 0;
    // SDL counts its users, so this answers the one successful start in open(); the flag keeps a
    // second close() from ending another's.
    if (m_bHasVideo) SDL_QuitSubSystem(SDL_INIT_VIDEO);
    m_bHasVideo = false;
}

SDL_Window* Window::get() const {
    return m_uId != 0 ? SDL_GetWindowFromID(m_uId) : nullptr;
}
