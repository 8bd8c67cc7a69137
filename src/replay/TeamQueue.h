#pragma once

#include "engine/views/TableView.h"
#include "replay/BattleField.h"

/// The teams of a side that wait for their turn, the next one in front, in a strip that the player can drag. The place
/// of the team that fights is empty.
class TeamQueue final : public TableView {
public:
    static Ref<TeamQueue> create(BattleSide side, Colours colours) { return make<TeamQueue>(side, colours); }
    bool init(BattleSide side, Colours colours);

    void show(const ItemPiece& side);
    /// Everybody goes one place forward, after so many seconds.
    void moveUp(float wait);

private:
    void fillCard(TableCell* cell, int index) const;
    /// Moves the queue until so many places are free in front of it.
    void leaveFree(int places, float seconds);

    BattleSide m_eSide = BattleSide::Attack;
    Colours m_eColours = Colours::Own;
    Size m_oCard;
    std::vector<ItemSimple> m_vecWaiting;
    int m_iFree = 0;
};
