#pragma once

#include <string_view>

#include "uikit/people/HeroLook.h"
#include "uikit/people/SoldierLooks.h"

class Hero;

// In whose colours heroes ride and flags fly, and which animal is on them: part of the number of their pictures.

/// Lord Varn's own, and all rebels, who carry his banner. No player can join them.
inline constexpr RaceType kWolves{7};

/// Of whoever serves a lord; those without one serve the wolves. No house that the server may tell leads beyond them.
int getLivery(std::string_view lord, RaceType house, Colours colours);
/// Of the player's people.
int getOwnLivery();
/// One of his heroes, in all that he wears now.
HeroLook getOwnLook(const Hero& hero);
/// The first one of this variant.
HeroLook getOwnLook(int heroId);
/// Of whoever leads a lord's troop.
HeroLook getLeaderLook(std::string_view lord, RaceType house, int heroId, Colours colours);
