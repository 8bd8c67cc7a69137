#pragma once

#include <string>
#include <vector>

#include "base/SessionSingleton.h"
#include "model/social/MessagePush.h"

class getFriendRequestInfo;

/// A lord who wants to be the player's friend.
struct FriendApply {
    int64_t id;
    /// Empty while the server has told only his number.
    std::string name;
};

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
    const std::vector<FriendApply>& getFriendApplies() const { return m_vecFriendApplies; }
    void addFriendApply(int64_t roleId, const std::string& name = {});
    void removeFriendApply(int64_t roleId);
    void removeAllFriendApply() { m_vecFriendApplies.clear(); }
    void reqGetFriendRequestInfo();

private:
    void respGetFriendRequestInfo(const getFriendRequestInfo& result);

    std::vector<Ref<MessagePush>> m_vecPushes;
    std::vector<FriendApply> m_vecFriendApplies;
};
