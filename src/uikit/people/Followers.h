#pragma once

#include "model/heroes/Hero.h"

// The men whom a hero's new star draws join him at once.

/// Whether a prop that the server sends is such men: a star has announced them.
bool areFollowers(int prop, int count);
/// Whether there are beds for so many of them.
bool haveFollowersBeds(int count);
/// How many his next star would bring; 0 where they would find no bed, or no place in his troop.
int countFollowers(const Hero& hero);
/// He has gained a star.
void awaitFollowers(const Hero& hero);
/// Whoever has come since then joins him.
void greetFollowers();
