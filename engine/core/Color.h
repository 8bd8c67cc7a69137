/*
 * Plain 8-bit colours, with and without alpha, that compare channel by channel. Fading scales only
 * the alpha.
 */
#pragma once

#include <cmath>
#include <cstdint>

struct Color {
    uint8_t red = 255;
    uint8_t green = 255;
    uint8_t blue = 255;

    friend bool operator==(const Color&, const Color&) = default;
};

struct ColorAlpha {
    uint8_t red = 255;
    uint8_t green = 255;
    uint8_t blue = 255;
    uint8_t alpha = 255;

    Color color() const { return {red, green, blue}; }
    friend bool operator==(const ColorAlpha&, const ColorAlpha&) = default;
};

/// A colour as it is drawn, with an opacity from 0 to 1.
inline ColorAlpha faded(ColorAlpha color, float opacity) {
    // Rounds to the nearest step: 255 at 0.5 is 127.5 and becomes 128. The opacity must stay
    // within 0 to 1, since the cast wraps: 200 at 1.5 gives 300, which ends up as 44.
    color.alpha = static_cast<uint8_t>(std::lround(static_cast<float>(color.alpha) * opacity));
    return color;
}
inline ColorAlpha faded(Color color, float opacity) {
    // The alpha left out here takes its default of 255.
    return faded(ColorAlpha{color.red, color.green, color.blue}, opacity);
}

inline constexpr Color kWhite{255, 255, 255};
inline constexpr Color kBlack{0, 0, 0};
inline constexpr Color kRed{255, 0, 0};
inline constexpr Color kGreen{0, 255, 0};
inline constexpr Color kBlue{0, 0, 255};
inline constexpr Color kYellow{255, 255, 0};
inline constexpr Color kGray{166, 166, 166};
