/*
 * Lets the teams of two lines fight pair by pair until a line is beaten or both are stuck. Each
 * round calls a team from either line, takes the losses, records a step and ends the turn of both
 * lines. The population that falls in the defence adds up over the rounds and decides when the
 * attackers' turn ends with a retreat.
 */
#include "model/battle/Melee.h"

#include <algorithm>
#include <cmath>

#include "base/ToInt.h"
#include "localdb/RowTable.h"
#include "localdb/rows/Soldier.h"
#include "model/battle/TeamX.h"

namespace {

/// The robbers' work is done when this part of the defence has fallen.
constexpr float kShaken = 0.25f;

/// A team in an exchange.
struct Fighter {
    TeamX& team;
    /// Of one soldier.
    int value;
    float addition;
    // Taken when the fighter is built, which therefore has to happen before the losses.
    int countBefore = team.getResultCount();

    // Multiplies in 64 bits, since value times count may not fit an int.
    double getPower(int count) const { return static_cast<double>(int64_t{value} * count) * addition; }
    /// Takes away as many soldiers as make up the power that was lost.
    void lose(double power) const {
        // Rounds up, so even a small loss of power costs a soldier: 31 lost at value 10 and
        // addition 1.5 is 31 / 15, hence 3 soldiers.
        const int lost = toInt(std::ceil(power / (static_cast<float>(value) * addition)));
        team.setResultCount(std::max(countBefore - lost, 0));
    }
    ItemPiece describe() const {
        ItemPiece side = makeSide(team, countBefore);
        side.powerBefore = toInt(getPower(countBefore));
        side.powerAfter = toInt(getPower(team.getResultCount()));
        side.addition = addition;
        return side;
    }
};

}  // namespace

// The defence is measured on the member, since the parameter has been moved from by then; the
// member must stay declared before m_lDefence.
Melee::Melee(BattleLine attackers, BattleLine defenders, float wallBonus, bool anyTeamFlees,
             std::vector<BattlePiece>& pieces)
    : m_oAttackers(std::move(attackers)),
      m_oDefenders(std::move(defenders)),
      m_fWallBonus(wallBonus),
      m_bAnyTeamFlees(anyTeamFlees),
      m_lDefence(m_oDefenders.getScale()),
      m_vecPieces(pieces) {}

bool Melee::run() {
    // The attackers are checked first, so they have not won when both lines are beaten.
    while (!m_oAttackers.isBeaten()) {
        if (m_oDefenders.isBeaten()) return true;
        TeamX& attacker = m_oAttackers.callNext();
        TeamX& defender = m_oDefenders.callNext();
        if (m_oAttackers.isStuck() && m_oDefenders.isStuck()) return false;
        pk(attacker, defender);
        if (isDefenceShaken()) {
            m_oAttackers.endTurnAndRetreat(m_bAnyTeamFlees);
        } else {
            m_oAttackers.endTurn();
        }
        m_oDefenders.endTurn();
    }
    return false;
}

bool Melee::isDefenceShaken() const {
    // With a scale of 1000, a fallen population of 250 is enough. Where both numbers are 0 the
    // quotient is no number and the comparison is false.
    return static_cast<float>(m_lFallen) / static_cast<float>(m_lDefence) >= kShaken;
}

void Melee::pk(TeamX& attacker, TeamX& defender) {
    const Soldier& striking = *rowsOf<Soldier>().find(attacker.getSoldierType());
    const Soldier& struck = *rowsOf<Soldier>().find(defender.getSoldierType());
    const Fighter a{attacker, striking.getAttackDamage(), attacker.getAddition(getFightAddTypeAtk(struck))};
    const Fighter d{defender, getDfdDmg(struck, striking),
                    defender.getAddition(getFightAddTypeDfd(striking)) + m_fWallBonus};

    // The stronger side loses the smaller part of its power. Sides without any power make no numbers, and no losses.
    const double attack = a.getPower(a.countBefore);
    const double defence = d.getPower(d.countBefore);
    // Attack 400 against defence 100 gives 4 to the power of 1.5, which is 8. The attacker then
    // keeps 8/9 of its power and loses about 44, the defender keeps 1/9 and loses about 89.
    const double ratio = std::pow(attack / defence, 1.5);
    a.lose(attack - attack * ratio / (ratio + 1));
    d.lose(defence - defence * (1 - ratio / (ratio + 1)));
    const int fallen = d.countBefore - defender.getResultCount();
    // Counts population and not soldiers: 5 fallen of population 2 add 10.
    m_lFallen += int64_t{fallen} * defender.getPopulation();
    if (fallen > 0 || attacker.getResultCount() < a.countBefore) {
        m_oAttackers.noteLosses();
        m_oDefenders.noteLosses();
    }

    // Has to follow the losses, because describe reads the team's present count as the one after
    // the exchange.
    BattlePiece piece{BattleStage::Melee, a.describe(), d.describe()};
    piece.attacker.items =
        m_oAttackers.getLineUp(attacker.isAvailable() ? std::optional(getItem(attacker)) : std::nullopt);
    piece.defender.items = m_oDefenders.getLineUp(getItem(defender));
    m_vecPieces.push_back(std::move(piece));
    // Flight is settled after the step is stored, so its line-up still tells of the moment before.
    // The flag goes to the stored step, as the local one has been moved from; a team with nobody
    // left has fallen, not fled.
    attacker.runAwayOrNot(kFlightLoss, m_bAnyTeamFlees);
    m_vecPieces.back().attacker.flees = attacker.getIsEscaped() && attacker.getResultCount() > 0;
}
