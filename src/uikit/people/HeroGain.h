#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <vector>

class Hero;
enum class Text : int;

/// What something makes of one of a hero's values.
struct HeroGain {
    const char* sign;
    Text name;
    int64_t now;
    int64_t next;

    bool isGrowing() const { return next > now; }
};

/// Attack, defence and command, with all that he wears, at one star more. He must not have all stars yet.
std::array<HeroGain, 3> getStarGains(const Hero& hero);
/// As in "Attack 70 → 91".
std::string describeRise(Text name, int64_t now, int64_t next);
/// The same, a line for each value that grows. What hardly does is no cause for a grown hero's celebration, and whoever
/// is young looks forward.
std::vector<std::string> describeStarGains(const Hero& hero);
/// What a star is worth grows with its hero. As in "Now:  Leads +5" and "At level 20:  Attack +16   Leads +55"; empty
/// for whoever is as old.
std::vector<std::string> foretellStarGains(const Hero& hero);

/// As in "Attack +3   Defence +2", for what has grown of all that his card tells. Empty for nothing.
std::string describeGains(const std::array<int64_t, 4>& before, const std::array<int64_t, 4>& now);
/// The same since he had this level.
std::string describeLevelGains(const Hero& hero, int before);
