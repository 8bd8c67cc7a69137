#pragma once

#include "engine/controls/EditBox.h"
#include "engine/controls/MenuItem.h"
#include "localdb/TextConfig.h"
#include "uikit/TextLook.h"

class Sprite;

/// What a player fills in to get an account with a name: the name, a password, the same again, and a mark that he
/// accepts the user agreement.
class RegistrationForm final : public Node {
public:
    static Ref<RegistrationForm> create(Size size, const ValueLook& look, const MenuItem::Call& showTreaty) {
        return make<RegistrationForm>(size, look, showTreaty);
    }
    bool init(Size size, const ValueLook& look, const MenuItem::Call& showTreaty);

    /// The button gets a seal, and looks grey until the agreement is accepted; a tap tells why.
    void setSend(MenuItem* button);
    /// Tells the player what is wrong.
    bool check() const;
    const std::string& getUserId() const { return m_pUserId->getText(); }
    /// As it is sent and kept: nobody can read it.
    std::string getPassword() const;

private:
    Label* addHint(Text text, float height, Color color);
    void addAgreement(const ValueLook& look, const MenuItem::Call& showTreaty);
    void callAgree();
    void showReadiness();

    EditBox* m_pUserId = nullptr;
    EditBox* m_pPassword = nullptr;
    EditBox* m_pRepeated = nullptr;
    Node* m_pAccepted = nullptr;
    /// Why the form can't be sent yet.
    Label* m_pReason = nullptr;
    MenuItem* m_pSend = nullptr;
    /// Red as ever, however the button looks.
    Sprite* m_pSeal = nullptr;
};
