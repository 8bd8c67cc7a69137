#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "base/NodeType.h"
#include "engine/core/Ref.h"
#include "model/ModelTypes.h"

class BaseTrial;
class Troop;
class WildNode;
class battleEnd;
class battleEnd_RoleInfo;
class battleEnd_RoleInfo_TroopInfo;
class scoutEnd;

// How those fight who guard wild land, and how fights against them, in the trial tower and elsewhere would end.

/// The mission of the main line that sends the player against them now; 0 for none.
int getRebelMission();

/// The kind of wild land where Lord Varn himself camps.
inline constexpr int kVarnsOwnCamp = 31;
/// Whether a victory there is what the main line wants: against Lord Varn no other camp will do.
bool isWanted(int wildId);
/// Whether a mission that sends him against rebels is fulfilled by a victory there. 0 stands for a camp that isn't on
/// his own land.
bool countsFor(int mission, int wildId);

/// What such a place is called; empty when there is none.
std::string getWildName(int wildId);

/// Robbers and rebels fight until one side has fallen, and the report calls their land by a number of its own. At farms
/// and mines both sides leave when they have had enough.
NodeType getRebelLand(int wildId);
/// The guards of the land, as a report tells of them. They stand in bands, and each is met by itself. Behind some there
/// are others whom nobody has seen.
battleEnd_RoleInfo describeRebels(const WildNode& wild, int mission, const std::function<int64_t()>& makeId);

/// Whoever leads them, as far as the player can see; 0 for nobody.
int getRebelLeader(const WildNode& wild);
/// He watches over the best of what lies in old graves and halls, and the dead rise for him.
inline constexpr int kPaleMonk = 1110511;
/// The giant who guards Lord Varn's gate.
inline constexpr int kGatekeeper = 1110311;

/// One of Lord Varn's, who comes with riders when the others are beaten.
inline constexpr int kVarnsCaptain = 1106923;
/// So many of Lord Varn's riders come to the player's gate.
inline constexpr int kRidersAtGate = 160;
/// Where archers have shot them off their horses some of these are caught, and carry riders of the player's.
inline constexpr int kHorsesCaught = 5;
/// So many stop them alone.
inline constexpr int kSpearmenNeeded = 50;
inline constexpr int kArchersNeeded = 90;
/// Whether Lord Varn's captain sleeps in a camp of this level, with few of his riders. From the others he has ridden
/// out with all of them, and comes back in the middle of the fight.
bool sleepsCaptain(int level);
/// Whether more of them came in a battle than the player had been told of. Nobody tells him who is at other places.
bool haveHidden(const battleEnd& report);
/// Others may come to their help, of whom nobody knows how many they are.
bool mayHideMore(const WildNode& wild);

/// They come in waves, and each is met by itself.
battleEnd_RoleInfo_TroopInfo describeRiders(int soldierType, int count, const std::function<int64_t()>& makeId);
/// He rides before the first.
void addVarn(battleEnd_RoleInfo_TroopInfo& army);

/// What a victory is called depends on the part of the troop that falls, and on nothing else: below this it is easy,
/// and from that on it is costly.
inline constexpr float kEasyLoss = 0.1f;
inline constexpr float kFairLoss = 0.3f;
/// One of the player's soldiers and one of his foes, where most of his fall: with what one strikes, and the other
/// withstands him.
struct ManForMan {
    int own = 0;
    int foe = 0;
    int ownPower = 0;
    int foePower = 0;
    /// Else he withstands.
    bool strikes = true;
};
inline constexpr int kBattleBanner = 15018;

/// What a fight against those whom the player sees would come to.
struct Forecast {
    /// His soldiers.
    int sent = 0;
    int back = 0;
    /// Of those who don't come back: the infirmary heals them.
    int injured = 0;
    /// How many times as strong as it would have to be the troop is that loses; 1 for one that wins.
    float odds = 1;
    ManForMan hardest = {};

    bool isWon() const { return odds >= 1; }
    int getFallen() const { return sent - back - injured; }
    /// And not for a high price.
    bool isGood() const { return isWon() && getLoss() < kFairLoss; }
    float getLoss() const { return static_cast<float>(sent - back) / static_cast<float>(sent > 0 ? sent : 1); }
    /// How many times as strong as its foe the troop is.
    float getStrength() const;
    /// The same of those who win when so large a part of them falls.
    static float getStrengthOf(float loss);
};
Forecast foresee(const Troop& troop, const WildNode& wild, const std::vector<int>& props = {});
Forecast foresee(const Troop& troop, const BaseTrial& trial, const std::vector<int>& props = {});
/// Against whoever scouts have seen at a place.
Forecast foresee(const Troop& troop, const scoutEnd& seen, ActionType action, const std::vector<int>& props = {});
/// Of all these, who hold the player's gate against Lord Varn and so many of his riders.
Forecast foreseeAtGate(const std::vector<Ref<Troop>>& defenders, int riders);
/// The player's, of those that fight: one with a hero comes first, then one that can set out. Null without any.
Ref<Troop> getStrongestTroop();
/// The one that it would be if all were at home.
Ref<Troop> getStrongestOfAll();
/// The same as the strongest; who has no troop yet would send his men at home.
Ref<Troop> getStrongestMen();
/// Whether it can leave home now.
bool canSetOut(const Troop& troop);
