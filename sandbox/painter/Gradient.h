#pragma once

#include <cstdint>
#include <span>

#include "engine/core/Geometry.h"

/// A colour that a gradient has after a share of its way.
struct GradientStop {
    float at;
    uint32_t color;
    float opacity;
};

/// How a gradient's colours lie: across a line, or around a place.
enum class GradientForm { Straight, Round };

/// Paints a gradient into rows of pixels, several times as fast as the graphics library does. Straight ones go from x =
/// 0 to x = 1 of the space that pixels are taken to, round ones from its origin as far as 1.
void paintGradient(std::span<uint32_t> pixels, int width, std::span<const GradientStop> stops, GradientForm form,
                   const Affine& fromPixels);
