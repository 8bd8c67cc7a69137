#pragma once

#include <vector>

#include "base/SessionSingleton.h"
#include "model/social/MessagePush.h"

class Toast;
class args;

/// What waits in the message centre, and the toasts on screen. It begins anew with each session.
class MessageManager final : public Object, public SessionSingleton<MessageManager> {
public:
    MessageManager();
    ~MessageManager() override;

    /// Made at its first use.
    static MessageManager& sharedInstance() { return *createInstance(); }

    /// What waits for the player's answer.
    const std::vector<Ref<MessagePush>>& getPushArray() const { return m_vecPushes; }
    void insertPushArray(const Ref<MessagePush>& message);
    void removeFormPushArray(const MessagePush* message);

    /// The oldest first.
    const std::vector<Ref<Toast>>& getToastArray() const { return m_vecToasts; }
    void insertToastArray(const Ref<Toast>& toast);
    /// Whether it was there.
    bool removeFromToastArray(const Toast* toast);

    // The players who want to be friends.

    int getFriendApplyCount() const { return static_cast<int>(m_vecFriendApplies.size()); }
    void addFriendApply(int64_t roleId);
    void removeFriendApply(int64_t roleId);
    void removeAllFriendApply() { m_vecFriendApplies.clear(); }
    void reqGetFriendRequestInfo();

private:
    void respGetFriendRequestInfo(const args& reply);

    std::vector<Ref<MessagePush>> m_vecPushes;
    std::vector<Ref<Toast>> m_vecToasts;
    std::vector<int64_t> m_vecFriendApplies;
};
