#pragma once

#include <string>

#include "engine/render/Sprite.h"
#include "model/heroes/Weapon.h"
#include "uikit/TextLook.h"

class Label;

/// A piece in the frame of its quality, with its level. Null when there is no such kind.
Ref<Sprite> createPiece(const Weapon& weapon);
/// One that nobody has yet, without a level.
Ref<Sprite> createPiece(const BaseWeapon& kind);
/// Puts a dark plate below a text that stands on a drawing, in front of what is there. The text needs a higher z.
void uiAddGround(const Label& text);
/// The icon alone.
Ref<Sprite> createPieceIcon(const BaseWeapon& kind);

/// A slot without a piece. Slots count from 1.
const char* getSlotPicture(int slot);
std::string getSlotName(int slot);

/// A padlock for a slot that opens later, and on it with what: "Lv 40".
Ref<Sprite> createLock(std::string_view opensWith, Color color = kWhite);

/// Empty outside all suits.
std::string getSuitName(const BaseWeapon& kind);
/// With that of its suit.
std::string getFullName(const BaseWeapon& kind);
/// On dark rows, as marked-up texts name it.
std::string getQualityColor(int quality);
