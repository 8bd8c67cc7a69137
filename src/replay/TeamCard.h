#pragma once

#include "replay/BattleField.h"

class NamePlate;

/// A team that fights: its soldiers stand in ranks, as many as it is strong, above their number.
class TeamCard final : public Node {
public:
    static Ref<TeamCard> create(BattleSide side, const ItemPiece& team) { return make<TeamCard>(side, team); }
    bool init(BattleSide side, const ItemPiece& team);
    /// As small as a waiting card at first. Its number can be read all the while.
    void grow(float wait, float seconds);
    /// Those who are too many fall.
    void setCount(int count);
    /// They have won, and leap for joy.
    void cheer();
    /// The soldiers look back, below a white flag.
    void turnRound();

private:
    void addBanner(BattleSide side, const ItemPiece& team);
    void addRanks(int soldierType, int count);

    bool m_bIsManned = true;
    /// Holds the soldiers, who look to the right in it.
    Node* m_pRanks = nullptr;
    /// The front rank comes first.
    std::vector<Sprite*> m_vecSoldiers;
    NamePlate* m_pCount = nullptr;
};
