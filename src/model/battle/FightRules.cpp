/*
 * Picks, by the class of the opponent, the multiplier of a team and the soldier value that count
 * in a fight. One table serves both directions: the attack entry is read when the opponent
 * defends, the defence entry and the value when the opponent attacks. Classes that the table lacks
 * share one fallback rule.
 */
#include "model/battle/FightRules.h"

#include <algorithm>

#include "base/BMLog.h"
#include "localdb/rows/Soldier.h"
#include "model/ModelTypes.h"

namespace {

/// What counts in a fight against a class.
struct ClassRule {
    int soldierClass;
    FightAddType attack;
    FightAddType defence;
    const Column<int> Soldier::*value;
};

constexpr ClassRule kRules[] = {
    {2, FightAddType::AttackMage, FightAddType::DefendMage, &Soldier::getDefendMage},
    {3, FightAddType::AttackCavalry, FightAddType::DefendCavalry, &Soldier::getDefendCavalry},
    {4, FightAddType::Attack, FightAddType::DefendArchers, &Soldier::getDefendArchers},
    {5, FightAddType::Attack, FightAddType::DefendInfantry, &Soldier::getDefendInfantry},
};
constexpr ClassRule kOthers = {0, FightAddType::Attack, FightAddType::Attack, &Soldier::getAttackDamage};

const ClassRule& getRule(const Soldier& opponent) {
    const int soldierClass = SoldierKind{opponent.getType()}.soldierClass();
    const auto* rule = std::find_if(std::begin(kRules), std::end(kRules), [soldierClass](const ClassRule& candidate) {
        return candidate.soldierClass == soldierClass;
    });
    return rule != std::end(kRules) ? *rule : kOthers;
}

// Knows the fallback by its address, so getRule has to return references to these constants and
// not copies.
const ClassRule& getDefenceRule(const Soldier& attacker) {
    const ClassRule& rule = getRule(attacker);
    if (&rule == &kOthers) LOG_DEBUG("Unexpected soldierType, have no proper dfd, use atk dmg!");
    return rule;
}

}  // namespace

FightAddType getFightAddTypeAtk(const Soldier& defender) {
    return getRule(defender).attack;
}

FightAddType getFightAddTypeDfd(const Soldier& attacker) {
    return getDefenceRule(attacker).defence;
}

// The attacker's class chooses the column, but the defender's row is read: against class 3 it is
// the defender's own getDefendCavalry.
int getDfdDmg(const Soldier& defender, const Soldier& attacker) {
    return (defender.*getDefenceRule(attacker).value)();
}
