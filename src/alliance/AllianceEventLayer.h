/*
 * Supplies the log's base class with alliance events: how older ones are requested, and how a row
 * is filled from one.
 */
#pragma once

#include "alliance/LogLayer.h"
#include "protocol/VLProtocol.pb.h"

/// What has happened in the player's alliance.
class AllianceEventLayer final : public LogLayer<getAllianceEvent_AllianceEventInfo> {
public:
    static Ref<AllianceEventLayer> create() { return make<AllianceEventLayer>(); }
    bool init() override;

private:
    void reqOlder(int64_t time) override;
    void respGetAllianceEvent(const getAllianceEvent& log);
    void fillEntry(TableCell* row, const getAllianceEvent_AllianceEventInfo& event) override;
};
