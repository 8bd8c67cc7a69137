#pragma once

#include <string>
#include <vector>

/// Something that a new lord level brings.
struct LevelGain {
    /// What stands there until then comes first, and what it leads to last.
    enum class When : uint8_t { Before, Now, Then };

    std::string picture;
    std::string name = {};
    When when = When::Now;
    /// Pictures of buildings leave room around them.
    bool isBuilding = false;
    /// Above its name.
    std::string heading = {};
};

/// What he may have more of, and the town hall that he can build from this level on.
std::vector<LevelGain> getLevelNews(int level);
