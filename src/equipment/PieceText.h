#pragma once

#include <string>

#include "model/heroes/Weapon.h"

// What there is to say of a piece, marked up. Its kind is known.

/// Its name, its level, what it gives, and what it is good for.
std::string describePiece(const Weapon& piece);
/// Its name, its level and what it gives.
std::string describeBriefly(const Weapon& piece);
/// One that another may use up to advance.
std::string describeMaterial(const Weapon& piece);
/// One that somebody wears: its suit in place of the last, with the pieces of it that he wears too.
std::string describeWornPiece(const Weapon& piece);
