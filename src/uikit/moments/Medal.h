#pragma once

#include <string_view>

/// Tells of an achievement, below the bar of a city or a map: whoever is on a page hears of it when he comes back.
void showMedal(std::string_view text);
