#pragma once

#include "engine/scene/Layer.h"
#include "training/WarGround.h"

class RowList;
class TableCell;

/// A troop as a lesson lists it.
struct tTroop {
    std::string strName;
    int iSoldierType = 0;
    int iQuantity = 0;
    std::string strLocation;
    std::string strCell;
    std::string strStatus;
};

/// The last step to a march, as a lesson has it: one of these troops has to go, and sets out when it is tapped.
class FakeSelectLayer final : public Layer {
public:
    static Ref<FakeSelectLayer> create(const tNodeData& node, const Callback<>& done) {
        return make<FakeSelectLayer>(node, done);
    }
    bool init(const tNodeData& node, const Callback<>& done);

private:
    void fillRow(TableCell* row, int index);
    void callTroop(int index);

    std::vector<tTroop> m_vecTroops;
    Callback<> m_oDone;
    RowList* m_pList = nullptr;
    int m_iWanted = 0;
    /// The better choice, if there is one, and the steps that it spares.
    int m_iBetter = -1;
    int m_iSpared = 0;
};
