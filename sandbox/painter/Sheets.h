#pragma once

#include <string>
#include <string_view>
#include <vector>

/// The frames that a sheet of the game has, as far as a screen needs many of them at once.
std::vector<std::string> listFramesOf(std::string_view sheet);
