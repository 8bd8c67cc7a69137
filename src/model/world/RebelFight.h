#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "base/NodeType.h"
#include "engine/core/Ref.h"

class BaseTrial;
class Troop;
class WildNode;
class battleEnd_RoleInfo;

// How those fight who guard wild land, and how fights against them and in the trial tower would end.

/// The mission of the main line that sends the player against them now; 0 for none.
int getRebelMission();

/// What such a place is called; empty when there is none. One of them is Lord Varn's own camp.
std::string getWildName(int wildId, int mission);

/// Whoever a mission sends against a common band, or against Lord Varn, fights until one side has fallen, and the
/// report calls the land by a number of its own. Elsewhere both sides leave when they have had enough.
NodeType getRebelLand(int wildId, int mission);
/// The guards of the land, as a report tells of them. They stand in bands, and each is met by itself. Behind some there
/// are others whom nobody has seen.
battleEnd_RoleInfo describeRebels(int wildId, int level, int mission, const std::function<int64_t()>& makeId);

/// One of Lord Varn's, who comes with riders when the others are beaten.
inline constexpr int kVarnsCaptain = 1106923;
/// Whether Lord Varn's captain sleeps in a camp of this level, with few of his riders. From the others he has ridden
/// out with all of them, and comes back in the middle of the fight.
bool sleepsCaptain(int level);
/// Others may come to their help, of whom nobody knows how many they are.
bool mayHideMore(const WildNode& wild);
/// How many times as strong as it would have to be the troop is, with these props. Whoever has 1 or more beats those
/// whom he sees.
float getOdds(const Troop& troop, const WildNode& wild, const std::vector<int>& props = {});
float getOdds(const Troop& troop, const BaseTrial& trial);
/// How many soldiers would come back from those whom the player sees there.
struct Homecoming {
    int sent = 0;
    int back = 0;
};
Homecoming foreseeHomecoming(const Troop& troop, const WildNode& wild, const std::vector<int>& props = {});
/// The player's, of those that fight; null without any.
Ref<Troop> getStrongestTroop();
