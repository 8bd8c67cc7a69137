#pragma once

#include <algorithm>
#include <cmath>
#include <cstdint>

/// From 0 to 1, softly, while the value goes from one bound to the other, of which the first may be the larger one.
inline float smooth(float from, float to, float value) {
    const float share = std::clamp((value - from) / (to - from), 0.0f, 1.0f);
    return share * share * (3 - 2 * share);
}

/// Something between 0 and 1 that a place always has.
inline float chance(int x, int y, int seed) {
    auto mix = static_cast<uint32_t>(x) * 374761393U + static_cast<uint32_t>(y) * 668265263U +
               static_cast<uint32_t>(seed) * 2246822519U;
    mix = (mix ^ mix >> 13) * 1274126177U;
    return static_cast<float>((mix ^ mix >> 16) & 0xffff) / 0xffff;
}

/// From 0 to 1, another one for each number and for what it is asked.
inline float strewn(int number, int what = 0) {
    const float wave =
        std::sin(static_cast<float>(number) * 12.9898f + static_cast<float>(what) * 78.233f) * 43758.547f;
    return wave - std::floor(wave);
}
