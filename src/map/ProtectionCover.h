#pragma once

#include "engine/render/Sprite.h"

/// A glass bell over a castle that nobody can attack yet.
Ref<Sprite> createCover();
/// Over what is seen of the castle, in the space where the cover stands.
void spanCover(Sprite& cover, const Rect& castle);
