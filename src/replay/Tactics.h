#pragma once

#include <vector>

#include "model/battle/BattlePiece.h"
#include "model/battle/ReportCounts.h"

class Formation;

/// What a side has left at the beginning and after each round: traps and walls don't count.
std::vector<int64_t> countLeft(const std::vector<BattlePiece>& battle, BattleSide side);

/// Such a part of a side's men falls.
float getLoss(const std::vector<BattlePiece>& battle, BattleSide side);
/// A side has at least so many men for each of its foes.
bool areFoesFew(const std::vector<BattlePiece>& battle, BattleSide side, int64_t forOne);

/// Who loses the smaller part of his men.
bool isStronger(const ItemPiece& team, const ItemPiece& foe);
BattleSide getStronger(const BattlePiece& piece);

/// So many stand in the first ranks for all of them.
size_t countInFront(int64_t men);

bool contains(const std::vector<size_t>& places, size_t place);

/// Where some of a team are seen, beside their leader: the fewer are left, the fewer stand there. All others are seen
/// far behind.
std::vector<size_t> choosePlaces(const ItemPiece& team, const Formation& formation);

/// Who of them falls: as many fewer stand there then as it takes.
std::vector<size_t> chooseFallen(const ItemPiece& team, const ItemPiece& foe, const Formation& formation);
