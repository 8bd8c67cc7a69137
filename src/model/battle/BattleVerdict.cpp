/*
 * Reads from the troop types of a report which side won, then names the winner, a caught leader
 * and whether losers are left; getReason turns that into a sentence. The constructor leaves
 * isRelief false, so it must be set before getReason is called.
 */
#include "model/battle/BattleVerdict.h"

#include <cstdint>

#include "base/Format.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseHeroEx.h"
#include "model/battle/BattleType.h"
#include "protocol/VLProtocol.pb.h"

namespace {

/// Calls it with each role, troop and type of a battle.
template <class Visit>
void visitTroops(const battleEnd& report, Visit visit) {
    for (const auto& role : report.roleinfo()) {
        for (const auto& troop : role.troopinfo()) visit(role, troop, static_cast<BattleType>(troop.battletype()));
    }
}

}  // namespace

BattleVerdict::BattleVerdict(const battleEnd& report) {
    // A won type differs from its purpose, as AttackWon does from Attack; one such troop decides
    // for all. The second pass needs this result complete.
    visitTroops(report, [this](const auto&, const auto&, BattleType type) {
        haveAttackersWon = haveAttackersWon || (isAttacker(type) && getPurpose(type) != type);
    });
    int64_t losersLeft = 0;
    // The wall's lord goes before any defending troop's.
    if (!haveAttackersWon && report.walldefendinfo_size() > 0) winner = report.walldefendinfo(0).rolename();
    visitTroops(report, [&](const auto& role, const auto& troop, BattleType type) {
        if (!isAttacker(type) && !isDefender(type)) return;
        const bool isWinner = isAttacker(type) == haveAttackersWon;
        if (isWinner && winner.empty()) winner = role.rolename();
        if (isWinner) return;
        if (role.rolename().empty() && isDefender(type) && troop.heroinfo_size() > 0)
            captive = getHeroName(troop.heroinfo(0).baseheroinfoid());
        // A team of 100 with a countex of 70 leaves 30.
        for (const auto& team : troop.teaminfo()) losersLeft += int64_t{team.count()} - team.countex();
    });
    areLosersLeft = losersLeft > 0;
}

std::string BattleVerdict::getReason() const {
    // The captive is named only when no losers are left.
    if (haveAttackersWon && !areLosersLeft && !captive.empty()) return formatStr(TranslateUI(Text::IsCaught), captive);
    if (haveAttackersWon && !isRelief)
        return TranslateUI(areLosersLeft ? Text::TheyTookWhatTheyCameFor : Text::NobodyIsLeftToDefend);
    return TranslateUI(areLosersLeft ? Text::AttackersHaveFled : Text::AttackersHaveFallen);
}
