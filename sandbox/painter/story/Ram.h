#pragma once

class Brush;

namespace sculpture {
class Place;
class Sculpture;
}  // namespace sculpture

/// Lord Varn's battering ram, which has lost a horn at the gate of the Dawn Tower.
namespace siege {

/// On chains, below its frame.
void batteringRam(sculpture::Sculpture& sculpture, const sculpture::Place& middle);

// Seen from above, on a map: his men run towards us with it; then they run away, and it lies there.

void ramAtGate(Brush& brush);
void ramsMenFlee(Brush& brush);
void ramLeftBehind(Brush& brush);

// At the gate of a lord, over the shoulders of those soldiers who carry it; their strides are so long. Then nobody does
// any more.

void ramAtHomeGate(Brush& brush, int soldier, float stride);
void ramAtBrokenGate(Brush& brush);

}  // namespace siege
