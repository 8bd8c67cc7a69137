#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <vector>

class Hero;
enum class Text : int;

/// What one star more makes of one of a hero's values.
struct StarGain {
    const char* sign;
    Text name;
    int64_t now;
    int64_t next;
    /// By how much it will make it larger once he has the level at which each value differs.
    int64_t later;

    /// As in "Attack 70 → 91".
    std::string describe() const;
};

/// Attack, defence and command, with all that he wears. He must not have all stars yet.
struct StarGains {
    /// His own where each value differs already: the first ones are too low for that.
    int level;
    std::array<StarGain, 3> values;

    /// A line for each value that differs, and one for what will.
    std::vector<std::string> describe(const Hero& hero) const;
};
StarGains getStarGains(const Hero& hero);
