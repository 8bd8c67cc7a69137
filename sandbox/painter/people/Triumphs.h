#pragma once

class Brush;

/// A hero enjoys what he has won among his men, by the number of his picture: on pictures as broad as the window, whose
/// foot is hidden.
namespace triumph {

/// They wait for him with open hands; he himself is in the air.
void catchers(Brush& brush, int hero);
/// On what is left of a wall, he plants his banner.
void onWall(Brush& brush, int hero);
/// They drag a chest along that is too heavy for them.
void withChest(Brush& brush, int hero);
/// They drink to him around a fire.
void atFire(Brush& brush, int hero);
/// Those whom he has freed can't thank him enough.
void amongFreed(Brush& brush, int hero);

}  // namespace triumph
