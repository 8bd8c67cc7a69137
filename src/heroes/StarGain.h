#pragma once

#include <array>
#include <cstdint>
#include <string>

class Hero;
enum class Text : int;

/// What one star more makes of one of a hero's values.
struct StarGain {
    const char* sign;
    Text name;
    int64_t now;
    int64_t next;

    /// As in "Attack 70 → 91".
    std::string describe() const;
};

/// Attack, defence and command, with all that he wears. He must not have all stars yet.
struct StarGains {
    /// At which level it shows: the first ones are too low for the difference.
    int level;
    std::array<StarGain, 3> values;
};
StarGains getStarGains(const Hero& hero);
