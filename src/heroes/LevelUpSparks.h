#pragma once

#include "engine/scene/Node.h"

struct LevelUpLook {
    /// Numbered from 0 to 4.
    const char* pictures;
    Point at;
    float scale = 1;
};

/// Somebody has reached a new level: sparks for half a second, and a sound.
void showLevelUp(Node* panel, const LevelUpLook& look);
