/*
 * Shows the lords who ask for friendship and sends the player's answer to each. The server's list
 * fills both m_vecApplicants, from which the rows are drawn, and the MessageCentre, from which the
 * badges are counted. It is asked for through keepLoaded and again when a new request is
 * announced. An answered or vanished request is taken out of the local list without loading it
 * anew, and an accepted one ends in a festive moment and the m_oBefriended callback.
 */
#include "friends/AnswerFriend.h"

#include "base/Format.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/social/Badges.h"
#include "model/social/MessageCentre.h"
#include "model/world/Friendship.h"
#include "net/Request.h"
#include "protocol/VLProtocol.pb.h"
#include "session/Responser.h"
#include "uikit/AudioMgr.h"
#include "uikit/KeepLoaded.h"
#include "uikit/boxes/Toast.h"
#include "uikit/lists/RowAnswers.h"
#include "uikit/lists/RowList.h"
#include "uikit/moments/Moment.h"
#include "uikit/panels/Frames.h"
#include "uikit/people/LordParts.h"

bool AnswerFriend::init() {
    if (!Layer::init()) return false;
    const Page page = uiAddPage(this, {.title = TranslateUI(Text::Requests), .ground = "ground/doorstep.png"});
    // As large as the board, and added before the list. showCaller gets it to show the first
    // applicant.
    m_pDoor = page.board->add(Node::create());
    m_pDoor->setContentSize(page.board->getContentSize());
    m_pList = RowList::addTo(
        page.board, {.hasBar = false,
                     .fill = {this, &AnswerFriend::fillRow},
                     .picture = kAnswerRow,
                     .height = getAnswerHeight,
                     .nothing = {TranslateUI(Text::NoFriendRequests), TranslateUI(Text::AboutFriendRequests)}});
    keepLoaded(this, &AnswerFriend::reqGetFriendRequestInfo);
    // Somebody else wants to be a friend.
    observe(this, "event_apply_add_friend", [this] { reqGetFriendRequestInfo(); });
    return m_pList != nullptr;
}

void AnswerFriend::reqGetFriendRequestInfo() {
    // Asks without waiting, since this also runs when an event comes in while the player is
    // reading the list.
    request(this, "getFriendRequestInfo", {getMyRoleId()}, &AnswerFriend::respGetFriendRequestInfo, {.wait = false});
}

void AnswerFriend::respGetFriendRequestInfo(const getFriendRequestInfo& result) {
    if (result.operatestatus() != iSUCCESS) return alertRespInfo(result.operatestatus());
    MessageCentre& centre = MessageCentre::sharedInstance();
    // Both copies are emptied before they are filled again. Otherwise each reload would add the
    // same lords once more.
    centre.removeAllFriendApply();
    m_vecApplicants.clear();
    for (const auto& info : result.requestinfo()) {
        m_vecApplicants.push_back({info.roleid(), info.rolename()});
        centre.addFriendApply(info.roleid(), info.rolename());
    }
    // Follows the loop, so that the badges are counted from the complete new list.
    refreshBadges();
    loadAddFriend();
}

void AnswerFriend::loadAddFriend() {
    m_pList->reload(static_cast<int>(m_vecApplicants.size()));
    // An empty name stands for nobody at the door. It also avoids front() on an empty vector,
    // which is undefined.
    showCaller(*m_pDoor, 0.5f, m_vecApplicants.empty() ? "" : m_vecApplicants.front().name, *m_pList);
}

void AnswerFriend::fillRow(TableCell* row, int index) {
    const Applicant& applicant = m_vecApplicants[static_cast<size_t>(index)];
    // The applicant is captured by value. His place in the vector may be erased or refilled before
    // the answer comes, and a reference to it would then dangle.
    const auto answer = [this, applicant](bool accepts) {
        const auto respond = [=, this](int status) { respAnswerFriend(applicant, accepts, status); };
        answerFriendRequest(applicant.id, accepts, {this, respond});
    };
    // Only the first row carries the hint about tapping, so it is not repeated down the list.
    uiAddAnswers(row, Sprite::create(getFigure(applicant.name)),
                 formatStr(TranslateUI(Text::WantsToBeFriend), applicant.name),
                 index == 0 ? TranslateUI(Text::TapToKnowLord) : "", {this, answer});
    // His face and his name tell who he is.
    for (const Rect& place : {Rect{0, 0, kAnswerPicture, 1},
                              Rect{kAnswerPicture, kAnswerButtons, 1 - kAnswerPicture, 1 - kAnswerButtons}}) {
        // An empty node serves as the button's picture: it has a size to be tapped but draws
        // nothing over the row. The second area starts above the answer buttons, so it does not
        // cover them.
        const Ref<Node> asked = Node::create();
        asked->setContentSize({place.width * row->getWidth(), place.height * row->getHeight()});
        const auto look = [this, id = applicant.id] { Responser::reqGetRoleInfo(this, id); };
        // The button is placed by its centre, hence half the size is added: x 0.25 with width 0.75
        // gives 0.625.
        uiAddButton(row, makeButton({.normal = asked}, {this, look}), place.x + place.width / 2,
                    place.y + place.height / 2);
    }
}

void AnswerFriend::respAnswerFriend(const Applicant& applicant, bool accepts, int status) {
    if (status != iSUCCESS) alertRespInfo(status);
    // A request that is gone is reported, yet its row goes too, since it can't be answered any
    // more. After other failures the row stays and can be answered again.
    if (status != iSUCCESS && status != kRequestIsGone) return;
    // Goes by id, not by index, because the list may have been reloaded since the row was tapped.
    std::erase_if(m_vecApplicants, [&applicant](const Applicant& one) { return one.id == applicant.id; });
    loadAddFriend();
    if (status != iSUCCESS) return;
    if (!accepts) return showToast(TranslateUI(Text::FriendRefused));
    showMoment({.thing = Sprite::create(getArms(applicant.name)),
                .text = TranslateUI(Text::FriendAdded),
                .name = applicant.name,
                .sound = &AudioMgr::musicHeroJoins,
                .height = 300});
    // Reached only after an accepted request that succeeded. Refusals and failures have returned
    // above.
    m_oBefriended();
}
