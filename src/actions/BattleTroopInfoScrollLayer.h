#pragma once

#include <vector>

#include "actions/BattleTroopInfo.h"
#include "engine/scene/Layer.h"

class RowList;
class TableCell;

/// The troops on one side of a battleground. The player can't count those that are far stronger than his own.
class BattleTroopInfoScrollLayer final : public Layer {
public:
    using Troops = std::vector<Ref<BattleTroopInfo>>;

    static Ref<BattleTroopInfoScrollLayer> create(const Troops& troops, int ownPopulation, int soldierType, Size size) {
        return make<BattleTroopInfoScrollLayer>(troops, ownPopulation, soldierType, size);
    }
    /// A soldier of this kind stands for all of them.
    bool init(const Troops& troops, int ownPopulation, int soldierType, Size size);

private:
    void fillRow(TableCell* row, int index);

    Troops m_vecTroops;
    int m_iOwnPopulation = 0;
    int m_iSoldierType = 0;
    bool m_bTellsAction = false;
    RowList* m_pList = nullptr;
};
