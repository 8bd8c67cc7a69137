#pragma once

#include <functional>
#include <vector>

#include "sandbox/world/Marches.h"

/// An action, and the lord whose troop it is.
struct March {
    Lord& lord;
    ActionInfo& action;

    TroopInfo& troop() const { return *lord.findTroop(action.troopid()); }
    int goalNode() const { return action.actionpath(action.actionpath_size() - 1); }
    bool is(Order order) const { return action.actiontype() == static_cast<int>(order); }
    bool isBattling() const { return action.processstatus() == kBattling; }
    int64_t arrival() const { return action.starttime() + action.needtime(); }

    /// The troop turns round where it is. The way back takes as long as the way there.
    void goHome(int64_t time, Process process) const;
    /// It is none any more.
    void remove() const;
};

std::vector<March> findMarches(const World& world, const std::function<bool(const March&)>& isIt);
/// All who have come to a battle.
std::vector<March> findFighters(const World& world, int64_t battleId);
/// What happens at a place concerns its owner, and all who have troops there.
bool isConcerned(const Lord& lord, int nodeId);
/// Whether he comes to fight beside a lord of his own alliance, who has nothing to fear from him.
bool comesToHelp(const Lord& comer, const ActionInfo& action, const Lord& lord);
/// Somebody marches to where a lord stands.
void warn(World& world, Lord& lord, const ActionInfo& action);
/// How long a battle for its goal takes.
int64_t getFightMillis(const World& world, const March& march);
/// When it arrives, or its battle ends.
int64_t getEnd(const World& world, const March& march);
