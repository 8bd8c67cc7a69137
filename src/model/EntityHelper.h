#pragma once

#include "localdb/rows/CopyDataCfg.h"
#include "model/DataModel.h"
#include "model/city/CityHelper.h"
#include "model/heroes/HeroHelper.h"
#include "model/role/RoleHelper.h"
#include "model/troops/TroopHelper.h"
#include "model/world/MarchHelper.h"
#include "model/world/WildHelper.h"

/// Questions that screens ask of the player's state: EntityHelper::getTroopById. Each subject answers its own. Searches
/// give the first match in the model's order, or null; nothing changes, but for what a name says it removes.
class EntityHelper : public CityHelper,
                     public HeroHelper,
                     public MarchHelper,
                     public RoleHelper,
                     public TroopHelper,
                     public WildHelper {
public:
    static int getNotReadEmailCount();
    static std::vector<Ref<CopyDataCfg>> getCopyDataCfg(int chapter, int difficulty);
    /// Dissolves a formed troop: its hero is free, and it eats no more.
    static void rmTroopById(int64_t troopId);
};
