#pragma once

class Brush;

/// What is in the air around somebody, 100 units wide. His face stays free.
namespace air {

void stars(Brush& brush);
void sparks(Brush& brush);
void embers(Brush& brush);
void snow(Brush& brush);
void motes(Brush& brush);
void rain(Brush& brush);

}  // namespace air
