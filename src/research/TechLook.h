#pragma once

#include <string>

#include "engine/render/Sprite.h"

/// What a technology brings at a level, in a sentence.
std::string describeTech(int techId, int level);
/// Its picture in a frame.
Ref<Sprite> createTechIcon(int techId);
