#pragma once

#include <string>

#include "engine/core/Callback.h"
#include "localdb/Texts.h"
#include "uikit/Supplies.h"

class Building;
class MissionPrimaryCfg;
class Soldier;

/// What the player does first, where he can't do yet what the main line asks of him.
enum class Errand : uint8_t {
    None,
    RaiseHall,
    RaiseHouse,
    Levy,
    UseSupplies,
    WishForGrain,
    WishForIron,
    WishForSouls,
    TakeFarm,
    TakeMine,
    TrainSoldiers,
    HealSoldiers,
    JoinAlliance,
    // Worth their while at any time.
    FightRebels,
    DrawPrizes,
    // For a higher level.
    DoMission,
    DoDailyMissions,
};

struct Detour {
    Errand errand = Errand::None;
    /// What the adviser says of it. None where nothing is in the way.
    Text reason = Text::None;
    /// After so many seconds he could go on in any case; 0 where time alone doesn't help.
    int64_t seconds = 0;
    /// What he fetches supplies for.
    Supplies needs = {};
};

/// Whether the main line's mission can be done now, and where to go if not. Whoever leads the player asks this first:
/// nobody points at a closed door.
Detour findDetour(const MissionPrimaryCfg& mission);
/// The same for the main line's open mission.
Detour findDetour();
/// And for the next level of a building.
Detour findDetour(const Building& building);

/// And for so many more soldiers of a kind.
Detour findDetour(const Soldier& soldier, int64_t count = 1);
/// To grain or iron, for whoever wants more of it.
Detour earnSupplies(bool isGrain);
/// To coins, for whoever has too few.
Detour earnCoins();
/// To more soldiers; nowhere when none can be trained now.
Detour trainMore();
/// The same, but to the infirmary while many are there.
Detour gatherMen();
/// The player goes to train more men for his mission's battle: he is shown how until some have come.
void awaitMoreMen();
/// To soul fragments.
Detour earnSouls();
/// To a higher lord level.
Detour gainExperience();

/// The player's lowest building of a kind. Null where the city has none.
Building* findLowest(int type);
/// What the mission wants to be raised next. Null where it doesn't stand yet.
const Building* findAskedBuilding(const MissionPrimaryCfg& mission);

/// What the adviser says of it; empty where nothing is in the way.
std::string describe(const Detour& detour);

/// Leads the player there, and from a page in the city back to where he is now, for what he wanted it for. Empty where
/// there is nothing to do but to wait.
Callback<> getWay(const Detour& detour);
/// Whoever knows the places says at launch how an errand leads there.
void setRunner(void (*runner)(const Detour& detour));
