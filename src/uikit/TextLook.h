#pragma once

#include <algorithm>
#include <array>

#include "engine/core/Color.h"

/// The colours of texts on one kind of ground, where each of them can be read. Whatever a colour says, a word or a sign
/// says too.
struct ValueLook {
    /// Also of hints.
    Color caption;
    Color value;
    /// Enough, gained, allowed.
    Color good = caption;
    /// Missing, lost, in danger.
    Color bad = caption;
    /// What is rare: the third quality and all above it.
    std::array<Color, 3> rare = {caption, caption, caption};
    /// What an empty field asks for: nobody takes it for something written.
    Color wanted = caption;

    /// From 1 on, which is common.
    constexpr Color ofQuality(int quality) const {
        if (quality <= 2) return quality == 2 ? good : value;
        return quality <= 5 ? rare[static_cast<size_t>(quality) - 3] : bad;
    }
};

/// Parchment, of which pages, rows and windows are.
inline constexpr ValueLook kOnPanel{
    {72, 42, 20},  {60, 0, 0}, {34, 97, 38}, {164, 16, 10}, {{{35, 83, 157}, {114, 54, 167}, {138, 64, 12}}},
    {120, 102, 80}};
/// Dark plates and bars, and scenes in the dusk.
inline constexpr ValueLook kOnBoard{{242, 229, 203},
                                    {255, 255, 255},
                                    {165, 236, 133},
                                    {255, 176, 165},
                                    {{{162, 208, 255}, {228, 188, 255}, {255, 186, 112}}},
                                    {178, 186, 206}};
/// Red and navy, which leave little to choose from.
inline constexpr ValueLook kOnCloth{{255, 234, 163}, {255, 255, 255}, {165, 236, 133}};

// What texts stand on before a scene: in the dark for light letters, or bright for dark ones.
constexpr ColorAlpha deepBlue(uint8_t opacity) {
    return {21, 46, 92, opacity};
}
constexpr ColorAlpha paper(uint8_t opacity) {
    return {250, 240, 210, opacity};
}
