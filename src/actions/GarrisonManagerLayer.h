#pragma once

#include <string>
#include <vector>

#include "engine/scene/Layer.h"
#include "model/troops/GarrisonTroop.h"
#include "protocol/VLProtocol.pb.h"

class RowList;
class TableCell;

/// The troops that stand at a place of the map, the player's own first. All but those of the place's owner can be sent
/// home.
class GarrisonManagerLayer final : public Layer {
public:
    static Ref<GarrisonManagerLayer> create(const getMapInfo_NodeInfo& node) {
        return make<GarrisonManagerLayer>(node);
    }
    bool init(const getMapInfo_NodeInfo& node);

private:
    void reqGetTroops();
    void listOwnTroops();
    void respGetTroops(const getPlayerGarrisonTroopInfo& garrison);
    void refresh();
    void fillRow(TableCell* row, int index);
    void callGarrisonRelease(int64_t troopId);
    void refreshSendBack(int64_t troopId);
    void dropDeparted();

    int m_iNodeId = 0;
    /// Of the place; empty where nobody rules.
    std::string m_oStrOwner;
    std::vector<Ref<GarrisonTroop>> m_vecTroops;
    RowList* m_pList = nullptr;
};
