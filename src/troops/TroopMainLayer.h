#pragma once

#include "engine/controls/MenuItem.h"
#include "engine/scene/Layer.h"
#include "model/troops/Troop.h"

class RowList;
class TableCell;

/// The list of the player's formed troops. A tap on one offers its details, and the way to where it is.
class TroopMainLayer final : public Layer {
public:
    /// Null for none in particular; else it is the one that the player comes for.
    static Ref<TroopMainLayer> create(Troop* sought) { return make<TroopMainLayer>(sought); }
    bool init(const Ref<Troop>& sought);

private:
    void refreshTroopList();
    void fillRow(TableCell* row, int index);
    void callRecall(const Ref<Troop>& troop);
    void callSelectTroopItem(int index);
    void callBuildTroop();
    void callInfoTroop();
    void locate(const Ref<Troop>& troop);

    std::vector<Ref<Troop>> m_vecTroops;
    /// Null before the first tap.
    Ref<Troop> m_pChosen;
    RowList* m_pList = nullptr;
    MenuItem* m_pForm = nullptr;
};
