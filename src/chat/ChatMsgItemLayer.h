#pragma once

#include <vector>

#include "engine/controls/MenuItem.h"
#include "engine/text/RichText.h"
#include "model/social/MessageInfo.h"

class Menu;

/// A message in the chat room: who speaks and when, and below that what he says. It is as high as its text.
class ChatMsgItemLayer final : public Node {
public:
    struct Calls {
        Callback<ChatMsgItemLayer*> tapped;
        /// The player wants to see a place.
        Callback<int64_t> located;
        /// Or the lord whose face he has tapped.
        Callback<int64_t> met;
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
    using Tapped = Callback<ChatMsgItemLayer*>;

    /// A bubble beside the banner of the lord who speaks: others on the left, the player himself on the right.
    void addSaid(std::vector<RichElement> said, float width, const Calls& calls, const MenuItem::Call& locate);
    /// A narrow plate between the bubbles.
    void addNews(std::vector<RichElement> news, float width, const Tapped& tapped, const MenuItem::Call& locate);
    void addGround(const char* picture, const Rect& area, const Tapped& tapped);
    /// Words that lead to a place can be tapped.
    void addWords(const Ref<Node>& words, Point place, const MenuItem::Call& locate);

    Ref<MessageInfo> m_pMessage;
    Menu* m_pMenu = nullptr;
    MenuItem* m_pGround = nullptr;
    bool m_bIsChat = false;
};
