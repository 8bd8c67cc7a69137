#pragma once

class Brush;

/// Trees and bushes with a crown of many tufts, as the low sun models it. They stand in 100 by 100 units, and the
/// number tells one from another.
namespace foliage {

void broad(Brush& brush, int number);
void slender(Brush& brush, int number);
void bush(Brush& brush, int number);

}  // namespace foliage
