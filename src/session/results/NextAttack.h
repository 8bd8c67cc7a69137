#pragma once

#include <string>

#include "uikit/Missing.h"

/// Whether somebody rides to the player's city to fight.
bool isAttackComing();
/// Who comes first, and how long he rides: "Kermar 00:00:32". Empty when nobody does.
std::string countDownToAttack();
/// What a button says meanwhile that would send men away.
Missing warnOfAttack();
/// Shows him, with what the player can do until then.
void showNextAttack();
