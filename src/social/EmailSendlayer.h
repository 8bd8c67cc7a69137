#pragma once

#include <string_view>

#include "engine/scene/Layer.h"

class EditBox;
class TextArea;
class args;

/// Where the player writes a mail. Who gets it can be fixed, and the title too: both are when he answers one.
class EmailSendlayer final : public Layer {
public:
    static Ref<EmailSendlayer> create() { return make<EmailSendlayer>(); }
    bool init() override;

    /// The name of who gets the mail, or its kind: 2 goes to all members of the player's alliance.
    void setUserData(const Ref<Object>& data) override;
    void setEmailToName(std::string_view name);
    void setEmailTitle(std::string_view title);

private:
    void addBody(Node* paper);

    void callSendEmail();
    /// Tells the player what is wrong.
    bool isTitleValid() const;
    void reqSendEmail();
    void respSendEmail(const args& reply);

    int m_iType = 0;
    EditBox* m_pTo = nullptr;
    EditBox* m_pTitle = nullptr;
    TextArea* m_pBody = nullptr;
};
