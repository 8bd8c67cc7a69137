#pragma once

#include "engine/render/Sprite.h"

/// The picture of a technology in its frame.
Ref<Sprite> createTechIcon(int techId);
