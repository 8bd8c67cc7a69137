#pragma once

#include <algorithm>

#include "base/SessionSingleton.h"

class getAllianceRequestInfo;

/// How many requests of the alliance wait for the player's answer: to join it, and its members' for help with their
/// queues.
class WaitingRequests : public Object, public SessionSingleton<WaitingRequests> {
public:
    int getAllianceRequestCount() const { return m_iAllianceRequestCount; }
    void setAllianceRequestCount(int count) { m_iAllianceRequestCount = std::max(0, count); }
    int getAllianceCoolingHelpCount() const { return m_iAllianceCoolingHelpCount; }
    void setAllianceCoolingHelpCount(int count) { m_iAllianceCoolingHelpCount = std::max(0, count); }
    void reqGetAllianceRequestInfo();

private:
    void respGetAllianceRequestInfo(const getAllianceRequestInfo& info);

    int m_iAllianceRequestCount = 0;
    int m_iAllianceCoolingHelpCount = 0;
};
