#pragma once

#include <vector>

#include "base/SessionSingleton.h"
#include "model/social/MessagePush.h"

class getFriendRequestInfo;

/// What waits in the message centre for the player's answer, and the players who want to be friends.
class MessageCentre final : public Object, public SessionSingleton<MessageCentre> {
public:
    MessageCentre();

    /// Made at its first use.
    static MessageCentre& sharedInstance() { return *createInstance(); }

    const std::vector<Ref<MessagePush>>& getPushArray() const { return m_vecPushes; }
    void insertPushArray(const Ref<MessagePush>& message);
    void removeFormPushArray(const MessagePush* message);

    int getFriendApplyCount() const { return static_cast<int>(m_vecFriendApplies.size()); }
    void addFriendApply(int64_t roleId);
    void removeFriendApply(int64_t roleId);
    void removeAllFriendApply() { m_vecFriendApplies.clear(); }
    void reqGetFriendRequestInfo();

private:
    void respGetFriendRequestInfo(const getFriendRequestInfo& result);

    std::vector<Ref<MessagePush>> m_vecPushes;
    std::vector<int64_t> m_vecFriendApplies;
};
