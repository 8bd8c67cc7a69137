#pragma once

class Brush;

namespace carving {

/// A merchant's ship under full sail, in its own water at the lower edge of 100 by 100 units.
void ship(Brush& brush);

}  // namespace carving
