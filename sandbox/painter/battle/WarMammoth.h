#pragma once

class Brush;

namespace beast {

/// The mammoth that some ride into battle looks to the right, and stands near the foot of its picture. By its number it
/// trumpets, strikes with its trunk, rears in pain, or lies there.
void mammoth(Brush& brush, int pose);

}  // namespace beast
