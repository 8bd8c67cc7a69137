#pragma once

#include <cstdint>
#include <initializer_list>
#include <utility>

#include "engine/core/Geometry.h"
#include "sandbox/painter/battle/Steeds.h"

class Brush;
struct Ink;

/// Lord Varn on his black horse, in pictures of 768 by 1024.
namespace siege {

/// Calm above, for a great word.
void dusk(Brush& brush);
/// He and his horse, dark before the light, looking to the left.
void varnRides(Brush& brush, Point foot, float size, uint32_t rim,
               steed::Rider::Pace pace = steed::Rider::Pace::Stands);
/// His riders, who wait behind him with their spears.
void varnsRiders(Brush& brush, std::initializer_list<std::pair<Point, float>> places, uint32_t rim);

/// What is left of the Dawn Tower.
void towerInFlames(Brush& brush, Point foot, float size);

/// The player and his adviser stand on his wall at night and see who comes. The lower third is for words.
void nightWatch(Brush& brush, const Ink& house, bool isWoman);

}  // namespace siege
