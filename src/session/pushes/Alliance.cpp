/*
 * Connects the alliance's notifications to what they change in the model. Most go to the parse
 * functions of AllianceRequestMgr through onSuccess; invitations and applications pass a local
 * function first, which drops those that aren't marked as online. The reply about techs has a
 * handler of its own.
 */
#include "model/alliance/AllianceRequestMgr.h"
#include "model/alliance/AllianceTechs.h"
#include "model/alliance/WaitingRequests.h"
#include "model/social/Badges.h"
#include "session/Responser.h"
#include "session/pushes/OnSuccess.h"
#include "session/pushes/Subjects.h"

namespace {

// The login asks for the requests that wait, and so has those that were made before.

void respAllianceInvite(const inviteRoleInAlliance& /*push*/, bool isOnline) {
    if (isOnline) AllianceRequestMgr::parseAllianceInvite();
}

void respRoleApplyAlliance(const applyAddAlliance& /*push*/, bool isOnline) {
    // An application made while the player was away is already in the count that the login
    // fetches. With two waiting, counting them again here would show four.
    if (!isOnline) return;
    WaitingRequests& waiting = *WaitingRequests::sharedInstance();
    waiting.setAllianceRequestCount(waiting.getAllianceRequestCount() + 1);
    LOG_DEBUG("%d want to join the alliance", waiting.getAllianceRequestCount());
    // Comes after the new count is set, so that the badges can show it.
    refreshBadges();
}

void respUpdateAllianceTechStatus(const getAllianceTechInfo& reply) {
    // Registered without onSuccess, so it looks at the status itself; a failed reply leaves the
    // techs as they are.
    if (reply.operatestatus() != iSUCCESS) return;
    readAllianceTechs(reply);
}

}  // namespace

void observeAlliance(Responser* session) {
    using Alliance = AllianceRequestMgr;
    // The two local functions name their message in their signature; for the parse functions below
    // it is given as a template argument.
    observe(session, "event_invite_role_x", onSuccess(&respAllianceInvite));
    observe(session, "event_apply_add_alliance_x", onSuccess(&respRoleApplyAlliance));
    observe(session, "event_confirm_request_x", onSuccess<confirmAllianceRequest>(&Alliance::parseRequestConfirm));
    observe(session, "event_confirm_invite_x", onSuccess<confirmAlliancInvite>(&Alliance::parseConfirmInvite));
    observe(session, "event_regulate_grade_x", onSuccess<regulateGrade>(&Alliance::parseRegulateGrade));
    observe(session, "event_expel_alliance_x", onSuccess<expelAlliance>(&Alliance::parseAllianceMemberBeExpel));
    observe(session, "event_disband_alliance_x", onSuccess<disbandAlliance>(&Alliance::parseAllianceDisband));
    observe(session, "event_transfer_alliance_x", onSuccess<transferAlliance>(&Alliance::parseAllianceTransfer));
    // Names are matched as text, so this one has to stay letter for letter as it is posted.
    observe(session, "event_alliane_upgrade_x", onSuccess<allianceUpgrade>(&Alliance::parseAllianceUpgrade));
    observe(session, "event_upgrade_alliance_tech_x",
            onSuccess<upgradeAllianceTech>(&Alliance::parseAllianceTechUpgrade));
    observe(session, "event_get_alliance_tech_info", respUpdateAllianceTechStatus);
}
