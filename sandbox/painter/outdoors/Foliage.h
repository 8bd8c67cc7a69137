#pragma once

class Brush;
struct Ink;

/// Trees and bushes as bodies in space, in the low sun. They stand in 100 by 100 units.
namespace foliage {

enum class Form { Broad, Slender, Bush, Fir, Birch };
void grow(Brush& brush, Form form, const Ink& leaves);

// With leaves of one of several colours: the number tells one from another.
void broad(Brush& brush, int number);
void slender(Brush& brush, int number);
void bush(Brush& brush, int number);
// These have their own.
void fir(Brush& brush);
void birch(Brush& brush);
/// In blossom.
void cherry(Brush& brush);

}  // namespace foliage
