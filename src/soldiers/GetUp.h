#pragma once

#include <vector>

#include "engine/render/Sprite.h"

/// Where soldiers of one kind lie.
struct TakenBed {
    Sprite* picture;
    int soldierType;
};

/// One after another they throw back their blankets, leap for joy and run out over this floor. Gives back how long it
/// takes.
float getUp(Node& floor, const std::vector<TakenBed>& beds);
