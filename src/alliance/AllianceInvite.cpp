/*
 * Lets the player look for lords and invite them into his alliance. The page holds nothing but a
 * Finder, whose three actions lead back here: each sends a request to the server, and its answer
 * goes into the same Finder. Recommended and searched lords both pass through readLord(), so that
 * they show the same states. A refused request is reported and leaves what the Finder shows as it
 * was.
 */
#include "alliance/AllianceInvite.h"

#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "net/Request.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/Frames.h"
#include "uikit/people/Finder.h"

namespace {

/// Tells the server that it is for the alliance, not for a friendship.
constexpr int kForAlliance = 1;

/// The server tells of recommended lords as it does of those that were searched.
template <class Info>
Candidate readLord(const Info& info) {
    // The state comes from the server as a bare number, so its range is tested before it picks
    // from the table: 0 gives CanBeAsked, 1 gives WasAsked, and 2 or -1 would give IsOutOfReach.
    constexpr Candidate::State kStates[] = {Candidate::CanBeAsked, Candidate::WasAsked};
    const int state = info.requesttype();
    return {info.roleid(), info.name(), std::to_string(info.level()),
            state == 0 || state == 1 ? kStates[state] : Candidate::IsOutOfReach};
}

}  // namespace

bool AllianceInvite::init() {
    if (!Layer::init()) return false;
    Node* board = uiAddPage(this, {.title = TranslateUI(Text::Invite)}).board;
    m_pFinder =
        Finder::addTo(board, {.note = TranslateUI(Text::LevelColumn),
                              .placeholder = TranslateUI(Text::PlayerName),
                              .nothing = {TranslateUI(Text::NoLordFound), TranslateUI(Text::LookForAnotherLord)},
                              .ask = TranslateUI(Text::Invite),
                              .asked = TranslateUI(Text::Invited),
                              .refresh = {this, &AllianceInvite::reqUpdate},
                              .search = {this, &AllianceInvite::reqSearch},
                              .act = {this, &AllianceInvite::reqInvite}});
    // The answers use m_pFinder without a test, so the layer must not come to life without it.
    return m_pFinder != nullptr;
}

void AllianceInvite::reqUpdate() {
    request(this, "systemCommendRole", {getMyRoleId(), kForAlliance}, &AllianceInvite::respUpdate);
}

void AllianceInvite::respUpdate(const systemCommendRole& result) {
    if (result.operatestatus() != iSUCCESS) return alertRespInfo(result.operatestatus());
    std::vector<Candidate> found;
    for (const auto& info : result.commendroleinfo()) found.push_back(readLord(info));
    m_pFinder->show(found);
}

void AllianceInvite::reqSearch(const std::string& name) {
    request(this, "searchRole", {getMyRoleId(), name, kForAlliance}, &AllianceInvite::respSearch);
}

void AllianceInvite::respSearch(const searchRole& result) {
    if (result.operatestatus() != iSUCCESS) return alertRespInfo(result.operatestatus());
    // Has to come before searchroleinfo(0), which needs an entry. The lords shown before stay on
    // the page.
    if (result.searchroleinfo().empty()) return showWarning(TranslateUI(Text::NoLordFound));
    m_pFinder->show({readLord(result.searchroleinfo(0))});
}

void AllianceInvite::reqInvite(int64_t roleId) {
    // The answer is read for its status alone, so the lord's id is captured here. With two
    // invitations under way, each answer still marks its own lord, and a refused one marks nobody.
    const auto respond = [this, roleId](const inviteRoleInAlliance& reply) {
        const int status = reply.operatestatus();
        if (status != iSUCCESS) return alertRespInfo(status);
        m_pFinder->markAsked(roleId);
    };
    request(this, "inviteRoleInAlliance", {getMyRoleId(), roleId}, respond);
}
