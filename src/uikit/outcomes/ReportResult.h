#pragma once

#include <cstdint>
#include <string>

#include "model/battle/ReportCounts.h"

class battleEnd;

/// What a battle or a scouting came to, as the player sees it who reads its report.
struct ReportResult {
    bool hasWon = false;
    /// Whether he was one of those who attacked.
    bool isAttacker = false;
    BattleSide getOwnSide() const { return isAttacker ? BattleSide::Attack : BattleSide::Defence; }
    BattleSide getWinners() const { return hasWon == isAttacker ? BattleSide::Attack : BattleSide::Defence; }
    /// What he brought home, or below 0 what was taken from him. Scouts only tell what is there.
    int64_t grain = 0;
    int64_t iron = 0;
    /// Merit that he gained.
    int64_t exploit = 0;
    /// Why it was won or lost, in a sentence, where the note doesn't say so.
    std::string reason = {};
    /// How many of the reader's men are injured, and how many fell; it follows the reason.
    std::string casualties = {};
    /// Where scouts have been: whether a robbery pays.
    bool isWorthIt = false;
    /// What else it brought, in a line; often nothing.
    std::string note = {};
    /// Whether scouts have found fewer men than his largest troop has.
    bool areWeaker = false;
};

ReportResult judgeBattle(const battleEnd& report, int64_t readerId);
