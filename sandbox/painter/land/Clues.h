#pragma once

class Brush;

/// Who holds wild land, and what stands outside his camp and tells who waits in it.
namespace camp {

/// One of the robbers stands watch before their camp.
void sentry(Brush& brush, int robber);
template <void (*Place)(Brush&), int Robber>
void guarded(Brush& brush) {
    Place(brush);
    sentry(brush, Robber);
}

// 320 pixels wide and 210 high.

/// Riders sleep there: their horses are tied up, and the cap of who leads them hangs on the rail.
void tiedHorses(Brush& brush);
/// Archers lie in wait behind their stakes.
void ambush(Brush& brush);

}  // namespace camp
