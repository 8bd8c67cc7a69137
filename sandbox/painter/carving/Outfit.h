#pragma once

class Brush;

/// What fighters wear and carry, without them, in 100 by 100 units.
namespace carving {

void cuirass(Brush& brush);
void gauntlet(Brush& brush);
void battleAxe(Brush& brush);
void mageStaff(Brush& brush);

}  // namespace carving
