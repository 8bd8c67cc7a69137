#pragma once

#include <string>
#include <vector>

#include "engine/core/Ref.h"
#include "localdb/rows/BaseTrial.h"
#include "model/social/Email.h"
#include "model/world/RebelFight.h"
#include "model/world/WildNode.h"

/// Whom a troop would meet: those who guard wild land, an army of the trial tower, or whoever the player's scouts saw.
class Opponent {
public:
    Opponent(const WildNode& wild);
    Opponent(const BaseTrial& trial);
    Opponent(const Ref<Email>& seen, ActionType action);

    Forecast foresee(const Troop& troop, const std::vector<int>& props = {}) const;
    /// Others may come to his help, of whom nobody knows how many they are.
    bool mayHideMore() const;
    /// Empty where his page tells itself how strong he is.
    std::string getName() const;

private:
    Ref<const WildNode> m_pWild;
    Ref<const BaseTrial> m_pTrial;
    Ref<Email> m_pSeen;
    ActionType m_eAction{};
};
