#pragma once

class Brush;
struct Ink;

namespace surface {

/// A heavy ring with rivets around enamel, in 100 by 100 units; a sign goes into its middle.
void medallion(Brush& brush, const Ink& ring, const Ink& enamel);

}  // namespace surface
