/*
 * Decides at which resolution a text is painted and puts its picture on the screen. The resolution
 * follows the scale only when that rests or has grown far beyond the picture, so a zoom doesn't
 * paint anew in every frame. Drawing then moves the picture by a part of a pixel if its own pixels
 * are as large as those of the screen.
 */
#include "engine/text/TextDrawing.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/render/Renderer.h"
#include "engine/scene/Stage.h"
#include "engine/text/TextLayout.h"

namespace {

/// So little more or less can't be seen.
constexpr float kNearly = 0.005f;

bool areNearlyEqual(float a, float b) {
    return std::abs(a - b) <= kNearly * b;
}

}  // namespace

float TextSharpness::choose(const Affine& toPixels, TextLayout& text) {
    constexpr float kLeast = 0.25f;
    constexpr float kMost = 16;
    constexpr float kTooCoarse = 1.5f;
    const float scale = std::max(std::hypot(toPixels.a, toPixels.b), std::hypot(toPixels.c, toPixels.d));
    const float wanted = std::clamp(scale, kLeast, kMost);
    // Also true on the first call, when nothing is chosen yet. A picture made for 2 is stretched
    // until more than 3 is wanted.
    if (wanted > kTooCoarse * m_fChosen) {
        // What pops up from nothing will soon be as large as it is meant to be.
        text.dropPictures(std::exchange(m_fChosen, std::max(wanted, stage().pixelsPerUnit())));
    } else if (wanted == m_fLast && !areNearlyEqual(wanted, m_fChosen)) {
        // The same scale in two frames running counts as rest. The picture of the old resolution
        // is dropped, as this text won't ask for it now.
        text.dropPictures(std::exchange(m_fChosen, wanted));
    }
    m_fLast = wanted;
    return m_fChosen;
}

Affine keepReadable(const Affine& toWorld, float width) {
    // Maps x to width - x, so the text is turned within its own width and covers the same place.
    return toWorld.isReversed() ? toWorld.around({-1, 0, 0, 1, width, 0}) : toWorld;
}

void drawText(Renderer& renderer, const SpriteFrame& picture, const Affine& toWorld, ColorAlpha tint, Blend blend) {
    const Rect area = picture.getTrimmedRect();
    const Affine toPixels = renderer.toPixels(toWorld);
    const float resolution = picture.getTexture()->getPixelsPerUnit();
    const bool isUpright = toPixels.b == 0 && toPixels.c == 0;
    Affine placed = toWorld;
    if (isUpright && areNearlyEqual(std::abs(toPixels.a), resolution) &&
        areNearlyEqual(std::abs(toPixels.d), resolution)) {
        const Point corner = toPixels.apply(area.origin());
        // The way to the next whole pixel, turned back into units: a corner at 10.3 with 2 pixels
        // per unit moves by -0.3 / 2 = -0.15.
        placed = toWorld.around({.tx = (std::round(corner.x) - corner.x) / toPixels.a,
                                 .ty = (std::round(corner.y) - corner.y) / toPixels.d});
    }
    renderer.quad(*picture.getTexture(), picture.getTexels(), area, placed, tint, blend);
}
