#pragma once

#include <string>
#include <vector>

#include "localdb/TextConfig.h"

// What is celebrated of a hero, who goes by his variant.

/// He has joined the player.
void showNewHero(int heroId);
/// What his people give him for his second star or a later one; his name goes into it.
Text getHonour(int star);
/// He has risen by a star, and gained this.
void showNewStar(int heroId, const std::vector<std::string>& gains);
