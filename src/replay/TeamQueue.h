#pragma once

#include "engine/views/TableView.h"
#include "replay/BattleField.h"

/// The teams of a side that wait for their turn, the next one in front, in a strip that the player can drag.
class TeamQueue final : public TableView {
public:
    static Ref<TeamQueue> create(BattleSide side, Colours colours) { return make<TeamQueue>(side, colours); }
    bool init(BattleSide side, Colours colours);

    void show(const ItemPiece& side);

private:
    void fillCard(TableCell* cell, int index) const;

    BattleSide m_eSide = BattleSide::Attack;
    Colours m_eColours = Colours::Own;
    std::vector<ItemSimple> m_vecWaiting;
};
