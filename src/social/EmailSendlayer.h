#pragma once

#include <string_view>

#include "engine/scene/Layer.h"

class EditBox;
class MenuItem;
class TextArea;
class sendEmail;
struct Addressee;

/// Where the player writes a mail. Who gets it can be fixed, and the title too: both are when he answers one.
class EmailSendlayer final : public Layer {
public:
    /// Null where the player names who gets the mail.
    static Ref<EmailSendlayer> create(const Addressee* to = nullptr) { return make<EmailSendlayer>(to); }
    bool init(const Addressee* to);

    void setEmailTitle(std::string_view title);

private:
    void address(const Addressee& to);
    void addBody();

    /// Without a receiver, a title or a text it can't be sent.
    void showSend();
    void callSendEmail();
    /// Tells the player what is wrong.
    bool isTitleValid() const;
    void reqSendEmail();
    void respSendEmail(const sendEmail& reply);

    bool m_bToAlliance = false;
    Node* m_pSheet = nullptr;
    EditBox* m_pTo = nullptr;
    EditBox* m_pTitle = nullptr;
    TextArea* m_pBody = nullptr;
    MenuItem* m_pSend = nullptr;
};
