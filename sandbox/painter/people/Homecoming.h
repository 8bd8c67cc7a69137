#pragma once

class Brush;

/// Those who have won a battle come home.
namespace homecoming {

/// The road to the player's hall at noon and at dusk, 0 and 1: 768 by 1024. It comes from the lower left, and there is
/// room for the hall at its end.
void road(Brush& brush, int hour);

// What a horse draws to the right, in 170 by 100 units: coins, grain, iron, or straw for those who can't walk. The
// horse wears the colours of a soldier's house, by the number of his looks.
void cartOfCoins(Brush& brush, int soldier);
void cartOfGrain(Brush& brush, int soldier);
void cartOfIron(Brush& brush, int soldier);
void cartOfStraw(Brush& brush, int soldier);

}  // namespace homecoming
