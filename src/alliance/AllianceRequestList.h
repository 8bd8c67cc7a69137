#pragma once

#include <vector>

#include "engine/scene/Layer.h"
#include "model/alliance/AllianceRequest.h"

class RowList;
class TableCell;
class getAllianceRequestInfo;

/// The lords who want to join the player's alliance. An officer accepts or refuses them.
class AllianceRequestList final : public Layer {
public:
    static Ref<AllianceRequestList> create() { return make<AllianceRequestList>(); }
    bool init() override;

private:
    void reqGetAllianceRequestInfo();
    void respGetAllianceRequestInfo(const getAllianceRequestInfo& result);
    void updateScrollView();
    void fillRow(TableCell* row, int index);
    void respConfirm(int64_t roleId, int status);

    std::vector<Ref<AllianceRequest>> m_vecRequests;
    Node* m_pDoor = nullptr;
    RowList* m_pList = nullptr;
};
