#pragma once

#include "engine/render/Sprite.h"
#include "replay/BattleField.h"

class Label;

/// The large card of a team that fights, with the number of its soldiers.
class TeamCard final : public Sprite {
public:
    static Ref<TeamCard> create(const ItemPiece& team) { return make<TeamCard>(team); }
    bool init(const ItemPiece& team);
    /// As small as a waiting card at first. Its number can be read all the while.
    void grow(float wait, float seconds);
    void setCount(int count);
    /// The soldier looks back, below a white flag.
    void turnRound();

private:
    int m_iSoldierType = 0;
    Sprite* m_pSoldier = nullptr;
    Label* m_pCount = nullptr;
};
