#pragma once

class Brush;
struct Ink;

/// What grows in the lands, each in 100 by 100 units and standing on the lower edge.
namespace plant {

void tree(Brush& brush);
void pine(Brush& brush);
void bush(Brush& brush);
// With leaves of another colour.
void tree(Brush& brush, const Ink& leaves);
void pine(Brush& brush, const Ink& leaves);
void bush(Brush& brush, const Ink& leaves);

// In the snow.
void bareTree(Brush& brush);
void snowyPine(Brush& brush);
void snowyBush(Brush& brush);

// On sand.
void deadTree(Brush& brush);
void cactus(Brush& brush);
void thorns(Brush& brush);

}  // namespace plant
