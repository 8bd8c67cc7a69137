#pragma once

#include <string>

/// What a technology brings at a level, in a sentence.
std::string describeTech(int techId, int level);
