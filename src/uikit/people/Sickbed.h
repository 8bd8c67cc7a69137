#pragma once

#include <string>

#include "engine/render/Sprite.h"

/// Injured soldiers of one kind: one of them lies in his bed, which tells at its foot how many they are.
Ref<Sprite> createSickbed(int soldierType, int men);
/// The picture of his bed, by the number of a soldier's pictures; and of the same bed when he has got up.
std::string getSickbed(int looks);
std::string getLeftBed(int looks);
/// Nobody needs it.
std::string getMadeBed(int looks);
/// With the shadow of a bed that stands in its room.
void putOnFloor(const Sprite* bed);
