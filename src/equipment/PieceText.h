#pragma once

#include <vector>

#include "model/heroes/EquipmentRules.h"
#include "model/heroes/Weapon.h"

class Label;
class Node;

/// What a piece gives, as its hero's card counts it: command by how many more he leads. Its kind is known.
std::vector<AttributeValue> getShownAttributes(const Weapon& piece);
/// Writes on a dark row, between two fractions of its width, how a piece is called and what it gives. Beside that
/// stands how much better or worse it is than another one; null for none. Its kind is known. Gives back the name.
Label* uiAddPieceFacts(Node* row, const Weapon& piece, float left, float right, const Weapon* other = nullptr);
