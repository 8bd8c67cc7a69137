#pragma once

#include "model/Front.h"

/// Shows a prop, a treasure or a piece of equipment that the player has gained.
inline void showGain(int id, int count, int quality) {
    front().showRewardFlyIn(id, count, quality);
}
