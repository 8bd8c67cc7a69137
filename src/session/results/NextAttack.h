#pragma once

#include <string>

/// Whether somebody rides to the player's city to fight.
bool isAttackComing();
/// Who comes first, and how long he rides: "Kermar 00:00:32". Empty when nobody does.
std::string countDownToAttack();
/// Shows him, with what the player can do until then.
void showNextAttack();
