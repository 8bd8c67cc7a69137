#pragma once

class Brush;

namespace sculpture {
class Place;
class Sculpture;
}  // namespace sculpture

/// How letters of Lord Varn and his captain arrive: what comes with them.
namespace siege {

/// Striped, as he sleeps on it.
void pillow(sculpture::Sculpture& sculpture, const sculpture::Place& middle);

void thrownPillow(Brush& brush);
/// Of silver, for a meal.
void lid(Brush& brush);
void boulder(Brush& brush);

}  // namespace siege
