/*
 * Paints a gradient in two stages: shadesOf works out a table of 256 finished colours from the
 * stops, then each pixel only looks up its place in it. This keeps the costly mixing out of the
 * loop over pixels. A pixel's place comes from taking its centre through the given transform.
 */
#include "sandbox/painter/Gradient.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace {

constexpr int kShades = 256;
using Shades = std::array<uint32_t, kShades>;

/// Each from the left: alpha, red, green, blue.
std::array<float, 4> partsOf(const GradientStop& stop) {
    return {stop.opacity * 255, static_cast<float>(stop.color >> 16 & 0xff), static_cast<float>(stop.color >> 8 & 0xff),
            static_cast<float>(stop.color & 0xff)};
}

/// The colours on the way, multiplied with their alpha.
Shades shadesOf(std::span<const GradientStop> stops) {
    // Only the loop below fills the table, so it takes two stops or more. They must rise from 0 to
    // 1, since shares are not clamped here.
    Shades shades;
    int i = 0;
    for (size_t next = 1; next < stops.size(); ++next) {
        const GradientStop& stop = stops[next];
        const auto first = partsOf(stops[next - 1]);
        const auto last = partsOf(stop);
        const float start = stops[next - 1].at;
        // The lower bound avoids a division by zero when two stops share a place. Such a pair
        // fills no entry and makes a hard edge: with both at 0.5, i is already 128, the end.
        const float step = 1 / std::max(stop.at - start, 1.0f / kShades);
        // The last pair runs to the end of the table whatever its rounding.
        const int end = next + 1 < stops.size() ? static_cast<int>(stop.at * kShades) : kShades;
        for (; i < end; ++i) {
            const float share = (static_cast<float>(i) / (kShades - 1) - start) * step;
            const float alpha = first[0] + (last[0] - first[0]) * share;
            // Colours are mixed first and multiplied with the mixed alpha after that. Red 255 at
            // opacity 0.5 gives 128 for both alpha and red.
            const auto part = [&](size_t channel) {
                const float value = first[channel] + (last[channel] - first[channel]) * share;
                return static_cast<uint32_t>(value * alpha / 255 + 0.5f);
            };
            shades[static_cast<size_t>(i)] =
                static_cast<uint32_t>(alpha + 0.5f) << 24 | part(1) << 16 | part(2) << 8 | part(3);
        }
    }
    return shades;
}

int indexOf(float share) {
    // Places before 0 or beyond 1 take the colour of the nearest end; 0.5 becomes entry 128.
    return static_cast<int>(std::clamp(share, 0.0f, 1.0f) * (kShades - 1) + 0.5f);
}

}  // namespace

void paintGradient(std::span<uint32_t> pixels, int width, std::span<const GradientStop> stops, GradientForm form,
                   const Affine& fromPixels) {
    const Shades shades = shadesOf(stops);
    const Point step{fromPixels.a, fromPixels.b};
    // Whole rows are written, so the number of pixels has to be a multiple of the width.
    for (size_t row = 0; row * static_cast<size_t>(width) < pixels.size(); ++row) {
        uint32_t* line = &pixels[row * static_cast<size_t>(width)];
        const Point start = fromPixels.apply(Point{0.5f, static_cast<float>(row) + 0.5f});
        // Along such a row the colour doesn't change, so one look into the table serves all of it.
        if (form == GradientForm::Straight && step.x == 0) {
            std::fill_n(line, width, shades[static_cast<size_t>(indexOf(start.x))]);
            continue;
        }
        // First where the colours lie: the compiler does that for several pixels at once.
        if (form == GradientForm::Straight) {
            for (int i = 0; i < width; ++i)
                line[i] = static_cast<uint32_t>(indexOf(start.x + step.x * static_cast<float>(i)));
        } else {
            for (int i = 0; i < width; ++i) {
                const Point place = start + step * static_cast<float>(i);
                line[i] = static_cast<uint32_t>(indexOf(std::sqrt(place.x * place.x + place.y * place.y)));
            }
        }
        // The row held indices until now, which saves a buffer of its own. Each is replaced by its
        // colour.
        for (int i = 0; i < width; ++i) line[i] = shades[line[i]];
    }
}
