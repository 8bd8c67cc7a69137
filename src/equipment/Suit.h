#pragma once

#include "model/heroes/Weapon.h"

class Node;

/// Writes at a height, a fraction of the panel's, what the suit of a worn piece gives: each two of its pieces, bright
/// where its hero wears them, and their bonus.
void uiAddSuit(Node* panel, const Weapon& worn, float y);
/// Celebrates what a piece that was just put on gives together with its neighbour of the same suit, if he wears both.
void celebratePair(const Weapon& worn);
