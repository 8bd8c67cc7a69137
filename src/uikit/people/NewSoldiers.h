#pragma once

/// They have come home, and join a hero as soon as no page is open. Where several are there who could lead them the
/// player says who; where nobody is they hold the gate. Whoever has brought them leads them, if he serves the player
/// and has room for them: he is told by any of his variants.
void welcomeSoldiers(int soldierType, int count, int bringer = 0);
