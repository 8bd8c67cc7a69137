#pragma once

#include <string>
#include <vector>

/// All screens that can be opened by their names, in the order of the alphabet.
std::vector<std::string> listScreens();
