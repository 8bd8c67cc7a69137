#pragma once

class Brush;

/// What one takes along and sends about, in 100 by 100 units.
namespace carving {

/// Sealed with wax.
void letter(Brush& brush);
/// With lines of writing and a seal.
void scroll(Brush& brush);
/// Folded, with a pin in it.
void map(Brush& brush);
/// A map that leads nobody knows where.
void trail(Brush& brush);
/// Of leather, below a rolled blanket.
void bag(Brush& brush);
/// The same, full of coins, with its blanket before it.
void openBag(Brush& brush);
void boots(Brush& brush);
/// One of a pair that flies.
void wingedBoots(Brush& brush);
/// Of bone and gold.
void horn(Brush& brush);

}  // namespace carving
