#pragma once

#include <vector>

#include "model/battle/BattlePiece.h"

/// Whoever serves a catapult fights among the others of his side, and counts with them. Only walls are struck by the
/// engines themselves.
void joinCrews(std::vector<BattlePiece>& battle);
