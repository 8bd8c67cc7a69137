#pragma once

#include <string>

#include "engine/core/Ref.h"

class NamePlate;
class Troop;

/// Its hero's name, by which the player knows it, or else its own.
std::string getLeaderName(const Troop& troop);

/// This troop's hero led the last march.
void rememberLeader(const Troop& troop);
/// That the wonder which the troop guards isn't lost; or why the best troop has another hero than the one who led the
/// last march. Empty where neither is so.
std::string explainLeader(const Troop& troop);
/// The name of whoever leads a troop, and below it why it is another one than before. Null without a hero.
Ref<NamePlate> createLeaderPlate(const Troop& troop);
