/*
 * Fetches the list of waiting requests only to count it, then refreshes the badges.
 */
#include "model/alliance/WaitingRequests.h"

#include "base/BMLog.h"
#include "model/DataModel.h"
#include "model/role/Role.h"
#include "model/social/Badges.h"
#include "net/Request.h"
#include "protocol/VLProtocol.pb.h"

void WaitingRequests::reqGetAllianceRequestInfo() {
    const Role* role = getMyRole();
    const bool isMember = role != nullptr && role->getAllianceId() > 0;
    // Members ask with 2, everybody else with 1. A missing role counts as no member.
    request(this, "getAllianceRequestInfo", {getMyRoleId(), isMember ? 2 : 1},
            &WaitingRequests::respGetAllianceRequestInfo, {.wait = false});
}

void WaitingRequests::respGetAllianceRequestInfo(const getAllianceRequestInfo& info) {
    // A failed answer leaves the old count standing.
    if (info.operatestatus() != iSUCCESS) return;
    // Replaces the count, including what parseAllianceInvite has added since.
    setAllianceRequestCount(info.alliancerequestinfo_size());
    refreshBadges();
    LOG_DEBUG("AllianceRequestCount=[%d]!", m_iAllianceRequestCount);
}
