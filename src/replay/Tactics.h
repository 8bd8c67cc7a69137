#pragma once

#include <vector>

#include "model/battle/BattlePiece.h"

/// Who loses the smaller part of his men.
bool isStronger(const ItemPiece& team, const ItemPiece& foe);

/// So many of such soldiers stand there for all of them: the fewer are left, the fewer are seen.
size_t countSeen(int soldierType, int men);

bool contains(const std::vector<size_t>& places, size_t place);

/// Where some of a team are seen, beside their leader.
std::vector<size_t> choosePlaces(const ItemPiece& team);

/// Whether one of such soldiers who stands there runs up to his foe. Two pairs of those on foot have room to fight.
bool canStrike(int soldierType, size_t place);

/// Who of them falls: as many fewer stand there then as it takes.
std::vector<size_t> chooseFallen(const ItemPiece& team, const ItemPiece& foe);
