/*
 * Sends the orders a player can give about alliances: founding, joining, leaving, and running his
 * own. Each function sends one request with a step for its answer. Where the outcome is known
 * locally, that step books it: costs, entering or leaving, the count of waiting requests, or a
 * field of the alliance record. The other orders change nothing here.
 */
#include "model/alliance/AllianceOrders.h"

#include <cmath>

#include "base/NumberText.h"
#include "base/ToInt.h"
#include "model/DataModel.h"
#include "model/alliance/WaitingRequests.h"
#include "model/city/ResourceChange.h"
#include "model/social/Badges.h"
#include "protocol/VLProtocol.pb.h"

namespace {

/// An invitation or a request has been answered.
void countAnswer() {
    // Without the singleton there is no count to lower, but the badges are still refreshed.
    if (WaitingRequests* waiting = WaitingRequests::sharedInstance()) {
        waiting->setAllianceRequestCount(waiting->getAllianceRequestCount() - 1);
    }
    refreshBadges();
}

}  // namespace

// foundAlliance charges this same amount, so a price shown from here agrees with it. Fractions are
// rounded up.
int getFoundingDiamonds() {
    return toInt(std::ceil(double{exchangeCoinToDiamond(kFoundingCoins)}));
}

void foundAlliance(const std::string& name, bool inDiamonds, const Callback<int>& answered) {
    requestChange("createAlliance", {getMyRoleId(), name, inDiamonds}, answered, [=](const createAlliance& reply) {
        const int64_t id = reply.allianceid();
        // An answer without an id founds nothing: it returns before anything is charged or
        // entered.
        if (id == 0) return kUnanswered;
        if (inDiamonds) {
            changeResoure(RsType::Diamond, -getFoundingDiamonds());
        } else {
            changeResoure(RsType::Coin, -kFoundingCoins);
        }
        enterAlliance(id, name, AllianceTurn::Founded);
        return iSUCCESS;
    });
}

void applyToAlliance(int64_t allianceId, const Callback<int, bool>& answered) {
    requestChange("applyAddAlliance", {getMyRoleId(), allianceId}, answered, [](const applyAddAlliance& result) {
        // Id and name together mean that the player was taken in at once. Otherwise the callback
        // hears false.
        const bool isMember = result.has_allianceid() && result.has_alliancename();
        if (isMember) enterAlliance(result.allianceid(), result.alliancename());
        return isMember;
    });
}

void answerInvitation(int64_t allianceId, const std::string& name, bool accepts, const Callback<int>& answered) {
    const auto apply = [=](const confirmAlliancInvite& reply) {
        const bool isMember = accepts && reply.operatestatus() == iSUCCESS;
        // Accepting with success enters the alliance. A refusal, or an acceptance that comes back
        // with another status such as kRequestGone, just takes the invitation off the count.
        isMember ? enterAlliance(allianceId, name) : countAnswer();
    };
    requestChange("confirmAlliancInvite", {getMyRoleId(), allianceId, !accepts}, answered, apply, kRequestGone);
}

void quitMyAlliance(const Callback<int>& answered) {
    requestChange("quitAlliance", {getMyRoleId()}, answered, [] { leaveAlliance(AllianceTurn::Quit); });
}

void answerMembershipRequest(int64_t roleId, bool accepts, const Callback<int>& answered) {
    // The server is told whether it is a refusal, hence the negation.
    requestAllianceChange("confirmAllianceRequest", {getMyRoleId(), roleId, !accepts}, answered, countAnswer);
}

void switchAutoAccept(bool on, const Callback<int>& answered) {
    requestAllianceChange("setAutoApplyAlliance", {getMyRoleId(), on}, answered, [on] {
        // The record may be gone by the time of the answer. The value is the one asked for, not
        // one read from the reply.
        if (Alliance* alliance = getMyAlliance()) alliance->setIsAutoApplyAlliance(on);
    });
}

// Level 1 gives true, level 2 and above false.
bool endsAtOnce(const Alliance& alliance) {
    return alliance.getLevel() < 2;
}

// The order is sent as 1 or 2, but the status it leaves is 1 or 0. An alliance that ends at once
// has no pending state, so its status isn't touched.
void disbandMyAlliance(bool starts, const Callback<int>& answered) {
    constexpr int kStart = 1;
    constexpr int kStop = 2;
    requestAllianceChange("disbandAlliance", {getMyRoleId(), starts ? kStart : kStop}, answered, [starts] {
        Alliance* alliance = getMyAlliance();
        if (alliance != nullptr && !endsAtOnce(*alliance)) alliance->setStatus(starts ? 1 : 0);
    });
}

void writeBulletin(const std::string& text, const Callback<int>& answered) {
    // The empty step means that the local notice isn't changed here.
    requestAllianceChange("changeAllianceBulletin", {getMyRoleId(), text}, answered, [] {});
}

void upgradeMyAlliance(const Callback<int>& answered) {
    requestAllianceChange("allianceUpgrade", {getMyRoleId()}, answered, [] {});
}

void changeOfficeOf(int64_t roleId, bool isPromotion, const Callback<int>& answered) {
    // The last value says whether it is a demotion, so a promotion sends false.
    requestAllianceChange("regulateGrade", {getMyRoleId(), roleId, !isPromotion}, answered, [] {});
}

void expelMember(int64_t roleId, const Callback<int>& answered) {
    requestAllianceChange("expelAlliance", {getMyRoleId(), roleId}, answered, [] {});
}

void handOverTo(int64_t roleId, const Callback<int>& answered) {
    // No office is changed locally, neither the player's nor the new leader's.
    requestAllianceChange("transferAlliance", {getMyRoleId(), roleId}, answered, [] {});
}
