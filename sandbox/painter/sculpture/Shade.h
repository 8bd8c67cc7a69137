#pragma once

#include <span>

#include "sandbox/painter/sculpture/Sculpture.h"

namespace sculpture {

/// What years have done to it: faded cloth, rubbed leather, tarnish where nothing rubs a metal.
void weather(Stuff& stuff, const Vector& at, float openness);

/// The light that comes to us from a surface; sunshine and openness tell how much of sun and sky reach it.
Vector shade(const Light& light, const Stuff& stuff, const Vector& normal, float sunshine, float openness);
/// What lamps add to it, at a place.
Vector lamplight(const Light& light, const Stuff& stuff, const Vector& at, const Vector& normal);

/// A pixel as the brush has them, of so many looks, of which some saw something.
uint32_t pixelOf(std::span<const Vector> seen, int looks);

}  // namespace sculpture
