#pragma once

#include <string>

#include "model/battle/BattlePiece.h"

class BaseSkill;

/// What a leader knows that helps his men against this foe; null where he can't.
const BaseSkill* findHelp(const ItemPiece& team, const ItemPiece& foe);
/// As on his card.
std::string tellEffect(const HeroX& hero, const BaseSkill& skill);
