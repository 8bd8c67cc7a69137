#pragma once

class Brush;

/// What fighters wear, without them, in 100 by 100 units.
namespace carving {

void cuirass(Brush& brush);
void gauntlet(Brush& brush);

}  // namespace carving
