#pragma once

#include "model/heroes/Hero.h"

// The men whom a hero's new star draws join him at once.

/// How many his next star would bring; 0 where they would find no bed, or no place in his troop.
int countFollowers(const Hero& hero);
/// He has gained a star.
void awaitFollowers(const Hero& hero);
/// Whoever has come since then joins him.
void greetFollowers();
