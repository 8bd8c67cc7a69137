#pragma once

#include <string_view>

#include "model/heroes/Weapon.h"

class Label;
class Node;

/// Writes on a dark row, between two fractions of its width, how a piece is called and what it gives. Beside that
/// stands how much better or worse it is than another one; null for none. Its kind is known. Gives back the name.
Label* uiAddPieceFacts(Node* row, const Weapon& piece, float left, float right, const Weapon* other = nullptr);
