#pragma once

/// They have come home, and join a hero as soon as no page is open. Where several are there who could lead them the
/// player says who; where nobody is they hold the gate.
void welcomeSoldiers(int soldierType, int count);
