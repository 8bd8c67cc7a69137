#pragma once

class Brush;
struct Ink;

namespace building {

/// How each house builds: pointed towers, battlements, or domes.
enum class Style { Spires, Battlements, Domes };

/// The castle of a lord on the region map, 100 by 100 units: it stands on trodden ground, and its roofs tell whose it
/// is. It grows from 1 to 3.
void seat(Brush& brush, Style style, const Ink& roofs, int growth);

}  // namespace building
