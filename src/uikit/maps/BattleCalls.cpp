/*
 * Opens a menu with one button for each entry of a fixed table, and sends the chosen type to the
 * server. The battle is copied in open, because call runs later, on a tap. There a type that was
 * already answered, or a battle that has begun by the server's clock, ends in a warning instead of
 * a request. Answers fill the set that isCalled reads.
 */
#include "uikit/maps/BattleCalls.h"

#include "base/BMClock.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/role/Role.h"
#include "net/Request.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/boxes/Toast.h"
#include "uikit/lists/RowMenu.h"

namespace {

struct Call {
    int type;
    Text caption;
    const char* emblem;
    bool needsAlliance;
};
constexpr Call kCalls[] = {{1, Text::WorldChannel, "emblem/speech.png", false},
                           {2, Text::AllianceChannel, "emblem/handshake.png", true},
                           {3, Text::FriendsChannel, "emblem/people.png", false},
                           {4, Text::MailToAllies, "emblem/letter.png", true}};

}  // namespace

void BattleCalls::open(const Node& beside, const Battle& battle) {
    m_oBattle = battle;
    RowMenuOptions options{.title = TranslateUI(Text::WhomToCall), .inLine = 2};
    for (const Call& one : kCalls) {
        // An alliance id of 0 means that he has none; the button still shows, with the reason why
        // it is closed.
        const bool isClosed = one.needsAlliance && getMyRole()->getAllianceId() == 0;
        options.actions.push_back({.caption = TranslateUI(one.caption),
                                   .act = {m_pScreen, [this, type = one.type] { call(type); }},
                                   .missing = {.what = isClosed ? TranslateUI(Text::NeedsAlliance) : ""},
                                   .emblem = one.emblem});
    }
    RowMenu::open(m_pScreen, beside, options);
}

void BattleCalls::call(int type) {
    if (m_setCalled.contains(type)) return showWarning(TranslateUI(Text::CallMadeAlready));
    if (getMillisServer() >= m_oBattle.begin) return showWarning(TranslateUI(Text::TooLateToCall));
    const auto respond = [this, type](const battleCalling& reply) {
        // Noted before the status is read, so a call that the server refuses also counts as made,
        // until forget.
        m_setCalled.insert(type);
        const int status = reply.operatestatus();
        status == iSUCCESS ? showToast(TranslateUI(Text::Sent)) : alertRespInfo(status);
    };
    request(m_pScreen, "battleCalling", {getMyRoleId(), m_oBattle.nodeId, m_oBattle.isAttack ? 1 : 2, type}, respond);
}
