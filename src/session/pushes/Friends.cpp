/*
 * Covers both sides of making friends and the card of another lord. Requests from others go to the
 * MessageCentre and show in the badges, while answers to the player's own requests become letters.
 * What the server says to a request just sent is shown at once as a toast or warning. For a card,
 * the reply is turned into a Role made for the screen alone, so the player's own role is not
 * touched.
 */
#include "base/Format.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/role/Role.h"
#include "model/social/Badges.h"
#include "model/social/Email.h"
#include "model/social/MessageCentre.h"
#include "model/world/Friendship.h"
#include "net/Notices.h"
#include "session/Responser.h"
#include "session/pushes/OnSuccess.h"
#include "session/pushes/Subjects.h"
#include "uikit/Screens.h"
#include "uikit/boxes/Toast.h"

namespace {

// Who wants to be a friend.

void respApplyAddFriend(const applyAddFriend& push) {
    MessageCentre::sharedInstance().addFriendApply(push.requesterid(), push.requestername());
    // The badges follow the new entry, so they are refreshed after it is added.
    refreshBadges();
}

/// Another lord has answered the player's request.
void respFriendEmail(const confirmAddFriend& push) {
    const std::string& name = push.responsername();
    // A responserType of 0 means yes; any other value is told as a refusal.
    if (push.responsertype() == 0) {
        Email::storeNotice(TranslateUI(Text::FriendAdded), formatStr(TranslateUI(Text::IsYourFriendNow), name));
    } else {
        Email::storeNotice(TranslateUI(Text::FriendRequestRefusedTitle),
                           formatStr(TranslateUI(Text::DoesNotWantToBeFriend), name));
    }
}

// The refusals a player can run into by himself have texts of their own. Any other status is left
// to alertRespInfo.
void respApplyFriend(int status) {
    enum { kListFull = 14000, kFriendsAlready = 14003 };
    switch (status) {
        case iSUCCESS:
            return showToast(TranslateUI(Text::FriendRequestSent));
        case kAskedAlready:
            return showWarning(TranslateUI(Text::FriendRequestSentAlready));
        case kListFull:
            return showWarning(TranslateUI(Text::FriendsListFull));
        case kFriendsAlready:
            return showWarning(TranslateUI(Text::FriendsAlready));
        default:
            alertRespInfo(status);
    }
}

// Another lord's card.

Ref<Role> toRole(const getRoleInfo::RoleInfo& info) {
    // A fresh object that belongs to whoever holds the Ref. It carries just what the card shows
    // and has no id set.
    auto role = Role::create();
    role->setSexType(static_cast<SexType>(info.sex()));
    role->setName(info.name());
    role->setLevel(info.level());
    role->setVipLevel(info.viplevel());
    role->setRaceType(static_cast<RaceType>(info.racetype()));
    role->setAllianceName(info.alliancename());
    role->setCityCount(info.citycount());
    role->setHeroCount(info.herocount());
    role->setPower(info.powertotal());
    role->setExploit(info.exploittotal());
    role->setRank(info.rank());
    role->setIsShuHu(info.isguardian());
    role->setZhuHouType(info.zhuhoutype());
    return role;
}

void respGetRoleInfo(const getRoleInfo& reply, Node* screen) {
    if (reply.operatestatus() != iSUCCESS) return alertRespInfo(reply.operatestatus());
    // Makes sure that there is an entry before the first one is read below.
    if (!hasFields(reply, {"roleInfo"})) return;
    openScreen("ShowRoleInfoLayer", toRole(reply.roleinfo(0)), {.in = screen});
}

}  // namespace

void Responser::reqApplyFriend(int64_t roleId) {
    // Caught here, so no request goes out.
    if (roleId == getMyRoleId()) return showWarning(TranslateUI(Text::CantBeOwnFriend));
    askForFriendship(roleId, {this, respApplyFriend});
}

void Responser::reqGetRoleInfo(Node* screen, int64_t roleId) {
    // The screen that asks is also the one the card opens in, so it is handed on to the reply.
    request(screen, "getRoleInfo", {getMyRoleId(), roleId},
            [screen](const getRoleInfo& reply) { respGetRoleInfo(reply, screen); });
}

void observeFriends(Responser* session) {
    observe(session, "event_apply_add_friend", onSuccess(&respApplyAddFriend, {"requesterId"}));
    observe(session, "event_friend_email", onSuccess(&respFriendEmail, {"responserName"}));
}
