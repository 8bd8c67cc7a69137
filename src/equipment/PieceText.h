#pragma once

#include <string_view>

#include "model/heroes/Weapon.h"

class Label;
class Node;

/// Writes on a dark row, between two fractions of its width, how a piece is called and what it gives. Beside that
/// stands how much better or worse it is than another one; null for none. Its kind is known. Gives back the name.
Label* uiAddPieceFacts(Node* row, const Weapon& piece, float left, float right, const Weapon* other = nullptr);

/// Writes at a height, a fraction of the panel's, what the suit of a worn piece gives: each two of its pieces, bright
/// where its hero wears them, and their bonus.
void uiAddSuit(Node* panel, const Weapon& worn, float y);
/// Celebrates what a piece that was just put on gives together with its neighbour of the same suit, if he wears both.
void celebratePair(const Weapon& worn);
