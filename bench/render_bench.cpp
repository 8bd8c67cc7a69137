// A frame of 1,000 moving sprites of one sheet, against a plain loop that gives the same quads to SDL.
#include <vector>

#include "bench/Compare.h"
#include "bench/PlainWindow.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Stage.h"

namespace {

// Draws the same moving quads twice: as Sprite nodes on the stage and as vertices handed to
// SDL_RenderGeometry. makeSheet(), cell() and placeOf() serve both, so equal parts of the picture
// go to equal places. The engine's sprites are made once and then moved; the plain loop builds its
// corners anew each frame and turns the y axis itself.
constexpr int kSprites = 1000;
constexpr int kSide = 32;
constexpr int kWidth = PlainWindow::kWidth;
constexpr int kHeight = PlainWindow::kHeight;

Bitmap makeSheet() {
    Bitmap sheet(8 * kSide, 8 * kSide);
    for (int y = 0; y < sheet.height; ++y) {
        for (int x = 0; x < sheet.width; ++x) {
            uint8_t* pixel = sheet.at(x, y);
            // The sheet is 256 pixels a side, so x and y just fit a byte. The first row and column
            // of each cell are half transparent, so blending has something to do.
            pixel[0] = static_cast<uint8_t>(x);
            pixel[1] = static_cast<uint8_t>(y);
            pixel[3] = x % kSide == 0 || y % kSide == 0 ? 128 : 255;
        }
    }
    return sheet;
}

Rect cell(int index) {
    // Cells are numbered along rows of 8 and start over after 64: index 13 lies at 160, 32 and
    // index 64 at 0, 0.
    return {static_cast<float>(index % 8 * kSide), static_cast<float>(index / 8 % 8 * kSide), kSide, kSide};
}

/// Where the middle of a sprite is in a frame; from the lower left corner.
Point placeOf(int sprite, int frame) {
    // Per frame a sprite moves 1 to the right and 2 up, until the remainder takes it back to the
    // other edge.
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

void plainFrame(benchmark::State& state) {
    const PlainWindow window;
    const Bitmap bitmap = makeSheet();
    SDL_Texture* sheet = window.makeTexture(bitmap);
    std::vector<SDL_Vertex> corners;
    std::vector<int> indices;
    const float width = static_cast<float>(bitmap.width);
    int frame = 0;
    for ([[maybe_unused]] auto _ : state) {
        ++frame;
        SDL_RenderClear(window.get());
        corners.clear();
        indices.clear();
        for (int i = 0; i < kSprites; ++i) {
            const Point middle = placeOf(i, frame);
            const Rect texels = cell(i);
            const float left = middle.x - kSide / 2.0f;
            // placeOf() counts y from below and SDL from above: a middle at y = 20 has its top
            // edge at kHeight - 36.
            const float top = kHeight - middle.y - kSide / 2.0f;
            const SDL_Color white{255, 255, 255, 255};
            const int first = static_cast<int>(corners.size());
            corners.push_back({{left, top}, white, {texels.x / width, texels.y / width}});
            corners.push_back({{left + kSide, top}, white, {texels.right() / width, texels.y / width}});
            // top() is the larger y of the rectangle and so the lower edge in the sheet. Dividing
            // by the width suits both axes because the sheet is square.
            corners.push_back({{left + kSide, top + kSide}, white, {texels.right() / width, texels.top() / width}});
            corners.push_back({{left, top + kSide}, white, {texels.x / width, texels.top() / width}});
            // Two triangles share a diagonal: sprite 1 has corners 4 to 7 and indices 4, 5, 6, 6,
            // 7, 4.
            indices.insert(indices.end(), {first, first + 1, first + 2, first + 2, first + 3, first});
        }
        SDL_RenderGeometry(window.get(), sheet, corners.data(), static_cast<int>(corners.size()), indices.data(),
                           static_cast<int>(indices.size()));
        window.present();
    }
}

const Compare kSpriteFrame("a frame of 1,000 moving sprites of one sheet", 1.25, engineFrame, plainFrame);

}  // namespace
