/*
 * Measures where the letters of a text really are and how well they stand out. lettersOf paints
 * the text alone and shrinks its box to the inked pixels, while takeWindow paints the whole scene.
 * contrastOf lays the two pictures over each other: the alpha of the first tells letters from
 * ground, and the second gives their colours. This works because both have one pixel for each unit
 * and start at whole units.
 */
#include "robot/Letters.h"

#include <algorithm>
#include <cmath>
#include <vector>

#include "engine/render/Renderer.h"
#include "engine/scene/Stage.h"

namespace {

/// Letters are where a pixel is at least this opaque.
constexpr uint8_t kInk = 64;

/// How bright a pixel looks, from 0 to 1.
float brightnessOf(const uint8_t* pixel) {
    // Undoes the sRGB curve, since the weights below hold for linear light only: a part of 128
    // becomes about 0.22, not 0.5.
    const auto linear = [](uint8_t part) {
        const float value = static_cast<float>(part) / 255;
        return value <= 0.04045f ? value / 12.92f : std::pow((value + 0.055f) / 1.055f, 2.4f);
    };
    return 0.2126f * linear(pixel[0]) + 0.7152f * linear(pixel[1]) + 0.0722f * linear(pixel[2]);
}

}  // namespace

Rect placeOf(const Node& node) {
    return node.getWorldTransform().apply(Rect{0, 0, node.getWidth(), node.getHeight()});
}

Letters lettersOf(Node& text) {
    const Rect place = placeOf(text);
    // The upper left corner, rounded outwards. A place from 10.4 to 60.4 across and 20.3 to 38.3
    // up gets the corner (10, 39) and a canvas of 51 by 19.
    const Point corner{std::floor(place.x), std::ceil(place.top())};
    const Canvas canvas{static_cast<int>(std::ceil(place.right() - corner.x)),
                        static_cast<int>(std::ceil(corner.y - place.y)),
                        {1, 0, 0, -1, -corner.x, corner.y}};
    if (canvas.width <= 0 || canvas.height <= 0) return {place, corner, {}};
    Renderer& renderer = stage().renderer();
    const Affine toWorld = text.getParent()->getWorldTransform();
    Bitmap picture = renderer.paint(canvas, [&] { text.visit(renderer, toWorld, 1); });
    int left = picture.width;
    int right = 0;
    int top = picture.height;
    int bottom = 0;
    for (int y = 0; y < picture.height; ++y) {
        for (int x = 0; x < picture.width; ++x) {
            if (picture.at(x, y)[3] < kInk) continue;
            // Right and bottom lie one past the last inked pixel, so differences are sizes, and a
            // right of 0 means that no ink was found.
            left = std::min(left, x);
            right = std::max(right, x + 1);
            top = std::min(top, y);
            bottom = std::max(bottom, y + 1);
        }
    }
    if (right == 0) return {{place.x, place.y, 0, 0}, corner, {}};
    // Rows count downwards and the world upwards, so the lowest row gives y: with the corner at 39
    // and a bottom of 15 it is 24.
    const Rect ink{corner.x + static_cast<float>(left), corner.y - static_cast<float>(bottom),
                   static_cast<float>(right - left), static_cast<float>(bottom - top)};
    return {ink, corner, std::move(picture)};
}

Bitmap takeWindow(Node& scene) {
    const Size window = stage().size();
    const Canvas canvas{static_cast<int>(std::ceil(window.width)),
                        static_cast<int>(std::ceil(window.height)),
                        {1, 0, 0, -1, 0, std::ceil(window.height)}};
    Renderer& renderer = stage().renderer();
    const auto draw = [&] { scene.visit(renderer, Affine{}, 1); };
    // Scaled texts are sharp from their second frame on.
    renderer.rehearse(canvas, draw);
    return renderer.paint(canvas, draw);
}

std::optional<float> contrastOf(const Letters& letters, const Bitmap& window) {
    constexpr int kAround = 3;
    constexpr uint8_t kCore = 230;
    const auto alpha = [&](int x, int y) {
        const bool isInside = x >= 0 && y >= 0 && x < letters.picture.width && y < letters.picture.height;
        return isInside ? letters.picture.at(x, y)[3] : uint8_t{0};
    };
    const int left = static_cast<int>(letters.corner.x);
    // The window's row for the picture's first row: 601 for a corner at 39 in a window 640 high.
    const int top = window.height - static_cast<int>(letters.corner.y);
    std::vector<float> ink;
    std::vector<float> ground;
    // Starts and ends where both pictures have pixels, as a text may stick out of the window.
    for (int y = std::max(0, -top); y < letters.picture.height && top + y < window.height; ++y) {
        for (int x = std::max(0, -left); x < letters.picture.width && left + x < window.width; ++x) {
            const uint8_t own = alpha(x, y);
            const bool isCore = own >= kCore;
            // Ground is a pixel without any ink that has a solid one exactly three pixels away,
            // straight across or up and down. Half-transparent edges are neither, as their colour
            // is a mixture.
            const bool isAround = own == 0 && (alpha(x - kAround, y) >= kCore || alpha(x + kAround, y) >= kCore ||
                                               alpha(x, y - kAround) >= kCore || alpha(x, y + kAround) >= kCore);
            if (!isCore && !isAround) continue;
            (isCore ? ink : ground).push_back(brightnessOf(window.at(left + x, top + y)));
        }
    }
    if (ink.empty() || ground.empty()) return std::nullopt;
    std::ranges::sort(ground);
    // The median, so that a few odd pixels behind the text don't shift it.
    const float around = ground[ground.size() / 2];
    // A tenth of the letters must stand out so much: of thin ones little more is not edge, and there may be outlines
    // and pictures among them.
    std::ranges::sort(ink, {}, [=](float bright) { return std::abs(bright - around); });
    // With 200 solid pixels this takes number 180 by distance from the ground, so the last 20
    // differ at least as much. Sorting the two lets light text on dark count like dark on light.
    const auto [dark, bright] = std::minmax({ink[ink.size() * 9 / 10], around});
    // White on black gives 1.05 / 0.05 = 21, equal brightness gives 1.
    return (bright + 0.05f) / (dark + 0.05f);
}
