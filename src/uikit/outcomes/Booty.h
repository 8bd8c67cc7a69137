#pragma once

#include <cstdint>
#include <string>

class Troop;
class scoutEnd;

/// What robbers carry home.
struct Booty {
    int64_t grain = 0;
    int64_t iron = 0;

    int64_t getAll() const { return grain + iron; }
    /// With how long the player's own land needs for as much; empty where nothing was gained, or nothing grows.
    std::string describe() const;
};

/// What the troop would find in stores as the player's scouts saw them.
Booty foreseeBooty(const Troop& troop, const scoutEnd& seen);
/// Whether that is worth more than the men who would fall for it.
bool isWorthRobbing(const Troop& troop, const scoutEnd& seen);
