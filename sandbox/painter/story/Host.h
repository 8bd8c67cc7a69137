#pragma once

#include <cstdint>
#include <functional>

#include "engine/core/Geometry.h"

class Brush;

namespace siege {

/// Lord Varn's army far away, against the light: the nearer its ranks, the darker they are. Torches burn among them.
struct Host {
    /// From the feet of the last rank to those of the first, and how tall they seem there.
    float top;
    float foot;
    float least;
    float most;
    uint32_t far;
    uint32_t near;
    /// Of the light behind them.
    uint32_t rim;
    /// Where nobody stands; everywhere somebody does without it.
    std::function<bool(Point foot, float high)> isFree = {};
    /// The same picture is as broad.
    float width = 768;
};
void host(Brush& brush, const Host& host);

}  // namespace siege
