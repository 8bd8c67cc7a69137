#pragma once

#include <string>

#include "engine/core/Callback.h"
#include "localdb/Texts.h"
#include "uikit/Supplies.h"

/// What the player does first, where he can't do yet what the main line asks of him.
enum class Errand : uint8_t {
    None,
    /// Builders wait where the town hall has brought something new.
    BuildSite,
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
    /// So many more men he trains there; 0 where nobody has counted them.
    int men = 0;
};

/// What the adviser says of it; empty where nothing is in the way.
std::string describe(const Detour& detour);

/// Leads the player there, and from a page in the city back to where he is now, for what he wanted it for. Empty where
/// there is nothing to do but to wait.
Callback<> getWay(const Detour& detour);
/// Whoever knows the places says at launch how an errand leads there.
void setRunner(void (*runner)(const Detour& detour));
