// A window with one picture by SDL alone. Writes a line as soon as it shows, and waits.
#include <SDL.h>
#include <SDL_image.h>
#include <unistd.h>

#include <cstdio>

int main(int /*count*/, char** arguments) {
    SDL_Init(SDL_INIT_VIDEO);
    SDL_SetHint(SDL_HINT_RENDER_DRIVER, "opengles2");
    SDL_Window* window = SDL_CreateWindow("", 0, 0, 768, 1024, 0);
    SDL_Renderer* renderer = SDL_CreateRenderer(window, -1, 0);
    SDL_Texture* picture = IMG_LoadTexture(renderer, arguments[1]);
    SDL_RenderClear(renderer);
    SDL_RenderCopy(renderer, picture, nullptr, nullptr);
    SDL_RenderPresent(renderer);
    std::puts(picture != nullptr ? "shown" : SDL_GetError());
    std::fflush(stdout);
    pause();
}
