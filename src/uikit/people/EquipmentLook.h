#pragma once

#include <string>
#include <vector>

#include "engine/render/Sprite.h"
#include "model/heroes/Weapon.h"
#include "uikit/TextLook.h"
#include "uikit/people/HeroLook.h"

/// A piece in the frame of its quality, with its level. Null when there is no such kind.
Ref<Sprite> createPiece(const Weapon& weapon);
/// One that nobody has yet, without a level.
Ref<Sprite> createPiece(const BaseWeapon& kind);
/// Writes a level on a small dark plate at the foot of a thing.
void uiAddLevel(Node& thing, int level);
/// The icon alone.
Ref<Sprite> createPieceIcon(const BaseWeapon& kind);

/// A slot without a piece. Slots count from 1.
const char* getSlotPicture(int slot);
std::string getSlotName(int slot);

/// A padlock for a slot that opens later, and on it with what: "Lv 40".
Ref<Sprite> createLock(std::string_view opensWith, Color color = kWhite);

/// Counts from 1; 0 outside all suits.
int getSuit(const BaseWeapon& kind);
/// With that of its suit.
std::string getFullName(const BaseWeapon& kind);

/// What is seen of all that a hero wears.
Outfit getOutfit(const std::vector<Ref<Weapon>>& worn);
