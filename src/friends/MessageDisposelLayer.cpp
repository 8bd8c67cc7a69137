/*
 * Picks the most pressing matter that waits for the player and puts it to him as one question.
 * Requests for friendship come first, then those of the alliance, then offers of truce. The first
 * two only lead to another screen, while a truce is answered here and sent to the server. m_pPush
 * is set for a truce alone, and it is what the later checks go by.
 */
#include "friends/MessageDisposelLayer.h"

#include <algorithm>

#include "base/Format.h"
#include "localdb/Texts.h"
#include "model/Front.h"
#include "model/alliance/WaitingRequests.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "model/social/MessageCentre.h"
#include "model/world/Neighbours.h"
#include "net/Notices.h"
#include "uikit/Screens.h"
#include "uikit/boxes/MessageAlertLayer.h"
#include "uikit/boxes/Toast.h"

namespace {

// Entries of the bottom bar.
constexpr int kAllianceOfBar = 5;
constexpr int kFriendsOfBar = 6;

}  // namespace

bool MessageDisposelLayer::init() {
    if (!Layer::init()) return false;
    const std::optional<AlertOptions> question = messageDispose();
    // Closes the question when its offer of truce no longer waits. Without a push there is nothing
    // to compare, so the other questions stay open.
    observe(this, "event_refresh_by_force", [this] {
        if (m_pPush != nullptr && !isWaiting()) callBack();
    });
    if (!question) showToast(TranslateUI(Text::NoNewRequests));
    // Without a question init returns false, after the toast has told why.
    return question && add(MessageAlertLayer::create(*question)) != nullptr;
}

std::optional<AlertOptions> MessageDisposelLayer::messageDispose() {
    const MessageCentre& centre = MessageCentre::sharedInstance();
    const WaitingRequests& waiting = *WaitingRequests::sharedInstance();
    const int mission = Mission::getMissionPrimary()->getId();
    // The mission must be past kMakeFriend. While that mission is still the current one, its
    // requests are not offered here.
    if (centre.getFriendApplyCount() > 0 && mission > kMakeFriend) {
        AlertOptions question = offer(Text::YouHaveFriendRequests, kFriendsOfBar);
        for (const FriendApply& lord : centre.getFriendApplies()) {
            // Lords without a name are left out of the list, though they still count as requests.
            if (!lord.name.empty()) question.lords.push_back(lord.name);
        }
        return question;
    }
    if (mission > kRaiseHallForAlliance) {
        if (waiting.getAllianceRequestCount() > 0) return offer(Text::AllianceHasRequests, kAllianceOfBar);
        if (waiting.getAllianceCoolingHelpCount() > 0) return offer(Text::MembersAskForHelp, kAllianceOfBar);
    }
    if (centre.getPushArray().empty()) return std::nullopt;
    // Must be set before askForTruce, which reads the name from it. The array is known to hold
    // something here, so front() is valid.
    m_pPush = centre.getPushArray().front();
    return askForTruce();
}

AlertOptions MessageDisposelLayer::offer(Text text, int entry) {
    // Closes this screen first and then, if he agrees, posts the entry of the bottom bar to open.
    // Refusing just puts the matter off and sends nothing.
    const auto answer = [this, entry](bool agrees) {
        callBack();
        if (agrees) post("event_open_object_layer", entry);
    };
    return {.text = TranslateUI(text),
            .agree = TranslateUI(Text::View),
            .refuse = TranslateUI(Text::Later),
            .emblem = "emblem/handshake.png",
            .answered = {this, answer},
            .closed = {this, &MessageDisposelLayer::callBack}};
}

AlertOptions MessageDisposelLayer::askForTruce() {
    return {.text = formatStr(TranslateUI(Text::AsksForTruce), m_pPush->getName()),
            .lords = {m_pPush->getName()},
            .agree = TranslateUI(Text::Accept),
            .refuse = TranslateUI(Text::Refuse),
            .emblem = "emblem/swords.png",
            .answered = {this, &MessageDisposelLayer::reqConfirmTruceResponse},
            .closed = {this, &MessageDisposelLayer::callBack}};
}

void MessageDisposelLayer::reqConfirmTruceResponse(bool agrees) {
    const auto respond = [this, agrees](int status) { respConfirmTruceResponse(agrees, status); };
    // The player's choice is carried along, because the status does not tell whether he accepted
    // or refused.
    answerTruce(m_pPush, agrees, {this, respond});
}

void MessageDisposelLayer::respConfirmTruceResponse(bool agrees, int status) {
    if (status == iSUCCESS) {
        showToast(TranslateUI(agrees ? Text::WarIsOver : Text::TruceRefused));
        return callBack();
    }
    alertRespInfo(status);
    // After a failure the screen stays as long as the offer still waits. If it is gone, there is
    // nothing left to answer.
    if (!isWaiting()) callBack();
}

bool MessageDisposelLayer::isWaiting() const {
    // Looks in the current list at each call, since pushes may come and go while the question is
    // open.
    const auto& waiting = MessageCentre::sharedInstance().getPushArray();
    return std::ranges::find(waiting, m_pPush) != waiting.end();
}

void MessageDisposelLayer::callBack() {
    closeScreen(this);
}
