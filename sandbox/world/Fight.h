#pragma once

#include "model/world/RebelFight.h"
#include "sandbox/world/Goal.h"

/// A troop that has come to a fight.
struct Fighter {
    Lord& lord;
    TroopInfo& troop;
    int actionType;
    /// With force, and not with diplomacy.
    bool isRough = false;
};
using Lords = std::vector<Lord*>;
/// They fight for a place with those who stand there, of these lords' troops. All lose what the report says, and the
/// victors' carts are full.
bool fight(World& world, const Lords& lords, const std::vector<Fighter>& fighters, const Goal& goal, battleEnd& report);
/// Which part of a troop would not come back from there with these props; 1 where it would lose.
double foreseeLosses(World& world, Lord& lord, TroopInfo troop, const Goal& goal, const std::vector<int>& props = {});
/// The soldiers who can carry something carry home what the place has.
struct Loot {
    int grain = 0;
    int iron = 0;
};
Loot rob(Lord& victim, const TroopInfo& troop);
/// Riders who come to a lord's gate.
struct Raid {
    std::string leader;
    int soldierType;
    int riders;
    /// They carry it off where too few hold the gate.
    Loot wanted;
    bool isVarnThere = false;
    /// Of those who lose. Riders of the player's mount them.
    int horses = kHorsesCaught;
    /// How far they know this technology: so much harder they strike.
    int warHorses = 0;
};
/// Such riders as all who are at home can just hold off with so many more spearmen, up to a number.
int countRidersHeld(World& world, Lord& lord, Raid raid, int spearmen, int most);
/// So many of Lord Varn's.
Raid sendVarn(const Lord& lord, int riders);
/// All who are at home hold it. He is told of it. Whether he has been robbed.
bool raidGate(World& world, Lord& lord, const Raid& raid);
/// Lord Varn's riders come. The soldiers of this kind he has trained for it: archers catch horses.
bool raidGate(World& world, Lord& lord, int trained);
/// How many traps, towers or crossbows of a kind he has.
int countDefence(Lord& lord, int kind);
/// So many of those who come to his gate fall to traps and towers.
int countShotFromWall(Lord& lord);
/// Whether the troop stands there, and can be seen and fought with. The injured can't, nor those who have set out.
bool isAt(const TroopInfo& troop, int nodeId);
/// Their heroes are free again.
void disbandEmptyTroops(Lord& lord);
