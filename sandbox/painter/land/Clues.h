#pragma once

class Brush;

/// What stands outside a camp and tells who waits in it, 320 pixels wide and 210 high.
namespace camp {

/// Riders sleep there: their horses are tied up, and the cap of who leads them hangs on the rail.
void tiedHorses(Brush& brush);
/// Archers lie in wait behind their stakes.
void ambush(Brush& brush);

}  // namespace camp
