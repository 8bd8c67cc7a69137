#pragma once

#include "alliance/LogLayer.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/maps/BattleCalls.h"

struct BattleEvent;

/// The battles of the player's alliance, and the way there. Who fights in one can call others to it.
class AllianceMilitaryInfoLayer final : public LogLayer<getAllianceEvent_AllianceEventInfo> {
public:
    static Ref<AllianceMilitaryInfoLayer> create() { return make<AllianceMilitaryInfoLayer>(); }
    bool init() override;

private:
    void reqOlder(int64_t time) override;
    void respGetAllianceEvent(const getAllianceEvent& log);
    void fillEntry(TableCell* row, const getAllianceEvent_AllianceEventInfo& event) override;
    void callGotoPoint(int nodeId);
    void callAskHelp(const MenuItem* button, const BattleEvent& battle);

    BattleCalls m_oCalls{this};
};
