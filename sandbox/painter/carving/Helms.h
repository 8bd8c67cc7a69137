#pragma once

class Brush;

/// What heroes wear on their heads, in 100 by 100 units.
namespace carving {

/// Of steel, with a red plume.
void helmet(Brush& brush);
/// The same where somebody has lost it.
void lostHelmet(Brush& brush);
// Those of the wolf, the eagle, the lion and the dragon.
void greyHood(Brush& brush);
void featherHelm(Brush& brush);
void manedHelm(Brush& brush);
void hornedHelm(Brush& brush);

}  // namespace carving
