/*
 * Keeps three lists: pushed messages, toasts, and the role ids of those who ask for friendship.
 * The pushes start from what EntityHelper gives, while the friend requests are asked of the server
 * and replaced as a whole when a good reply comes.
 */
#include "uikit/boxes/MessageManager.h"

#include <algorithm>

#include "base/BMLog.h"
#include "model/DataModel.h"
#include "model/EntityHelper.h"
#include "model/social/Badges.h"
#include "net/Notices.h"
#include "net/Request.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/boxes/Toast.h"

MessageManager::MessageManager() : m_vecPushes(EntityHelper::getMessagePushArray()) {}
MessageManager::~MessageManager() = default;

// Posts refresh_MESSAGE_PUSH after each message added; null is dropped without a post, and a
// removal posts nothing.
void MessageManager::insertPushArray(const Ref<MessagePush>& message) {
    if (message == nullptr) return;
    m_vecPushes.push_back(message);
    post("refresh_MESSAGE_PUSH");
}

void MessageManager::removeFormPushArray(const MessagePush* message) {
    const auto found = std::find(m_vecPushes.begin(), m_vecPushes.end(), message);
    if (found != m_vecPushes.end()) m_vecPushes.erase(found);
}

void MessageManager::insertToastArray(const Ref<Toast>& toast) {
    if (toast != nullptr) m_vecToasts.push_back(toast);
}

// True if the toast was still listed; a second call for it gives false.
bool MessageManager::removeFromToastArray(const Toast* toast) {
    return std::erase(m_vecToasts, toast) > 0;
}

// An id that is already listed is not added again, so the count is one of people.
void MessageManager::addFriendApply(int64_t roleId) {
    const auto found = std::find(m_vecFriendApplies.begin(), m_vecFriendApplies.end(), roleId);
    if (found == m_vecFriendApplies.end()) m_vecFriendApplies.push_back(roleId);
}

void MessageManager::removeFriendApply(int64_t roleId) {
    std::erase(m_vecFriendApplies, roleId);
}

void MessageManager::reqGetFriendRequestInfo() {
    request(this, "getFriendRequestInfo", {getMyRoleId()}, &MessageManager::respGetFriendRequestInfo, {.wait = false});
}

// A failed reply leaves the list as it was. A good one clears it first, so that requests the
// server no longer names disappear, and refreshes the badges last, when the list is full.
void MessageManager::respGetFriendRequestInfo(const args& reply) {
    const getFriendRequestInfo& result = reply.getfriendrequestinfo();
    if (result.operatestatus() != iSUCCESS) return;
    removeAllFriendApply();
    for (const auto& requester : result.requestinfo()) addFriendApply(requester.roleid());
    LOG_DEBUG("Get %d friend apply from server at game start!", getFriendApplyCount());
    refreshBadges();
}
