#pragma once

class Brush;
struct Ink;

/// Land under an open sky, behind somebody who is seen down to his hips, 100 units wide. He hides what lies between 26
/// and 74.
namespace outside {

void dusk(Brush& brush);
/// The castle of his house at sunrise.
void morning(Brush& brush, const Ink& house);
void bridge(Brush& brush, const Ink& house);
void greenwood(Brush& brush);
void gate(Brush& brush, const Ink& house);
void wolves(Brush& brush);
void highSea(Brush& brush);
void heath(Brush& brush);
void roofs(Brush& brush);
void host(Brush& brush);
void blaze(Brush& brush);
void dunes(Brush& brush);
void cliffs(Brush& brush);
/// Roofs that burn.
void village(Brush& brush);
void sunrise(Brush& brush);
void rampart(Brush& brush);
void dragonSky(Brush& brush);
/// He has slept on it since the first king.
void hoard(Brush& brush);
void warHill(Brush& brush);
void marsh(Brush& brush);
void pasture(Brush& brush);
void graves(Brush& brush);
void ice(Brush& brush);
/// Where soldiers train behind the wall, early in the morning.
void yard(Brush& brush);
/// A quiet night between tents; the left side is dark enough to be read on.
void campfire(Brush& brush);
/// Above the clouds, where a road of light leads up to the stars.
void heavens(Brush& brush);

}  // namespace outside
