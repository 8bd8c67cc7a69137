#pragma once

#include "chat/MessageScrollLayer.h"
#include "engine/scene/Layer.h"

class EditBox;
class MenuItem;
class RookieGuide;
class TabPages;

/// What is said in the world and in the player's alliance, a channel on each tab, and a box to say something oneself.
class ChatRoomLayer final : public Layer {
public:
    static Ref<ChatRoomLayer> create() { return make<ChatRoomLayer>(); }
    bool init() override;

    /// The box rises above the keyboard, and the list makes room.
    void keyboardWillShow(const KeyboardNotice& notice) override;
    void keyboardWillHide(const KeyboardNotice& notice) override;

private:
    using Channel = MessageScrollLayer::Channel;

    void addMsgEditBox();
    void addList(Node* page, Channel channel);
    /// While a mission asks for it.
    void leadToGreeting();
    Channel getChannel() const;
    MessageScrollLayer& getList() const;
    void eventChannelChosen();

    // What the player reads.

    void callMessage(ChatMsgItemLayer* row);
    void showLord(int64_t roleId);
    void callMail(const std::string& name);
    void callLink(int64_t nodeId);

    // What he writes.

    void limitText();
    void showEdited(bool isEdited);
    void callSendMsg();
    void respSendChatMsg(Channel channel, const std::string& typed, int status);
    /// Each second.
    void timeUpdate();
    void refreshSending();
    void setSendMsgSwitch(bool isOn, const std::string& placeholder);
    void lift(float height, float seconds);

    TabPages* m_pPages = nullptr;
    /// The box and its button.
    Node* m_pInput = nullptr;
    EditBox* m_pBox = nullptr;
    MenuItem* m_pSend = nullptr;
    /// Leads whoever has no alliance to those that there are.
    MenuItem* m_pJoin = nullptr;
    RookieGuide* m_pPointer = nullptr;
    std::string m_oStrText;
    /// Seconds until the channel takes another message: world and alliance.
    int m_arrCooldown[2] = {};
    float m_fLifted = 0;
};
