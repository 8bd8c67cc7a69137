#pragma once

class Brush;
struct Ink;

namespace building {

/// The castle of a lord on the region map, 100 by 100 units: it stands on trodden ground, in the colour of his house.
/// It grows from 1 to 3.
void seat(Brush& brush, const Ink& house, int growth);

}  // namespace building
