#pragma once

#include "engine/render/Sprite.h"

/// How long somebody runs until he is out of sight.
inline constexpr float kMarchesOff = 0.8f;

/// After so many seconds he runs off to the right, so far. The picture shows a soldier of this kind, who stands there
/// by his feet.
void marchOff(Sprite& man, int soldierType, float way, float wait = 0);
