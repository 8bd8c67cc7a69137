#pragma once

class Brush;

/// What is seen for a moment where a weapon lands, in 100 by 100 units: in their middle, and it has come from the left.
namespace impact {

/// A spear's point.
void thrust(Brush& brush);
/// An axe has come down.
void slash(Brush& brush);
/// Its dust, where a stone has hit a wall.
void mortar(Brush& brush);

}  // namespace impact
