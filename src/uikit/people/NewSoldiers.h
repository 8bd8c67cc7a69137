#pragma once

#include "model/heroes/Hero.h"

// Soldiers who have come find a hero.

/// They have come home, and join a hero as soon as no page is open: whoever has brought them, if he serves the player
/// and has room for them, and is told by any of his variants; else for whom they are trained, or the best who has
/// room. A young lord sees that in the camp already. A grown lord's wait at home for their hero. Where nobody has any
/// room they hold the gate.
void welcomeSoldiers(int soldierType, int count, int bringer = 0);
/// The same before the player's eyes: he reads how many they are, and whom they join.
void presentSoldiers(int soldierType, int count);
/// The next ones are for this hero.
void trainFor(const Hero& hero);
/// The player leaves the camp: where none are on their way, the next ones are for nobody in particular.
void endTrainingFor();
/// The same with those whom the player has won, and who wait in his bag, and with all of a young lord's whom nobody
/// leads yet. What a grown lord has had in his bag before stays there until he wants it.
void gatherSoldiers();
/// Whoever has looked at his men and leaves without a troop decides himself who goes with whom: they stay at home until
/// others come, or another hero.
void letPlayerChoose(bool chooses);
