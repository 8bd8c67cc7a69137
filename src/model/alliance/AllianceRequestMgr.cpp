/*
 * Takes the server's pushes one at a time and turns them into changes of the role, events for open
 * screens and mailbox notices. Coming into an alliance and out of it runs through enterAlliance
 * and leaveAlliance, and a new level of a technology through raiseAllianceTech; these post their
 * own event, so the handlers add none. What a push changes in the model is skipped when
 * isoffline() is set, which is why that test stands around the change and not around the notice.
 */
#include "model/alliance/AllianceRequestMgr.h"

#include "base/BMLog.h"
#include "localdb/DateText.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/alliance/AllianceTechs.h"
#include "model/alliance/MyAlliance.h"
#include "model/alliance/WaitingRequests.h"
#include "model/role/Role.h"
#include "model/social/Badges.h"
#include "model/social/Email.h"
#include "protocol/VLProtocol.pb.h"

namespace {

// How somebody answered.
constexpr int kAccepted = 0;
// parseRequestConfirm ignores a value that is neither of the two. parseConfirmInvite compares with
// kAccepted alone, so there everything else counts as a refusal.
constexpr int kRefused = 1;

/// Tells the player in his mailbox.
template <class... Values>
void notify(Text title, Text content, const Values&... values) {
    // The values fill the placeholders of the content; the title is used just as it is translated.
    Email::storeNotice(TranslateUI(title), formatStr(TranslateUI(content), values...));
}

// Needs a role. parseAllianceTransfer has tested for one, and parseRegulateGrade comes here only
// with a known office, which getMyOffice() doesn't give without a role.
void changeOffice(int office) {
    getMyRole()->setGradeId(office);
    LOG_DEBUG("now the position ID=[%d]", office);
    post("event_alliance_changed");
}

}  // namespace

// Adds one to the count instead of asking for the list. The next answer to
// reqGetAllianceRequestInfo replaces the sum with the real number.
void AllianceRequestMgr::parseAllianceInvite() {
    WaitingRequests* waiting = WaitingRequests::sharedInstance();
    if (waiting == nullptr) return;
    waiting->setAllianceRequestCount(waiting->getAllianceRequestCount() + 1);
    refreshBadges();
}

void AllianceRequestMgr::parseRequestConfirm(const args& push) {
    const confirmAllianceRequest& answer = push.confirmalliancerequest();
    if (answer.responsetype() == kAccepted) {
        // Also sets the count of waiting requests back to 0 and asks for the technologies of the
        // new alliance.
        if (!push.isoffline()) enterAlliance(answer.allianceid(), answer.alliancename());
        Email::storeNotice(TranslateUI(Text::RequestAccepted),
                           formatStr(TranslateUI(Text::AcceptedBy), answer.rolename()));
    } else if (answer.responsetype() == kRefused) {
        LOG_DEBUG("alliance:[%s] reject my join alliance require!", answer.alliancename());
        Email::storeNotice(TranslateUI(Text::RequestRefused),
                           formatStr(TranslateUI(Text::JoinRefusedBy), answer.rolename()));
    }
}

void AllianceRequestMgr::parseAllianceMemberBeExpel(const args& push) {
    const std::string& officer = push.expelalliance().rolename();
    LOG_DEBUG("I have drop out alliance by [%s]!", officer);
    if (!push.isoffline()) leaveAlliance(AllianceTurn::Expelled);
    notify(Text::ExpelledTitle, Text::ExpelledBy, officer);
}

void AllianceRequestMgr::parseAllianceDisband(const args& push) {
    enum Type { kStarted = 1, kRevoked = 2, kDone = 3 };
    const disbandAlliance& disband = push.disbandalliance();
    // Tested first, because the end itself needs no name in the push. It leaves no notice either,
    // so an offline push of this type does nothing at all.
    if (disband.type() == kDone) {
        if (!push.isoffline()) leaveAlliance(AllianceTurn::Disbanded);
    } else if (!disband.has_type() || !disband.has_rolename()) {
        LOG_DEBUG("Whoever disbanded the alliance isn't named");
    } else if (disband.type() == kStarted || disband.type() == kRevoked) {
        post("event_refresh_alliance");
        notify(Text::DisbandingTitle, disband.type() == kStarted ? Text::DisbandingBy : Text::DisbandingStoppedBy,
               disband.rolename());
    }
}

// The notice goes out before the role is looked at, so it comes even when nothing in the model
// changes.
void AllianceRequestMgr::parseAllianceTransfer(const args& push) {
    const transferAlliance& transfer = push.transferalliance();
    notify(Text::NewLeaderTitle, Text::NewLeader, transfer.rolename(), describeDate(transfer.transfertime()),
           transfer.responsename());
    const Role* role = getMyRole();
    if (role == nullptr || push.isoffline()) return;
    const int office = getMyOffice();
    // Name and office must both fit. A push that comes twice therefore changes no office the
    // second time: the old leader is a member by then, and the new one already leads.
    if (role->getName() == transfer.rolename() && office == Office::Leader) changeOffice(Office::Member);
    if (role->getName() == transfer.responsename() && office == Office::ViceLeader) changeOffice(Office::Leader);
    post("event_refresh_alliance");
}

void AllianceRequestMgr::parseAllianceUpgrade(const args& push) {
    post("event_refresh_alliance");
    notify(Text::AllianceUpgrade, Text::AllianceReachedLevel, push.allianceupgrade().alliancelevel());
}

// The one handler for an upgrade that leaves no notice: it changes the level or writes to the log.
void AllianceRequestMgr::parseAllianceTechUpgrade(const args& push) {
    const upgradeAllianceTech& upgrade = push.upgradealliancetech();
    if (!upgrade.has_alliancetechid() || !upgrade.has_techlevel()) {
        LOG_DEBUG("The technology or its level is missing");
        return;
    }
    // The log line below is reached only when the push is current and the player lacks the
    // technology.
    if (push.isoffline() || raiseAllianceTech(upgrade.alliancetechid(), upgrade.techlevel())) return;
    LOG_DEBUG("Con't find Alliance techid in the TechArray When be push upgradeAllianceTech!");
}

void AllianceRequestMgr::parseRegulateGrade(const args& push) {
    constexpr int kPromotion = 0;
    const regulateGrade& change = push.regulategrade();
    const bool isPromotion = change.type() == kPromotion;
    // Unknown is 0 and no rank to count from: a promotion would make it -1. The office then stays
    // unknown until the alliance is loaded, but the notice still goes out.
    if (!push.isoffline() && getMyOffice() != Office::Unknown) {
        // Smaller numbers rank higher, so a promotion subtracts: an Officer, 4, becomes an Elder,
        // 3, and a demotion makes him a Member, 5.
        changeOffice(getMyOffice() + (isPromotion ? -1 : 1));
        post("event_refresh_alliance");
    }
    notify(Text::NewOfficeTitle, isPromotion ? Text::OfficeRaisedBy : Text::OfficeLoweredBy, change.rolename());
}

// Changes nothing in the model itself, so it needs no look at isoffline(); the event lets an open
// screen fetch the new member.
void AllianceRequestMgr::parseConfirmInvite(const args& push) {
    const confirmAlliancInvite& answer = push.confirmalliancinvite();
    if (answer.requesttype() != kAccepted)
        return notify(Text::InvitationRefusedTitle, Text::InvitationRefusedBy, answer.rolename());
    post("event_refresh_alliance");
    notify(Text::NewMemberTitle, Text::NewMember, answer.rolename());
}
