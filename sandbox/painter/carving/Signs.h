#pragma once

class Brush;

/// What stands for something else, in 100 by 100 units.
namespace carving {

/// A diamond.
void brilliant(Brush& brush);
/// Time.
void hourglass(Brush& brush);
/// The fallen.
void skull(Brush& brush);
/// Friendship: somebody in blue and somebody in red.
void handshake(Brush& brush);

}  // namespace carving
