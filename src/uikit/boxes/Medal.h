#pragma once

#include <string_view>

/// Tells of an achievement: words beside a medal, over the title of a page or below the bar of a city. It comes when
/// all toasts and moments have gone, stays for two seconds, and takes no touches.
void showMedal(std::string_view text);

/// Also while one waits.
bool isMedalDue();
