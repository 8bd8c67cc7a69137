/*
 * Gathers from a battle report what the troops of one side bring along. It goes through all roles
 * and their troops, keeps those of the wanted side, and adds up their teams by soldier type.
 */
#include "replay/Luggage.h"

#include <algorithm>

#include "model/battle/BattleType.h"
#include "protocol/VLProtocol.pb.h"
#include "replay/Arms.h"
#include "replay/BattleField.h"

namespace {

// Keeps one entry for each type, in the order they first came, which decides whom findArchers()
// finds.
void addMen(std::vector<ItemSimple>& men, int type, int count) {
    const auto known = std::ranges::find(men, type, &ItemSimple::soldierType);
    if (known != men.end())
        known->count += count;
    else
        men.push_back({type, count});
}

}  // namespace

int Luggage::findArchers() const {
    const auto found = std::ranges::find_if_not(men, fightsHandToHand, &ItemSimple::soldierType);
    return found != men.end() ? found->soldierType : 0;
}

Luggage getLuggage(const battleEnd& battle, BattleSide side) {
    constexpr int kWarHorn = 15017;
    constexpr int kBattleBanner = 15018;
    Luggage luggage;
    for (const auto& role : battle.roleinfo()) {
        for (const auto& troop : role.troopinfo()) {
            if (isAttacker(static_cast<BattleType>(troop.battletype())) != (side == BattleSide::Attack)) continue;
            for (const auto& team : troop.teaminfo()) {
                const int type = team.soldiertype();
                // An empty team counts for nothing, not even as riders or engines.
                if (team.count() <= 0) continue;
                // These three tests don't exclude each other. Of several kinds of riders or
                // engines the last one stays.
                if (isOnHorse(type)) luggage.riders = type;
                if (isManned(type)) addMen(luggage.men, type, team.count());
                if (SoldierKind{type}.isSiege()) luggage.engines = type;
            }
            // Props belong to the troop, so they count whatever its teams are.
            for (const int prop : troop.propids()) {
                luggage.hasBanner = luggage.hasBanner || prop == kBattleBanner;
                luggage.hasHorn = luggage.hasHorn || prop == kWarHorn;
            }
        }
    }
    return luggage;
}
