#pragma once

#include <string>
#include <vector>

#include "engine/actions/Actions.h"

/// The frames of an animation in a packed sheet: pigeon001.png to pigeon016.png of "AdrMain/pigeon.pvr.ccz".
struct SheetAnimation {
    std::string folder;
    std::string file;
    /// Numbers are filled up with zeros to so many digits.
    int digits = 0;
    int first = 1;
    int last = 0;
    /// Which frames, in their order, where it isn't first to last.
    std::vector<int> numbers = {};
    float secondsPerFrame = 0.1f;
    /// Off: an underscore stands between name and number.
    bool plainNames = true;
};

class BMAnimateUtil {
public:
    /// Loads the sheet and plays its frames once. Null when there are none. The first frame's name is for the sprite.
    static Ref<Action> getAnimatePvrCcz(const SheetAnimation& animation, std::string* firstFrame = nullptr);
};
