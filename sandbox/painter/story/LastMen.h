#pragma once

class Brush;

namespace siege {

/// Those who got away from the Dawn Tower, on their way to the left: 0 is a boy who has saved the flag, 1 two of whom
/// one leans on the other, 2 pull a sledge, and all others are three soldiers each.
void lastMen(Brush& brush, int group);
/// The boy, whose helmet was made for somebody else.
void boyWithFlag(Brush& brush);
/// Their lord rides before them.
void lordInSnow(Brush& brush);
/// They have lit torches for them.
void villagersWait(Brush& brush);

}  // namespace siege
