#pragma once

#include "sandbox/painter/figures/Looks.h"

class Brush;

/// Half figures: 100 units wide and 130 high, the chest turned a little to the left, where the light comes from.
namespace figure {

struct Grip;

/// Somebody from his hat down to his hips.
void paint(Brush& brush, const Looks& looks);
/// Somebody who holds things of his own.
void paint(Brush& brush, const Looks& looks, const Grip& grip);
/// Where his story plays, as large as the picture.
void scene(Brush& brush, Looks::Scene scene);

}  // namespace figure
