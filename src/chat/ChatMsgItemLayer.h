#pragma once

#include "engine/controls/MenuItem.h"
#include "model/social/MessageInfo.h"

class Menu;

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
    void addBackground(const char* picture, float from, float to, const Callback<ChatMsgItemLayer*>& tapped);
    /// Who speaks, and when.
    void addHeader(const Ref<Node>& speaker, Point place);
    /// Words that lead to a place.
    void addLink(const Ref<Node>& words, Point at, const MenuItem::Call& locate);

    Ref<MessageInfo> m_pMessage;
    Menu* m_pMenu = nullptr;
    MenuItem* m_pBackground = nullptr;
    bool m_bIsChat = false;
    bool m_bIsNews = false;
};
