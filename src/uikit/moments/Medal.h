#pragma once

#include <string_view>

/// Tells of an achievement in its turn: words beside a medal, at the foot of a page or below the bar of a city. It
/// stays for two seconds, and takes no touches.
void showMedal(std::string_view text);
