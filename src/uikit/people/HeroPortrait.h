#pragma once

#include "engine/render/Sprite.h"

/// A hero's portrait in the frame of his quality. Null when there is no picture.
Ref<Sprite> createFramedHero(int heroId);
