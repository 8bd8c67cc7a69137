#pragma once

#include "engine/core/Callback.h"
#include "engine/scene/Node.h"
#include "model/social/MessageInfo.h"

class MenuItem;

/// A message in the chat room: who speaks and when, and below that what he says. It is as high as its text.
class ChatMsgItemLayer final : public Node {
public:
    struct Calls {
        Callback<ChatMsgItemLayer*> tapped;
        /// The player wants to see a place.
        Callback<int64_t> located;
    };
    static Ref<ChatMsgItemLayer> create(const Ref<MessageInfo>& message, float width, const Calls& calls) {
        return make<ChatMsgItemLayer>(message, width, calls);
    }
    /// False for a message that says nothing.
    bool init(const Ref<MessageInfo>& message, float width, const Calls& calls);

    const Ref<MessageInfo>& getMessage() const { return m_pMessage; }
    /// Whether it can be asked who has sent it.
    bool isChat() const { return m_bIsChat; }
    void highlight(bool isChosen);

private:
    void addHeader(const std::vector<struct Header>& parts);

    Ref<MessageInfo> m_pMessage;
    MenuItem* m_pBackground = nullptr;
    bool m_bIsChat = false;
};
