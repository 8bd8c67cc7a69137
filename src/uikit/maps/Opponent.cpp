/*
 * Lets four kinds of foes answer the same questions. Each constructor fills in one kind: wild
 * land, a trial, a scout's report or riders at the gate. The methods then ask which one is set,
 * and pass the forecast on to the function for that kind.
 */
#include "uikit/maps/Opponent.h"

#include "base/ToInt.h"
#include "localdb/Texts.h"
#include "model/battle/BattleValue.h"
#include "model/troops/Troop.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/maps/WildLook.h"

SoldierCard describeArmy(const BaseTrial& trial) {
    return {.soldierType = trial.getSoldierId(),
            .type = SoldierItemType::Boss,
            .heroNewId = trial.getHeroId(),
            .heroLevel = trial.getHeroLv()};
}

int getStrengthOf(const BaseTrial& trial) {
    const SoldierValue one = calcSoldierValue(describeArmy(trial));
    // Whom the player attacks withstands him, and who attacks him strikes.
    const bool isAttacked = trial.getType() == 1;
    // Of a trial of type 1 the defence counts, otherwise the attack: 100 soldiers with a defence
    // of 12.5 make 1250.
    return toInt(double{(isAttacked ? one.defence : one.attack) * static_cast<float>(trial.getSoldierCt())});
}

Opponent::Opponent(const WildNode& wild) : m_pWild(&wild) {}

Opponent::Opponent(const BaseTrial& trial) : m_pTrial(&trial) {}

// The report is copied, so the caller's own may go while the opponent is still in use. Copies of
// the opponent share it.
Opponent::Opponent(const scoutEnd& seen, ActionType action)
    : m_pSeen(std::make_shared<const scoutEnd>(seen)), m_eAction(action) {}

// Needs at least one rider, since their number is what marks this kind for the other methods.
Opponent::Opponent(int riders, const std::vector<Ref<Troop>>& defenders)
    : m_iRiders(riders), m_vecDefenders(defenders) {}

Forecast Opponent::foresee(const Troop& troop, const std::vector<int>& props) const {
    // At the gate the defenders fight together, so neither the troop nor the props count here.
    if (m_iRiders > 0) return foreseeAtGate(m_vecDefenders, m_iRiders);
    if (m_pSeen != nullptr) return ::foresee(troop, *m_pSeen, m_eAction, props);
    // The leading colons are needed: within the class, the plain name would find only this method
    // and not the free functions.
    return m_pTrial != nullptr ? ::foresee(troop, *m_pTrial, props) : ::foresee(troop, *m_pWild, props);
}

bool Opponent::mayHideMore() const {
    return m_pWild != nullptr && ::mayHideMore(*m_pWild);
}

Text Opponent::getWinnersWord() const {
    if (m_iRiders > 0) return Text::HoldGate;
    // Some stay where they have won, and some ride home: the place is his in any case.
    return m_eAction == ActionType::Occupy ? Text::AreWell : Text::ComeHome;
}

std::string Opponent::getName() const {
    if (m_pSeen != nullptr) return TranslateUI(Text::DefendersTab);
    if (m_iRiders > 0) return TranslateUI(Text::Cavalry);
    if (m_pWild == nullptr) return TranslateUI(Text::Enemy);
    return TranslateUI(isVarnsCamp(*m_pWild) ? Text::LordVarn : Text::Rebels);
}
