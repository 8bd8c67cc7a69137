/*
 * Shows the lords who ask to join the player's alliance, each on a row where he can be accepted or
 * refused. The loader handed to keepLoaded asks the server, and the reply replaces m_vecRequests
 * and ends in updateScrollView, which draws the list, its heading and the caller at the door from
 * that vector. An answer given on a row goes out with the lord's id and comes back to respConfirm,
 * which takes him out of the vector and draws again. Whoever changes m_vecRequests must reload the
 * list afterwards, since fillRow reads the vector by row index.
 */
#include "alliance/AllianceRequestList.h"

#include "base/Format.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/alliance/AllianceOrders.h"
#include "model/alliance/MyAlliance.h"
#include "model/alliance/WaitingRequests.h"
#include "model/social/Badges.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/KeepLoaded.h"
#include "uikit/lists/RowAnswers.h"
#include "uikit/lists/RowList.h"
#include "uikit/panels/Frames.h"
#include "uikit/people/LordParts.h"

namespace {

/// Asks for those that the alliance has got, not for the player's invitations.
constexpr int kJoinRequests = 2;
/// Of the gate's width, where there is room for somebody.
constexpr float kBesideGuard = 0.67f;

}  // namespace

bool AllianceRequestList::init() {
    if (!Layer::init()) return false;
    const Page page = uiAddPage(this, {.title = TranslateUI(Text::JoinRequests), .ground = "ground/gatehouse.png"});
    // A node of its own, as large as the board, so that updateScrollView can hand it to showCaller
    // apart from the list.
    m_pDoor = page.board->add(Node::create());
    m_pDoor->setContentSize(page.board->getContentSize());
    m_pList = RowList::addTo(page.board,
                             {.hasBar = false,
                              .fill = {this, &AllianceRequestList::fillRow},
                              .picture = kAnswerRow,
                              .height = getAnswerHeight,
                              .nothing = {TranslateUI(Text::NoJoinRequests), TranslateUI(Text::AboutJoinRequests)}});
    keepLoaded(this, &AllianceRequestList::reqGetAllianceRequestInfo);
    return m_pList != nullptr;
}

void AllianceRequestList::reqGetAllianceRequestInfo() {
    request(this, "getAllianceRequestInfo", {getMyRoleId(), kJoinRequests},
            &AllianceRequestList::respGetAllianceRequestInfo, {.wait = false});
}

void AllianceRequestList::respGetAllianceRequestInfo(const getAllianceRequestInfo& result) {
    if (result.operatestatus() != iSUCCESS) return alertRespInfo(result.operatestatus());
    m_vecRequests = AllianceRequest::readAll(result);
    // The count is stored before the badges are refreshed.
    WaitingRequests::sharedInstance()->setAllianceRequestCount(result.alliancerequestinfo_size());
    refreshBadges();
    updateScrollView();
}

void AllianceRequestList::updateScrollView() {
    const int waiting = static_cast<int>(m_vecRequests.size());
    if (const Alliance* alliance = getMyAlliance(); alliance != nullptr && waiting > 0) {
        // Kept at 0 or above: 50 places with 52 members give 0 and not -2.
        const int room = std::max(alliance->getMemberMax() - alliance->getMemberCount(), 0);
        m_pList->describe(formatStr(TranslateUI(Text::RequestsWaiting), waiting),
                          formatStr(TranslateUI(Text::RoomForMembers), room));
    }
    m_pList->reload(static_cast<int>(m_vecRequests.size()));
    // The front of an empty vector must not be read, so an empty name stands for nobody waiting.
    showCaller(*m_pDoor, kBesideGuard, m_vecRequests.empty() ? "" : m_vecRequests.front()->getName(), *m_pList);
}

void AllianceRequestList::fillRow(TableCell* row, int index) {
    const AllianceRequest& request = *m_vecRequests[static_cast<size_t>(index)];
    // Holds the id and not the request or its index, because a new reply can replace the vector
    // before the lord is answered.
    const auto answer = [this, id = request.getID()](bool accepts) {
        answerMembershipRequest(id, accepts, {this, [this, id](int status) { respConfirm(id, status); }});
    };
    uiAddAnswers(row, Sprite::create(getFigure(request.getName())), request.getName(),
                 TranslateUI(Text::LevelColumn) + request.getParameter(), {this, answer});
}

void AllianceRequestList::respConfirm(int64_t roleId, int status) {
    if (status != iSUCCESS) return alertRespInfo(status);
    // Found by id, as the rows may have moved while the answer was under way. If he is gone
    // already, nothing is removed.
    std::erase_if(m_vecRequests, [roleId](const auto& one) { return one->getID() == roleId; });
    updateScrollView();
}
