#pragma once

#include "model/battle/BattleLine.h"
#include "model/battle/BattlePiece.h"

/// Teams against teams until one side has nobody left.
class Melee {
public:
    /// Adds its steps to the list. The wall strengthens the defenders. Robbers flee when they lose too much; where any
    /// team does, all attackers.
    Melee(BattleLine attackers, BattleLine defenders, float wallBonus, bool anyTeamFlees,
          std::vector<BattlePiece>& pieces);

    /// Whether the defenders lost. Nobody does when neither side can hurt the other.
    bool run();

private:
    void pk(TeamX& attacker, TeamX& defender);
    /// Whether the defence has lost so much that robbers have what they came for.
    bool isDefenceShaken() const;

    BattleLine m_oAttackers;
    BattleLine m_oDefenders;
    float m_fWallBonus;
    bool m_bAnyTeamFlees;
    /// How strong the defence was before the first exchange, and how much of it has fallen.
    int64_t m_lDefence;
    int64_t m_lFallen = 0;
    std::vector<BattlePiece>& m_vecPieces;
};
