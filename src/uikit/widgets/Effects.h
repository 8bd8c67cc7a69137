#pragma once

#include "engine/render/Sprite.h"

/// A series of pictures that shows once.
struct Effect {
    const char* animation;
    /// 0 for its own pace.
    float secondsPerFrame = 0;
    float wait = 0;
    /// Its last picture remains.
    bool stays = false;
};

/// Null when there is none.
Ref<Sprite> makeEffect(const Effect& effect);
