#pragma once

#include "sandbox/world/Goal.h"

/// A troop fights for a place. All who were there lose what the report says, and the victor's cart is full.
void fight(World& world, Lord& attacker, TroopInfo& troop, int actionType, const Goal& goal, battleEnd& report);
/// The soldiers who can carry something carry home what the place has.
struct Loot {
    int grain = 0;
    int iron = 0;
};
Loot rob(Lord& victim, const TroopInfo& troop);
/// Whether the troop stands there, and can be seen and fought with. The injured can't, nor those who have set out.
bool isAt(const TroopInfo& troop, int nodeId);
/// Their heroes are free again.
void disbandEmptyTroops(Lord& lord);
