#pragma once

#include <cstdint>

/// What a colour is multiplied with before the drawn and the present one are added up.
enum class BlendFactor : uint8_t {
    Zero = 1,
    One,
    SourceColor,
    OneMinusSourceColor,
    SourceAlpha,
    OneMinusSourceAlpha,
    DestinationColor,
    OneMinusDestinationColor,
    DestinationAlpha,
    OneMinusDestinationAlpha,
};

/// How drawn pixels mix with what is there. Drawn colours come multiplied with their alpha.
struct Blend {
    BlendFactor source = BlendFactor::One;
    BlendFactor destination = BlendFactor::OneMinusSourceAlpha;

    static const Blend Normal;
    static const Blend Add;
    static const Blend Multiply;
    static const Blend None;

    friend bool operator==(const Blend&, const Blend&) = default;
};

inline constexpr Blend Blend::Normal{BlendFactor::One, BlendFactor::OneMinusSourceAlpha};
inline constexpr Blend Blend::Add{BlendFactor::One, BlendFactor::One};
inline constexpr Blend Blend::Multiply{BlendFactor::DestinationColor, BlendFactor::OneMinusSourceAlpha};
inline constexpr Blend Blend::None{BlendFactor::One, BlendFactor::Zero};
