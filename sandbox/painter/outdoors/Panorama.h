#pragma once

#include <cstdint>
#include <vector>

#include "engine/core/Geometry.h"
#include "sandbox/painter/Ink.h"

class Brush;

/// What wide lands at a low sun are put together from, for pictures of 768 by 1024.
namespace panorama {

inline constexpr float kWidth = 768;

/// What looks towards the sun, and what lies in the shade.
struct Light {
    uint32_t sunny;
    uint32_t shady;
};

/// Heaped up by the wind; whatever looks towards the sun glows.
void cloud(Brush& brush, Point sun, unsigned seed, Point foot, float size, const Light& light);

/// Rock whose faces look to the sun or away, and which fades into the air at its foot.
struct Range {
    /// From the left to the right, as high as it may be there.
    std::vector<Point> peaks;
    float foot;
    Light light;
    uint32_t air;
};
void range(Brush& brush, Point sun, const Range& range);

/// A sky above mountains, whose foot lies at 500. Each hour has others.
enum class Hour : uint8_t { Morning, Noon, Evening };
void sky(Brush& brush, Hour hour);
void morning(Brush& brush);

/// Soft hills that come nearer from their crest on; they are as near as they get so far below it.
struct Meadow {
    /// From the left to the right.
    std::vector<Point> crest;
    uint32_t far;
    uint32_t near;
    float depth;
};
void meadow(Brush& brush, const Meadow& meadow);

/// A great castle in space, as it is seen from below its hill: all of it is as wide as told. Snow of a colour may lie
/// on it.
void citadel(Brush& brush, Point foot, float width, const Ink& roofs, const Ink& flags, uint32_t snow = 0);

/// What a castle may stand on, as high as told above the land around it.
void rock(Brush& brush, Point foot, float width, float high);

/// Near, and dark against the land.
void fir(Brush& brush, Point sun, Point foot, float high, const Light& light);

}  // namespace panorama
