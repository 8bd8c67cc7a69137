#pragma once

#include "model/social/MessageCentre.h"
#include "uikit/boxes/Toast.h"

/// One place where screens find what waits in the message centre, and the toasts on screen. It holds nothing itself.
class MessageManager {
public:
    static MessageManager& sharedInstance() {
        static MessageManager manager;
        return manager;
    }
    static void purge() {
        MessageCentre::purge();
        Toast::forgetShown();
    }

    const std::vector<Ref<MessagePush>>& getPushArray() const { return centre().getPushArray(); }
    void insertPushArray(const Ref<MessagePush>& message) const { centre().insertPushArray(message); }
    void removeFormPushArray(const MessagePush* message) const { centre().removeFormPushArray(message); }

    int getFriendApplyCount() const { return centre().getFriendApplyCount(); }
    void addFriendApply(int64_t roleId) const { centre().addFriendApply(roleId); }
    void reqGetFriendRequestInfo() const { centre().reqGetFriendRequestInfo(); }

    /// The oldest first.
    const std::vector<Ref<Toast>>& getToastArray() const { return Toast::getShown(); }

private:
    static MessageCentre& centre() { return MessageCentre::sharedInstance(); }
};
