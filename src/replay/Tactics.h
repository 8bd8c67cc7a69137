#pragma once

#include <vector>

#include "model/battle/BattlePiece.h"

/// Who loses the smaller part of his men.
bool isStronger(const ItemPiece& team, const ItemPiece& foe);

/// How many of a team are seen in front: fewer of those who are far fewer than their foe.
size_t countInFront(const ItemPiece& team, const ItemPiece& foe);

/// Which of them fall in a round, by their ranks: the first to be hit comes first. Others begin in each round, and both
/// sides lose different ones as long as there are enough of them.
std::vector<size_t> chooseFallen(const ItemPiece& team, const ItemPiece& foe, int round);
