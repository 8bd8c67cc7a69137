// 600 texts are made, measured and drawn: as labels, and by a plain loop over Pango and SDL.
#include <SDL.h>
#include <pango/pangocairo.h>

#include <string>
#include <vector>

#include "bench/Compare.h"
#include "engine/render/Window.h"
#include "engine/scene/Stage.h"
#include "engine/text/Label.h"

namespace {

constexpr int kTexts = 600;
// Plain Latin, Vietnamese accents, Chinese and digits, so that the texts need glyphs of several
// scripts.
constexpr const char* kWords[] = {"Upgrade ", "Nâng cấp ", "升级兵营", "Lv ", "12:34:"};

// The words repeat after five, so index 7 gives the third of them. With the three sizes of
// sizeOf() that makes 15 different pairs of text and size among the 600.
std::string oldText(int index) {
    return kWords[static_cast<size_t>(index) % std::size(kWords)];
}
/// Never the same text twice, so that nothing is remembered.
std::string newText(int index) {
    // The number goes on over all rounds and all callers: if the first call gives "Upgrade 1", the
    // same index gives "Upgrade 601" after 600 calls.
    static int number = 0;
    return oldText(index) + std::to_string(++number);
}
float sizeOf(int index) {
    return static_cast<float>(16 + index % 3);
}
/// They fill the screen side by side.
Point placeOf(int index) {
    constexpr int kColumns = 8;
    const int column = index % kColumns;
    // index - column is the first index of the row, so rows lie 8 * 1.7 = 13.6 apart. Index 17 is
    // in column 1, at 144 and 16 * 1.7 + 7 = 34.2; the last one, 599, comes to 720 and 1013.4.
    return {static_cast<float>(column) * 96 + 48, static_cast<float>(index - column) * 1.7f + 7};
}

/// The graphics library leaves out what nobody looks at.
void lookAtFrame(SDL_Renderer* renderer) {
    const SDL_Rect corner{0, 0, 1, 1};
    uint32_t pixel = 0;
    // Reading back a single pixel makes the renderer carry out all that is queued and wait for it.
    // The 4 is the length of a row in bytes, one RGBA pixel.
    SDL_RenderReadPixels(renderer, &corner, SDL_PIXELFORMAT_RGBA32, &pixel, 4);
    benchmark::DoNotOptimize(pixel);
}

template <auto textOf>
void labels(benchmark::State& state) {
    stage().open({});
    stage().replaceScene(Scene::create());
    // A first frame before the loop, so that opening the stage isn't timed.
    stage().step(0);
    Scene* scene = stage().getScene();
    Point shift;
    for ([[maybe_unused]] auto _ : state) {
        float widths = 0;
        // A frame that shows the same as the last one would not be painted.
        shift.x = 1 - shift.x;
        for (int i = 0; i < kTexts; ++i) {
            const auto* label = scene->add(Label::create(textOf(i), {.size = sizeOf(i)}), {.at = placeOf(i) + shift});
            // The width is asked for so that measuring is part of the work, as it is in
            // plainLoop().
            widths += label->getWidth();
        }
        benchmark::DoNotOptimize(widths);
        stage().step(0);
        lookAtFrame(SDL_GetRenderer(stage().window().get()));
        // Timed as well, just as plainLoop() destroys its textures within the round. Without it
        // each round would draw 600 labels more than the last.
        scene->removeAll();
    }
    stage().close();
}

/// A text's picture as SDL draws it.
SDL_Texture* paint(SDL_Renderer* renderer, PangoLayout* layout, int width, int height) {
    // A new image surface is transparent all over. Its ARGB32 and SDL's ARGB8888 both are 32-bit
    // words in the machine's byte order, so the pixels can be handed over as they are. The caller
    // has to destroy the texture.
    cairo_surface_t* surface = cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height);
    cairo_t* cairo = cairo_create(surface);
    cairo_set_source_rgb(cairo, 1, 1, 1);
    pango_cairo_show_layout(cairo, layout);
    // Cairo may still hold back drawing, so it must be flushed before its pixels are read
    // directly.
    cairo_surface_flush(surface);
    SDL_Texture* texture =
        SDL_CreateTexture(renderer, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STATIC, width, height);
    SDL_UpdateTexture(texture, nullptr, cairo_image_surface_get_data(surface), cairo_image_surface_get_stride(surface));
    // Without blending, the transparent part of a text would cover its neighbours, as the rows lie
    // closer together than the texts are high.
    SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_BLEND);
    cairo_destroy(cairo);
    cairo_surface_destroy(surface);
    return texture;
}

void plainLoop(benchmark::State& state) {
    SDL_InitSubSystem(SDL_INIT_VIDEO);
    SDL_Window* window = SDL_CreateWindow("", 0, 0, 768, 1024, 0);
    // SDL reads both hints when the renderer is created, so they come before it. Asking for a
    // certain driver turns batching off unless it is asked for, too.
    SDL_SetHint(SDL_HINT_RENDER_BATCHING, "1");
    SDL_SetHint(SDL_HINT_RENDER_DRIVER, "opengles2");
    SDL_Renderer* renderer = SDL_CreateRenderer(window, -1, 0);
    PangoContext* context = pango_font_map_create_context(pango_cairo_font_map_get_default());
    PangoFontDescription* font = pango_font_description_from_string("Liberation Sans,DejaVu Sans,Droid Sans Fallback");
    for ([[maybe_unused]] auto _ : state) {
        std::vector<SDL_Texture*> textures;
        SDL_RenderClear(renderer);
        for (int i = 0; i < kTexts; ++i) {
            PangoLayout* layout = pango_layout_new(context);
            // Pango counts in units of 1/1024, so size 17 becomes 17408. The layout takes a copy
            // of the description, which is why one font serves all texts.
            pango_font_description_set_absolute_size(font, static_cast<double>(sizeOf(i)) * PANGO_SCALE);
            pango_layout_set_font_description(layout, font);
            pango_layout_set_text(layout, newText(i).c_str(), -1);
            int width = 0;
            int height = 0;
            pango_layout_get_pixel_size(layout, &width, &height);
            textures.push_back(paint(renderer, layout, width, height));
            const SDL_Rect target{static_cast<int>(placeOf(i).x), static_cast<int>(placeOf(i).y), width, height};
            SDL_RenderCopy(renderer, textures.back(), nullptr, &target);
            g_object_unref(layout);
        }
        SDL_RenderPresent(renderer);
        lookAtFrame(renderer);
        // The textures are kept until the frame has been drawn and read back, and go only then.
        for (SDL_Texture* texture : textures) SDL_DestroyTexture(texture);
    }
    pango_font_description_free(font);
    g_object_unref(context);
    SDL_DestroyRenderer(renderer);
    SDL_DestroyWindow(window);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

// Both are held against the same loop, which makes new texts every time; the second therefore
// shows what is gained when texts come again.
const Compare kNew("600 labels created, measured and drawn", 1.25, labels<newText>, plainLoop);
const Compare kOld("600 labels with texts that were shown before", 0.5, labels<oldText>, plainLoop);

}  // namespace
