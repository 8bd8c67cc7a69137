#pragma once

#include <vector>

#include "replay/BattleField.h"

/// Whether a leader comes into the battle in this round with his own men, whom nobody has seen fight before.
bool bringsLeader(const std::vector<BattlePiece>& battle, size_t round, BattleSide side);

/// For those who only look on: nobody tells them of men who hide with such a leader until he comes.
void hideAmbushes(std::vector<BattlePiece>& battle);
