#pragma once

#include "model/heroes/Hero.h"

// The men whom a hero's new star draws join him at once.

/// Whether a prop that the server sends is such men: a star has announced them.
bool areFollowers(int prop, int count);
/// How many a young lord's hero draws with his next star; 0 for a grown one, and where they have no beds.
int countFollowers(const Hero& hero);
/// Whether so many find a place in his troop. The others wait in the bag.
bool canFollow(const Hero& hero, int count);
/// He has gained a star.
void awaitFollowers(const Hero& hero);
/// Whoever has come since then joins him.
void greetFollowers();
