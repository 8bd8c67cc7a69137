// A frame of 1,000 moving sprites of one sheet, against a plain loop that gives the same quads to SDL.
#include <SDL.h>

#include <vector>

#include "bench/Compare.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Stage.h"

namespace {

constexpr int kSprites = 1000;
constexpr int kSide = 32;
constexpr int kWidth = 768;
constexpr int kHeight = 1024;

Bitmap makeSheet() {
    Bitmap sheet(8 * kSide, 8 * kSide);
    for (int y = 0; y < sheet.height; ++y) {
        for (int x = 0; x < sheet.width; ++x) {
            uint8_t* pixel = sheet.at(x, y);
            pixel[0] = static_cast<uint8_t>(x);
            pixel[1] = static_cast<uint8_t>(y);
            pixel[3] = x % kSide == 0 || y % kSide == 0 ? 128 : 255;
        }
    }
    return sheet;
}

Rect cell(int index) {
    return {static_cast<float>(index % 8 * kSide), static_cast<float>(index / 8 % 8 * kSide), kSide, kSide};
}

/// Where the middle of a sprite is in a frame; from the lower left corner.
Point placeOf(int sprite, int frame) {
    return {static_cast<float>((sprite * 37 + frame) % kWidth),
            static_cast<float>((sprite * 53 + frame * 2) % kHeight)};
}

void engineFrame(benchmark::State& state) {
    stage().open({.frame = {kWidth, kHeight}});
    stage().replaceScene(Scene::create());
    const Ref<Texture> sheet = Texture::create(makeSheet(), 1);
    std::vector<Sprite*> sprites;
    sprites.reserve(kSprites);
    stage().step(0);
    for (int i = 0; i < kSprites; ++i) {
        sprites.push_back(stage().getScene()->add(Sprite::create(SpriteFrame::create(sheet, cell(i)))));
    }
    int frame = 0;
    for ([[maybe_unused]] auto _ : state) {
        ++frame;
        for (int i = 0; i < kSprites; ++i) sprites[static_cast<size_t>(i)]->setPosition(placeOf(i, frame));
        stage().draw();
    }
    stage().close();
}

SDL_Renderer* openPlainRenderer(SDL_Window* window) {
    SDL_SetHint(SDL_HINT_RENDER_BATCHING, "1");
    SDL_SetHint(SDL_HINT_RENDER_DRIVER, "opengles2");
    return SDL_CreateRenderer(window, -1, 0);
}

void plainFrame(benchmark::State& state) {
    SDL_InitSubSystem(SDL_INIT_VIDEO);
    SDL_Window* window = SDL_CreateWindow("", 0, 0, kWidth, kHeight, 0);
    SDL_Renderer* renderer = openPlainRenderer(window);
    const Bitmap bitmap = makeSheet();
    SDL_Texture* sheet =
        SDL_CreateTexture(renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, bitmap.width, bitmap.height);
    SDL_UpdateTexture(sheet, nullptr, bitmap.pixels.data(), bitmap.width * 4);
    SDL_SetTextureScaleMode(sheet, SDL_ScaleModeLinear);
    SDL_SetTextureBlendMode(sheet, SDL_BLENDMODE_BLEND);

    std::vector<SDL_Vertex> corners;
    std::vector<int> indices;
    const float width = static_cast<float>(bitmap.width);
    int frame = 0;
    for ([[maybe_unused]] auto _ : state) {
        ++frame;
        SDL_RenderClear(renderer);
        corners.clear();
        indices.clear();
        for (int i = 0; i < kSprites; ++i) {
            const Point middle = placeOf(i, frame);
            const Rect texels = cell(i);
            const float left = middle.x - kSide / 2.0f;
            const float top = kHeight - middle.y - kSide / 2.0f;
            const SDL_Color white{255, 255, 255, 255};
            const int first = static_cast<int>(corners.size());
            corners.push_back({{left, top}, white, {texels.x / width, texels.y / width}});
            corners.push_back({{left + kSide, top}, white, {texels.right() / width, texels.y / width}});
            corners.push_back({{left + kSide, top + kSide}, white, {texels.right() / width, texels.top() / width}});
            corners.push_back({{left, top + kSide}, white, {texels.x / width, texels.top() / width}});
            indices.insert(indices.end(), {first, first + 1, first + 2, first + 2, first + 3, first});
        }
        SDL_RenderGeometry(renderer, sheet, corners.data(), static_cast<int>(corners.size()), indices.data(),
                           static_cast<int>(indices.size()));
        SDL_RenderPresent(renderer);
        // Without a screen the driver piles up what frames are made of until somebody looks: the engine does as well.
        constexpr SDL_Rect kCorner{0, 0, 1, 1};
        uint32_t pixel = 0;
        SDL_RenderReadPixels(renderer, &kCorner, SDL_PIXELFORMAT_RGBA32, &pixel, sizeof pixel);
    }
    SDL_DestroyRenderer(renderer);
    SDL_DestroyWindow(window);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

const Compare kSpriteFrame("a frame of 1,000 moving sprites of one sheet", 1.25, engineFrame, plainFrame);

}  // namespace
