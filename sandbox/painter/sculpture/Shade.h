#pragma once

#include <span>

#include "sandbox/painter/sculpture/Sculpture.h"

namespace sculpture {

/// The light that comes to us from a surface; sunshine and openness tell how much of sun and sky reach it.
Vector shade(const Light& light, const Stuff& stuff, const Vector& normal, float sunshine, float openness);

/// A pixel as the brush has them, of so many looks, of which some saw something.
uint32_t pixelOf(std::span<const Vector> seen, int looks);

}  // namespace sculpture
