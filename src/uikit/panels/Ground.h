#pragma once

#include "engine/render/Sprite.h"

/// Something stands on it: without its picture it is an empty place of this size.
Ref<Sprite> createGround(std::string_view picture, Size empty = {100, 100});
