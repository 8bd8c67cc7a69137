#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Ref.h"
#include "localdb/TextConfig.h"
#include "localdb/rows/BaseTrial.h"
#include "model/battle/SoldierCard.h"
#include "model/world/RebelFight.h"
#include "model/world/WildNode.h"

/// The soldiers of a trial, and how strong all of them are.
SoldierCard describeArmy(const BaseTrial& trial);
int getStrengthOf(const BaseTrial& trial);

/// Whom a troop would meet: those who guard wild land, an army of the trial tower, whoever is known to be at a place,
/// or Lord Varn's riders at the player's gate, which all these hold together.
class Opponent {
public:
    Opponent(const WildNode& wild);
    Opponent(const BaseTrial& trial);
    Opponent(const scoutEnd& seen, ActionType action);
    Opponent(int riders, const std::vector<Ref<Troop>>& defenders);

    Forecast foresee(const Troop& troop, const std::vector<int>& props = {}) const;
    /// The player awaits him behind his own wall.
    bool comesToGate() const { return m_iRiders > 0; }
    /// Others may come to his help, of whom nobody knows how many they are.
    bool mayHideMore() const;
    /// What becomes of those who win and can still fight.
    Text getWinnersWord() const;
    std::string getName() const;

private:
    Ref<const WildNode> m_pWild;
    Ref<const BaseTrial> m_pTrial;
    std::shared_ptr<const scoutEnd> m_pSeen;
    ActionType m_eAction{};
    /// 0 where he attacks them.
    int m_iRiders = 0;
    std::vector<Ref<Troop>> m_vecDefenders;
};
