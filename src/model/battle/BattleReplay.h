#pragma once

#include "model/battle/BattlePiece.h"

class battleEnd;

/// Fights a reported battle again, step by step, as the server fought it. The heroes of all troops are added to the
/// list, where there is one.
std::vector<BattlePiece> getBattlePieces(std::vector<Ref<HeroX>>* heroes, const battleEnd& report);
/// Whether both sides had troops.
bool isBattleHappened(const battleEnd& report);
