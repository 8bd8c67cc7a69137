/*
 * Recognises trials by their node, judges whether the player survived, and turns the reply round
 * so that he comes first and attacks. A role's name marks the player throughout.
 */
#include "session/results/TrialBattle.h"

#include "base/BMLog.h"
#include "model/battle/BattleType.h"
#include "session/results/BattleOutcome.h"

bool isTrialBattle(const battleEnd& result) {
    return result.dstnodeid() == kTrialNode;
}

bool doesTryWin(const battleEnd& result) {
    for (const auto& role : result.roleinfo()) {
        int64_t survivors = 0;
        for (const auto& troop : role.troopinfo()) survivors += BattleOutcome::countSurvivors(troop);
        if (role.has_rolename() && survivors > 0) return true;
    }
    return false;
}

void swapTrialSides(args& reply) {
    battleEnd& result = *reply.mutable_battleend();
    if (result.roleinfo_size() != 2) LOG_WARN("A trial's battle names other than two lords");
    int leader = -1;
    for (int i = 0; i < result.roleinfo_size(); ++i) {
        const auto& role = result.roleinfo(i);
        const bool defends =
            !role.troopinfo().empty() && static_cast<BattleType>(role.troopinfo(0).battletype()) == BattleType::Outside;
        // The first troop's battle type speaks for the whole role.
        if (role.has_rolename() && defends) leader = i;
    }
    // A reply already swapped ends here, as its named role no longer has Outside troops, so a
    // second call changes nothing.
    if (leader < 0) return;
    battleEnd swapped = result;
    swapped.clear_roleinfo();
    swapped.clear_equipmentinfo();
    swapped.clear_walldefendinfo();
    auto& first = *swapped.add_roleinfo();
    first = result.roleinfo(leader);
    for (auto& troop : *first.mutable_troopinfo()) troop.set_battletype(static_cast<int>(BattleType::Attack));
    if (result.roleinfo_size() > 1) {
        const auto& other = result.roleinfo(leader == 0 ? 1 : 0);
        auto& second = *swapped.add_roleinfo();
        // Only race and troops are carried over. The opponent stays nameless, so doesTryWin
        // doesn't take his survivors for the player's.
        second.set_racetype(other.racetype());
        *second.mutable_troopinfo() = other.troopinfo();
    }
    result = std::move(swapped);
}
