/*
 * Greets a player without alliance with the invitations he has got and with buttons to found or
 * search for an alliance. The invitations are loaded through keepLoaded into m_vecInvitations, and
 * refreshRequestList draws them from there. An answer passes from the row through callAnswer to
 * the server and returns to respConfirmAllianceInvite, which drops the invitation and draws the
 * list again. As fillRow reads the vector by index, the list must be reloaded after each change to
 * it.
 */
#include "alliance/AllianceStartLayer.h"

#include "alliance/AllianceNoteLayer.h"
#include "alliance/Membership.h"
#include "base/Format.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/alliance/AllianceOrders.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/KeepLoaded.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/lists/RowAnswers.h"
#include "uikit/lists/RowList.h"
#include "uikit/panels/Frames.h"
#include "uikit/people/Crest.h"

namespace {

/// Asks for those that the player has got, not for those that his alliance has.
constexpr int kInvitations = 1;

constexpr float kStartButtons = 0.055f;

}  // namespace

bool AllianceStartLayer::init() {
    if (!Layer::init()) return false;
    Node* board = uiAddPage(this, {.title = TranslateUI(Text::Alliances), .ground = "ground/road.png"}).board;
    m_pList =
        RowList::addTo(board, {.hasBar = false,
                               .fill = {this, &AllianceStartLayer::fillRow},
                               .picture = kAnswerRow,
                               .height = getAnswerHeight,
                               .below = 2 * kStartButtons,
                               .nothing = {TranslateUI(Text::NoInvitations), TranslateUI(Text::AboutInvitations)}});
    uiAddButton(board, TranslateUI(Text::CreateAlliance), 0.22f, kStartButtons,
                {this, &AllianceStartLayer::callCreateAlliance}, ButtonSize::L);
    MenuItem* search = uiAddButton(board, TranslateUI(Text::SearchAlliances), 0.66f, kStartButtons,
                                   {this, &AllianceStartLayer::callSearchAlliance}, ButtonSize::LLL, ButtonRank::Main);
    nameThing(*search, Thing::SearchAlliance);
    followIntoAlliance(this);
    keepLoaded(this, &AllianceStartLayer::reqGetAllianceRequestInfo);
    // Opened last, once the page below it has been built.
    openScreen(AllianceNoteLayer::create(), {.in = this});
    return m_pList != nullptr;
}

void AllianceStartLayer::reqGetAllianceRequestInfo() {
    request(this, "getAllianceRequestInfo", {getMyRoleId(), kInvitations},
            &AllianceStartLayer::respGetAllianceRequestInfo, {.wait = false});
}

void AllianceStartLayer::callCreateAlliance() {
    openScreen("AllianceCreateLayer", {.in = this});
}

void AllianceStartLayer::callSearchAlliance() {
    // Opened with covers set, unlike the screen for founding an alliance.
    openScreen("AllianceSearchLayer", {.in = this, .covers = true});
}

void AllianceStartLayer::respGetAllianceRequestInfo(const getAllianceRequestInfo& result) {
    if (result.operatestatus() != iSUCCESS) return alertRespInfo(result.operatestatus());
    // Replaces the whole vector, so invitations that the server no longer lists vanish too.
    m_vecInvitations = AllianceRequest::readAll(result);
    refreshRequestList();
}

void AllianceStartLayer::refreshRequestList() {
    m_pList->reload(static_cast<int>(m_vecInvitations.size()));
}

void AllianceStartLayer::fillRow(TableCell* row, int index) {
    const Ref<AllianceRequest>& invitation = m_vecInvitations[static_cast<size_t>(index)];
    // getParameter holds the number of members here, while AllianceRequestList shows the same
    // field as a lord's level. What it means depends on which kind of request was asked for.
    uiAddAnswers(row, Sprite::create(getCrest(invitation->getName())), invitation->getName(),
                 formatStr("%s %s", TranslateUI(Text::MembersColumn), invitation->getParameter()),
                 {this, [this, invitation](bool accepts) { callAnswer(*invitation, accepts); }},
                 TranslateUI(Text::InvitedBy));
}

void AllianceStartLayer::callAnswer(const AllianceRequest& invitation, bool accepts) {
    // Copied out, because the reply may come when the row and its invitation are gone.
    const int64_t id = invitation.getID();
    answerInvitation(id, invitation.getName(), accepts,
                     {this, [this, id](int status) { respConfirmAllianceInvite(id, status); }});
}

void AllianceStartLayer::respConfirmAllianceInvite(int64_t allianceId, int status) {
    // Called for every status, success included, and before the test below.
    alertRespInfo(status);
    // An invitation that is gone on the server is of no more use, so it leaves the list just as an
    // answered one does. After other failures it stays and can be answered again.
    if (status != iSUCCESS && status != kRequestGone) return;
    std::erase_if(m_vecInvitations, [allianceId](const auto& one) { return one->getID() == allianceId; });
    refreshRequestList();
}
