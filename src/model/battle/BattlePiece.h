#pragma once

#include <string>

#include "model/ModelTypes.h"
#include "model/battle/HeroX.h"
#include "model/battle/LineUp.h"

/// One side of a step: a team, or the traps, towers or wall that it meets.
struct ItemPiece {
    int soldierType = 0;
    // Soldiers, traps or towers; the level of a wall, and what towers under siege still endure.
    int countBefore = 0;
    int countAfter = 0;
    // -1 for a side that only takes the blow.
    int powerBefore = 0;
    int powerAfter = 0;
    /// Whoever is left leaves the battle after this step.
    bool flees = false;
    /// The multiplier that the side fought with.
    float addition = 0;
    int64_t teamId = 0;
    /// Null for none.
    Ref<HeroX> hero;
    /// He has slept until then.
    bool isRoused = false;
    std::string roleName = "--";
    /// They defend their own village: no lord leads them.
    bool areVillagers = false;
    /// The lord's.
    RaceType house = RaceType::Sidrath;
    LineUp items;

    /// For a side that the step leaves as strong as it was.
    void setPower(int power) { powerBefore = powerAfter = power; }
    /// For the log.
    std::string toString() const;
};

enum class BattleStage : int { Defence = 0, Siege = 1, Melee = 2, Breakthrough = 3 };

/// One step of a replayed battle.
struct BattlePiece {
    BattleStage stage = BattleStage::Defence;
    ItemPiece attacker;
    ItemPiece defender;

    std::string toString() const { return attacker.toString() + ", " + defender.toString(); }
};

/// The side of a team that had so many soldiers before the step. Its powers and its line-up are still to be told.
ItemPiece makeSide(const TeamX& team, int countBefore);
