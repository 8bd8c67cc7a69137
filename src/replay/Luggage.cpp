#include "replay/Luggage.h"

#include "model/battle/BattleType.h"
#include "protocol/VLProtocol.pb.h"
#include "replay/Arms.h"
#include "replay/BattleField.h"

Luggage getLuggage(const battleEnd& battle, BattleSide side) {
    constexpr int kWarHorn = 15017;
    constexpr int kBattleBanner = 15018;
    Luggage luggage;
    for (const auto& role : battle.roleinfo()) {
        for (const auto& troop : role.troopinfo()) {
            if (isAttacker(static_cast<BattleType>(troop.battletype())) != (side == BattleSide::Attack)) continue;
            for (const auto& team : troop.teaminfo()) {
                const int type = team.soldiertype();
                if (team.count() <= 0) continue;
                if (isOnHorse(type)) luggage.riders = type;
                if (isManned(type) && !fightsHandToHand(type)) luggage.archers = type;
                if (SoldierKind{type}.isSiege()) luggage.engines = type;
            }
            for (const int prop : troop.propids()) {
                luggage.hasBanner = luggage.hasBanner || prop == kBattleBanner;
                luggage.hasHorn = luggage.hasHorn || prop == kWarHorn;
            }
        }
    }
    return luggage;
}
