#pragma once

#include <vector>

#include "engine/scene/Layer.h"
#include "model/alliance/AllianceRequest.h"

class RowList;
class TableCell;
class getAllianceRequestInfo;

/// Where a lord without alliance begins: those that invite him, and the ways to found one and to find one.
class AllianceStartLayer final : public Layer {
public:
    static Ref<AllianceStartLayer> create() { return make<AllianceStartLayer>(); }
    bool init() override;

private:
    void callCreateAlliance();
    void callSearchAlliance();
    void reqGetAllianceRequestInfo();
    void respGetAllianceRequestInfo(const getAllianceRequestInfo& result);
    void refreshRequestList();
    void fillRow(TableCell* row, int index);
    void callAnswer(const AllianceRequest& invitation, bool accepts);
    void respConfirmAllianceInvite(int64_t allianceId, int status);

    std::vector<Ref<AllianceRequest>> m_vecInvitations;
    RowList* m_pList = nullptr;
};
