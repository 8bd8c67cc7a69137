#pragma once

#include "base/Lifetime.h"

struct ShownLand {
    /// The land that the region map shows: 1 to 7, −1 before any.
    inline static int& sm_eLandType = ofSession(-1);
    /// The place in the middle of what was seen of it last; 0 before any.
    inline static int& sm_iMiddle = ofSession(0);
};
