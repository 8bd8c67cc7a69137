#pragma once

#include <string>
#include <vector>

/// Something that a new lord level brings.
struct LevelGain {
    std::string picture;
    std::string text;
    /// What stands above it: that he has it now, or what he needs for it first.
    std::string head;
    bool isAhead = false;
};

/// All that it brings, and what the next town hall would let him build. What was promised at another level is not told
/// again.
std::vector<LevelGain> getLevelNews(int level);
