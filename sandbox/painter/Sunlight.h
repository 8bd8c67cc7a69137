#pragma once

#include <cstdint>
#include <span>

#include "engine/core/Geometry.h"
#include "engine/render/Bitmap.h"

/// The light that all painted things stand in. It falls from the upper left.
namespace sunlight {

/// How far around a pixel its light depends on others.
inline constexpr int kReach = 20;

/// Gives a flat thing with dark lines a body: each of its parts swells between its lines, and all of it is lighter
/// towards the sun. These are the pixels of all or some of it, multiplied with their alpha, in rows that are so far
/// apart; its place counts from the first one.
void swell(uint32_t* pixels, int width, int height, int stride, const Rect& place);

/// Warmer lights, cooler shades and richer colours for a picture as it is kept: red, green, blue, alpha, not
/// multiplied.
void grade(std::span<uint8_t> pixels);

/// The same picture in winter: snow lies wherever something green grew.
void snowUnder(Bitmap& picture);

/// A warm light around all that something has and had not before, in two pictures of the same size; around the whole
/// thing where most of it is new.
Bitmap surroundNew(const Bitmap& before, const Bitmap& after);
/// A soft shine around the same pieces, which are never a whole thing; or only outside of whoever wears them.
enum class Halo : uint8_t { AroundPieces, AroundWearer };
Bitmap haloNew(const Bitmap& before, const Bitmap& after, Halo halo);

}  // namespace sunlight
