#pragma once

class Brush;

/// A place to hide on the way to a fight, in 100 by 100 units.
namespace thicket {

/// A helmet sticks out of it.
void bush(Brush& brush);
/// Two pairs, as they look out of it to the left.
void eyes(Brush& brush);

}  // namespace thicket
