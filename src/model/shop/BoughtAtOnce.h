#pragma once

#include <algorithm>
#include <array>

/// Props that the player can buy and use in one step. So the backpack lists them even when he has none.
inline constexpr std::array kBoughtAtOnce{15000, 15001, 15002, 15003, 15006, 15029, 15030, 15031};

constexpr bool isBoughtAtOnce(int propId) {
    return std::ranges::find(kBoughtAtOnce, propId) != kBoughtAtOnce.end();
}
