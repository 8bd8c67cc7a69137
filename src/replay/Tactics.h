#pragma once

#include <vector>

#include "model/battle/BattlePiece.h"

/// Who loses the smaller part of his men.
bool isStronger(const ItemPiece& team, const ItemPiece& foe);

bool contains(const std::vector<size_t>& ranks, size_t rank);

/// In which ranks some of a team are seen, beside their leader.
std::vector<size_t> chooseRanks(const ItemPiece& team);

/// Who of them falls. One stands for all, until nobody is left. Each round is fought in one of several ways.
std::vector<size_t> chooseFallen(const ItemPiece& team, const ItemPiece& foe, int way);
