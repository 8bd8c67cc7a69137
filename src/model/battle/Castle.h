#pragma once

#include <string>

#include "base/ToInt.h"
#include "model/ModelTypes.h"
#include "model/battle/LineUp.h"

class battleEnd;

/// What a place defends itself with, besides its soldiers.
struct Castle {
    explicit Castle(const battleEnd& report);

    /// Traps, towers or crossbows: how many, and how much population one of them kills.
    struct Defence {
        int soldierType = 0;
        int count = 0;
        int kills = 0;

        /// The population that so many of them kill.
        int getPower(int shots) const { return toInt(static_cast<float>(int64_t{kills} * shots)); }
        /// For line-ups, like the wall below.
        std::optional<ItemSimple> getItem() const { return getItem(count); }
        std::optional<ItemSimple> getItem(int left) const {
            return left != 0 ? std::optional(ItemSimple{soldierType, left}) : std::nullopt;
        }
    };
    Defence traps;
    Defence towers;
    Defence crossbows;
    /// What one tower endures.
    int towerPersistence = 0;
    /// 0 for no wall.
    int wallLevel = 0;
    RaceType race = RaceType::Sidrath;
    std::string owner = "--";

    std::optional<ItemSimple> getWall() const { return getWallAbove(0); }
    /// Before the melee begins, walls of level 1 do not show.
    std::optional<ItemSimple> getHighWall() const { return getWallAbove(1); }
    /// What the wall endures; -1 without one.
    int getWallPersistence() const;
    /// What the wall adds to the defences of those who stand behind it.
    float getWallBonus() const;

private:
    std::optional<ItemSimple> getWallAbove(int level) const {
        return wallLevel > level ? std::optional(ItemSimple{iTYPE_MILITARY_WALL, 1}) : std::nullopt;
    }
};
