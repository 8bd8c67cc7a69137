#pragma once

#include <string>
#include <vector>

// What is celebrated of a hero, who goes by his variant.

/// He has joined the player.
void showNewHero(int heroId);
/// He has risen by a star, and gained this.
void showNewStar(int heroId, const std::vector<std::string>& gains);
