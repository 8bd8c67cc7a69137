/*
 * Holds two separate lists: the entries of the message centre, which start with what the database
 * keeps, and the friend requests, which a reply of the server replaces as a whole. Entries added
 * later live in memory here; nothing in these methods writes them to the database.
 */
#include "model/social/MessageCentre.h"

#include <algorithm>

#include "base/BMLog.h"
#include "model/DataModel.h"
#include "model/social/Badges.h"
#include "net/Notices.h"
#include "net/Request.h"
#include "protocol/VLProtocol.pb.h"

MessageCentre::MessageCentre() : m_vecPushes(MessagePush::readAll()) {}

void MessageCentre::insertPushArray(const Ref<MessagePush>& message) {
    if (message == nullptr) return;
    // An enemy who asks again has one offer, not two.
    const auto isHis = [&message](const auto& one) {
        // An id of 0 never counts as the same, so such entries can stand side by side.
        return one->getId() != 0 && one->getId() == message->getId() && one->getType() == message->getType();
    };
    if (std::ranges::any_of(m_vecPushes, isHis)) return;
    m_vecPushes.push_back(message);
    post("refresh_MESSAGE_PUSH");
}

void MessageCentre::removeFormPushArray(const MessagePush* message) {
    // Looks for the very object, not for an equal id, because several entries may have the id 0.
    const auto found = std::find(m_vecPushes.begin(), m_vecPushes.end(), message);
    if (found != m_vecPushes.end()) m_vecPushes.erase(found);
}

void MessageCentre::addFriendApply(int64_t roleId, const std::string& name) {
    const auto found = std::ranges::find(m_vecFriendApplies, roleId, &FriendApply::id);
    if (found == m_vecFriendApplies.end()) m_vecFriendApplies.push_back({roleId, name});
}

void MessageCentre::removeFriendApply(int64_t roleId) {
    std::erase_if(m_vecFriendApplies, [roleId](const FriendApply& lord) { return lord.id == roleId; });
}

void MessageCentre::reqGetFriendRequestInfo() {
    request(this, "getFriendRequestInfo", {getMyRoleId()}, &MessageCentre::respGetFriendRequestInfo, {.wait = false});
}

void MessageCentre::respGetFriendRequestInfo(const getFriendRequestInfo& result) {
    if (result.operatestatus() != iSUCCESS) return;
    // Only a successful reply empties the list. It must be emptied first, since addFriendApply
    // leaves a known lord's entry as it is, even one without a name.
    removeAllFriendApply();
    for (const auto& requester : result.requestinfo()) addFriendApply(requester.roleid(), requester.rolename());
    LOG_DEBUG("Get %d friend apply from server at game start!", getFriendApplyCount());
    refreshBadges();
}
