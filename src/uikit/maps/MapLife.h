#pragma once

#include "engine/render/Sprite.h"

/// Whoever lives at this place of the window, and is no button, shows for a moment that he has been touched.
void startle(Node& map, Point world);
/// What has changed by a touch is still so when its map is shown again, as long as the game runs.
void recallTouch(Sprite& who);

/// It flaps its wings on its way to the right. Null without its pictures.
Ref<Sprite> createPigeon(float secondsPerFrame = 0.1f);
