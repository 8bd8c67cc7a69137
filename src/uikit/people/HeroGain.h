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

/// What one star more adds to his attack, defence and command with all that he wears, as far as his next battle feels
/// it. He must not have all stars yet.
std::vector<HeroGain> getStarGains(const Hero& hero);
/// As in "Attack 70 → 91".
std::string describeRise(Text name, int64_t now, int64_t next);
/// What one star more brings: men who follow him, or else each of these gains.
std::vector<std::string> describeStarGains(const Hero& hero);

/// As in "Attack +3   Defence +2", for what has grown of all that his card tells. Empty for nothing.
std::string describeGains(const std::array<int64_t, 4>& before, const std::array<int64_t, 4>& now);
/// The same since he had this level.
std::string describeLevelGains(const Hero& hero, int before);
