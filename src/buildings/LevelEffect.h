#pragma once

#include <string>

class Buildings;

/// What a level of a building brings, in a few lines.
std::string describeLevel(const Buildings& level);
