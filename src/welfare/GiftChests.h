#pragma once

#include "engine/render/Sprite.h"

/// What stands for the four gifts of a page, from the smallest to the largest.
Ref<Sprite> createGiftChest(int index);
