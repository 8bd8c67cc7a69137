#pragma once

#include <string>
#include <vector>

struct HeroLook;

// What is celebrated of a hero, who goes by his variant.

/// He has joined the player.
void showNewHero(int heroId);
/// What his last star brings the hero of this name.
std::string tellStar(const HeroLook& look, const std::string& hero);
/// He has risen by a star, and gained this.
void showNewStar(int heroId, const std::vector<std::string>& gains);
