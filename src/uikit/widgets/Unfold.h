#pragma once

#include "engine/actions/Actions.h"

// A strip that comes over other words unfolds from its upper edge, where its anchor is: nothing shines through it.

inline void unfold(Node& strip, float seconds) {
    strip.setScaleY(0.1f);
    strip.run(scaleTo(seconds, 1, 1));
}

inline Ref<Action> foldUp(float seconds) {
    return scaleTo(seconds, 1, 0);
}
