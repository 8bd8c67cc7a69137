/*
 * Lets the player find an alliance, look at it and ask to be taken in. A Finder holds the list and
 * calls back into this layer for recommendations, a search by name, a visit or a request. Both
 * kinds of reply are turned into Candidates and go through show, which fills the Finder first and
 * then asks for each alliance's leader. A request that succeeds only marks its candidate as asked,
 * unless it made the player a member at once.
 */
#include "alliance/AllianceSearchLayer.h"

#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/alliance/Alliance.h"
#include "model/alliance/AllianceOrders.h"
#include "model/alliance/MyAlliance.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/Screens.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/Frames.h"
#include "uikit/people/Finder.h"

namespace {

/// The server tells of recommended alliances as it does of those that were searched.
template <class Info>
Candidate readAlliance(const Info& info) {
    // A request type of 0 means that the player can still ask; any other value shows the alliance
    // as asked already.
    return {info.allianceid(), info.alliancename(), info.alliancerolecount(),
            info.requesttype() == 0 ? Candidate::CanBeAsked : Candidate::WasAsked};
}

}  // namespace

bool AllianceSearchLayer::init() {
    if (!Layer::init()) return false;
    Node* board = uiAddPage(this, {.title = TranslateUI(Text::FindAlliance)}).board;
    m_pFinder = Finder::addTo(
        board, {.note = TranslateUI(Text::MembersColumn),
                .placeholder = TranslateUI(Text::EnterAName),
                .nothing = {TranslateUI(Text::NoAllianceFound), TranslateUI(Text::LookForAnotherAlliance)},
                .ask = TranslateUI(Text::ApplyToAlliance),
                .asked = TranslateUI(Text::Requested),
                .hasCrests = true,
                .named = Thing::ApplyToAlliance,
                .refresh = {this, &AllianceSearchLayer::reqCommendAlliance},
                .search = {this, &AllianceSearchLayer::reqAllianceSearch},
                .act = {this, &AllianceSearchLayer::reqAllianceRequest},
                .visit = {this, [this](int64_t alliance) {
                              // Only the id is set on this record, as a candidate's id is all that
                              // the Finder passes on.
                              const Ref<Alliance> record = Alliance::create();
                              record->setId(alliance);
                              openScreen("AllianceMainLayer", record, {.in = this, .covers = true});
                          }}});
    return m_pFinder != nullptr;
}

void AllianceSearchLayer::reqCommendAlliance() {
    request(this, "systemCommendAlliance", {getMyRoleId()}, &AllianceSearchLayer::respCommendAlliance);
}

void AllianceSearchLayer::respCommendAlliance(const systemCommendAlliance& result) {
    if (result.operatestatus() != iSUCCESS) return alertRespInfo(result.operatestatus());
    // An empty reply still reaches show, so the Finder then gets an empty list.
    std::vector<Candidate> found;
    for (const auto& info : result.commendallianceinfo()) found.push_back(readAlliance(info));
    show(found);
}

void AllianceSearchLayer::reqAllianceSearch(const std::string& name) {
    request(this, "searchAlliance", {getMyRoleId(), name}, &AllianceSearchLayer::respAllianceSearch);
}

void AllianceSearchLayer::respAllianceSearch(const searchAlliance& result) {
    if (result.operatestatus() != iSUCCESS) return alertRespInfo(result.operatestatus());
    // Returns before show, so a search without result leaves the earlier candidates in the Finder.
    if (result.searchallianceinfo().empty()) return showWarning(TranslateUI(Text::NoAllianceFound));
    // Only the first alliance of the reply is shown, even if it brings several.
    show({readAlliance(result.searchallianceinfo(0))});
}

void AllianceSearchLayer::show(const std::vector<Candidate>& found) {
    m_pFinder->show(found);
    // The leader is matched to his row by the alliance's name. The replies come one by one, after
    // the rows are there.
    const auto meetLeader = [this](const getAllianceInfo& reply) {
        for (const auto& info : reply.allianceinfo())
            m_pFinder->showLeader(info.alliancename(), info.allianceleadername());
    };
    // One request goes out for each candidate: ten recommended alliances make ten requests.
    for (const Candidate& alliance : found) loadVisitedAlliance(this, alliance.id, {this, meetLeader}, {.wait = false});
}

void AllianceSearchLayer::reqAllianceRequest(int64_t allianceId) {
    // The reply brings no id here, so the lambda keeps the one that was asked for.
    const auto respond = [this, allianceId](int status, bool isMember) {
        respAllianceRequest(allianceId, status, isMember);
    };
    applyToAlliance(allianceId, {this, respond});
}

void AllianceSearchLayer::respAllianceRequest(int64_t allianceId, int status, bool isMember) {
    if (status != iSUCCESS) return alertRespInfo(status);
    // The home screen tells of it.
    if (isMember) return;
    // Changes the one candidate without loading the list again.
    m_pFinder->markAsked(allianceId);
    showToast(TranslateUI(Text::RequestSent));
}
