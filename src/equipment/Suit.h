#pragma once

#include "model/heroes/Weapon.h"

class Hero;
class Node;

/// Writes at a height, a fraction of the panel's, what the suit of a worn piece gives: each two of its pieces, bright
/// where its hero wears them, and their bonus, green where it counts.
void uiAddSuit(Node* panel, const Weapon& worn, float y);
/// Celebrates the pairs of a suit that count since the hero had so many.
void celebratePairs(const Hero& hero, size_t before);
