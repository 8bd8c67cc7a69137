#pragma once

#include "engine/render/Sprite.h"

/// A technology alone.
Ref<Sprite> createTechPicture(int techId);
/// The picture of a technology in its frame.
Ref<Sprite> createTechIcon(int techId);
