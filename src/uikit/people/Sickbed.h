#pragma once

#include <string>

#include "engine/render/Sprite.h"
#include "model/troops/Team.h"

/// Injured soldiers of one kind: one of them lies in his bed, which tells at its foot how many they are.
Ref<Sprite> createSickbed(const Team& injured);
/// The picture of his bed, by the number of a soldier's pictures; and of the same bed when he has got up.
std::string getSickbed(int looks);
std::string getLeftBed(int looks);
/// Nobody needs it.
std::string getMadeBed(int looks);
