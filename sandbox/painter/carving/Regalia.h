#pragma once

class Brush;

/// What kings own. Each stands on the lower edge of 100 by 100 units.
namespace carving {

/// Of gold and velvet, closed by arches.
void crown(Brush& brush);
/// The same on a cushion, which lies on marble.
void enthronedCrown(Brush& brush);
/// With a high back, lions' paws and a crown above, on steps of marble with a carpet.
void throne(Brush& brush);

}  // namespace carving
