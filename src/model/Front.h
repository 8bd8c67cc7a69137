#pragma once

#include <functional>
#include <string>

/// What the model asks of the screens: functions that the toolkit sets at launch. Until then they do nothing.
struct Front {
    /// Shows the player why a reply was refused; the flag asks for a box in place of a toast.
    std::function<void(int status, bool asBox)> alertRespInfo = [](int, bool) {};
    /// A box whose button ends the program.
    std::function<void(const std::string& text)> exitTheProgress = [](const std::string&) {};
    /// The banner of a new lord level.
    std::function<void(int level)> showLevelUp = [](int) {};
    /// A reward that flies to the backpack.
    std::function<void(int propId, int count, int quality)> showRewardFlyIn = [](int, int, int) {};
};

Front& front();

inline void alertRespInfo(int status, bool asBox) {
    front().alertRespInfo(status, asBox);
}
