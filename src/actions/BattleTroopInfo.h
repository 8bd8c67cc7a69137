#pragma once

#include "model/Field.h"

/// A troop on a battleground, as its row shows it.
class BattleTroopInfo final : public Object {
public:
    static Ref<BattleTroopInfo> create() { return Ref<BattleTroopInfo>::adopt(new BattleTroopInfo); }

    FIELD(std::string, TroopName)
    FIELD(std::string, RoleName)
    FIELD(std::string, TroopPopulation)
    FIELD(std::string, ActionTypeName)
    FIELD(std::string, JoinTime)
};
